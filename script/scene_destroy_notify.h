#pragma once

#include <string>

#include "script/lua_client.h"

// Tells the scripts that the scene it lies in is gone.
class SceneDestroyNotify : public Engine::Component {
public:
    std::string sceneName;

    void Fields(auto& io) { io("sceneName", sceneName); }
    void OnDestroyed() override { LuaClient::CallHook("OnSceneDestroy", sceneName); }
};
