#pragma once

#include <string>

#include "engine/base/files.h"

namespace BKPublic {

// Signs with SHA-256 and a private key in PKCS#1 form, PEM or DER. The signature is Base64; a key that can't
// be read throws.
class RSAUtil {
public:
    static std::string RSASign(const std::string& data, const std::string& privateKeyPem);
    static std::string RSASignByFile(const std::string& data, const Engine::Path& filename);
};

}  // namespace BKPublic
