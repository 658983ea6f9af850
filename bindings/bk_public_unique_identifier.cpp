#include "bindings/modules.h"
#include "kit/foundation/device/unique_identifier.h"

namespace Bindings {

using namespace BKPublic;

void BindUniqueIdentifier(const Lua::Module& module) {
    using UniqueIdentifier::UniqueIdentifier;
    module.Class<UniqueIdentifier>("UniqueIdentifier")
        .Method<&UniqueIdentifier::SetDomain>("SetDomain")
        .Method<&UniqueIdentifier::GetDeviceUid>("GetDeviceUid")
        .Method<&UniqueIdentifier::GetDeviceUidAsync>("GetDeviceUidAsync")
        .Method<&UniqueIdentifier::ClearDeviceUid>("ClearDeviceUid")
        .Method<&UniqueIdentifier::GetNewUniqueIdentifierAsync>("GetNewUniqueIdentifierAsync")
        .New();
}

}  // namespace Bindings
