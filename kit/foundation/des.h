#pragma once

#include <string>
#include <string_view>

namespace BKPublic::Cryptography {

// Hides short ASCII texts: DES with a key of 8 characters, written as upper-case hexadecimal. Other
// characters become "?". Both throw an ArgumentError for an empty text and a wrong key, Decrypt also for a
// damaged text.
class Des {
public:
    static std::string Encrypt(std::string_view plainString, std::string_view encryptKey);
    static std::string Decrypt(std::string_view cryptedString, std::string_view decryptKey);
};

}  // namespace BKPublic::Cryptography
