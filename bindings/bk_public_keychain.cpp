#include "bindings/modules.h"
#include "kit/foundation/files/keychain.h"

namespace Bindings {

using namespace BKPublic;

void BindKeychain(const Lua::Module& module) {
    using Keychain::Keychain;
    module.Library("Keychain")
        .Method<&Keychain::SaveUserData>("SaveUserData")
        .Method<&Keychain::LoadUserData>("LoadUserData");
}

}  // namespace Bindings
