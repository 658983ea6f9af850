#pragma once

#include "kit/net/public_message.h"

// Facts that the server tells after a login.
namespace BKPublic::XB {

namespace C2GS {

struct RequestClauseVersion {
    static constexpr int path[] = {95, 3};
    void Wire(auto&) {}
};

}  // namespace C2GS

namespace GS2C {

struct ServerTime {
    static constexpr int path[] = {95, 1};
    int seconds = 0;
    void Wire(auto& io) { io.I32(seconds); }
};

struct AccountInfo {
    static constexpr int path[] = {95, 2};
    int account = 0;
    void Wire(auto& io) { io.I32(account); }
};

struct PhoneChanged {
    static constexpr int path[] = {95, 3};
    std::string texts[3];
    void Wire(auto& io) {
        for (std::string& text : texts) io.Text8(text);
    }
};

struct ClauseVersion {
    static constexpr int path[] = {95, 4};
    int version = 0;
    void Wire(auto& io) { io.I32(version); }
};

// Which account centre the server belongs to.
struct CIPType {
    static constexpr int path[] = {95, 5};
    std::string type;
    void Wire(auto& io) { io.Text8(type); }
};

}  // namespace GS2C

}  // namespace BKPublic::XB
