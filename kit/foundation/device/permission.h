#pragma once

#include "engine/base/slot.h"
#include "kit/foundation/device/permission_type.h"
#include "kit/foundation/singleton.h"

namespace BKPublic::Permission {

using RequestCallBack = Engine::Delegate<void(bool granted), struct RequestCallBackName>;

// Asks the player for the phone's permissions.
class Permission : public Singleton<Permission> {
public:
    // Shows the phone's prompt and calls back with the answer. Where the player doesn't want to be asked any
    // more it opens the way to the app's settings instead; then, and where the permission is granted already,
    // nobody is called back.
    void RequestPermission(const IPermissionType& per, const RequestCallBack& callback);
    bool CheckPermission(const IPermissionType& per) const;
    static void ShowPermissionDeniedTips(const IPermissionType& per);

    // Shows a short message to the player.
    static inline Engine::Slot<void(const std::string& text)> showPrompt{"Permission::showPrompt"};
};

}  // namespace BKPublic::Permission
