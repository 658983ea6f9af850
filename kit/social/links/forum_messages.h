#pragma once

#include "kit/net/public_message.h"

namespace BKPublic {

struct AskForumToken {
    static constexpr int path[] = {72, 0};
    void Wire(auto&) {}
};

// It alone has no second byte in its path.
struct ForumToken {
    static constexpr int path[] = {85};
    std::string token;
    void Wire(auto& io) { io.Text8(token); }
};

}  // namespace BKPublic
