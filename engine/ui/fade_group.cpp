/*
 * Answers whether an object's controls may be used, by walking up through its parents, and has the
 * controls inside a group shown anew when that answer may change.
 */
#include "engine/ui/fade_group.h"

#include "engine/ui/selectable.h"

namespace Engine {

bool FadeGroup::Allows(const SceneObject& object) {
    for (const SceneObject* above = &object; above; above = above->Parent()) {
        auto group = above->Get<FadeGroup>();
        if (!group || !group->Enabled()) continue;
        if (!group->interactable_) return false;
        // Comes after the group's own check: a group that ignores outer ones still switches off
        // its own controls.
        if (group->ignoresOuter) break;
    }
    return true;
}

void FadeGroup::SetInteractable(bool interactable) {
    if (std::exchange(interactable_, interactable) != interactable) ShowControls();
}

void FadeGroup::ShowControls() const {
    for (const auto& control : Owner().GetAllInside<Selectable>()) control->ShowState();
}

void FadeGroup::OnEnabled() {
    Frame().parts.fade = this;
    if (!interactable_) ShowControls();
}

void FadeGroup::OnDisabled() {
    Frame().parts.fade = nullptr;
    if (!interactable_) ShowControls();
}

}  // namespace Engine
