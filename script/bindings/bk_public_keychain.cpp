#include "kit/foundation/keychain.h"
#include "script/bindings/modules.h"

namespace Bindings {

using namespace BKPublic;

void BindKeychain(const Lua::Module& module) {
    using Keychain::Keychain;
    module.Library("Keychain")
        .Method<&Keychain::SaveUserData>("SaveUserData")
        .Method<&Keychain::LoadUserData>("LoadUserData");
}

}  // namespace Bindings
