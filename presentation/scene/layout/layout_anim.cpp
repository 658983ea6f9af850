/*
 * Gives a script's controller a new child object to build under, and ends both together. Playing
 * stops the former run first, so two never overlap.
 */
#include "presentation/scene/layout/layout_anim.h"

#include "script/lua/object.h"
#include "script/lua_client.h"

void LayoutAnim::LayoutAnimPlay() {
    LayoutAnimStop();
    Lua::State* scripts = LuaClient::GetMainState();
    if (!scripts) return;
    m_AnimParent = Engine::SceneObject::Create("FloorLayoutAnim");
    m_AnimParent->SetParent(&Owner(), Engine::KeepPlace::No);
    auto module = scripts->Require("GObject.LayoutAnim.LayoutAnimController");
    auto create = module.Get<Lua::Function>("new");
    m_LuaLayoutController = create.operator()<Lua::Table>(&m_AnimParent->transform, configName);
}

void LayoutAnim::LayoutAnimStop() {
    // Each member is emptied before what it held is ended, so stopping again, as when the object
    // is disabled later, does nothing.
    if (auto parent = std::exchange(m_AnimParent, nullptr)) parent->Destroy();
    if (auto controller = std::exchange(m_LuaLayoutController, {}))
        controller.Get<Lua::Function>("Destroy")(controller);
}
