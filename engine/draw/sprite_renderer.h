#pragma once

#include <string>
#include <vector>

#include "engine/draw/texture.h"
#include "engine/scene/scene_object.h"

namespace Engine {

// A sprite that stands in the scene and is seen through cameras.
class SpriteRenderer : public Component {
public:
    Ref<Engine::Sprite> sprite;
    Color color;
    bool flipX = false, flipY = false;
    // Sprites of a later layer lie over those of an earlier one; in a layer the order counts, then the
    // distance.
    std::string sortingLayerName = "Default";
    int sortingOrder = 0;

    static inline std::vector<std::string> sortingLayers{"Default"};
    int SortingLayer() const;  // Its place in the list; an unknown one counts as the first.

    void Fields(auto& io) {
        io("sprite", sprite);
        io("color", color);
        io("flipX", flipX);
        io("flipY", flipY);
        io("sortingLayerName", sortingLayerName);
        io("sortingOrder", sortingOrder);
    }
};

}  // namespace Engine
