/*
 * Hooks the social parts into the account code at start-up: the account code calls plain
 * delegates, and these lead to the Facebook and Apple logins.
 */
#include "kit/account/cancellation/cancel_account.h"
#include "kit/social/apple/sign_in_with_apple.h"
#include "kit/social/customer_service/net_customer_service.h"
#include "kit/social/facebook/facebook_helper.h"

namespace SetUp {

void kit_social() {
    using BKPublic::DaDed::QLDelegate;
    BKPublic::Customer::NetCustomerService::CreateInstance();  // The server may ask for logs at any time.
    QLDelegate::OnLoginGameServerWithFBAccount =
        &BKPublic::FbSdk::FacebookHelper::LoginGameServerWithFBAccount;
    QLDelegate::SetBindFacebookAccount = &BKPublic::FbSdk::FBAccessAuth::SetAccount;
    BKPublic::DaDed::CancelAccount::askApple = [](const BKPublic::DaDed::CancelAccount::AppleAnswer& answer) {
        BKPublic::SignInWithApple::SignInWithApple::Instance()->LoginAs(
            [=](const std::string& userId, const std::string& idToken, const std::string& /*userName*/) {
                // The answer is captured by value, since the sign-in may finish after askApple has
                // returned; the user name is dropped.
                answer(userId, idToken);
            });
    };
}

}  // namespace SetUp
