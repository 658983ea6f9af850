#pragma once

#include <memory>
#include <string>

#include "kit/foundation/device/permission_type.h"

namespace DAvevorizi {

enum class PermissionTypeEnum {
    LocationServices,
    Contacts,
    Calendar,
    Reminders,
    Photos,
    Microphone,
    Camera,
    MediaAndAppleMusic
};

// The kit's kinds of permission by the numbers that scripts use; nothing for any other number.
class PermissionTypeCustom {
public:
    using Type = std::shared_ptr<BKPublic::Permission::IPermissionType>;

    static Type Get(int type);
    static Type Get(int type, const std::string& title, const std::string& message);
    static Type Get(int type, const std::string& title, const std::string& message, const std::string& cancel,
                    const std::string& confirm);
};

}  // namespace DAvevorizi
