#pragma once

#include <memory>
#include <string>

#include "engine/base/delegate.h"
#include "kit/foundation/web/domain.h"

namespace BKPublic::DaDed {

// Cancels the player's platform account for good, after he confirmed it on a panel.
class CancelAccount {
public:
    static void InitializeData(const std::string& Account, const std::string& Password,
                               const std::string& Gate, const Engine::Delegate<void(int code)>& callback);
    // What the account's mail belongs to, as JSON. It tells an Apple account from the platform's own.
    static void SetEmailBindInfo(const std::string& jsonStr);
    static void OpenAccountCancellationPanel();
    static void ConfirmWithApple(const Engine::Delegate<bool()>& stillWanted);  // Then sends the request.
    static void RequestHttpToCancel();
    static std::int64_t IpToNumber(const std::string& ip);  // Its first part counts least.

    static inline Engine::Delegate<void(int code)>
        CancellationCallBack;  // 0 for success, -1 for no answer or a strange one.
    static inline std::shared_ptr<DataCenter::Domain::Domain> currentDomain;
    static inline std::string unreg_type = "bkt";  // Or "apple".
    static inline std::string appleEmailAccount, appleAccount, authCode;
    static inline int httpTimeOut = 15;

    // Asks the player for his Apple account. Empty texts tell that he refused.
    using AppleAnswer = Engine::Delegate<void(std::string account, std::string token)>;
    static inline Engine::Delegate<void(AppleAnswer)> askApple;
};

}  // namespace BKPublic::DaDed
