#include "kit/foundation/device/permission_type.h"

#include "engine/base/error.h"
#include "kit/foundation/device/permission_kinds.h"

namespace BKPublic::Permission {

IPermissionType::IPermissionType(int type)
    : type_(type), title_(KindOf(type).title), message_(KindOf(type).message) {}

void IPermissionType::Set(std::string& text, const std::string& value) {
    if (value.empty()) throw Engine::ArgumentError(value);
    text = value;
}

}  // namespace BKPublic::Permission
