#include "kit/foundation/device/permission.h"

#include "engine/device/preferences.h"
#include "kit/foundation/device/android_permission.h"
#include "kit/foundation/device/permission_kinds.h"

namespace BKPublic::Permission {

using Android::AndroidPermission;

void Permission::RequestPermission(const IPermissionType& per, const RequestCallBack& callback) {
    if (CheckPermission(per)) return;
    std::string asked = "permission_type_has_ask_" + std::to_string(per.Type());
    if (Engine::Preferences::GetInt(asked) == 1 &&
        !AndroidPermission::shouldShowRequestPermissionRationale(per.Type()))
        return AndroidPermission::AskPermission(per);
    AndroidPermission::RequestPermission(per.Type(), [=](Android::Answer answer, const std::string&) {
        bool granted = answer == Android::Answer::Granted;
        if (callback) callback(granted);
        if (!granted) ShowPermissionDeniedTips(per);
    });
    Engine::Preferences::SetInt(asked, 1);
}

bool Permission::CheckPermission(const IPermissionType& per) const {
    return AndroidPermission::CheckPermission(per.Type());
}

void Permission::ShowPermissionDeniedTips(const IPermissionType& per) {
    std::string tip = KindOf(per.Type()).deniedTip;
    if (!tip.empty() && showPrompt) showPrompt(tip);
}

}  // namespace BKPublic::Permission
