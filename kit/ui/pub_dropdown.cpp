/*
 * Lets a gamepad open the list, walk through it and choose. While the list is open, InputCallback
 * hands everything to WalkList; otherwise it moves the selection with the stick or opens the list.
 * Walking changes selectedIdx_ and the event system's selection, while the dropdown's value stays
 * as it was until A is pressed. Close gives the selection back to the dropdown, so that the next
 * key finds it there.
 */
#include "kit/ui/pub_dropdown.h"

#include <algorithm>

namespace BKPublic::UI {

bool PubDropdown::InputCallback(std::string_view key, PressEvent type) {
    if (IsOpen()) return WalkList(key, type);
    if (IsSelection() && stickController.IsRespondStick(key)) return stickController.Move(key, type);
    if (!Owner().Active()) return false;
    bool opens = key == (respondA ? EventDef::A : HandleBind::BtnToString(bindExBtn));
    if (!opens || type != PressEvent::WasPressed || !CanInteract()) return false;
    // The options are looked up below the open list, so Show has to come before SelectOption. A
    // step of 0 highlights the current value.
    Show();
    selectedIdx_ = Value();
    SelectOption(0);
    return true;
}

bool PubDropdown::WalkList(std::string_view key, PressEvent type) {
    constexpr float repeatSeconds = 0.2f;
    auto is = [&](BindBtn button) { return HandleBind::BtnToString(button) == key; };
    bool pressed = type == PressEvent::WasPressed;
    if (is(bindCancelBtn)) {
        Close();
    } else if (is(bindUpBtn) || is(bindDownBtn)) {
        // A fresh press moves at once and a held key every 0.2 seconds. Events in between are
        // answered with true but move nothing.
        if (!pressed && (type != PressEvent::IsPressed || sinceMove_.Seconds() < repeatSeconds)) return true;
        sinceMove_.Restart();
        if (IsSelection()) selectedIdx_ = Value();  // A finger opened the list.
        SelectOption(is(bindUpBtn) ? -1 : 1);
    } else if (key == EventDef::A && pressed) {
        // If the dropdown itself is still selected, nobody has walked the list and selectedIdx_
        // may be old, so the current value is taken.
        int chosen = IsSelection() ? Value() : selectedIdx_;
        Close();
        SetValue(chosen);
    } else {
        return key.starts_with("LeftStick");  // The stick doesn't leave an open list.
    }
    return true;
}

void PubDropdown::Close() {
    Hide();
    if (!IsSelection()) BecomeSelection();
}

void PubDropdown::SelectOption(int dir) {
    // The ends don't wrap: with three options, going down from 2 stays at 2. An empty list gives
    // 0, for which OptionObject finds nothing.
    selectedIdx_ = std::clamp(selectedIdx_ + dir, 0, std::max(0, static_cast<int>(Options().size()) - 1));
    auto& events = Engine::EventSystem::Current();
    if (auto option = OptionObject(selectedIdx_); option && events.Selected() != option)
        events.Select(option);
    KeepInViewPort();
}

Engine::Ref<Engine::SceneObject> PubDropdown::OptionObject(int index) const {
    auto content = Owner().Child("Dropdown List/Viewport/Content");
    if (!content || index < 0 || index >= static_cast<int>(Options().size())) return nullptr;
    // Options are found by name, "Item 2: Blue" for the third one, so the name has to match the
    // option's text exactly.
    std::string name = "Item " + std::to_string(index) + ": " + Options()[static_cast<std::size_t>(index)];
    for (const auto& option : content->Children())
        if (option->Name() == name) return option;
    return nullptr;
}

void PubDropdown::KeepInViewPort() {
    auto option = OptionObject(selectedIdx_);
    if (!option) return;
    auto& content = Owner().Need<Engine::LayoutRect>("Dropdown List/Viewport/Content");
    // Puts the option's lower edge at the bottom of the view, but never moves the content below 0.
    // With options 40 high in a view of 100, index 3 gives 160 - 100 = 60, and index 1 stays at 0.
    // This counts on equal heights without gaps.
    float bottom = static_cast<float>(selectedIdx_ + 1) * option->Need<Engine::LayoutRect>("").Height();
    content.SetPosition({content.Position().x, std::max(0.0f, bottom - content.Above()->Height())});
}

bool PubDropdown::ContainsUI(const Engine::Ref<Engine::SceneObject>& uiObject) {
    if (!uiObject || uiObject == Itself()) return static_cast<bool>(uiObject);
    auto content = Owner().Child("Dropdown List/Viewport/Content");
    // Only direct children of the content count as options, not what lies inside them.
    return content && uiObject->Parent() == content.Get();
}

void PubDropdown::SetSelect(bool select) {
    if (!select || !Owner().Active()) return SelectActive(false);
    if (IsSelection()) Close();
    // A selection that is already on the dropdown or one of its options is left there.
    if (!ContainsUI(Engine::EventSystem::Current().Selected())) BecomeSelection();
}

}  // namespace BKPublic::UI
