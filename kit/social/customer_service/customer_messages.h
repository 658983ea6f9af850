#pragma once

#include "kit/net/public_message.h"

// Questions to the customer service and its answers.
namespace BKPublic::Customer {

namespace C2GS {

struct QueryReply {
    static constexpr int path[] = {87, 2};
    void Wire(auto&) {}
};

struct EvaluateReply {
    static constexpr int path[] = {87, 3};
    int level = 0;
    std::string guid;
    void Wire(auto& io) {
        io.U8(level);
        io.Rest(guid);
    }
};

struct GetSubmitToken {
    static constexpr int path[] = {87, 4};
    void Wire(auto&) {}
};

struct SubmitAdvise {
    static constexpr int path[] = {87, 5};
    static constexpr bool inPieces = true;
    int type = 0;
    std::string content, extra;
    void Wire(auto& io) {
        io.U8(type);
        io.Text16(content);
        io.Text16(extra);
    }
};

struct GetAdvise {
    static constexpr int path[] = {87, 6};
    void Wire(auto&) {}
};

struct SetReplyRead {
    static constexpr int path[] = {87, 7};
    std::string guid;
    void Wire(auto& io) { io.Text8(guid); }
};

struct SetQuestionRead {
    static constexpr int path[] = {87, 8};
    std::string guid;
    void Wire(auto& io) { io.Text8(guid); }
};

struct SubmitQuestion {
    static constexpr int path[] = {87, 9};
    static constexpr bool inPieces = true;
    std::string type, content, file, data, extra;  // The last two are JSON objects.
    void Wire(auto& io) {
        io.Text8(type);
        for (std::string* text : {&content, &file, &data, &extra}) io.Text16(*text);
    }
};

}  // namespace C2GS

namespace GS2C {

struct ReplyEvaluated {
    static constexpr int path[] = {91, 4};
    std::string guid;
    int result = 0;
    void Wire(auto& io) {
        io.Text8(guid);
        io.U8(result);
    }
};

struct QuestionTaken {
    static constexpr int path[] = {91, 5};
    int result = 0;
    void Wire(auto& io) { io.U8(result); }
};

struct SubmitToken {
    static constexpr int path[] = {91, 6};
    int account = 0, code = 0;
    std::string token;
    void Wire(auto& io) {
        io.I32(account);
        io.U8(code);
        io.Text8(token);
    }
};

// One piece of all questions with their replies. A character may lie on the border of two.
struct Replies {
    static constexpr int path[] = {91, 7};
    int last = 0;
    std::string bytes;
    void Wire(auto& io) {
        io.U8(last);
        io.Bytes16(bytes);
    }
};

struct AdviseList {
    static constexpr int path[] = {91, 8};
    int result = 0;
    std::string content;
    void Wire(auto& io) {
        io.U8(result);
        io.Text16(content);
    }
};

struct UnreadAdvise {
    static constexpr int path[] = {91, 9};
    void Wire(auto&) {}
};

struct AdviseTaken {
    static constexpr int path[] = {91, 10};
    int code = 0;
    void Wire(auto& io) { io.I32(code); }
};

struct UnreadQuestion {
    static constexpr int path[] = {91, 11};
    void Wire(auto&) {}
};

struct LogsWanted {
    static constexpr int path[] = {91, 12};
    std::string ticket;
    void Wire(auto& io) { io.Text8(ticket); }
};

}  // namespace GS2C

}  // namespace BKPublic::Customer
