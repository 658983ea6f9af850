/*
 * Enciphers report data with DES after checking the key. The text overload goes through the byte
 * overload and writes hexadecimal, while Decrypt expects raw bytes, so such a text must be turned
 * back into bytes first.
 */
#include "kit/foundation/ciphers/des_tool.h"

#include <algorithm>

#include <openssl/des.h>

#include "engine/base/crypto.h"
#include "engine/base/error.h"
#include "engine/base/text.h"

namespace BKPublic::GamePlatform {
namespace {

std::string KeyOf(const std::string& text) {
    std::string key = Engine::Utf16Substr(text, 0, 8);
    // The size counts UTF-8 bytes: "short" has 5, and eight times "猫" has 24.
    if (key.size() != 8) throw Engine::ArgumentError("the key needs 8 ASCII characters");
    DES_cblock block;
    std::ranges::copy(key, block);
    // The list of weak keys has odd parity, so the parity is set before the comparison, on a copy;
    // the cipher gets the key unchanged.
    DES_set_odd_parity(&block);
    if (DES_is_weak_key(&block)) throw Engine::ArgumentError("the key is one of the cipher's weak ones");
    return key;
}

// Borrows the bytes, which must outlive the view.
std::string_view View(const DesTool::Bytes& bytes) {
    return {reinterpret_cast<const char*>(bytes.data()), bytes.size()};
}
DesTool::Bytes ToBytes(const std::string& text) { return {text.begin(), text.end()}; }

}  // namespace

std::string DesTool::Encrypt(const std::string& strIn, const std::string& sKey) {
    return Byte2Hex(Encrypt(ToBytes(strIn), sKey));
}

DesTool::Bytes DesTool::Encrypt(const Bytes& array, const std::string& sKey) {
    return ToBytes(Engine::Encipher(Engine::Cipher::DesEcb, KeyOf(sKey), View(array)));
}

DesTool::Bytes DesTool::Decrypt(const Bytes& array, const std::string& sKey) {
    return ToBytes(Engine::Decipher(Engine::Cipher::DesEcb, KeyOf(sKey), View(array)));
}

std::string DesTool::Byte2Hex(const Bytes& values) { return Engine::ToHex(View(values)); }

}  // namespace BKPublic::GamePlatform
