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
    module.Class<RemindersPermission, IPermissionType>("RemindersPermission")
        .New()
        .ReadOnly<&RemindersPermission::Type>("Type")
        .ReadOnly<&RemindersPermission::Title>("Title")
        .ReadOnly<&RemindersPermission::Message>("Message");
    module.Class<PhotosPermission, IPermissionType>("PhotosPermission")
        .New()
        .ReadOnly<&PhotosPermission::Type>("Type")
        .ReadOnly<&PhotosPermission::Title>("Title")
        .ReadOnly<&PhotosPermission::Message>("Message");
    module.Class<MicrophonePermission, IPermissionType>("MicrophonePermission")
        .New()
        .ReadOnly<&MicrophonePermission::Type>("Type")
        .ReadOnly<&MicrophonePermission::Title>("Title")
        .ReadOnly<&MicrophonePermission::Message>("Message");
    module.Class<MediaAndAppleMusicPermission, IPermissionType>("MediaAndAppleMusicPermission")
        .New()
        .ReadOnly<&MediaAndAppleMusicPermission::Type>("Type")
        .ReadOnly<&MediaAndAppleMusicPermission::Title>("Title")
        .ReadOnly<&MediaAndAppleMusicPermission::Message>("Message");
    module.Class<LocationServicesPermission, IPermissionType>("LocationServicesPermission")
        .New()
        .ReadOnly<&LocationServicesPermission::Type>("Type")
        .ReadOnly<&LocationServicesPermission::Title>("Title")
        .ReadOnly<&LocationServicesPermission::Message>("Message");
    module.Class<ContactsPermission, IPermissionType>("ContactsPermission")
        .New()
        .ReadOnly<&ContactsPermission::Type>("Type")
        .ReadOnly<&ContactsPermission::Title>("Title")
        .ReadOnly<&ContactsPermission::Message>("Message");
    module.Class<CameraPermission, IPermissionType>("CameraPermission")
        .New()
        .ReadOnly<&CameraPermission::Type>("Type")
        .ReadOnly<&CameraPermission::Title>("Title")
        .ReadOnly<&CameraPermission::Message>("Message");
    module.Class<CalendarPermission, IPermissionType>("CalendarPermission")
        .New()
        .ReadOnly<&CalendarPermission::Type>("Type")
        .ReadOnly<&CalendarPermission::Title>("Title")
        .ReadOnly<&CalendarPermission::Message>("Message");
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
