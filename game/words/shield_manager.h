#pragma once

#include "kit/wordscheck/shield_info.h"

namespace DAvevorizi {

// The scripts' way to the word lists. Types are numbers of ShieldType.
class ShieldManager {
public:
    using Info = BKPublic::WordsCheck::ShieldInfo;
    using Lines = std::vector<std::string>;

    static std::string GetVersion(int type) { return Info::Instance()->GetVersion(type); }
    static void UpdateFileInfo(int type, const Lines& lines, const std::string& version) {
        Info::Instance()->UpdateFileInfo(type, lines, version);
    }
    static void AddRefresh(const Info::RefreshHook& hook) { Info::Instance()->AddRefresh(hook); }
    static void RemoveRefresh(const Info::RefreshHook& hook) { Info::Instance()->RemoveRefresh(hook); }
    static void AddTmp(int type, const std::string& line) { Info::Instance()->AddTmp(type, line); }
    static void AddTmp(int type, const Lines& lines) { Info::Instance()->AddTmp(type, lines); }
    static void RemoveTmp(int type, const std::string& line) { Info::Instance()->RemoveTmp(type, line); }
    static void RemoveTmp(int type, const Lines& lines) { Info::Instance()->RemoveTmp(type, lines); }
    static void ClearTmp(int type) { Info::Instance()->ClearTmp(type); }
};

}  // namespace DAvevorizi
