#pragma once

#include "engine/ui/label.h"
#include "engine/ui/slider.h"

namespace LevelEditor {

// A label that shows a slider's value.
class SliderCounter : public Engine::Widget {
public:
    Engine::Ref<Engine::Slider> TargetSlider;

    void OnSilderValueChanged(float);

    void Fields(auto& io) { io("TargetSlider", TargetSlider); }
    void OnCreated() override;
};

}  // namespace LevelEditor
