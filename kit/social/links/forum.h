#pragma once

#include <memory>
#include <string>

#include "kit/net/net_interface.h"

namespace BKPublic {

// The game's forum opens in the web board, with a token from the game server that tells who comes.
class Forum {
public:
    static void OpenForum(const std::string& officialUrl);

private:
    static void S2CForum(std::shared_ptr<XB::NetInterface> net);

    static inline std::string wanted;  // The address, until the token comes.
};

}  // namespace BKPublic
