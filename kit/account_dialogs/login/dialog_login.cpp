#include "kit/account_dialogs/login/dialog_login.h"

#include "engine/base/text.h"
#include "kit/account/ql_config.h"
#include "kit/account/ql_impl_gs.h"
#include "kit/account/rules/utilities.h"
#include "kit/account/rules/validators.h"
#include "kit/account_dialogs/base/ql_ui_manager.h"
#include "kit/account_dialogs/base/ui_utils.h"
#include "kit/account_dialogs/base/ways.h"
#include "kit/account_dialogs/inputs/account_rules.h"
#include "kit/foundation/pub_interface.h"
#include "kit/net/common_interaction.h"
#include "kit/social/bk_game_board.h"
#include "kit/social/customer_service/customer_service.h"
#include "kit/ui/tips_manager.h"

namespace BKPublic::DaDed::Vessel::UI {
namespace {

// The account site's pages may take the place of the dialogs.
bool UsesWeb() { return !QLConfig::IsOverseaVersion && QLConfig::EnableInternalWeb; }

}  // namespace

void DialogLogin::OnCreated() {
    Owner().Need<SceneObject>("PanelLogin/ImageLogo").SetActive(!QLConfig::IsOverseaVersion);
    Owner().Need<SceneObject>("PanelLogin/ImageLogoTradi").SetActive(QLConfig::IsOverseaVersion);
    ShowWaysOut();
    input = MakeInputAccount({view->account, view->areaCodes, view->areaCode}, "", "",
                             InputAccountMode::AccountMode);

    Rewire(view->login->onClick, {this, &DialogLogin::OnBtnLoginClick});
    Rewire(view->reset->onClick, {this, &DialogLogin::OnBtnResetPwdClick});
    Rewire(view->regist->onClick, {this, &DialogLogin::OnBtnRegistClick});
    Rewire(view->close->onClick, {this, &DialogLogin::Close});
    Rewire(view->service->onClick, [] { CustomerService::OpenCustomerService(false); });
}

void DialogLogin::ShowWaysOut() {
    bool registers = !QLConfig::DisableSignUp, resets = !QLConfig::DisableResetPassword;
    view->regist->Owner().SetActive(registers);
    view->reset->Owner().SetActive(resets);
    Owner().Need<SceneObject>("PanelLogin/ImageBg/Image").SetActive(registers && resets);
    if (!resets) view->regist->Frame().SetPosition({0, view->regist->Frame().Position().y});
    view->service->Owner().SetActive(!QLImplGS::InitTypeIs<InitHelperCNAppstoreReview>());
}

void DialogLogin::Open() {
    DialogBase::Open();
    QLConfig::IsChangeAccountLogin = false;
    UiUtils::GetPlaceHolderComponent(*view->account).SetKey(AccountRules::GetAccountContent());
}

void DialogLogin::Close() {
    DialogBase::Close();
    if (!input) return;  // It was never open.
    view->account->SetText("");
    view->password->SetText("");
}

void DialogLogin::OnBtnLoginClick() {
    const std::string password(Engine::Trim(view->password->Text()));
    if (!AccountRules::Validate(*input) || !LoginPasswordValidator().Validate(password)) return;
    auto game = PubInterfaceMgr::Instance()->GetPubInterface();
    LogIn(input->GetAccount(), password, QLConfig::IsOverseaVersion ? "" : game->GetDeviceUniqueID());
}

void DialogLogin::LogIn(const std::string& account, const std::string& password, const std::string& device) {
    QLImplGS::LogInWithQuillon(account, password, device);
}

void DialogLogin::OnBtnResetPwdClick() {
    if (UsesWeb()) return BKGameBoard::OpenBKGameBoard(Utilities::FIND_PASSWORD_URL(), false, nullptr);
    const std::string mobile = input->GetMobile();
    if (!QLConfig::IsOverseaVersion)
        ways.ResetPassword("", "", "");
    else if (mobile.empty())
        ways.ResetPassword("", "", input->GetAccount());
    else
        ways.ResetPassword("", input->GetAreaCode(true, true), mobile);
}

void DialogLogin::OnBtnRegistClick() {
    if (UsesWeb()) return BKGameBoard::OpenBKGameBoard(Utilities::ACCOUNT_REGISTER_URL(), false, nullptr);
    if (XB::CommonInteraction::CommonInteraction::Instance()->IsNotAllowInner())
        return BKPublic::UI::TipsManager::Instance()->EasyShowPrompt(
            "内网无法注册当前服务器帐号，请使用真机进行注册测试");
    ways.Register();
}

}  // namespace BKPublic::DaDed::Vessel::UI
