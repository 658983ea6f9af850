#include "bindings/callbacks/rows.h"
#include "kit/identity/real_name/verification_mgr.h"

using BKPublic::Verification::VerificationMgr;

namespace CallbackTypes {

void identity(Rows& rows) {
    constexpr auto owner = "BKPublic.Verification.VerificationMgr";
    rows.Add<VerificationMgr::QueryVerifyInfoDelegate>(owner, "QueryVerifyInfoDelegate");
    rows.Add<VerificationMgr::RequestVerificationInfoDelegate>(owner, "RequestVerificationInfoDelegate");
    rows.Add<VerificationMgr::SendVerificationInfoDelegate>(owner, "SendVerificationInfoDelegate");
    rows.Add<VerificationMgr::IdentityInfoForQLAccountDelegate>(owner, "IdentityInfoForQLAccountDelegate");
    rows.Add<VerificationMgr::NewIdentityInfoForQLAccountDelegate>(owner, "NewIdentityInfoForQLAccountDelegate");
    rows.Add<VerificationMgr::OnCurfewTimeDelegate>(owner, "OnCurfewTimeDelegate");
    rows.Add<VerificationMgr::OnTimeLimiteDelegate>(owner, "OnTimeLimiteDelegate");
    rows.Add<VerificationMgr::VerificationSuccessDelegate>(owner, "VerificationSuccessDelegate");
}

}  // namespace CallbackTypes
