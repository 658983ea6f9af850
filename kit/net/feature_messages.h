/*
 * Describes messages by a path of two numbers and a Wire that names the fields in the order of
 * their bytes. Changing that order, or a field's width, changes the protocol.
 */
#pragma once

#include "kit/net/public_message.h"

// Reports of players, the push token and the grey screen.
namespace BKPublic::XB {

namespace C2GS {

struct ApplyOpenReport {
    static constexpr int path[] = {3, 5};
    int player = 0;
    std::string name;
    void Wire(auto& io) {
        io.I32(player);
        io.Text8(name);
    }
};

// Text16 has a length of two bytes, so these texts may be longer than the 255 bytes that Text8
// allows. With empty texts the message takes 13 bytes, path included.
struct UploadReport {
    static constexpr int path[] = {3, 4};
    int player = 0, reason = 0;
    std::string arguments, audio, content;
    void Wire(auto& io) {
        io.I32(player);
        io.U8(reason);
        io.Text16(arguments);
        io.Text16(audio);
        io.Text16(content);
    }
};

struct UpdatePushToken {
    static constexpr int path[] = {25, 1};
    std::string token, language;
    void Wire(auto& io) {
        io.Text8(token);
        io.Text8(language);
    }
};

}  // namespace C2GS

namespace GS2C {

struct OpenReport {
    static constexpr int path[] = {64, 1};
    int player = 0;
    std::string name;
    void Wire(auto& io) {
        io.I32(player);
        io.Text8(name);
    }
};

struct GreyScreen {
    static constexpr int path[] = {112, 1};
    int status = 0;  // 1 grey, 0 in colour.
    void Wire(auto& io) { io.U8(status); }
};

}  // namespace GS2C

}  // namespace BKPublic::XB
