/*
 * Switches a mark on and off and keeps the toggles of a group exclusive. Toggles join their group
 * when enabled and leave it when disabled, so the group deals only with running ones. Clicks and
 * the Enter key go through Set, which may refuse to switch off.
 */
#include "engine/ui/toggle.h"

namespace Engine {

void Toggle::Set(bool on, bool tells) {
    if (on == isOn_) return;
    bool grouped = Running() && group_ && group_->Running();
    // The toggle that is on in such a group goes off only when another one goes on.
    if (!on && grouped && !group_->allowSwitchOff) return;
    // Comes before SwitchOff, so that listeners of the others already find this one on.
    isOn_ = on;
    if (on && grouped) group_->SwitchOff(this, tells);
    ShowMark();
    if (tells) onValueChanged(isOn_);
}

void Toggle::SetGroup(Ref<ToggleGroup> group) {
    if (group_) std::erase(group_->toggles_, Ref<Toggle>(this));
    group_ = std::move(group);
    if (group_ && Running()) group_->Join(*this);
}

void Toggle::ShowMark() {
    if (mark_) mark_->SetEnabled(isOn_);
}

void Toggle::OnEnabled() {
    Selectable::OnEnabled();
    ShowMark();
    if (group_) group_->Join(*this);
}

void Toggle::OnDisabled() {
    Selectable::OnDisabled();
    if (group_) std::erase(group_->toggles_, Ref<Toggle>(this));
}

void Toggle::OnPointerClick(PointerEvent& event) {
    if (event.button == PointerButton::Left && CanInteract()) SetIsOn(!isOn_);
}

void Toggle::OnKey(const KeyPress& press) {
    if (press.key == Key::Enter && CanInteract()) SetIsOn(!isOn_);
}

void ToggleGroup::Join(Toggle& toggle) {
    toggles_.emplace_back(toggle);
    // The newcomer wins over a toggle that was on before.
    if (toggle.isOn_) SwitchOff(&toggle, true);
}

Ref<Toggle> ToggleGroup::Chosen() const {
    auto chosen = std::ranges::find_if(toggles_, [](const Ref<Toggle>& toggle) { return toggle->isOn_; });
    return chosen == toggles_.end() ? nullptr : *chosen;
}

void ToggleGroup::SwitchOff(const Toggle* exceptThis, bool tells) {
    // Goes through a copy, since a listener may enable or disable toggles and so change the list.
    for (const auto& toggle : std::vector(toggles_)) {
        if (!toggle || toggle.Get() == exceptThis || !toggle->isOn_) continue;
        toggle->isOn_ = false;
        toggle->ShowMark();
        if (tells) toggle->onValueChanged(false);
    }
}

}  // namespace Engine
