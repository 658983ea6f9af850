#include "bindings/callbacks/rows.h"

namespace CallbackTypes {

void identity(Rows& rows) {
    rows.Add<void(), struct QueryVerifyInfoDelegate>("BKPublic.Verification.VerificationMgr", "QueryVerifyInfoDelegate");
    rows.Add<void(), struct RequestVerificationInfoDelegate>("BKPublic.Verification.VerificationMgr", "RequestVerificationInfoDelegate");
    rows.Add<void(int areanum, Text iIDCard, Text iName), struct SendVerificationInfoDelegate>("BKPublic.Verification.VerificationMgr", "SendVerificationInfoDelegate");
    rows.Add<void(Text sAccount, int Area, Text sIDCard, Text sName, int iPlatform), struct IdentityInfoForQLAccountDelegate>("BKPublic.Verification.VerificationMgr", "IdentityInfoForQLAccountDelegate");
    rows.Add<void(int iType, int Area, Text sIDCard, Text sName, Text sAccount, int iPlatform), struct NewIdentityInfoForQLAccountDelegate>("BKPublic.Verification.VerificationMgr", "NewIdentityInfoForQLAccountDelegate");
    rows.Add<void(Text sMsg), struct OnCurfewTimeDelegate>("BKPublic.Verification.VerificationMgr", "OnCurfewTimeDelegate");
    rows.Add<void(int iMinute, Text sMsg), struct OnTimeLimiteDelegate>("BKPublic.Verification.VerificationMgr", "OnTimeLimiteDelegate");
    rows.Add<void(bool bSuccess), struct VerificationSuccessDelegate>("BKPublic.Verification.VerificationMgr", "VerificationSuccessDelegate");
}

}  // namespace CallbackTypes
