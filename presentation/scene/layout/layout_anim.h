#pragma once

#include "engine/scene/scene_object.h"
#include "script/lua/function.h"

// Runs an animation that scripts build below its object.
class LayoutAnim : public Engine::Component {
public:
    void LayoutAnimPlay();
    void LayoutAnimStop();

    void Fields(auto& io) { io("configName", configName); }
    static void Operations(auto& list) { list("LayoutAnimPlay", &LayoutAnim::LayoutAnimPlay); }
    void OnDisabled() override { LayoutAnimStop(); }

private:
    std::string configName;  // Which one; the scripts know it by this name.
    Lua::Table m_LuaLayoutController;
    Engine::Ref<Engine::SceneObject> m_AnimParent;
};
