#pragma once

#include <array>
#include <cstdint>
#include <string_view>
#include <vector>

namespace BKPublic::GamePlatform {

// The stream cipher RC4 with one key for the whole program. The stream goes on from call to call; each
// message that is to stand alone begins with InitKey or Reset. Without a key, bytes stay as they are.
class RC4Tool {
public:
    using Bytes = std::vector<std::uint8_t>;

    static void InitKey(std::string_view strKey);  // An empty one keeps the key and begins its stream anew.
    static void Reset();
    static std::uint8_t GetKey(int idx);  // The stream's next byte, the one at that place.
    static Bytes Encrypt(Bytes array);
    static Bytes Decrypt(Bytes array) { return Encrypt(std::move(array)); }

private:
    static inline std::array<std::uint8_t, 256> Edkey{}, EdkeySrc{};  // As it is now, and at the beginning.
    static inline std::uint8_t s_MixIdx = 0, s_DataIdx = 0;
};

}  // namespace BKPublic::GamePlatform
