/*
 * Forwards scene changes to the current world. Both methods make the same call; one hands back the
 * Engine::SceneLoad for the caller to follow, the other drops it.
 */
#pragma once

#include "engine/scene/world.h"

namespace DAvevorizi {

// How scripts change the scene.
class SceneLoadAgent {
public:
    static void LoadScene(const std::string& sceneName, Engine::LoadMode mode) {
        Engine::World::Current().LoadScene(sceneName, mode);
    }
    static std::shared_ptr<Engine::SceneLoad> LoadSceneAsync(const std::string& sceneName,
                                                             Engine::LoadMode mode) {
        return Engine::World::Current().LoadScene(sceneName, mode);
    }
};

}  // namespace DAvevorizi
