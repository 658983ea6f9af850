/*
 * Offers RSA for texts by reading the XML key anew for each call and passing the work to RsaKey.
 * Bytes travel as Base64, and signatures use SHA-1, so both sides must agree on that.
 */
#include "kit/foundation/ciphers/rsa_methods.h"

#include "engine/base/crypto.h"
#include "engine/base/log.h"
#include "kit/foundation/ciphers/rsa_key.h"

namespace BKPublic {
namespace {

using Cryptography::RsaKey;
using Engine::FromBase64;
using Engine::ToBase64;
using Sha = Cryptography::Digest;

// Runs the work at once, so the lambdas may capture by reference. After an exception the empty
// braces give "" or false, depending on what the work returns; callers cannot tell this "" from an
// empty result.
auto Try(const char* failure, auto work) -> decltype(work()) {
    try {
        return work();
    } catch (const std::exception& error) {
        Engine::Log::Error(std::string(failure) + error.what());
        return {};
    }
}

}  // namespace

// Works outside Try, so a failure reaches the caller as an exception.
void RSAMethods::GenerateKey(std::string& publickey, std::string& privatekey) const {
    auto key = RsaKey::Generate(1024);
    publickey = key.PublicXml();
    privatekey = key.PrivateXml();
}

std::string RSAMethods::RSAEncrypt(const std::string& msg, const std::string& publicKey) const {
    return Try("RSA加密失败，原因：", [&] { return ToBase64(RsaKey::FromXml(publicKey).Encrypt(msg)); });
}

std::string RSAMethods::RSADecrypt(const std::string& privatekey, const std::string& content) const {
    return Try("RSA解密失败，原因：",
               [&] { return RsaKey::FromXml(privatekey).Decrypt(FromBase64(content)); });
}

std::string RSAMethods::SignByPrivate(const std::string& data, const std::string& privatekey) const {
    return Try("RSA私钥签名失败，原因：",
               [&] { return ToBase64(RsaKey::FromXml(privatekey).Sign(Sha::Sha1, data)); });
}

bool RSAMethods::VerifyByPublic(const std::string& compareData, const std::string& signature,
                                const std::string& publicKey) const {
    return Try("RSA公钥验签失败，原因：", [&] {
        return RsaKey::FromXml(publicKey).Verify(Sha::Sha1, compareData, FromBase64(signature));
    });
}

// Encodes the 32 hexadecimal digits and not the 16 bytes of the digest, which gives 44 characters.
std::string RSAMethods::Digest(const std::string& msg) const { return ToBase64(DigestToByte(msg)); }
std::string RSAMethods::DigestToByte(const std::string& msg) const { return Engine::Md5::HexOf(msg); }

}  // namespace BKPublic
