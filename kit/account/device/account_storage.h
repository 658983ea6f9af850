#pragma once

#include <string>
#include <vector>

#include "engine/base/delegate.h"

namespace BKPublic::AccountStorage {

struct AccountInfo {
    std::string MobileAccount, SerializedAccountInfo;
    void Fields(auto& io) {
        io("MobileAccount", MobileAccount);
        io("SerializedAccountInfo", SerializedAccountInfo);
    }
};

// The mobile accounts that played on this device, for the player to choose one again: the last one played
// stands at the end. What is kept of each is the scripts' own. It outlives the app, enciphered.
class AccountStorage {
public:
    static void AddAccountInfo(const std::string& mobileAccount, const std::string& serializedAccountInfo);
    static bool RemoveAccountInfo(const std::string& mobileAccount);  // False for an unknown one.
    static bool TryGetAccountInfo(const std::string& mobileAccount, std::string& serializedAccountInfo);
    static std::vector<AccountInfo> GetTotalAccountInfo();
    static void DeleteLastAccountInfo();
    static void ClearAccountInfo();

    // At most three accounts may log in within a day. Times are in seconds.
    static void AddAccountLoginInfo(const std::string& mobileAccount, double now);
    static bool IsSignInLimitationPerdayBefore(const std::string& mobileAccount,
                                               double now);  // One too many.
};

}  // namespace BKPublic::AccountStorage
