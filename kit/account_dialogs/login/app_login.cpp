#include "kit/account_dialogs/login/app_login.h"

#include "kit/account/device/ql_auth_sdk.h"
#include "kit/account/ql_config.h"
#include "kit/account/quillon_logger.h"
#include "kit/account_dialogs/base/ql_ui_manager.h"

namespace BKPublic::DaDed::Vessel::UI {

using QlAuthSdk::LoginResultType;
using QlAuthSdk::QLAuthSDK;

bool CanLogInThroughApp() {
    // A dialog can open while the device's identifier, which the app needs, is still on its way.
    if (!QLConfig::EnableQLAuth || !QLAuthSDK::HasInit()) return false;
    bool installed = QLAuthSDK::IsQLAppInstalled(), supported = QLAuthSDK::IsQLAppSupported();
    QuillonLogger.Info("the platform's app is installed: {0}, supported: {1}", installed, supported);
    return installed && supported;
}

void LogInThroughApp(const QLDelegate::MobileAction& success) {
    QLAuthSDK::BeginLoginQL(
        [success](LoginResultType result, const std::string& user, const std::string& password) {
            if (result == LoginResultType::ERR_SUCCESS) {
                success(user, password);
                QLUIManager::PopMsg("霁川授权成功");
            } else if (result == LoginResultType::ERR_AUTH_DENIED) {
                QLUIManager::PopMsg("你取消了霁川授权登录");
            }
        });
}

}  // namespace BKPublic::DaDed::Vessel::UI
