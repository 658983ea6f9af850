#pragma once

#include <string>

#include "kit/account/ql_config.h"

namespace DAvevorizi {

// Brings the account kit into the player's language. It has none for other codes than these.
class QLAPI {
public:
    static void ChanageLanguage(const std::string& code) {
        using namespace BKPublic::DaDed;
        if (code == "zh-CN") QLConfig::Language = LanguageSimplifiedChinese();
        if (code == "zh-TW") QLConfig::Language = LanguageTraditionalChinese();
        if (code == "english") QLConfig::Language = LanguageEnglish();
    }
};

}  // namespace DAvevorizi
