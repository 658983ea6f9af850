#pragma once

#include <string>

#include "kit/foundation/converter.h"
#include "kit/foundation/texts/translator_manager.h"

namespace BKPublic::XB::International {

class Misc {
public:
    // The player's text for a kit key.
    static std::string GetPubLan(const std::string& key) {
        return Converter::ReverseProcess(
            TranslatorManager::Instance()->GetTranslation(Converter::Process(key)));
    }
    // Marks a text in the code as a key, for the tools that collect them.
    static std::string ScanToken(const std::string& key) { return key; }
};

}  // namespace BKPublic::XB::International
