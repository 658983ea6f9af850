/*
 * Turns a number into a new permission object of the kit. The longer forms build on the shorter
 * ones: the first picks the kind, the second adds title and message, the third the texts for
 * cancel and confirm. An unknown number gives a null pointer, which is passed through without
 * calling a setter.
 */
#include "frame/platform/permission_type_custom.h"

namespace DAvevorizi {

using namespace BKPublic::Permission;

PermissionTypeCustom::Type PermissionTypeCustom::Get(int type) {
    // The numbers follow the order of PermissionTypeEnum from 0, so Photos is 4; inserting a value
    // there shifts those after it. Any int may be cast, and one outside 0 to 7 matches no case.
    switch (static_cast<PermissionTypeEnum>(type)) {
        using enum PermissionTypeEnum;
        case LocationServices:
            return std::make_shared<LocationServicesPermission>();
        case Contacts:
            return std::make_shared<ContactsPermission>();
        case Calendar:
            return std::make_shared<CalendarPermission>();
        case Reminders:
            return std::make_shared<RemindersPermission>();
        case Photos:
            return std::make_shared<PhotosPermission>();
        case Microphone:
            return std::make_shared<MicrophonePermission>();
        case Camera:
            return std::make_shared<CameraPermission>();
        case MediaAndAppleMusic:
            return std::make_shared<MediaAndAppleMusicPermission>();
    }
    return nullptr;
}

PermissionTypeCustom::Type PermissionTypeCustom::Get(int type, const std::string& title,
                                                     const std::string& message) {
    Type made = Get(type);
    if (made) {
        made->SetTitle(title);
        made->SetMessage(message);
    }
    return made;
}

PermissionTypeCustom::Type PermissionTypeCustom::Get(int type, const std::string& title,
                                                     const std::string& message, const std::string& cancel,
                                                     const std::string& confirm) {
    Type made = Get(type, title, message);
    if (made) {
        made->SetCancel(cancel);
        made->SetConfirm(confirm);
    }
    return made;
}

}  // namespace DAvevorizi
