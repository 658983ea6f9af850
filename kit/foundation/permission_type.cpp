#include "kit/foundation/permission_type.h"

#include "engine/base/error.h"

namespace BKPublic::Permission {

void IPermissionType::Set(std::string& text, const std::string& value) {
    if (value.empty()) throw Engine::ArgumentError(value);
    text = value;
}

}  // namespace BKPublic::Permission
