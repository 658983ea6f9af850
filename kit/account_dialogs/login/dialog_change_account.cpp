#include "kit/account_dialogs/login/dialog_change_account.h"

#include "kit/account/ql_config.h"
#include "kit/account/ql_impl_gs.h"
#include "kit/account_dialogs/login/app_login.h"

namespace BKPublic::DaDed::Vessel::UI {

void DialogChangeAccount::Open() {
    DialogLogin::Open();
    QLConfig::IsChangeAccountLogin = true;
    if (CanLogInThroughApp()) LogInThroughApp(&QLImplGS::SwitchAccountWithMobile);
}

void DialogChangeAccount::LogIn(const std::string& account, const std::string& password,
                                const std::string& device) {
    QLImplGS::RequestSwitchAccount(account, password, device, {});
}

}  // namespace BKPublic::DaDed::Vessel::UI
