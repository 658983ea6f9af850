/*
 * Turns short texts into hexadecimal DES and back. Encrypt and Decrypt reduce the text to ASCII
 * and leave the work to the WithUtf8 pair, which keeps all characters and refuses empty input.
 */
#include "kit/foundation/ciphers/des.h"

#include "engine/base/crypto.h"
#include "engine/base/text.h"

namespace BKPublic::Cryptography {

using Engine::MissingArgumentError;

std::string Des::Encrypt(std::string_view plainString, std::string_view encryptKey) {
    std::string ascii;
    // Counts in UTF-16 units, so "中" becomes one "?" and a character outside the basic plane
    // becomes two.
    for (char16_t c : Engine::ToUtf16(plainString)) ascii += c < 0x80 ? static_cast<char>(c) : '?';
    return EncryptWithUtf8(ascii, encryptKey);
}

std::string Des::Decrypt(std::string_view cryptedString, std::string_view decryptKey) {
    std::string text = DecryptWithUtf8(cryptedString, decryptKey);
    for (char& c : text)
        if (static_cast<unsigned char>(c) >= 0x80) c = '?';
    return text;
}

std::string Des::EncryptWithUtf8(std::string_view plainString, std::string_view encryptKey) {
    if (plainString.empty())
        throw MissingArgumentError("The string which needs to be encrypted can not be null");
    return Engine::ToHex(Engine::Encipher(Engine::Cipher::DesEcb, encryptKey, plainString),
                         Engine::HexCase::Upper);
}

std::string Des::DecryptWithUtf8(std::string_view cryptedString, std::string_view decryptKey) {
    if (cryptedString.empty())
        throw MissingArgumentError("The string which needs to be decrypted can not be null");
    return Engine::Decipher(Engine::Cipher::DesEcb, decryptKey, Engine::FromHex(cryptedString));
}

}  // namespace BKPublic::Cryptography
