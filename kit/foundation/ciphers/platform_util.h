/*
 * Writes MD5 digests in lower-case hexadecimal and other bytes in upper case, so results of the
 * two kinds do not compare equal as texts.
 */
#pragma once

#include <string>
#include <string_view>

#include "engine/base/crypto.h"

namespace BKPublic::GamePlatform {

class PlatformUtil {
public:
    static std::string GetMD5(std::string_view content) { return Engine::Md5::HexOf(content); }
    // In upper case.
    static std::string Byte2Hex(std::string_view bytes) {
        return Engine::ToHex(bytes, Engine::HexCase::Upper);
    }
    static std::string String2Hex(std::string_view str) { return Byte2Hex(str); }
};

}  // namespace BKPublic::GamePlatform
