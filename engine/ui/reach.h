#pragma once

#include <optional>

#include "engine/ui/layout.h"

namespace Engine {

// What the player can reach on the screen as it stands now: the same by finger, by keyboard and by gamepad.
class Reach {
public:
    // The topmost object that takes the pointer there.
    Ref<SceneObject> ObjectAt(Vector2 screenPoint) const;
    // Where a finger meets the object; nowhere while others cover it.
    std::optional<Vector2> TouchPoint(const SceneObject& object) const;
    // Whether a finger could touch it, if need be after scrolling.
    bool Includes(const SceneObject& object) const;

    const std::vector<ShownGraphic> shown = Layout::Shown();
};

}  // namespace Engine
