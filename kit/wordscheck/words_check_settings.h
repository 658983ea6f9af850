/*
 * Holds the settings of the words check. Fields passes them on under the quoted names, which
 * stored settings have to match.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/base/settings.h"

namespace BKPublic::WordsCheck {

struct WordsCheckSettings {
    std::string cacheKey;
    std::vector<std::string> ownAddresses;  // Web addresses that players may write.

    void Fields(auto& io) {
        io("cacheKey", cacheKey);
        io("ownAddresses", ownAddresses);
    }
};
extern const Engine::SettingsGroup<WordsCheckSettings> wordsCheckSettings;

}  // namespace BKPublic::WordsCheck
