#include "kit/ui/tabs/tab.h"

#include "engine/base/log.h"
#include "kit/ui/pub_text.h"
#include "kit/ui/tabs/tab_group.h"

namespace BKPublic::UI {
namespace {

void Rename(const Engine::Ref<Engine::SceneObject>& look, const std::string& name, const char* warning) {
    auto child = look ? look->Child("Text") : nullptr;
    if (!child) return Engine::Log::Warning(warning);
    if (auto text = child->Get<PubText>())
        text->SetKey(name);
    else
        child->Need<Engine::Label>("").SetText(name);
}

}  // namespace

void Tab::OnCreated() {
    Selectable::OnCreated();
    auto find = [this](Engine::Ref<Engine::SceneObject>& look, const std::string& name) {
        if (!look) look = Owner().Child(name);
        if (!look) Engine::Log::Error("not find GameObject " + name + "!");
    };
    find(Selected, "Selected");
    find(UnSelected, "UnSelected");
    ShowLook();
}

void Tab::SetTabGroup(Engine::Ref<TabGroup> group, int index) {
    group_ = std::move(group);
    groupIndex_ = index;
}

void Tab::ShowLook() {
    if (Selected) Selected->SetActive(isOn_);
    if (UnSelected) UnSelected->SetActive(!isOn_);
}

void Tab::Set(bool value, bool tells) {
    if (value == isOn_) return;
    isOn_ = value;
    ShowLook();
    if (!tells) {
        if (group_) group_->Follow(groupIndex_, value, false);
        return;
    }
    if (TabValueChanged) TabValueChanged(groupIndex_, value);
    if (TabValueChangedWithoutIdx) TabValueChangedWithoutIdx(value);
}

void Tab::SetChk(bool isOn) {
    if (isOn || !group_ || group_->IgnoreGroup || group_->AllowSwitchOff) Set(isOn);
}

void Tab::OnPointerClick(Engine::PointerEvent& event) {
    if (event.button == Engine::PointerButton::Left && CanInteract()) SetChk(!isOn_);
}

void Tab::SetTabName(const std::string& whileOn, const std::string& whileOff) {
    Rename(Selected, whileOn, "warning, tab TabSelect not exit child Text");
    Rename(UnSelected, whileOff, "warning, tab TabUnselect not exit child Text");
}

}  // namespace BKPublic::UI
