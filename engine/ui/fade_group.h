#pragma once

#include "engine/ui/widget.h"

namespace Engine {

// Fades everything in its rectangle, and may switch its controls off.
class FadeGroup : public Widget {
public:
    float alpha = 1;
    bool Interactable() const { return interactable_; }
    void SetInteractable(bool interactable);
    bool takesPointer = true;   // Off: touches go to what lies behind.
    bool ignoresOuter = false;  // Groups around it don't count.

    // What all groups around an object leave it: nothing, when one is off.
    static bool Allows(const SceneObject& object);

    void Fields(auto& io) {
        io("alpha", alpha);
        io("interactable", interactable_);
        io("takesPointer", takesPointer);
        io("ignoresOuter", ignoresOuter);
    }
    void OnEnabled() override;
    void OnDisabled() override;
    void OnAnimated() override { ShowControls(); }

private:
    void ShowControls() const;

    bool interactable_ = true;
};

}  // namespace Engine
