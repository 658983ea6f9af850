/*
 * Lists a cat's clothes and destroys them with the cat, as they don't hang below it.
 */
#pragma once

#include <vector>

#include "engine/scene/scene_object.h"

// What a cat wears, which goes with it.
class WornClothes : public Engine::Component {
public:
    void Add(const Engine::Ref<Engine::SceneObject>& cloth) {
        // Drops clothes that are already gone, so that changing often doesn't lengthen the list.
        std::erase_if(clothes, [](const auto& former) { return !former; });
        clothes.push_back(cloth);
    }
    void OnDestroyed() override {
        for (const auto& cloth : clothes)
            if (cloth) cloth->Destroy();
    }

private:
    std::vector<Engine::Ref<Engine::SceneObject>> clothes;
};
