#pragma once

#include <string>

#include "kit/foundation/texts/translator_manager.h"

namespace BKPublic::XB::International {

class Misc {
public:
    // The player's text for a kit key.
    static std::string GetPubLan(const std::string& key) {
        return TranslatorManager::Instance()->GetPubLan(key);
    }
    // Marks a text in the code as a key, for the tools that collect them.
    static std::string ScanToken(const std::string& key) { return key; }
};

}  // namespace BKPublic::XB::International
