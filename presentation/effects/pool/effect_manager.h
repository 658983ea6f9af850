#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "engine/scene/scene_object.h"

namespace DAvevorizi {

// Lends out effects, the templates of the bundle "Effects_prefab". One that is given back waits for the next
// who asks for its name.
class EffectManager {
public:
    using Effect = Engine::Ref<Engine::SceneObject>;

    static constexpr const char* EFFECT_AB_NAME = "Effects_prefab";

    static Effect LoadEffect(const std::string& name);  // None when there is no such template.
    static void FreeEffect(const std::string& name, const Effect& go);

private:
    // All effects of one name.
    class EffectData {
    public:
        Effect Get(const std::string& name);
        bool Free(const Effect& go);  // False when it wasn't lent out.

    private:
        std::vector<Effect> pool;  // The last one that came back goes first.
        std::vector<Effect> actives;
    };

    static void Forget() { effectPool.clear(); }

    static inline std::unordered_map<std::string, EffectData> effectPool;
    static inline Effect effectRoot;  // Where they wait, out of sight.
};

}  // namespace DAvevorizi
