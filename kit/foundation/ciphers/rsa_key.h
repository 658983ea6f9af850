#pragma once

#include <memory>
#include <string>
#include <string_view>

namespace BKPublic::Cryptography {

enum class Digest { Sha1, Sha256 };

// One RSA key, with PKCS#1 v1.5 padding for whatever it does. What fails throws an Engine::Error.
class RsaKey {
public:
    static RsaKey Generate(int bits);
    static RsaKey FromXml(const std::string& text);     // "<RSAKeyValue>", public or private.
    static RsaKey FromPkcs1(const std::string& bytes);  // A private key in PEM or DER.

    std::string PublicXml() const;
    std::string PrivateXml() const;

    std::string Encrypt(std::string_view bytes) const;
    std::string Decrypt(std::string_view bytes) const;
    std::string Sign(Digest digest, std::string_view bytes) const;
    bool Verify(Digest digest, std::string_view bytes, std::string_view signature) const;

private:
    struct Body;
    explicit RsaKey(std::shared_ptr<Body> body) : body_(std::move(body)) {}
    std::string Write(std::size_t parts) const;

    std::shared_ptr<Body> body_;
};

}  // namespace BKPublic::Cryptography
