#pragma once

#include <string>

#include "engine/base/text.h"

namespace BKPublic {

class Util {
public:
    // Every byte as "\x" and its number, for places where only plain ASCII survives.
    static std::string char2byteString(const std::string& t) {
        std::string escaped;
        for (unsigned char byte : t) escaped += Engine::Format("\\x{0:x}", byte);
        return escaped;
    }
};

}  // namespace BKPublic
