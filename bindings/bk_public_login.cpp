#include "bindings/modules.h"
#include "kit/net/error_tip_mgr.h"

namespace Bindings {

using namespace BKPublic;

void BindLogin(const Lua::Module& module) {
    using Login::ErrorTipMgr;
    module.Class<ErrorTipMgr, Singleton<ErrorTipMgr>>("ErrorTipMgr")
        .Method<&ErrorTipMgr::SetOnAntiIndulgenceDelegate>("SetOnAntiIndulgenceDelegate")
        .Method<&ErrorTipMgr::ShowErrorTipPanel>("ShowErrorTipPanel")
        .Method<&ErrorTipMgr::GetErrorMsg>("GetErrorMsg")
        .New()
        .Variable<&ErrorTipMgr::OnAntiIndulgence>("OnAntiIndulgence");
}

}  // namespace Bindings
