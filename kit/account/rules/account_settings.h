#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/base/settings.h"

namespace BKPublic::DaDed {

// Keys and web pages of the account platform.
struct AccountSettings {
    std::string mailDomain, storeKey;
    bool facebookByToken = true;   // Otherwise the game server believes everybody's number,
    std::string facebookPassword;  // with this password for all.
    std::string site, testSite, overseaSite;
    std::map<std::string, std::vector<std::string>> games;  // Each publisher's.
    std::map<std::string, std::string> mailPages;           // Where to read the mail of a domain.

    void Fields(auto& io) {
        io("mailDomain", mailDomain);
        io("storeKey", storeKey);
        io("facebookByToken", facebookByToken);
        io("facebookPassword", facebookPassword);
        io("site", site);
        io("testSite", testSite);
        io("overseaSite", overseaSite);
        io("games", games);
        io("mailPages", mailPages);
    }
};
extern const Engine::SettingsGroup<AccountSettings> accountSettings;

}  // namespace BKPublic::DaDed
