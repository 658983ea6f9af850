/*
 * Derives keys from passwords, and enciphers and deciphers texts with AES in CBC mode. Nothing is
 * remembered between calls: reading a text back takes the same key and iV it was written with.
 */
#include "frame/base/utility_aes.h"

#include "engine/base/crypto.h"
#include "engine/base/settings.h"

namespace DAvevorizi {
namespace {

using Engine::Cipher;

struct Saves {
    std::string salt;
    void Fields(auto& io) { io("salt", salt); }
};
const Engine::SettingsGroup<Saves> saves("saves");

// Names the first empty argument in the order inputData, key, iV. An empty text therefore can't be
// enciphered either.
void Check(std::string_view inputData, std::string_view key, std::string_view iV) {
    for (auto [name, value] : {std::pair{"inputData", inputData}, {"key", key}, {"iV", iV}})
        if (value.empty()) throw Engine::MissingArgumentError(std::string(name) + " can't be empty");
}

}  // namespace

std::string Utility::AES::CreateKey(std::string_view password, int keySize, std::string_view salt) {
    // An empty salt stands for the one in the settings; either is base64 and decoded before use.
    std::string_view used = salt.empty() ? std::string_view(saves->salt) : salt;
    return Engine::DeriveKey(password, Engine::FromBase64(used), 1000, static_cast<std::size_t>(keySize));
}

std::string Utility::AES::EncryptStringToBytes(std::string_view inputData, std::string_view key,
                                               std::string_view iV) {
    Check(inputData, key, iV);
    return Engine::Encipher(Cipher::AesCbc, key, inputData, iV);
}

std::string Utility::AES::DecryptStringFromBytes(std::string_view inputData, std::string_view key,
                                                 std::string_view iV) {
    Check(inputData, key, iV);
    std::string text = Engine::Decipher(Cipher::AesCbc, key, inputData, iV);
    // Drops a leading UTF-8 byte order mark, which is three bytes long: EF BB BF 7B becomes "{".
    return text.starts_with("\xEF\xBB\xBF") ? text.substr(3) : text;
}

}  // namespace DAvevorizi
