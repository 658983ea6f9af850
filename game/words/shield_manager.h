#pragma once

#include <variant>

#include "kit/wordscheck/shield_info.h"

namespace DAvevorizi {

// The scripts' way to the word lists.
class ShieldManager {
public:
    using Info = BKPublic::WordsCheck::ShieldInfo;
    using Lines = std::vector<std::string>;

    using Kind = std::variant<BKPublic::WordsCheck::ShieldType, int>;  // A list, or its number.

    static std::string GetVersion(Kind type) { return Info::Instance()->GetVersion(Number(type)); }
    static void UpdateFileInfo(Kind type, const Lines& lines, const std::string& version) {
        Info::Instance()->UpdateFileInfo(Number(type), lines, version);
    }
    static void AddRefresh(const Info::RefreshHook& hook) { Info::Instance()->AddRefresh(hook); }
    static void RemoveRefresh(const Info::RefreshHook& hook) { Info::Instance()->RemoveRefresh(hook); }
    static void AddTmp(Kind type, const std::string& line) { Info::Instance()->AddTmp(Number(type), line); }
    static void AddTmp(Kind type, const Lines& lines) { Info::Instance()->AddTmp(Number(type), lines); }
    static void RemoveTmp(Kind type, const std::string& line) {
        Info::Instance()->RemoveTmp(Number(type), line);
    }
    static void RemoveTmp(Kind type, const Lines& lines) { Info::Instance()->RemoveTmp(Number(type), lines); }
    static void ClearTmp(Kind type) { Info::Instance()->ClearTmp(Number(type)); }

private:
    static int Number(Kind type) {
        return std::visit([](auto kind) { return static_cast<int>(kind); }, type);
    }
};

}  // namespace DAvevorizi
