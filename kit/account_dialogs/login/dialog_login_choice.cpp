#include "kit/account_dialogs/login/dialog_login_choice.h"

#include "engine/device/application.h"
#include "engine/device/system_prompt.h"
#include "engine/ui/image.h"
#include "engine/ui/layout_group.h"
#include "kit/account/account_ui.h"
#include "kit/account/ql_config.h"
#include "kit/account/ql_impl_gs.h"
#include "kit/account/quillon_logger.h"
#include "kit/account/rules/utilities.h"
#include "kit/account_dialogs/agreement/agreement_dialogs.h"
#include "kit/account_dialogs/base/ql_ui_manager.h"
#include "kit/account_dialogs/login/app_login.h"
#include "kit/account_dialogs/login/dialog_login.h"
#include "kit/foundation/misc.h"
#include "kit/foundation/pub_interface.h"
#include "kit/ui/tips_manager.h"

namespace BKPublic::DaDed::Vessel::UI {
namespace {

bool SomebodyPlayedHere() {
    return QLDelegate::SavedLocalMobileAccountHandler && QLDelegate::SavedLocalMobileAccountHandler();
}

bool IsAndroid() { return Engine::Application::Platform() == Engine::Platform::Android; }

}  // namespace

PubButton& DialogLoginChoice::Button(const char* name) const {
    return Owner().Need<PubButton>(std::string("PanelLoginChoice/ButtonLayoutGroup/") + name);
}

void DialogLoginChoice::OnClick(const char* button, const Engine::Delegate<void()>& action) {
    Rewire(Button(button).onClick, [this, action] {
        if (view->terms->Owner().Active() && !view->terms->IsOn()) return QLImplGS::ErrorOccur("w1006");
        action();
    });
}

void DialogLoginChoice::OnCreated() {
    OnClick("ButtonGuestLogin", [this] { LogInAsGuest(); });
    OnClick("ButtonAccountLogin", [this] { OnClickAccountLoginButton(); });
    SceneObject& terms = view->terms->Owner();
    Rewire(terms.Need<PubButton>("ButtonOpenPermission").onClick, &Utilities::OpenServerPermissionCN);
    Rewire(terms.Need<PubButton>("ButtonOpenPrivacy").onClick, &Utilities::OpenPrivacyCN);
}

void DialogLoginChoice::Open() {
    if (!Opening()) DialogBase::Open();
    SceneObject& terms = view->terms->Owner();
    auto& ground = terms.Need<Engine::Image>("");  // It also takes the clicks, seen or not.
    Engine::Color color = ground.Color();
    color.a = isShowPermissionBackGroud ? 1 : 0;
    ground.SetColor(color);
    if (LayoutGroupPos) view->buttons->transform.localPosition = {LayoutGroupPos->x, LayoutGroupPos->y, 0};
    if (TermsOfServicePos) terms.transform.localPosition = {TermsOfServicePos->x, TermsOfServicePos->y, 0};
    Button("ButtonGuestLogin").Owner().SetActive(QLConfig::EnableGuestLogin);
    terms.SetActive(QLConfig::EnableQLServicePermission);
    view->terms->SetIsOn(toggleIsOn);
    if (QLConfig::EnableQLServicePermission && !AgreementDialog::isOpened && !toggleIsOn &&
        !SomebodyPlayedHere())
        AskForAgreement();
}

void DialogLoginChoice::AskForAgreement() {
    QuillonLogger.Info("Open ProtocolPopup");
    Agreement kind = QLConfig::IsOverseaVersion
                         ? (QLConfig::UseWebOverseaTerms ? Agreement::OverseaWeb : Agreement::Oversea)
                         : (QLConfig::UseNewTerms ? Agreement::MainlandNewTerms : Agreement::Mainland);
    accountUI.AskForAgreement(kind, 0, {this, &DialogLoginChoice::SetToggle});
}

void DialogLoginChoice::SetToggle(bool agreed) {
    bool loggedIn = PubInterfaceMgr::Instance()->GetPubInterface()->IsLoginSuccess();
    // Before the first login the mainland's players must tick it themselves.
    view->terms->SetIsOn(agreed && (loggedIn || QLConfig::IsOverseaVersion));
    toggleIsOn = agreed && loggedIn;
}

void DialogLoginChoice::OnClickAccountLoginButton() {
    QLUIManager::OpenDialog<DialogLogin>();
    if (CanLogInThroughApp()) OfferApp();
}

void DialogLoginChoiceCN::LogInAsGuest() {
    if (QLImplGS::InitTypeIs<InitHelperCNReview>() && IsAndroid()) {
        if (!QLDelegate::GotExternalWritePermissionAndroid)
            throw Engine::Error("审核版在安卓上必须设置QLDelegate.GotExternalWritePermissionAndroid()");
        if (!QLDelegate::GotExternalWritePermissionAndroid()) return QLImplGS::ErrorOccur("w1008");
    }
    if (SomebodyPlayedHere()) return QLImplGS::ErrorOccur("w1007");
    QLImplGS::ApplyNewIdentifier();
}

void DialogLoginChoiceCN::OfferApp() {
    using XB::International::Misc;
    auto start = [] {
        LogInThroughApp([](const std::string& user, const std::string& password) {
            if (QLConfig::IsRerazezLogin)
                QLDelegate::Raise(QLDelegate::OnRERazezMobileCB, user, password);
            else
                QLImplGS::LogInWithMobile(user, password);
        });
    };
    Engine::SystemPrompt::Show(
        {.title = "“" + QLConfig::GameName.value_or(Engine::Application::ProductName()) + "”想要打开“霁川”",
         .buttons = {{Misc::GetPubLan("取消"), [] {}}, {Misc::GetPubLan("打开"), start}}});
}

void DialogLoginChoiceOversea::OnCreated() {
    DialogLoginChoice::OnCreated();
    auto clearToasts = [] { BKPublic::UI::TipsManager::Instance()->DestroyAllTips(); };
    OnClick("ButtonFacebookLogin", [=] {
        clearToasts();
        QLDelegate::Raise(QLDelegate::OnLoginGameServerWithFBAccount);
    });
    OnClick("ButtonGoogleLogin", [=] {
        clearToasts();
        QLDelegate::Raise(QLDelegate::OnLoginGameServerWithGoogleAccount);
    });
    OnClick("ButtonAppleLogin", [=] {
        clearToasts();
        if (Engine::Application::Platform() != Engine::Platform::IPhone)
            return QuillonLogger.Info("not ios platform");
        if (Utilities::GetIOSMajorVersion() < 13) return QLImplGS::ErrorOccur("w6001");
        QLDelegate::Raise(QLDelegate::OnLoginGameServerWithAppleAccount, false);
    });
}

void DialogLoginChoiceOversea::Open() {
    DialogLoginChoice::Open();
    Button("ButtonFacebookLogin").Owner().SetActive(QLConfig::EnableFacebookLogin);
    Button("ButtonGoogleLogin").Owner().SetActive(QLConfig::EnableGoogleLogin);
    Button("ButtonAppleLogin").Owner().SetActive(QLConfig::EnableAppleLogin);
    auto buttons = view->buttons->GetAllInside<PubButton>().size();
    view->buttons->Need<Engine::GridLayout>("").SetConstraintCount(buttons == 4 ? 2 : 3);
}

void DialogLoginChoiceOversea::LogInAsGuest() { QLImplGS::ApplyNewIdentifier(); }

void DialogLoginChoiceOversea::OfferApp() { LogInThroughApp(&QLImplGS::LogInWithMobile); }

}  // namespace BKPublic::DaDed::Vessel::UI
