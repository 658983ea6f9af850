#pragma once

#include <string>

#include "kit/foundation/singleton.h"

namespace BKPublic {

// RSA over texts, with keys in XML. What fails is logged, and the answer is empty or false.
class RSAMethods : public Singleton<RSAMethods> {
public:
    void GenerateKey(std::string& publickey, std::string& privatekey) const;
    std::string RSAEncrypt(const std::string& msg,
                           const std::string& publicKey) const;  // Base64, as all below.
    std::string RSADecrypt(const std::string& privatekey, const std::string& content) const;
    std::string SignByPrivate(const std::string& data, const std::string& privatekey) const;
    bool VerifyByPublic(const std::string& compareData, const std::string& signature,
                        const std::string& publicKey) const;

    std::string Digest(const std::string& msg) const;  // Of the MD5 digest's hexadecimal text.
    std::string DigestToByte(const std::string& msg) const;
};

}  // namespace BKPublic
