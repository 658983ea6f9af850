#include "bindings/account_records.h"
#include "bindings/callbacks/rows.h"
#include "kit/account/device/ql_auth_sdk.h"
#include "kit/account/ql_impl_gs.h"

using namespace BKPublic;
using namespace BKPublic::DaDed::Vessel;

namespace CallbackTypes {

void account(Rows& rows) {
    rows.Add<DaDed::FindGuestAccountAsyncDelegate>("BKPublic.DaDed", "FindGuestAccountAsyncDelegate");
    rows.Add<void(DaDed::GuestAccountData)>("Engine", "Action_GuestAccountData");
    rows.Add<QLImplGS::ErrorEvent>("Engine", "ErrorEvent");
    rows.Add<QuillonDelegate<BindResult>>("BKPublic.DaDed.Vessel", "QuillonDelegate_BKPublic_DaDed_Vessel_IBindResult");
    rows.Add<QuillonDelegate<ConversionResult>>("BKPublic.DaDed.Vessel", "QuillonDelegate_BKPublic_DaDed_Vessel_IConversionResult");
    rows.Add<QuillonDelegate<QLResult>>("BKPublic.DaDed.Vessel", "QuillonDelegate_BKPublic_DaDed_Vessel_IQLResult");
    rows.Add<QuillonDelegate<GetMailInfoResult>>("BKPublic.DaDed.Vessel", "QuillonDelegate_BKPublic_DaDed_Vessel_IGetMailInfoResult");
    rows.Add<QuillonDelegate<QueryRoleInfoResult>>("BKPublic.DaDed.Vessel", "QuillonDelegate_BKPublic_DaDed_Vessel_IQueryRoleInfoResult");
    rows.Add<QlAuthSdk::AsyncLoginResultHandler>("BKPublic.QlAuthSdk", "AsyncLoginResultHandler");
}

}  // namespace CallbackTypes
