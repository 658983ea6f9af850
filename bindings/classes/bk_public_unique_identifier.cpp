#include "bindings/modules.h"
#include "kit/foundation/device/unique_identifier.h"

namespace Bindings::Classes {

using namespace BKPublic;

void bk_public_unique_identifier(const Lua::Module& global) {
    const Lua::Module module(global, "BKPublic.UniqueIdentifier");
    using UniqueIdentifier::UniqueIdentifier;
    module.Class<UniqueIdentifier>("UniqueIdentifier")
        .Method<&UniqueIdentifier::SetDomain>("SetDomain")
        .Method<&UniqueIdentifier::GetDeviceUid>("GetDeviceUid")
        .Method<&UniqueIdentifier::GetDeviceUidAsync>("GetDeviceUidAsync")
        .Method<&UniqueIdentifier::ClearDeviceUid>("ClearDeviceUid")
        .Method<&UniqueIdentifier::GetNewUniqueIdentifierAsync>("GetNewUniqueIdentifierAsync")
        .New();
}

}  // namespace Bindings::Classes
