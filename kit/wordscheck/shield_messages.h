#pragma once

#include "kit/net/public_message.h"

// How the dictionaries are kept up to date. Versions and increments travel as JSON.
namespace BKPublic::XB {

namespace C2GS {

struct ShieldVersions {
    static constexpr int path[] = {97, 1};
    std::string versions;  // {"pub_common": 12, "pub_cn": 9}
    void Wire(auto& io) { io.Text16(versions); }
};

}  // namespace C2GS

namespace GS2C {

struct ShieldIncrements {
    static constexpr int path[] = {97, 1};
    bool last = true;        // Others follow otherwise.
    std::string increments;  // {"pub_common": {"13": {"word": {"add": {"2": ["a&b"]}, "del": {}}}}}
    void Wire(auto& io) {
        io.U8(last);
        io.Text32(increments);
    }
};

struct RequestShieldVersions {
    static constexpr int path[] = {97, 2};
    void Wire(auto&) {}
};

struct UsedShieldType {
    static constexpr int path[] = {97, 3};
    int type = 0;
    void Wire(auto& io) { io.U8(type); }
};

}  // namespace GS2C

}  // namespace BKPublic::XB
