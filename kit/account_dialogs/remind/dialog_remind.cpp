#include "kit/account_dialogs/remind/dialog_remind.h"

#include "kit/account/ql_config.h"
#include "kit/account/rules/utilities.h"
#include "kit/account_dialogs/base/device_id.h"
#include "kit/account_dialogs/remind/activation_mail.h"

namespace BKPublic::DaDed::Vessel::UI {

void DialogRemind::OnCreated() {
    for (const char* button : {"PanelRemind/ButtonBack", "PanelRemind/ButtonClose"})
        Rewire(Owner().Need<PubButton>(button).onClick, {this, &DialogRemind::Close});
}

void RemindPanelSuccessfulBind::Open(const std::string& account) {
    PanelBase::Open();
    Owner().Need<PubText>("TextDesc1").SetKey("{0}绑定成功！", {{"{0}", account}});
}

void RemindPanelMail::OnCreated() {
    Rewire(Owner().Need<PubButton>("ButtonCheckMail").onClick, [this] { OpenMailbox(email); });
}

void RemindPanelMail::Open(const std::string& mail) {
    PanelBase::Open();
    email = mail;
    Owner().Need<PubText>("TextMail").SetText(mail);
}

void RemindPanelRegisterSuccessfullyEmail::OnCreated() {
    RemindPanelMail::OnCreated();
    view->resend->Reg({this, &RemindPanelRegisterSuccessfullyEmail::Resend});
}

void RemindPanelRegisterSuccessfullyEmail::Resend(const Engine::Delegate<void()>& startCooldown) {
    if (view->resend->GetTicker() > 0)
        QLUIManager::PopMsg("验证邮件已经发送, 请登录邮箱查看");
    else
        ResendActivationMail(email, startCooldown);
}

void RemindPanelRegisterSuccessfullyMobile::OnCreated() {
    Rewire(Owner().Need<PubButton>("ButtonLogin").onClick,
           {this, &RemindPanelRegisterSuccessfullyMobile::LogIn});
}

void RemindPanelRegisterSuccessfullyMobile::Open(const std::string& qlAcct, const std::string& qlPwd,
                                                 bool canLogin) {
    PanelBase::Open();
    account = qlAcct;
    password = qlPwd;
    Owner().Need<PubText>("TextDesc9").SetKey("{0}注册成功！", {{"{0}", account}});
    auto& use = Owner().Need<PubText>("TextDesc10");
    use.Owner().SetActive(Utilities::IsDigit(account));
    use.SetKey(QLConfig::IsOverseaVersion ? "该手机号可登录游戏" : "该手机号可登录游戏和7461邮箱");
    Owner().Need<SceneObject>("ButtonLogin").SetActive(canLogin);
}

void RemindPanelRegisterSuccessfullyMobile::LogIn() {
    const std::string device = DeviceID();
    if (QLConfig::IsChangeAccountLogin)
        QLImplGS::RequestSwitchAccount(account, password, device, {});
    else
        QLImplGS::LogInWithQuillon(account, password, device);
}

}  // namespace BKPublic::DaDed::Vessel::UI
