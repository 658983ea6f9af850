#pragma once

#include <memory>
#include <vector>

#include "kit/foundation/singleton.h"
#include "kit/foundation/time/timer_manager.h"

namespace BKPublic::GamePlatform {

// Tells the studio what its advertising brought: a new account, a new role, and that a role was played for
// one, three and five minutes.
class AdvSendMng : public Singleton<AdvSendMng>, public std::enable_shared_from_this<AdvSendMng> {
public:
    std::string m_action, m_secretKey, m_downloadChannal;  // Of the last call below.

    // The actions "reg" and "createchar" are told at once. Any other begins to count the minutes of this
    // role.
    void StartUserLoginTimer(const std::string& action, const std::string& secretKey,
                             const std::string& downloadChannal);

    // Waits until the phone has told its advertising id, or that it won't.
    void AdvLog(const std::string& action, const std::string& secretKey, const std::string& downloadChannal,
                int minutesIn);
    void OnAdvertisingIdentifierCb(const std::string& advertisingId, bool trackingEnabled,
                                   const std::string& errorMsg);

private:
    struct AdvMsg {
        std::string action, secretKey, downloadChannal;
        int minutes;
    };
    static void Send(const AdvMsg& report);
    void UserLoginTimer();

    std::vector<AdvMsg> m_listWaitGAId;
    // It holds the object that it calls, which scripts may have let go; only one counts.
    inline static std::weak_ptr<PubTimer> AdvSendTimer;
};

}  // namespace BKPublic::GamePlatform
