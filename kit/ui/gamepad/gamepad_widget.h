#pragma once

#include "engine/ui/event_system.h"
#include "kit/ui/gamepad/handle_input_manager.h"
#include "kit/ui/gamepad/stick_controller.h"
#include "kit/ui/gamepad/ui_group.h"

namespace BKPublic::UI {

// What all controls have that a gamepad can reach.
class NavigableControl : public IUIControl {
public:
    Engine::Ref<Engine::SceneObject> attachObject;        // The hint which button does it.
    Engine::Ref<Engine::SceneObject> selectActiveObject;  // Shown while it is selected.
    StickController stickController;

    // Whether the player has to select it before a key works on it.
    virtual bool WantsSelection() const { return true; }

    void SetAttachShow(bool show) override { HandleInputManager::ShowHint(attachObject, show); }
    void SetParent(Engine::Ref<UIGroup> parent) override { parent_ = std::move(parent); }
    const Engine::Ref<UIGroup>& Parent() const { return parent_; }

    void Fields(auto& io) {
        io("attachObject", attachObject);
        io("selectActiveObject", selectActiveObject);
        io("stickController", stickController);
    }

protected:
    void SelectActive(bool show) {
        if (selectActiveObject) selectActiveObject->SetActive(show);
    }
    void TellSelected(const Engine::Ref<Engine::SceneObject>& itself) {
        SelectActive(true);
        if (parent_) parent_->SetSelectObject(itself);
    }

private:
    Engine::Ref<UIGroup> parent_;
};

// One of the engine's widgets that a gamepad can reach, too. Its class decides what the keys do:
//
//     class PubToggle : public GamepadWidget<Engine::Toggle> {
//         bool InputCallback(std::string_view key, PressEvent type) override;
template <class Widget>
class GamepadWidget : public Widget, public NavigableControl {
public:
    void SetSelect(bool select) override {
        if (!select || !this->Owner().Active()) return SelectActive(false);
        if (!IsSelection()) BecomeSelection();
    }
    bool ContainsUI(const Engine::Ref<Engine::SceneObject>& uiObject) override {
        return this->Owner().Active() && uiObject == Itself();
    }

    void OnCreated() override {
        Widget::OnCreated();
        stickController.Init(this->Owner());
    }
    void OnEnabled() override {
        Widget::OnEnabled();
        SetAttachShow(true);
    }
    void OnDisabled() override {
        Widget::OnDisabled();
        SetAttachShow(false);
    }

    void Fields(auto& io) {
        Widget::Fields(io);
        NavigableControl::Fields(io);
    }

protected:
    Engine::Ref<Engine::SceneObject> Itself() const { return this->Owner(); }
    bool IsSelection() const { return Engine::EventSystem::Current().Selected() == Itself(); }
    void BecomeSelection() {
        Engine::EventSystem::Current().Select(Itself());
        TellSelected(Itself());
    }
};

}  // namespace BKPublic::UI
