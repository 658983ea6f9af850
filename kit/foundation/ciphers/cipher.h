#pragma once

#include <string>

#include "kit/foundation/singleton.h"

namespace BKPublic::Cryptography::Cipher {

// Makes settings files hard to read at a glance; it keeps no secret. A file begins with a line that tells
// whether the rest is scrambled: then it is a negative number.
class Cipher : public Singleton<Cipher> {
public:
    std::string CipherEncrypt(const std::string& source) const;
    std::string CipherDecrypt(const std::string& source) const;  // Throws for damaged bytes.

    std::string LoadCipherFile(const std::string& path) const;
    std::string CipherFileDataDecrypt(const std::string& cipherData) const;  // Any other text as it is.

    void SaveCipherFile(const std::string& data, const std::string& path, int head) const;  // Logs a failure.
    void WriteFile(const std::string& data, const std::string& path, int head) const;  // Scrambled above 0.
};

}  // namespace BKPublic::Cryptography::Cipher
