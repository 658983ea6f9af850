#include "kit/foundation/ciphers/rsa_util.h"

#include "engine/base/crypto.h"
#include "engine/base/error.h"
#include "kit/foundation/ciphers/rsa_key.h"

namespace BKPublic {

std::string RSAUtil::RSASign(const std::string& data, const std::string& privateKeyPem) {
    using namespace Cryptography;
    return Engine::ToBase64(RsaKey::FromPkcs1(privateKeyPem).Sign(Digest::Sha256, data));
}

std::string RSAUtil::RSASignByFile(const std::string& data, const Engine::Path& filename) {
    auto key = Engine::ReadFile(filename);
    if (!key) throw Engine::Error("can't read " + filename.string());
    return RSASign(data, *key);
}

}  // namespace BKPublic
