#pragma once

#include "kit/social/privacy_helper.h"
#include "presentation/language/language_mgr.h"

namespace DAvevorizi {

// The scripts' way to web pages.
struct ConnectURL {
    static void OpenWeb(const std::string& url) { OpenWeb(url, true); }
    static void OpenWeb(const std::string& url, bool isOther) {
        BKGameBoard::OpenBKGameBoard(url, isOther, nullptr);
    }
    // With a button to close it.
    static void OpenPrivacyGameBoad(const std::string& url) {
        PrivacyHelper::Instance()->CheckPrivacy(url, LanguageMgr::GetValue("637752591448077537"),
                                                [] { PrivacyHelper::Instance()->Close(); });
    }
};

}  // namespace DAvevorizi
