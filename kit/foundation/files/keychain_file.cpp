#include "kit/foundation/files/keychain_file.h"

#include "engine/base/crypto.h"
#include "engine/base/text.h"
#include "kit/foundation/ciphers/des.h"
#include "kit/foundation/files/config_helper.h"

namespace BKPublic::Keychain {
namespace {

using Cryptography::Des;
using Utils::ConfigHelper;

constexpr const char* section = "game";

// Small bytes have one digit. Files of that name lie on players' devices.
std::string FileName(const std::string& owner) {
    std::string name;
    for (unsigned char byte : Engine::Md5::Of("pubuserdata" + owner)) name += Engine::Format("{0:x}", byte);
    return name;
}

}  // namespace

KeychainFile::KeychainFile(const Engine::Path& folder, const std::string& owner, std::string key)
    : file_(folder / FileName(owner)), key_(std::move(key)) {}

std::string KeychainFile::Hide(const std::string& text) const {
    return text.empty() ? text : Des::EncryptWithUtf8(text, key_);
}

void KeychainFile::Save(const std::string& key, const std::string& value) const {
    if (!std::filesystem::exists(file_)) Engine::ReplaceFile(file_, "");
    ConfigHelper::SaveData(file_, Hide(section), Hide(key), Hide(value));
}

std::string KeychainFile::Load(const std::string& key) const {
    if (!std::filesystem::exists(file_)) return "";
    std::string hidden = ConfigHelper::LoadData(file_, Hide(section), Hide(key)).value_or("");
    return hidden.empty() ? hidden : Des::DecryptWithUtf8(hidden, key_);
}

}  // namespace BKPublic::Keychain
