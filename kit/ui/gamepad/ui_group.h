#pragma once

#include "engine/input/input.h"
#include "kit/ui/gamepad/stick_controller.h"

namespace BKPublic::UI {

// The controls of a screen, or of a part of it, among which a gamepad's selection moves. Keys go to the
// selected one, then to all others, then they may lead out of the group. A group can be a member of another.
class UIGroup : public Engine::Component, public IUIControl {
public:
    Engine::Ref<Engine::SceneObject> defaultSelectedUI;  // Selected first.
    int uiLayer = 0;         // Of two groups, the one on the higher layer gets the keys first.
    bool isSwallow = false;  // Lets no key through to the layers below: for dialogs.
    StickController stickController;
    Engine::Ref<Engine::SceneObject> selectActiveObject;  // Shown while the group is selected.

    void AddUIControl(Engine::Ref<Engine::SceneObject> member) { members_.push_back(std::move(member)); }
    void RemoveUIControl(const Engine::Ref<Engine::SceneObject>& member);
    const std::vector<Engine::Ref<Engine::SceneObject>>& Members() const { return members_; }

    const Engine::Ref<Engine::SceneObject>& SelectObject() const { return selectObject_; }
    void SetSelectObject(Engine::Ref<Engine::SceneObject> member);
    void SetBeforeSelectObject(Engine::Ref<Engine::SceneObject> member) { beforeObject_ = std::move(member); }
    const Engine::Ref<UIGroup>& Parent() const { return parent_; }

    bool InputCallback(std::string_view key, PressEvent type) override;
    void SetSelect(bool select) override;
    void SetAttachShow(bool show) override;
    bool ContainsUI(const Engine::Ref<Engine::SceneObject>& uiObject) override;
    void SetParent(Engine::Ref<UIGroup> parent) override { parent_ = std::move(parent); }

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void Fields(auto& io) {
        io("parent", parent_);
        io("members", members_);
        io("defaultSelectedUI", defaultSelectedUI);
        io("uiLayer", uiLayer);
        io("isSwallow", isSwallow);
        io("stickController", stickController);
        io("selectActiveObject", selectActiveObject);
    }

private:
    void Attach();
    void Disable();
    void Unregister();
    void DeviceAttach(const std::shared_ptr<Engine::Gamepad>&) { Attach(); }
    void DeviceDetach(const std::shared_ptr<Engine::Gamepad>&);
    bool SetActiveUI(int layer);
    bool InputCall(std::string_view key, int layer, PressEvent type);
    bool ContainsUI(const Engine::Ref<Engine::SceneObject>& uiObject,
                    Engine::Ref<Engine::SceneObject>& member) const;
    bool Move(std::string_view key, PressEvent type);
    void SelectActive(bool show);
    Engine::Ref<Engine::SceneObject> Itself() const { return Owner(); }

    Engine::Ref<UIGroup> parent_;
    std::vector<Engine::Ref<Engine::SceneObject>> members_;
    Engine::Ref<Engine::SceneObject> selectObject_, beforeObject_;
};

}  // namespace BKPublic::UI
