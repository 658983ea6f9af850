#include "bindings/contents.h"

#include "bindings/callback_types.h"
#include "bindings/left_out.h"
#include "bindings/modules.h"

namespace Bindings {
namespace {

// Every module that scripts find, in the order in which they are opened. Each gets its classes, then its callback
// types; some have only the latter. Where a class has the module's name, the module is the class's own table.
constexpr struct {
    std::string_view name;
    void (*bindClasses)(const Lua::Module& module) = nullptr;
} modules[] = {
    {"Engine", BindEngine},
    {"BKPublic", BindBKPublic},
    {"BKPublic.Verification"},
    {"BKPublic.Verification.VerificationMgr"},
    {"BKPublic.Purchasing.Public", BindPurchasing},
    {"BKPublic.DaDed", BindDaDed},
    {"BKPublic.DaDed.Vessel", BindDaDedVessel},
    {"BKPublic.DaDed.Vessel.GameServer", BindDaDedGameServer},
    {"BKPublic.FbSdk"},
    {"BKPublic.AccountStorage", BindAccountStorage},
    {"BKPublic.UniqueIdentifier", BindUniqueIdentifier},
    {"BKPublic.XB", BindXB},
    {"BKPublic.XB.Login", BindXBLogin},
    {"BKPublic.XB.PushService", BindXBPushService},
    {"BKPublic.KTX", BindKTX},
    {"BKPublic.DataCenter.Domain", BindDomain},
    {"BKPublic.UI", BindUI},
    {"BKPublic.QlAuthSdk", BindQlAuthSdk},
    {"BKPublic.WordsCheck", BindWordsCheck},
    {"BKPublic.WordsCheck.ChatCheck"},
    {"BKPublic.Customer"},
    {"BKPublic.SignInWithApple"},
    {"BKPublic.Keychain", BindKeychain},
    {"BKPublic.Permission", BindPermission},
    {"BKPublic.GamePlatform"},
    {"BKPublic.PushService"},
    {"BKPublic.Login", BindLogin},
    {"BKPublic.Login.ErrorTipMgr"},
    {"BKPublic.BKNetZone"},
    {"BKPublic.Share.NativeOpenApp"},
    {"BKPublic.TaskManager"},
    {"BKPublic.WebUtil.HttpClient"},
    {"DAvevorizi", BindDAvevorizi},
    {"DAvevorizi.IPLocator", BindIPLocator},
    {"DAvevorizi.MyPushServiceWrap"},
    {"Guide"},
    {"VudurAdari"},
    {"XBPublicProtocol"},
};

}  // namespace

void BindAll(Lua::State& state) {
    const Lua::Module global(state);
    BindGlobal(global);
    for (auto [name, bindClasses] : modules) {
        const Lua::Module module(global, name);
        if (bindClasses) bindClasses(module);
        for (const Lua::CallbackType& type : AllCallbackTypes())
            if (type.module == name) module.Callback(type.name, *type.type);
    }
    BindPresentation(global);
    BindEffects(global);
    BindPreloads(state);
    BindLeftOut(global);
    Lua::DelegateFactory::Init(AllCallbackTypes());
}

}  // namespace Bindings
