#include "script/lua_manager.h"
#include "script/lua_role_animation_event.h"
#include "script/lua_ui_animation_helper.h"
#include "script/scene_destroy_notify.h"

namespace SetUp {

void script() {
    using namespace DAvevorizi;
    Engine::ComponentClass::Register<LuaManager, LuaRoleAnimationEvent, LuaUIAnimationHelper,
                                     SceneDestroyNotify>();
}

}  // namespace SetUp
