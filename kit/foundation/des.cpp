#include "kit/foundation/des.h"

#include "engine/base/crypto.h"
#include "engine/base/text.h"

namespace BKPublic::Cryptography {

using Engine::MissingArgumentError;

std::string Des::Encrypt(std::string_view plainString, std::string_view encryptKey) {
    if (plainString.empty())
        throw MissingArgumentError("The string which needs to be encrypted can not be null");
    std::string ascii;
    for (char16_t c : Engine::ToUtf16(plainString)) ascii += c < 0x80 ? static_cast<char>(c) : '?';
    return Engine::ToHex(Engine::Encipher(Engine::Cipher::DesEcb, encryptKey, ascii), Engine::HexCase::Upper);
}

std::string Des::Decrypt(std::string_view cryptedString, std::string_view decryptKey) {
    if (cryptedString.empty())
        throw MissingArgumentError("The string which needs to be decrypted can not be null");
    std::string text = Engine::Decipher(Engine::Cipher::DesEcb, decryptKey, Engine::FromHex(cryptedString));
    for (char& c : text)
        if (static_cast<unsigned char>(c) >= 0x80) c = '?';
    return text;
}

}  // namespace BKPublic::Cryptography
