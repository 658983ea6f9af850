/*
 * Shows the notice about a reset identity and remembers in the keychain on which day it was shown.
 * SetChangePhoneMsg compares that day with GetDateStr, opens the panel with the masked account,
 * and saves the day last.
 */
#include "kit/identity/real_name/change_tips_controller.h"

#include "engine/base/text.h"
#include "kit/account/rules/utilities.h"
#include "kit/foundation/files/keychain.h"
#include "kit/foundation/log/pub_log.h"
#include "kit/foundation/pub_interface.h"
#include "kit/identity/real_name/change_tips_panel.h"
#include "kit/net/sync_time.h"
#include "kit/ui/panel_manger.h"

namespace BKPublic::Verification {
namespace {

const PubLog resetLog("verification");

std::tm LocalTime(std::int64_t seconds) { return Engine::Clock::Local(SyncTime::StampToDateTime(seconds)); }

}  // namespace

void ChangeTipsController::SetChangePhoneMsg(const std::string& account, int time) {
    using Keychain::Keychain;
    // Gate and account are both part of the key, so each pair has its own day.
    const std::string key = PubInterfaceMgr::Instance()->GetPubInterface()->GetGameGate() +
                            "_pubverification_lastopentime_" + account;
    const std::string today = GetDateStr();
    if (Keychain::LoadUserData(key) == today) return resetLog.Info("今天已提示过");

    auto panels = UI::PanelManger::Instance();
    panels->AddPanelPrefab<ChangeTipsPanel>("prefab/changeverificationtips", "com.brasko.verification");
    auto panel = panels->OpenPanel<ChangeTipsPanel>();
    if (!panel) return resetLog.Info("ChangeVerificationTips is null");
    const std::tm at = LocalTime(time);
    panel->InitInfo(SetMask(account),
                    Engine::Format("{0}-{1:D2}-{2:D2} {3:D2}:{4:D2}:{5:D2}", at.tm_year + 1900, at.tm_mon + 1,
                                   at.tm_mday, at.tm_hour, at.tm_min, at.tm_sec));
    // Saved only once the panel has opened. After a failed opening the next message tries again on
    // the same day.
    Keychain::SaveUserData(key, today);
}

std::string ChangeTipsController::SetMask(const std::string& accountName) {
    auto parts = Engine::Split(accountName, "@");
    // Exactly one @ is expected. Anything else gives an empty text, and the notice still opens
    // with it.
    if (parts.size() != 2) {
        resetLog.Error("帐号格式错误");
        return "";
    }
    const std::string user(parts[0]), domain = '@' + std::string(parts[1]);
    // Counted in UTF-16 units, not bytes, so that a name in Chinese is not cut inside a character.
    const std::size_t length = Engine::Utf16Length(user);
    // A name of four becomes four stars. With the first and the last three letters shown, nothing
    // of it would be hidden.
    if (length < 5) return std::string(length, '*') + domain;
    const std::string end = Engine::Utf16Substr(user, length - 3);
    // Eleven digits at the own mail look like a phone number: 12345678901 becomes 123*****901, and
    // the domain is left out.
    if (length == 11 && DaDed::Vessel::Utilities::IsDigit(user) &&
        DaDed::Vessel::Utilities::IsOwnMail(accountName))
        return user.substr(0, 3) + "*****" + end;
    // One star stands for the middle, however long: "player" becomes "p*yer", with the domain
    // after it.
    return Engine::Utf16Substr(user, 0, 1) + '*' + end + domain;
}

std::string ChangeTipsController::GetDateStr() {
    constexpr int dayBegins = 5 * 60 * 60;
    const std::int64_t now = SyncTime::GetServerTime();
    // At 03:00 five hours are taken off, which gives 22:00 of the day before, so the night still
    // belongs to that day. From 05:00 on the time is used as it is.
    const std::tm day = LocalTime(LocalTime(now).tm_hour < 5 ? now - dayBegins : now);
    return Engine::Format("{0}-{1}-{2}", day.tm_year + 1900, day.tm_mon + 1, day.tm_mday);
}

}  // namespace BKPublic::Verification
