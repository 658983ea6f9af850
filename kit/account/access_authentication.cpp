#include "kit/account/access_authentication.h"

#include "kit/account/ql_delegate.h"
#include "kit/account/quillon_logger.h"
#include "kit/account/rules/utilities.h"

namespace BKPublic::DaDed::Vessel {

AccessAuthentication::AccessAuthentication(std::string quillonAccount, std::string mobileUsername,
                                           std::string mobilePassword)
    : QuillonAccount(std::move(quillonAccount)),
      mobileUsername(std::move(mobileUsername)),
      mobilePassword(std::move(mobilePassword)) {
    TextMap users;  // To a script an empty text is as true as any.
    if (!QuillonAccount.empty()) users.Set("qlUser", QuillonAccount);
    if (!this->mobileUsername.empty()) users.Set("mobileUser", this->mobileUsername);
    QLDelegate::Raise(QLDelegate::OnQLAccountCB, users);
}

std::string AccessAuthentication::ToString() const {
    return Utilities::FormatToString("", "AccessAuthentication",
                                     {{"Quillon User", QuillonAccount}, {"Mobile User", mobileUsername}});
}

Engine::Json AccessAuthentication::Facts() const {
    return Engine::Json::Object{{"QuillonAccount", QuillonAccount},
                                {"MobileUsername", mobileUsername},
                                {"MobilePassword", mobilePassword}};
}

void AccessAuthentication::SetQlUser(const std::string& quillonAccount) {
    QuillonLogger.Info("SetQlUser: " + quillonAccount);
    if (auto& current = CurrentAccessAuthentication)
        current->QuillonAccount = quillonAccount;
    else
        current = std::make_shared<AccessAuthentication>(quillonAccount, "", "");
}

void AccessAuthentication::SetMobileUser(const std::string& mobileUser) {
    if (auto& current = CurrentAccessAuthentication)
        current->mobileUsername = mobileUser;
    else
        current = std::make_shared<AccessAuthentication>("", mobileUser, "");
}

void AccessAuthentication::SetMobilePass(const std::string& mobilePassword) {
    if (auto& current = CurrentAccessAuthentication)
        current->mobilePassword = mobilePassword;
    else
        current = std::make_shared<AccessAuthentication>("", "", mobilePassword);
}

std::string AccessAuthentication::CurrentQuillonAccount() {
    return CurrentAccessAuthentication ? CurrentAccessAuthentication->QuillonAccount : "";
}

}  // namespace BKPublic::DaDed::Vessel
