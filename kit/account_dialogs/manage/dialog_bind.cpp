#include "kit/account_dialogs/manage/dialog_bind.h"

#include "engine/base/text.h"
#include "kit/account/ql_config.h"
#include "kit/account/rules/utilities.h"
#include "kit/account_dialogs/base/answers.h"
#include "kit/account_dialogs/base/ui_utils.h"
#include "kit/account_dialogs/base/ways.h"
#include "kit/account_dialogs/inputs/account_rules.h"
#include "kit/account_dialogs/login/dialog_change_account.h"
#include "kit/account_dialogs/manage/dialog_bind_phone.h"
#include "kit/account_dialogs/manage/dialog_find_guest.h"
#include "kit/account_dialogs/manage/dialog_login_and_bind.h"
#include "kit/account_dialogs/register/mail_form.h"
#include "kit/account_dialogs/register/mail_steps.h"
#include "kit/account_dialogs/register/phone_steps.h"
#include "kit/account_dialogs/remind/dialog_remind.h"
#include "kit/account_dialogs/remind/dialog_remind_confirm.h"
#include "kit/account_dialogs/remind/dialog_resend_mail.h"
#include "kit/net/common_interaction.h"
#include "kit/social/bk_game_board.h"
#include "kit/ui/tips_manager.h"

namespace BKPublic::DaDed::Vessel::UI {
namespace {

// Some servers inside the company know no accounts of phones outside. The player hears it.
bool RefuseInnerNetwork(const char* why) {
    bool refuse = XB::CommonInteraction::CommonInteraction::Instance()->IsNotAllowInner();
    if (refuse) BKPublic::UI::TipsManager::Instance()->EasyShowPrompt(why);
    return refuse;
}

bool MayRegister() { return !RefuseInnerNetwork("内网无法注册当前服务器帐号，请使用真机进行注册测试"); }

constexpr Registration forThisGame{.regAndBind = true};

}  // namespace

void DialogBind::OnCreated() {
    Rewire(Owner().Need<PubButton>("ImageBg/ButtonClose").onClick, &QLUIManager::CloseAll);
}

void DialogBind::Close() {
    DialogBase::Close();
    GetPanel<BindPanelUnBound>().Close();
}

void DialogBind::OpenForPresentAccount() {
    auto& dialog = QLUIManager::OpenDialog<DialogBind>();
    const std::string account = AccessAuthentication::CurrentQuillonAccount();
    if (account.empty())
        dialog.OpenPanel<BindPanelUnBound>();
    else
        dialog.GetPanel<BindPanelBound>().Open(account);
    QLDelegate::Raise(QLDelegate::OnOpenDialogBind);
}

void DialogBind::ShowBoundAccount(const std::string& account) {
    auto dialog = QLUIManager::GetOpenedDialog<DialogBind>();
    if (dialog && dialog->Opening()) dialog->GetPanel<BindPanelBound>().Open(account);
}

void BindPanelBound::OnCreated() {
    Rewire(view->change->onClick, [] { QLUIManager::OpenDialog<DialogChangeAccount>(); });
    Rewire(view->bindPhone->onClick, {this, &BindPanelBound::BindPhone});
    Rewire(view->reset->onClick, {this, &BindPanelBound::ResetPassword});
    Rewire(view->findGuest->onClick, [] { QLUIManager::OpenDialog<DialogFindGuest>(); });
}

void BindPanelBound::Open(const std::string& qlAcct) {
    Open();
    quillonAccount = qlAcct;
    view->account->SetText(Utilities::EncodeQuillonAccount(quillonAccount));
    view->bindPhone->Owner().SetActive(Utilities::FindAccountType(quillonAccount) ==
                                           QuillonAccountType::EMail &&
                                       !QLImplGS::InitTypeIs<InitHelperCNReview>());
    view->reset->Owner().SetActive(!QLConfig::DisableResetPassword);
    view->findGuest->Owner().SetActive(QLConfig::EnableFindGuestAccount);
}

void BindPanelBound::BindPhone() {
    if (QLConfig::EnableInternalWeb)
        return BKGameBoard::OpenBKGameBoard(Utilities::BIND_PHONE_URL(), false, nullptr);
    if (RefuseInnerNetwork("内网网段当前服务器帐号无法绑定手机，请使用真机绑定")) return;
    QLImplGS::RequestMailInfo(quillonAccount,
                              OnSuccess<GetMailInfoResult>(*this, [this](const GetMailInfoResult& result) {
                                  if (result.Phone.empty())
                                      QLUIManager::GetDialog<DialogBindPhone>().Open(quillonAccount);
                                  else
                                      DialogRemind::Tell<RemindPanelBindPhone>();
                              }));
}

void BindPanelBound::ResetPassword() {
    if (QLConfig::EnableInternalWeb)
        return BKGameBoard::OpenBKGameBoard(Utilities::FIND_PASSWORD_URL(), false, nullptr);
    ways.ResetPassword(quillonAccount, "", "");
}

void BindPanelUnBound::OnCreated() {
    Rewire(view->next->onClick, {this, &BindPanelUnBound::OnBtnNextClick});
    Rewire(view->reg->onClick, [] {
        if (MayRegister()) DialogRegister::Start(forThisGame);
    });
    Rewire(view->change->onClick, [] {
        DialogRemindConfirm::Ask<RemindConfirmPanelChangeAccount1>(
            {.secondsToThink = 5}, [] { QLUIManager::OpenDialog<DialogChangeAccount>(); });
    });
}

void BindPanelUnBound::Open() {
    PanelBase::Open();
    input = MakeInputAccount({view->account, view->areaCodes, view->areaCode}, "", "",
                             InputAccountMode::AccountMode);
    UiUtils::GetPlaceHolderComponent(*view->account).SetKey(AccountRules::GetDialogUnBindContent());
}

void BindPanelUnBound::Close() {
    PanelBase::Close();
    view->account->SetText("");
}

void BindPanelUnBound::OnBtnNextClick() {
    if (!MayRegister() || !AccountRules::Validate(*input)) return;
    QLImplGS::CheckAccountState(input->GetAccount(), [panel = Ref(this)](const QLResult& result) {
        if (panel && panel->Opening()) panel->OnCheckAcctStateResponse(result);
    });
}

void BindPanelUnBound::OnCheckAcctStateResponse(const QLResult& result) {
    constexpr int noSuchAccount = 10300;
    const std::string typed(Engine::Trim(view->account->Text()));
    if (result.Code() == noSuchAccount) return Register(typed);
    if (result.Code() != 0) return QLImplGS::ErrorOccur("d" + std::to_string(result.Code()));
    if (result.IsActive())
        return QLUIManager::GetDialog<DialogLoginAndBind>().Open(input->GetAccount(),
                                                                 input->GetAreaCode(true, false), typed);
    QLUIManager::GetDialog<DialogResendMail>().Open(typed);
    QLUIManager::PopMsg("该邮箱帐号未激活");
}

void BindPanelUnBound::Register(const std::string& typed) {
    auto type = Utilities::FindAccountType(typed);
    if (type == QuillonAccountType::Phone) {
        std::string areaCode = input->GetAreaCode(true, false);
        if (areaCode.empty()) areaCode = QLConfig::DefaultAreaCode.value_or("");
        DialogRegister::Show<RegisterPanelPhoneRegister>(areaCode, typed, forThisGame);
    } else if (type != QuillonAccountType::EMail) {
        QLImplGS::ErrorOccur("d10300");
    } else if (Utilities::IsOwnMail(typed)) {
        QLUIManager::PopMsg("你输入的7461邮箱帐号不存在");
    } else if (QLConfig::IsOverseaVersion || QLImplGS::InitTypeIs<InitHelperCNReview>()) {
        DialogRegister::Show<RegisterPanelMailRegisterTW>(typed, forThisGame);
    } else {
        DialogRegister::Show<RegisterPanelMailRegister>(typed, forThisGame);
    }
}

}  // namespace BKPublic::DaDed::Vessel::UI
