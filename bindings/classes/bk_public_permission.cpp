#include "bindings/modules.h"
#include "kit/foundation/device/permission.h"

namespace Bindings::Classes {

using namespace BKPublic;

void bk_public_permission(const Lua::Module& global) {
    const Lua::Module module(global, "BKPublic.Permission");
    using namespace BKPublic::Permission;
    using Asking = BKPublic::Permission::Permission;
    module.Class<Asking>("Permission")
        .Method<&Asking::RequestPermission>("RequestPermission")
        .Method<&Asking::CheckPermission>("CheckPermission")
        .New()
        .ReadOnly<&Asking::Instance>("Instance");
    module.Class<RemindersPermission, IPermissionType>("RemindersPermission").New();
    module.Class<PhotosPermission, IPermissionType>("PhotosPermission").New();
    module.Class<MicrophonePermission, IPermissionType>("MicrophonePermission").New();
    module.Class<MediaAndAppleMusicPermission, IPermissionType>("MediaAndAppleMusicPermission").New();
    module.Class<LocationServicesPermission, IPermissionType>("LocationServicesPermission").New();
    module.Class<ContactsPermission, IPermissionType>("ContactsPermission").New();
    module.Class<CameraPermission, IPermissionType>("CameraPermission").New();
    module.Class<CalendarPermission, IPermissionType>("CalendarPermission").New();
    module.Class<IPermissionType>("IPermissionType")
        .Method<&IPermissionType::SetTitle>("SetTitle")
        .Method<&IPermissionType::SetMessage>("SetMessage")
        .Method<&IPermissionType::SetCancel>("SetCancel")
        .Method<&IPermissionType::SetConfirm>("SetConfirm")
        .ReadOnly<&IPermissionType::Type>("Type")
        .ReadOnly<&IPermissionType::Title>("Title")
        .ReadOnly<&IPermissionType::Message>("Message")
        .ReadOnly<&IPermissionType::Cancel>("Cancel")
        .ReadOnly<&IPermissionType::Confirm>("Confirm");
}

}  // namespace Bindings::Classes
