#pragma once

#include "engine/ui/input_field.h"

namespace BKPublic::DaDed::Vessel {

struct NativeKeyboard {
    static float GetKeyboardHeight();  // In pixels of the screen; 0 while there is none.
};

// Lifts its panel while the on-screen keyboard would cover the field that the player types into.
class InputFieldSlideScreen : public Engine::Widget {
public:
    void OnStart() override { originAnchoredPostion = Frame().Position(); }
    void OnLateFrame(float step) override;

private:
    float Lift() const;

    Engine::Vector2 originAnchoredPostion;
};

}  // namespace BKPublic::DaDed::Vessel
