#include "kit/identity/real_name/real_name_news.h"

#include "kit/account/account_ui.h"
#include "kit/identity/real_name/verification_mgr.h"

namespace BKPublic::Verification {

void ListenToAccounts() {
    DaDed::identityNews.SetQLAccount = [](const std::string& account) {
        VerificationMgr::Instance()->SetQLAccount(account);
    };
}

}  // namespace BKPublic::Verification
