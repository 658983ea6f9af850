#include "script/bindings/contents.h"

#include "script/bindings/modules.h"

namespace Bindings {

void BindAll(Lua::State& state) {
    const Lua::Module global(state);
    BindGlobal(global);

    const Lua::Module engine(global, "Engine");
    BindScene(engine);
    BindWidgets(engine);
    BindMedia(engine);
    BindMovement(engine);
    BindDevice(engine);
    BindEngineCallbacks(engine);
    BindTweenCallbacks(engine);

    const Lua::Module kit(global, "BKPublic"), xb(kit, "XB");
    BindBKPublic(kit);
    BindUniqueIdentifier({kit, "UniqueIdentifier"});
    BindXB(xb);
    BindXBLogin({xb, "Login"});
    BindKTX({kit, "KTX"});
    BindDomain({{kit, "DataCenter"}, "Domain"});
    BindKeychain({kit, "Keychain"});
    BindPermission({kit, "Permission"});
    BindLogin({kit, "Login"});

    BindDAvevorizi({global, "DAvevorizi"});
    BindGame(global);

    BindOwnCallbacks(global);
}

}  // namespace Bindings
