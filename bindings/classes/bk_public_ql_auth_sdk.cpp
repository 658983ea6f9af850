#include "bindings/modules.h"
#include "kit/account/device/ql_auth_sdk.h"

namespace Bindings::Classes {

void bk_public_ql_auth_sdk(const Lua::Module& global) {
    const Lua::Module module(global, "BKPublic.QlAuthSdk");
    using namespace BKPublic::QlAuthSdk;
    module.Class<QLAuthSDK>("QLAuthSDK")
        .Method<&QLAuthSDK::Init>("Init")
        .Method<&QLAuthSDK::BeginLoginQL>("BeginLoginQL")
        .Method<&QLAuthSDK::IsQLAppInstalled>("IsQLAppInstalled")
        .Method<&QLAuthSDK::IsQLAppSupported>("IsQLAppSupported")
        .Method<&QLAuthSDK::LogDebugInfo>("LogDebugInfo")
        .New();
    module.Enum<QLAPP_CHANNEL>("QLAPP_CHANNEL");
}

}  // namespace Bindings::Classes
