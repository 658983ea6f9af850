#pragma once

#include <string>
#include <string_view>

#include "engine/base/delegate.h"
#include "engine/base/files.h"

namespace DAvevorizi {

using SelectFile = Engine::Delegate<bool(const std::string& path), struct SelectFileName>;

// Enciphers or deciphers the chosen files of a folder tree in their places. For building content; the game
// doesn't call it.
class AesBuild {
public:
    static void Encrypt(const Engine::Path& folder, const SelectFile& selected, std::string_view key);
    static void Decrypt(const Engine::Path& folder, const SelectFile& selected, std::string_view key);

    static bool NeedEncrypt(const std::string& path);
    // Enciphers the packaged files that NeedEncrypt selects, with the setting "packs.testKey".
    static void TestEncrypt();
};

}  // namespace DAvevorizi
