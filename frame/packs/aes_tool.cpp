#include "frame/packs/aes_tool.h"

#include "engine/base/crypto.h"
#include "frame/packs/pack_settings.h"

namespace DAvevorizi {

const Engine::SettingsGroup<PackSettings> packs("packs");

namespace {

std::string lastKey, formattedKey;

}  // namespace

std::string AesTool::FmtPassword(std::string_view key) {
    std::string formatted(key.substr(0, AESKeyLength));
    if (formatted.size() < AESKeyLength) formatted.resize(AESKeyLength, packs->fill.at(0));
    return formatted;
}

void AesTool::InitRdel(std::string_view key) {
    if (!formattedKey.empty() && key == lastKey) return;
    formattedKey = FmtPassword(key);
    lastKey = key;
}

void AesTool::Clear() {
    lastKey.clear();
    formattedKey.clear();
}

std::string AesTool::Encrypt(std::string_view bytes, std::string_view key) {
    InitRdel(key);
    return Engine::Encipher(Engine::Cipher::AesEcb, formattedKey, bytes);
}

std::string AesTool::Decrypt(std::string_view bytes, std::string_view key) {
    InitRdel(key);
    return Engine::Decipher(Engine::Cipher::AesEcb, formattedKey, bytes);
}

}  // namespace DAvevorizi
