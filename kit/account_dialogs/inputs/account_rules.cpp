#include "kit/account_dialogs/inputs/account_rules.h"

#include "kit/account/ql_config.h"
#include "kit/account/ql_impl_gs.h"
#include "kit/account/rules/validators.h"

namespace BKPublic::DaDed::Vessel::UI {

std::string AccountRules::GetAccountContent() {
    if (QLImplGS::InitTypeIs<InitHelperEN>()) return "请输入邮箱";
    if (QLImplGS::InitTypeIs<InitHelperCNReview>()) return "请输入邮箱/岚禾通行证";
    return "请输入手机号/邮箱/岚禾通行证";
}

std::string AccountRules::GetDialogUnBindContent() {
    return GetAccountContent() + (QLConfig::IsOverseaVersion ? "进行绑定" : "");
}

bool AccountRules::Validate(const IInputAccount& account) {
    if (QLImplGS::InitTypeIs<InitHelperEN>()) return AccountValidatorEN().Validate(account.GetAccount());
    if (QLImplGS::InitTypeIs<InitHelperCNReview>())
        return AccountValidatorCNReview().Validate(account.GetAccount());
    if (!account.AreaCodeActive()) return AccountValidatorCN().Validate(account.GetAccount());
    return AccountValidatorTW().Validate(account.GetAreaCode(true, true), account.GetMobile());
}

}  // namespace BKPublic::DaDed::Vessel::UI
