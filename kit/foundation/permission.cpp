#include "kit/foundation/permission.h"

#include "engine/device/preferences.h"
#include "kit/foundation/android_permission.h"

namespace BKPublic::Permission {
namespace {

using Android::AndroidPermission;

std::string DeniedTip(int type) {
    switch (type) {
        case 5:
            return "上传或保存图片需访问相册，请同意访问相册权限后重试";
        case 6:
            return "开启语音功能需访问麦克风，请同意访问麦克风权限后重试";
        default:
            return "";
    }
}

}  // namespace

void Permission::RequestPermission(const IPermissionType& per, const RequestCallBack& callback) {
    if (CheckPermission(per)) return;
    std::string asked = "permission_type_has_ask_" + std::to_string(per.Type());
    if (Engine::Preferences::GetInt(asked) == 1 &&
        !AndroidPermission::shouldShowRequestPermissionRationale(per.Type()))
        return AndroidPermission::AskPermission(per);
    AndroidPermission::RequestPermission(per.Type(), [=, this](Android::Answer answer, const std::string&) {
        bool granted = answer == Android::Answer::Granted;
        if (callback) callback(granted);
        if (!granted) ShowPermissionDeniedTips(per);
    });
    Engine::Preferences::SetInt(asked, 1);
}

bool Permission::CheckPermission(const IPermissionType& per) const {
    return AndroidPermission::CheckPermission(per.Type());
}

void Permission::ShowPermissionDeniedTips(const IPermissionType& per) const {
    if (auto tip = DeniedTip(per.Type()); !tip.empty() && showPrompt) showPrompt(tip);
}

}  // namespace BKPublic::Permission
