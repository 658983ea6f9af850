#pragma once

#include <span>
#include <string>
#include <string_view>

namespace DAvevorizi {

// How packs are stored: the first 1024 bytes under AES, the rest as it is but for one byte in sixteen, which
// is mixed with a byte of the head. A pack of up to 1024 bytes is under AES as a whole.
class AesFast {
public:
    static constexpr std::size_t EcptSize = 1024;    // Of the plain head.
    static constexpr std::size_t EcptedSize = 1040;  // Of the stored head, with its padding.
    static constexpr std::size_t plusSize = 16;
    static constexpr std::size_t mixSpace = 16;

    // With `fast` off everything is under AES, whatever its size.
    static std::string Encrypt(std::string_view plain, std::string_view key, bool fast = true);
    static std::string Decrypt(std::string_view stored, std::string_view key, bool fast = true);

    // The plain head of a pack that isn't under AES as a whole.
    static std::string DecryptHead(std::string_view stored, std::string_view key);
    static std::string MakeMixSrc(std::string_view head);
    // Mixes a piece of the rest, or undoes it. `place` tells where in the plain pack the piece begins.
    static void Mix(std::span<char> piece, std::size_t place, std::string_view mixSrc);
};

}  // namespace DAvevorizi
