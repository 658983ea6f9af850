/*
 * Routes gamepad keys through a tree of groups and keeps their idea of the selection in step with
 * the event system's. Only a group without a parent registers with HandleInputManager, which then
 * calls InputCall and SetActiveUI for its layer; inner groups get their keys from the group around
 * them. The event system holds the one real selection, while selectObject_ is what a group
 * remembers of it. For an inner group that is selected, the parent remembers the group itself, not
 * the control inside it.
 */
#include "kit/ui/gamepad/ui_group.h"

#include <algorithm>

#include "engine/ui/event_system.h"
#include "kit/ui/gamepad/gamepad_widget.h"

namespace BKPublic::UI {
namespace {

using ObjectRef = Engine::Ref<Engine::SceneObject>;

void Select(const ObjectRef& member, bool select) {
    if (auto control = IUIControl::Of(member)) control->SetSelect(select);
}

// A and the sticks work on what is selected. Of other controls they work only on those that have them for a
// key of their own.
bool MayHear(const Engine::SceneObject& member, std::string_view key) {
    // While something is selected, a control that wants selection doesn't hear A or a stick here;
    // otherwise one press could work several controls. Without a selection it hears them all.
    auto control = member.Get<NavigableControl>();
    return !control || !control->WantsSelection() || !Engine::EventSystem::Current().Selected() ||
           (key != EventDef::A && !key.contains("Stick"));
}

}  // namespace

void UIGroup::RemoveUIControl(const ObjectRef& member) {
    if (auto found = std::ranges::find(members_, member); found != members_.end()) members_.erase(found);
}

// Going from A to B remembers A as the one before. Setting B again changes nothing, so A isn't
// lost.
void UIGroup::SetSelectObject(ObjectRef member) {
    if (member == selectObject_) return;
    beforeObject_ = std::exchange(selectObject_, std::move(member));
}

// Tells the members who their parent is, which makes inner groups leave registration to this one.
// AddUIControl doesn't do that for members that come later.
void UIGroup::OnCreated() {
    for (const ObjectRef& member : members_) {
        auto control = IUIControl::Of(member);
        if (!control) continue;
        if (member != selectObject_) control->SetSelect(false);
        control->SetParent(*this);
    }
    stickController.Init(Owner());
}

// Without a controller in use the group only hides its hints and waits for DeviceAttach to
// register it.
void UIGroup::OnEnabled() {
    if (HandleInputManager::GetControllerStyle() == BKInputDeviceStyle::Null)
        SetAttachShow(false);
    else
        Attach();
    if (!Engine::Input::Exists()) return;
    Engine::Input::Current().gamepadAttached.Add({this, &UIGroup::DeviceAttach});
    Engine::Input::Current().gamepadDetached.Add({this, &UIGroup::DeviceDetach});
}

void UIGroup::OnDisabled() {
    // A player who types without a gamepad keeps the field when some group goes.
    if (HandleInputManager::GetControllerStyle() == BKInputDeviceStyle::Null)
        Unregister();
    else
        Disable();
    if (!Engine::Input::Exists()) return;
    // A disabled group that stayed subscribed would register itself again with the next gamepad.
    Engine::Input::Current().gamepadAttached.Remove({this, &UIGroup::DeviceAttach});
    Engine::Input::Current().gamepadDetached.Remove({this, &UIGroup::DeviceDetach});
}

void UIGroup::Attach() {
    if (parent_) return;
    // Attach may run when the group is enabled and again for each gamepad; removing first keeps a
    // single registration, so no key arrives twice.
    Unregister();
    HandleInputManager::RegistInput(uiLayer, {this, &UIGroup::InputCall});
    HandleInputManager::RegistSelect(uiLayer, {this, &UIGroup::SetActiveUI});
    // A gamepad that the settings keep out doesn't take the selection from a player who types.
    if (HandleInputManager::GetControllerStyle() != BKInputDeviceStyle::Null) SetSelect(true);
}

void UIGroup::Unregister() {
    if (parent_) return;
    HandleInputManager::UnRegistInput(uiLayer, {this, &UIGroup::InputCall});
    HandleInputManager::UnRegistSelect(uiLayer, {this, &UIGroup::SetActiveUI});
}

// The members must be deselected before the memory is cleared. The event system's selection goes
// too, whichever group it belongs to.
void UIGroup::Disable() {
    Unregister();
    SetSelect(false);
    selectObject_ = beforeObject_ = nullptr;
    Engine::EventSystem::Current().Select(nullptr);
}

void UIGroup::DeviceDetach(const std::shared_ptr<Engine::Gamepad>&) {
    // Disable has cleared the memory, so with another gamepad the selection starts at
    // defaultSelectedUI again.
    Disable();
    // The player may hold another one.
    if (HandleInputManager::GetControllerStyle() != BKInputDeviceStyle::Null) Attach();
}

// Answers whether this group now holds the selection. If nothing is selected it offers its
// remembered member or the default; a selection that exists is taken over only when it lies in
// this group.
bool UIGroup::SetActiveUI(int layer) {
    if (layer != uiLayer) return false;
    auto& events = Engine::EventSystem::Current();
    bool hadSelection = static_cast<bool>(events.Selected());
    if (!hadSelection) Select(selectObject_ ? selectObject_ : defaultSelectedUI, true);
    ObjectRef member;
    if (!events.Selected() || !ContainsUI(events.Selected(), member)) return false;
    SetSelectObject(member);
    Select(beforeObject_, false);
    // Without an earlier selection the member was already selected above, so it isn't selected
    // twice.
    if (hadSelection) Select(selectObject_, true);
    if (parent_) parent_->SetSelectObject(Itself());
    return true;
}

bool UIGroup::InputCall(std::string_view key, int layer, PressEvent type) {
    return layer == uiLayer && InputCallback(key, type);
}

bool UIGroup::InputCallback(std::string_view key, PressEvent type) {
    if (selectObject_) {
        auto selected = IUIControl::Of(selectObject_);
        // A swallowing group with a selected member stops here even if that member had no use for
        // the key, so the other members don't hear it.
        if ((selected && selected->InputCallback(key, type)) || isSwallow) return true;
    }
    // What a control does may change the members.
    for (std::size_t i = 0; i < members_.size(); ++i) {
        // The index is checked against the current size each time, so members may come and go
        // during a call where an iterator would break.
        bool hears = members_[i] && members_[i]->Active() && MayHear(*members_[i], key);
        if (auto control = hears ? IUIControl::Of(members_[i]) : nullptr;
            control && control->InputCallback(key, type))
            return true;
    }
    return Move(key, type);
}

bool UIGroup::Move(std::string_view key, PressEvent type) {
    // An inner group hears keys even when it isn't the selected one, but then it must not move the
    // selection.
    if (parent_ && parent_->SelectObject() != Itself()) return false;
    if (!stickController.Move(key, type)) return isSwallow;
    // A key that is held or let go counts as used although it moved nothing.
    const auto& selected = Engine::EventSystem::Current().Selected();
    // When a move has led out of the group and the setting asks for it, the group and its direct
    // inner groups forget their members, so that coming back starts at the default.
    if (!HandleInputManager::IsRestoreAfterChangeUIGroup() || !selected || ContainsUI(selected)) return true;
    SetSelectObject(nullptr);
    for (const ObjectRef& member : members_)
        if (auto group = member ? member->Get<UIGroup>() : nullptr) group->SetSelectObject(nullptr);
    return true;
}

void UIGroup::SetSelect(bool select) {
    if (!select || !Owner().Active()) {
        SelectActive(false);
        if (HandleInputManager::IsRestoreAfterChangeUIGroup()) SetSelectObject(nullptr);
        for (const ObjectRef& member : members_) Select(member, false);
        return;
    }
    auto& events = Engine::EventSystem::Current();
    ObjectRef member;
    // What is selected already wins over the remembered member, and that over the default. An
    // inactive one is passed over in favour of the next.
    if (events.Selected() && ContainsUI(events.Selected(), member)) {
        selectObject_ = member;
        SelectActive(true);
    }
    if (selectObject_ && selectObject_->Active()) {
        Select(selectObject_, true);
    } else if (defaultSelectedUI && defaultSelectedUI->Active()) {
        Select(defaultSelectedUI, true);
        selectObject_ = defaultSelectedUI;
        if (events.Selected() && ContainsUI(events.Selected())) SelectActive(true);
    }
    // An outermost group shows its mark only if the selection really lies in it; an inner one
    // always does, and becomes its parent's selected member.
    if (!parent_) return;
    parent_->SetSelectObject(Itself());
    SelectActive(true);
}

void UIGroup::SelectActive(bool show) {
    if (selectActiveObject) selectActiveObject->SetActive(show);
}

bool UIGroup::ContainsUI(const ObjectRef& uiObject) {
    ObjectRef member;
    return ContainsUI(uiObject, member);
}

// An inactive group contains nothing. For a control in an inner group, `member` becomes that
// group, as only direct members can be remembered.
bool UIGroup::ContainsUI(const ObjectRef& uiObject, ObjectRef& member) const {
    if (!Owner().Active()) return false;
    for (const ObjectRef& candidate : members_) {
        auto control = IUIControl::Of(candidate);
        if (!control) return true;
        if (control->ContainsUI(uiObject)) {
            member = candidate;
            return true;
        }
    }
    return false;
}

void UIGroup::SetAttachShow(bool show) {
    for (const ObjectRef& member : members_)
        if (auto control = member && member->Active() ? IUIControl::Of(member) : nullptr)
            control->SetAttachShow(show);
}

}  // namespace BKPublic::UI
