#include "kit/account_dialogs/register/mail_account.h"

#include "kit/account/account_ui.h"
#include "kit/account/ql_impl_gs.h"
#include "kit/account/rules/utilities.h"

namespace BKPublic::DaDed::Vessel::UI {

bool ValidateMailAccount(const std::string& mail) {
    const char* fault = mail.empty()                                                    ? "w2001"
                        : Utilities::FindAccountType(mail) != QuillonAccountType::EMail ? "w2002"
                        : Utilities::IsOwnMail(mail)                                    ? "w2005"
                                                                                        : nullptr;
    if (fault) QLImplGS::ErrorOccur(fault);
    return !fault;
}

void AskForRealNameOfMail(const std::string& mail) {
    identityNews.SetQLAccount(mail);
    identityNews.AskForRealName({.name = mail, .isMailRegister = true});
}

}  // namespace BKPublic::DaDed::Vessel::UI
