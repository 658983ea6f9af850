#include "kit/ui/pub_dropdown.h"

#include <algorithm>

namespace BKPublic::UI {

void PubDropdown::OnCreated() {
    GamepadWidget::OnCreated();
    selectedIdx_ = Value();
}

bool PubDropdown::InputCallback(std::string_view key, PressEvent type) {
    if (IsSelection() && stickController.IsRespondStick(key)) return stickController.Move(key, type);
    if (!Owner().Active()) return false;
    bool pressed = type == PressEvent::WasPressed;
    if (!showDropDown_) {
        bool opens = key == (respondA ? EventDef::A : HandleBind::BtnToString(bindExBtn));
        if (!opens || !pressed || !CanInteract()) return false;
        Show();
        showDropDown_ = true;
        selectedIdx_ = Value();
        SelectOption(0);
        return true;
    }
    if (key == HandleBind::BtnToString(bindCancelBtn)) {
        Close();
        return true;
    }
    if (!pressed) return false;
    if (key == EventDef::A) {
        int chosen = selectedIdx_;
        Close();
        SetValue(chosen);
    } else if (key == HandleBind::BtnToString(bindUpBtn)) {
        SelectOption(-1);
    } else if (key == HandleBind::BtnToString(bindDownBtn)) {
        SelectOption(1);
    } else {
        return false;
    }
    return true;
}

void PubDropdown::Close() {
    Hide();
    showDropDown_ = false;
}

void PubDropdown::SelectOption(int dir) {
    selectedIdx_ = std::clamp(selectedIdx_ + dir, 0, std::max(0, static_cast<int>(Options().size()) - 1));
    auto& events = Engine::EventSystem::Current();
    if (auto option = OptionObject(selectedIdx_); option && events.Selected() != option)
        events.Select(option);
    KeepInViewPort();
}

Engine::Ref<Engine::SceneObject> PubDropdown::OptionObject(int index) const {
    auto content = Owner().Child("Dropdown List/Viewport/Content");
    if (!content || index < 0 || index >= static_cast<int>(Options().size())) return nullptr;
    std::string name = "Item " + std::to_string(index) + ": " + Options()[static_cast<std::size_t>(index)];
    for (const auto& option : content->Children())
        if (option->Name() == name) return option;
    return nullptr;
}

void PubDropdown::KeepInViewPort() {
    auto option = OptionObject(selectedIdx_);
    if (!option) return;
    auto& content = Owner().Need<Engine::LayoutRect>("Dropdown List/Viewport/Content");
    float bottom = static_cast<float>(selectedIdx_ + 1) * option->Need<Engine::LayoutRect>("").Height();
    content.SetPosition({content.Position().x, std::max(0.0f, bottom - content.Above()->Height())});
}

bool PubDropdown::ContainsUI(const Engine::Ref<Engine::SceneObject>& uiObject) {
    if (!uiObject || uiObject == Itself()) return static_cast<bool>(uiObject);
    for (int i = 0; i < static_cast<int>(Options().size()); ++i)
        if (OptionObject(i) == uiObject) return true;
    return false;
}

void PubDropdown::SetSelect(bool select) {
    if (!select || !Owner().Active()) return SelectActive(false);
    if (IsSelection()) Close();
    if (!ContainsUI(Engine::EventSystem::Current().Selected())) BecomeSelection();
}

}  // namespace BKPublic::UI
