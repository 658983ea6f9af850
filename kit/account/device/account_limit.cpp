#include "kit/account/device/account_limit.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/text.h"
#include "engine/device/preferences.h"
#include "kit/account/account_ui.h"

using Engine::Preferences;

namespace BKPublic::DaDed::Vessel {
namespace {

constexpr double LOGIN_TIME_LIMIT = 300, CHANGEACCOUNT_TIME_LIMIT = 86'400;
constexpr int LOGIN_COUNT_LIMIT = 10;
constexpr std::size_t CHANGEACCOUNT_COUNT_LIMIT = 3;

double Now() { return std::chrono::duration<double>(Engine::Clock::Now().time_since_epoch()).count(); }

template <class Number>
Number LoadNumber(const char* key) {
    return Engine::ParseNumber<Number>(Preferences::GetText(key, "0")).value_or(0);
}
std::vector<std::string> LoadAccounts(const char* key) {
    std::string accounts = Preferences::GetText(key);
    return accounts.empty() ? std::vector<std::string>() : Engine::Split(accounts, ",");
}

}  // namespace

void AccountLimit::LoadLimitData() {
    pwdErrorFirstTime_ = LoadNumber<double>("PwdErrorFirstTime");
    pwdErrorCount_ = LoadNumber<int>("PwdErrorCount");
    firstSwitchAccountTime_ = LoadNumber<double>("FirstSwitchAccountTime");
    mobileAccounts_ = LoadAccounts("SwitchMobileAccount");
    quillonAccounts_ = LoadAccounts("SwitchQuillonAccount");
}

void AccountLimit::ClearLimitData() {
    pwdErrorFirstTime_ = firstSwitchAccountTime_ = 0;
    pwdErrorCount_ = 0;
    mobileAccounts_.clear();
    quillonAccounts_.clear();
    SavePwdErrors();
    SaveSwitches();
}

void AccountLimit::SavePwdErrors() const {
    Preferences::SetText("PwdErrorFirstTime", Engine::NumberText(pwdErrorFirstTime_));
    Preferences::SetText("PwdErrorCount", std::to_string(pwdErrorCount_));
    Preferences::Save();
}

void AccountLimit::SaveSwitches() const {
    Preferences::SetText("FirstSwitchAccountTime", Engine::NumberText(firstSwitchAccountTime_));
    Preferences::SetText("SwitchMobileAccount", Engine::Join(mobileAccounts_, ","));
    Preferences::SetText("SwitchQuillonAccount", Engine::Join(quillonAccounts_, ","));
    Preferences::Save();
}

void AccountLimit::ManagePwdError() {
    if (pwdErrorCount_++ == 0) pwdErrorFirstTime_ = Now();
    SavePwdErrors();
}

bool AccountLimit::CheckPwdError() {
    if (Now() - pwdErrorFirstTime_ <= LOGIN_TIME_LIMIT) return pwdErrorCount_ >= LOGIN_COUNT_LIMIT;
    pwdErrorFirstTime_ = pwdErrorCount_ = 0;
    SavePwdErrors();
    return false;
}

bool AccountLimit::CheckIsSameDay() const {
    return Now() - firstSwitchAccountTime_ < CHANGEACCOUNT_TIME_LIMIT;
}

AccountLimit::Accounts& AccountLimit::KindOf(const std::string& account) {
    return account.contains("@mobile") ? mobileAccounts_ : quillonAccounts_;
}

bool AccountLimit::CheckSwitchAccount(const std::string& account) {
    if (!enableLimit) return true;
    if (!CheckIsSameDay()) {
        firstSwitchAccountTime_ = Now();
        mobileAccounts_.clear();
        quillonAccounts_.clear();
        SaveSwitches();
    }
    const Accounts& today = KindOf(account);
    return std::ranges::count(today, account) > 0 || today.size() < CHANGEACCOUNT_COUNT_LIMIT;
}

void AccountLimit::SwitchAccountSuccess(const std::string& account) {
    if (account.empty()) return;
    if (!CheckSwitchAccount(account)) return accountUI.PopMsg("登录错误, 每天最多只能切换三个帐号", 3);
    Accounts& today = KindOf(account);
    if (std::ranges::count(today, account) == 0) today.push_back(account);
    SaveSwitches();
}

}  // namespace BKPublic::DaDed::Vessel
