#include "bindings/modules.h"
#include "kit/foundation/files/keychain.h"

namespace Bindings::Classes {

using namespace BKPublic;

void bk_public_keychain(const Lua::Module& global) {
    const Lua::Module module(global, "BKPublic.Keychain");
    using Keychain::Keychain;
    module.Library("Keychain")
        .Method<&Keychain::SaveUserData>("SaveUserData")
        .Method<&Keychain::LoadUserData>("LoadUserData");
}

}  // namespace Bindings::Classes
