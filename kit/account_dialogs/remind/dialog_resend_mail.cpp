#include "kit/account_dialogs/remind/dialog_resend_mail.h"

#include "engine/base/text.h"
#include "kit/account/rules/utilities.h"
#include "kit/account_dialogs/remind/activation_mail.h"

namespace BKPublic::DaDed::Vessel::UI {

void DialogResendMail::OnCreated() {
    for (const char* button : {"Panel_ResendMail/ButtonBack", "Panel_ResendMail/ButtonClose"})
        Rewire(Owner().Need<PubButton>(button).onClick, {this, &DialogResendMail::Close});
    Rewire(view->send->onClick, {this, &DialogResendMail::Send});
    cooldown =
        std::make_unique<CooldownCounter>(CooldownCounter::Reactions{[this] {
                                                                         view->send->SetInteractable(false);
                                                                         view->sendText->SetKey("已发送");
                                                                     },
                                                                     {this, &DialogResendMail::ShowCooldown},
                                                                     [this] {
                                                                         view->send->SetInteractable(true);
                                                                         view->sendText->SetKey("重新发送");
                                                                     }});
}

void DialogResendMail::Open(const std::string& acct) {
    DialogBase::Open();
    view->mail->SetText(Utilities::FindAccountType(acct) == QuillonAccountType::EMail ? acct : "");
}

void DialogResendMail::ShowCooldown(int secondsLeft) {
    view->sendText->SetKey("{0}秒后可重试", {{"{0}", std::to_string(secondsLeft)}});
}

void DialogResendMail::Send() {
    const std::string mail(Engine::Trim(view->mail->Text()));
    if (mail.empty()) return PopMsg("请输入邮箱");
    if (Utilities::FindAccountType(mail) != QuillonAccountType::EMail) return PopMsg("请输入正确帐号");
    ResendActivationMail(mail, {cooldown.get(), &CooldownCounter::StartCooldown});
}

}  // namespace BKPublic::DaDed::Vessel::UI
