/*
 * Runs RC4 on static state shared by all callers. InitKey mixes the table and keeps a copy, to
 * which Reset returns.
 */
#include "kit/foundation/ciphers/rc4_tool.h"

#include <numeric>
#include <utility>

namespace BKPublic::GamePlatform {

void RC4Tool::InitKey(std::string_view strKey) {
    Reset();
    if (strKey.empty()) return;
    std::iota(Edkey.begin(), Edkey.end(), std::uint8_t{0});
    for (std::size_t i = 0, j = 0; i < Edkey.size(); ++i) {
        j = (j + Edkey[i] + static_cast<std::uint8_t>(strKey[i % strKey.size()])) % Edkey.size();
        std::swap(Edkey[i], Edkey[j]);
    }
    EdkeySrc = Edkey;
}

void RC4Tool::Reset() {
    s_MixIdx = s_DataIdx = 0;
    Edkey = EdkeySrc;
}

std::uint8_t RC4Tool::GetKey(int idx) {
    // Places must be asked for in order, since s_MixIdx builds on earlier calls. The index starts
    // at 1 and wraps from 255 to 0.
    std::uint8_t& current = Edkey[static_cast<std::uint8_t>(idx + 1)];
    s_MixIdx += current;
    std::swap(current, Edkey[s_MixIdx]);
    return Edkey[static_cast<std::uint8_t>(current + Edkey[s_MixIdx])];
}

RC4Tool::Bytes RC4Tool::Encrypt(Bytes array) {
    for (std::uint8_t& byte : array) byte ^= GetKey(s_DataIdx++);
    return array;
}

}  // namespace BKPublic::GamePlatform
