#include "kit/social/customer_service/net_customer_service.h"
#include "kit/social/facebook/facebook_helper.h"

namespace SetUp {

void kit_social() {
    using BKPublic::DaDed::QLDelegate;
    BKPublic::Customer::NetCustomerService::CreateInstance();  // The server may ask for logs at any time.
    QLDelegate::OnLoginGameServerWithFBAccount =
        &BKPublic::FbSdk::FacebookHelper::LoginGameServerWithFBAccount;
    QLDelegate::SetBindFacebookAccount = &BKPublic::FbSdk::FBAccessAuth::SetAccount;
}

}  // namespace SetUp
