#include "kit/account_dialogs/remind/dialog_resend_mail.h"

#include "engine/base/text.h"
#include "kit/account/rules/utilities.h"
#include "kit/account_dialogs/remind/activation_mail.h"

namespace BKPublic::DaDed::Vessel::UI {

void DialogResendMail::OnCreated() {
    for (const char* button : {"Panel_ResendMail/ButtonBack", "Panel_ResendMail/ButtonClose"})
        Rewire(Owner().Need<PubButton>(button).onClick, {this, &DialogResendMail::Close});
    view->send->Reg({this, &DialogResendMail::Send});
}

void DialogResendMail::Open(const std::string& acct) {
    DialogBase::Open();
    view->mail->SetText(Utilities::FindAccountType(acct) == QuillonAccountType::EMail ? acct : "");
}

void DialogResendMail::Send() {
    const std::string mail(Engine::Trim(view->mail->Text()));
    if (mail.empty()) return QLUIManager::PopMsg("请输入邮箱");
    if (Utilities::FindAccountType(mail) != QuillonAccountType::EMail)
        return QLUIManager::PopMsg("请输入正确帐号");
    ResendActivationMail(mail, {view->send.Get(), &BKPublic::UI::CountdownButton::StartCooldown});
}

}  // namespace BKPublic::DaDed::Vessel::UI
