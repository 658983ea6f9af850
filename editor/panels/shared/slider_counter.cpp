/*
 * Keeps a label's text equal to a slider's value, written once on creation and again at each
 * change that the slider reports.
 */
#include "editor/panels/shared/slider_counter.h"

#include "engine/base/text.h"

namespace LevelEditor {

void SliderCounter::OnCreated() {
    TargetSlider->onValueChanged.Add({this, &SliderCounter::OnSilderValueChanged});
    OnSilderValueChanged(0);
}

void SliderCounter::OnSilderValueChanged(float) {
    Owner().Need<Engine::Label>("").SetText(Engine::Format("{0}", TargetSlider->Value()));
}

}  // namespace LevelEditor
