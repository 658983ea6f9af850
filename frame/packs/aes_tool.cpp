/*
 * Turns a key text of whatever length into exactly 32 bytes and runs the engine's AES cipher under
 * it in either direction.
 */
#include "frame/packs/aes_tool.h"

#include "engine/base/crypto.h"
#include "frame/packs/pack_settings.h"

namespace DAvevorizi {

const Engine::SettingsGroup<PackSettings> packs("packs");

std::string AesTool::FmtPassword(std::string_view key) {
    std::string formatted(key.substr(0, AESKeyLength));
    // A key of 25 letters gets seven fill characters; `at` throws if the setting is empty, but a
    // key of 32 or more never reads it.
    if (formatted.size() < AESKeyLength) formatted.resize(AESKeyLength, packs->fill.at(0));
    return formatted;
}

std::string AesTool::Encrypt(std::string_view bytes, std::string_view key) {
    return Engine::Encipher(Engine::Cipher::AesEcb, FmtPassword(key), bytes);
}

std::string AesTool::Decrypt(std::string_view bytes, std::string_view key) {
    return Engine::Decipher(Engine::Cipher::AesEcb, FmtPassword(key), bytes);
}

}  // namespace DAvevorizi
