#include "bindings/modules.h"
#include "kit/net/error_tip_mgr.h"

namespace Bindings::Classes {

using namespace BKPublic;

void bk_public_login(const Lua::Module& global) {
    const Lua::Module module(global, "BKPublic.Login");
    using Login::ErrorTipMgr;
    module.Class<ErrorTipMgr, Singleton<ErrorTipMgr>>("ErrorTipMgr")
        .Method<&ErrorTipMgr::SetOnAntiIndulgenceDelegate>("SetOnAntiIndulgenceDelegate")
        .Method<&ErrorTipMgr::ShowErrorTipPanel>("ShowErrorTipPanel")
        .Method<&ErrorTipMgr::GetErrorMsg>("GetErrorMsg")
        .New()
        .Variable<&ErrorTipMgr::OnAntiIndulgence>("OnAntiIndulgence");
}

}  // namespace Bindings::Classes
