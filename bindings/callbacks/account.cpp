#include "bindings/callbacks/rows.h"

namespace CallbackTypes {

void account(Rows& rows) {
    rows.Add<void(Engine::Delegate<void(std::vector<Any>)>), struct FindGuestAccountAsyncDelegate>("BKPublic.DaDed", "FindGuestAccountAsyncDelegate");
    rows.Add<void(Any), struct GuestAccountData>("Engine", "Action_GuestAccountData");
    rows.Add<void(Any result), struct IBindResult>("BKPublic.DaDed.Vessel", "QuillonDelegate_BKPublic_DaDed_Vessel_IBindResult");
    rows.Add<void(Any result), struct IConversionResult>("BKPublic.DaDed.Vessel", "QuillonDelegate_BKPublic_DaDed_Vessel_IConversionResult");
    rows.Add<void(Any result), struct IQLResult>("BKPublic.DaDed.Vessel", "QuillonDelegate_BKPublic_DaDed_Vessel_IQLResult");
    rows.Add<void(Any result), struct IGetMailInfoResult>("BKPublic.DaDed.Vessel", "QuillonDelegate_BKPublic_DaDed_Vessel_IGetMailInfoResult");
    rows.Add<void(Any result), struct IQueryRoleInfoResult>("BKPublic.DaDed.Vessel", "QuillonDelegate_BKPublic_DaDed_Vessel_IQueryRoleInfoResult");
    rows.Add<void(std::vector<Any>), struct Roles>("Engine", "Action_Roles");
    rows.Add<void(Any resultType, Text mobileUser, Text mobilePassword), struct AsyncLoginResultHandler>("BKPublic.QlAuthSdk", "AsyncLoginResultHandler");
    rows.Add<void(Any), struct CredentialState>("Engine", "Action_CredentialState");
}

}  // namespace CallbackTypes
