#include "kit/account_dialogs/register/mail_account.h"

#include "kit/account/account_ui.h"
#include "kit/account/ql_impl_gs.h"
#include "kit/account/rules/utilities.h"
#include "kit/account_dialogs/base/ways.h"
#include "kit/account_dialogs/remind/dialog_resend_mail.h"

namespace BKPublic::DaDed::Vessel::UI {

bool ValidateMailAccount(const std::string& mail) {
    const char* fault = mail.empty()                                                    ? "w2001"
                        : Utilities::FindAccountType(mail) != QuillonAccountType::EMail ? "w2002"
                        : Utilities::IsOwnMail(mail)                                    ? "w2005"
                                                                                        : nullptr;
    if (fault) QLImplGS::ErrorOccur(fault);
    return !fault;
}

void RegisterUnlessTaken(const QLDialogBehavior& panel, const std::string& mail,
                         const Registration& registration, const Engine::Delegate<void()>& next) {
    // Linked by an earlier press, after which the line broke: the server tells so.
    if (registration.regAndBind && AccessAuthentication::CurrentQuillonAccount() == mail) return next();
    QLImplGS::CheckAccountState(mail, [=, panel = Ref(&panel)](const QLResult& result) {
        constexpr int noSuchAccount = 10300;
        if (!panel || !panel->Opening()) return;
        if (result.Code() == noSuchAccount) return next();
        if (result.Code() != 0) return QLImplGS::ErrorOccur("d" + std::to_string(result.Code()));
        if (!result.IsActive()) {
            QLUIManager::GetDialog<DialogResendMail>().Open(mail);
            return QLUIManager::PopMsg("该邮箱帐号未激活");
        }
        QLImplGS::ErrorOccur("d10303");
        if (registration.regAndBind) ways.LogInAndBind(mail, "", mail);
    });
}

void AskForRealNameOfMail(const std::string& mail) {
    identityNews.SetQLAccount(mail);
    identityNews.AskForRealName({.name = mail, .isMailRegister = true});
}

}  // namespace BKPublic::DaDed::Vessel::UI
