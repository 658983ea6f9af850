/*
 * Passes the scripts' push calls straight on to the kit's PushService singleton and hands back
 * what it returns. The wrapper keeps no state of its own, so handlers, tags and pending
 * notifications are the service's business. Two things stop here: the custom message handler given
 * at the start is dropped, and clearing local notifications does nothing.
 */
#pragma once

#include "frame/base/singleton.h"
#include "kit/social/push/push_service.h"

namespace DAvevorizi {

using MyOnReceiveCustomMessage =
    Engine::Delegate<void(std::string message), struct MyOnReceiveCustomMessageName>;

// Notifications for the game's scripts.
class MyPushServiceWrap : public Singleton<MyPushServiceWrap> {
public:
    using Service = BKPublic::PushService::PushService;
    using Text = const std::string&;

    // The phone has no custom messages for the game; their handler is never called.
    void OnAppStart(const BKPublic::PushService::OnBindSuccess& onBindSuccess,
                    const MyOnReceiveCustomMessage& /*onReceiveCustomMessage*/,
                    const BKPublic::PushService::OnReceiveCommonMessage& onReceiveCommonMessage,
                    const BKPublic::PushService::OnClickCommonMessage& onClickCommonMessage,
                    const BKPublic::PushService::PushParam& pushParam) {
        Service::Instance()->OnAppStart(onBindSuccess, onReceiveCommonMessage, onClickCommonMessage,
                                        pushParam);
    }
    void SetPushState(bool on, const BKPublic::PushService::PushStateChanged& onResume) {
        Service::Instance()->SetPushState(on, onResume);
    }
    bool IsPushEnable() { return Service::Instance()->IsPushEnable(); }
    // An empty optional is not the same as an empty list, so test the result before reading the
    // tags.
    std::optional<std::vector<int>> GetAllScheduledTags() {
        return Service::Instance()->GetAllScheduledTags();
    }
    void SetMainVesselActivityName(Text activity) {
        Service::Instance()->SetMainVesselActivityName(activity);
    }
    // The delay goes to the service as given, zero and negative values included, and the service's
    // number comes back unchanged.
    int RegisterLocalNotification(Text title, Text message, int seconds, bool useSound) {
        return Service::Instance()->RegisterLocalNotification(title, message, seconds, useSound);
    }
    void ClearLocalNotification() {}  // Only other phones show what came.
    void CancelLocalNotification(int id) { Service::Instance()->CancelLocalNotification(id); }
    void CancelAllLocalNotification() { Service::Instance()->CancelAllLocalNotification(); }
};

}  // namespace DAvevorizi
