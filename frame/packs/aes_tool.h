#pragma once

#include <string>
#include <string_view>

namespace DAvevorizi {

// AES-256 in ECB mode with padding, under a key made of a short text.
class AesTool {
public:
    static constexpr std::size_t AESKeyLength = 32;

    // Fills the text up with the setting "packs.fill", or cuts it, to the length of a key.
    static std::string FmtPassword(std::string_view key);

    // Damaged bytes or a wrong key throw an ArgumentError.
    static std::string Encrypt(std::string_view bytes, std::string_view key);
    static std::string Decrypt(std::string_view bytes, std::string_view key);
};

}  // namespace DAvevorizi
