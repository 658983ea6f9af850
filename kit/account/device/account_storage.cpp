#include "kit/account/device/account_storage.h"

#include <algorithm>
#include <chrono>
#include <optional>

#include "engine/base/clock.h"
#include "engine/base/fields.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/device/application.h"
#include "kit/account/rules/account_settings.h"
#include "kit/foundation/ciphers/des.h"
#include "kit/foundation/files/keychain.h"

namespace BKPublic::AccountStorage {
namespace {

using Cryptography::Des;
using Keychain::Keychain;

constexpr std::size_t MOBILE_ACCOUNT_LIMITS = 3;
constexpr double day = 86'400;
constexpr auto accountsKey = "{0}_mobile_acct_pwd_production",
               historyKey = "{0}_mobile_acct_limitation_production";

struct Segment {
    double LastLoginTimestamp = 0, touchTimestamp = 0;  // The latter is when the account was first kept.
    void Fields(auto& io) {
        io("LastLoginTimestamp", LastLoginTimestamp);
        io("touchTimestamp", touchTimestamp);
    }
};

struct AccountCache {
    struct AccountInfo AccountInfo;
    struct Segment Segment;
    void Fields(auto& io) {
        io("AccountInfo", AccountInfo);
        io("Segment", Segment);
    }
};

struct LoginInfo {
    std::string MobileAccount;
    double LoginTimestamp = 0;
    void Fields(auto& io) {
        io("MobileAccount", MobileAccount);
        io("LoginTimestamp", LoginTimestamp);
    }
};

std::string EntryName(const char* key) { return Engine::Format(key, Engine::Application::Identifier()); }
const std::string& Secret() { return DaDed::accountSettings->storeKey; }

template <class Item>
std::vector<Item> Load(const char* key) {
    std::string stored = Keychain::LoadUserData(EntryName(key));
    if (stored.empty()) return {};
    try {
        return Engine::ReadJson<std::vector<Item>>(Des::DecryptWithUtf8(stored, Secret()));
    } catch (const Engine::Error&) {
        Engine::Log::Warning("账号数据读取错误");
        return {};
    }
}

template <class Item>
void Save(const char* key, const std::vector<Item>& items) {
    Keychain::SaveUserData(EntryName(key), Des::EncryptWithUtf8(Engine::WriteValue(items).Write(), Secret()));
}

std::vector<AccountCache> LoadAccounts() { return Load<AccountCache>(accountsKey); }
void SaveAccounts(const std::vector<AccountCache>& accounts) { Save(accountsKey, accounts); }

auto Find(std::vector<AccountCache>& accounts, const std::string& mobileAccount) {
    return std::ranges::find_if(accounts, [&](const AccountCache& known) {
        return known.AccountInfo.MobileAccount == mobileAccount;
    });
}

// Who else logged in during the last day.
std::vector<LoginInfo> LoginsOfOthers(const std::string& mobileAccount, double now) {
    auto history = Load<LoginInfo>(historyKey);
    std::erase_if(history, [&](const LoginInfo& login) {
        return login.MobileAccount == mobileAccount || now - login.LoginTimestamp >= day;
    });
    return history;
}

}  // namespace

void AccountStorage::AddAccountInfo(const std::string& mobileAccount,
                                    const std::string& serializedAccountInfo) {
    auto accounts = LoadAccounts();
    Segment segment{.touchTimestamp =
                        std::chrono::duration<double>(Engine::Clock::Now().time_since_epoch()).count()};
    if (auto known = Find(accounts, mobileAccount); known != accounts.end()) {
        segment = known->Segment;
        accounts.erase(known);
    }
    accounts.push_back({{mobileAccount, serializedAccountInfo}, segment});
    SaveAccounts(accounts);
}

bool AccountStorage::RemoveAccountInfo(const std::string& mobileAccount) {
    auto accounts = LoadAccounts();
    auto known = Find(accounts, mobileAccount);
    if (known == accounts.end()) return false;
    accounts.erase(known);
    SaveAccounts(accounts);
    return true;
}

bool AccountStorage::TryGetAccountInfo(const std::string& mobileAccount, std::string& serializedAccountInfo) {
    auto accounts = LoadAccounts();
    auto known = Find(accounts, mobileAccount);
    serializedAccountInfo = known == accounts.end() ? "" : known->AccountInfo.SerializedAccountInfo;
    return known != accounts.end();
}

std::vector<AccountInfo> AccountStorage::GetTotalAccountInfo() {
    std::vector<AccountInfo> infos;
    for (const auto& known : LoadAccounts()) infos.push_back(known.AccountInfo);
    return infos;
}

void AccountStorage::DeleteLastAccountInfo() {
    auto accounts = LoadAccounts();
    if (!accounts.empty()) accounts.pop_back();
    SaveAccounts(accounts);
}

void AccountStorage::ClearAccountInfo() { SaveAccounts({}); }

void AccountStorage::AddAccountLoginInfo(const std::string& mobileAccount, double now) {
    auto history = LoginsOfOthers(mobileAccount, now);
    if (history.size() < MOBILE_ACCOUNT_LIMITS) history.push_back({mobileAccount, now});
    Save(historyKey, history);
}

bool AccountStorage::IsSignInLimitationPerdayBefore(const std::string& mobileAccount, double now) {
    auto history = Load<LoginInfo>(historyKey);
    std::erase_if(history, [&](const LoginInfo& login) { return now - login.LoginTimestamp >= day; });
    bool playedToday = std::ranges::count(history, mobileAccount, &LoginInfo::MobileAccount) > 0;
    return !playedToday && history.size() >= MOBILE_ACCOUNT_LIMITS;
}

}  // namespace BKPublic::AccountStorage
