#include "kit/account/init_helper.h"

#include "kit/account/account_ui.h"
#include "kit/account/ql_config.h"
#include "kit/account/ql_delegate.h"

namespace BKPublic::DaDed::Vessel {
namespace {

// In builds for a review nobody asks for a password again.
enum class Use { Review, Players };

void RecheckPasswords(Use use) {
    QLDelegate::RecheckQuillonPasswordHandler = nullptr;
    if (use == Use::Players)
        QLDelegate::RecheckQuillonPasswordHandler = [](const std::string& account) {
            accountUI.OpenVerificationDialog(account);
        };
}

void SetUpMainland(Use use) {
    RecheckPasswords(use);
    QLConfig::EnableQLAuth = use == Use::Players;
    QLConfig::EnableQLServicePermission = use == Use::Players;
    QLConfig::IsOverseaVersion = false;
    QLConfig::EnableGuestLogin = false;
    QLConfig::EnableFacebookLogin = false;
    QLConfig::DisableSignUp = false;
    QLConfig::DisableResetPassword = use == Use::Review;
    QLConfig::DefaultAreaCode = "86";
    QLConfig::Language = LanguageSimplifiedChinese();
    if (use == Use::Review) QLConfig::EnableInternalWeb = false;
}

void SetUpOversea(const char* areaCode, const QuillonLanguage& language) {
    RecheckPasswords(Use::Players);
    QLConfig::EnableQLAuth = false;
    QLConfig::EnableQLServicePermission = true;
    QLConfig::IsOverseaVersion = true;
    QLConfig::EnableGuestLogin = true;
    QLConfig::DisableSignUp = false;
    QLConfig::DisableResetPassword = false;
    QLConfig::DefaultAreaCode = areaCode;
    QLConfig::Language = language;
}

}  // namespace

void InitHelperCN::Init() const { SetUpMainland(Use::Players); }
void InitHelperCNReview::Init() const { SetUpMainland(Use::Review); }
void InitHelperCNAppstoreReview::Init() const { SetUpMainland(Use::Review); }
void InitHelperEN::Init() const { SetUpOversea("", LanguageEnglish()); }
void InitHelperTW::Init() const { SetUpOversea("886", LanguageTraditionalChinese()); }

}  // namespace BKPublic::DaDed::Vessel
