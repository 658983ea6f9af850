#pragma once

#include <string>
#include <string_view>

namespace BKPublic::Cryptography {

// Hides short texts: DES with a key of 8 characters, written as upper-case hexadecimal. All throw an
// ArgumentError for an empty text, a wrong key and a damaged text.
class Des {
public:
    // For ASCII texts; other characters become "?".
    static std::string Encrypt(std::string_view plainString, std::string_view encryptKey);
    static std::string Decrypt(std::string_view cryptedString, std::string_view decryptKey);

    static std::string EncryptWithUtf8(std::string_view plainString, std::string_view encryptKey);
    static std::string DecryptWithUtf8(std::string_view cryptedString, std::string_view decryptKey);
};

}  // namespace BKPublic::Cryptography
