#pragma once

#include "engine/scene/scene_object.h"
#include "kit/ui/gamepad/keys.h"

namespace BKPublic::UI {

class UIGroup;

// A component that a gamepad can reach: a control, or a group of them. The group that holds it hands it keys.
class IUIControl {
public:
    virtual ~IUIControl() = default;
    virtual bool InputCallback(std::string_view key, PressEvent type) = 0;  // Whether it used the key.
    virtual void SetSelect(bool select) = 0;
    virtual void SetAttachShow(bool show) = 0;  // The hint which button does it.
    // Whether the object is this control, or lies in what can be selected of it.
    virtual bool ContainsUI(const Engine::Ref<Engine::SceneObject>& uiObject) = 0;
    virtual void SetParent(Engine::Ref<UIGroup> parent) = 0;

    // The control on an object; empty when there is no object or none on it.
    static Engine::Ref<IUIControl> Of(const Engine::Ref<Engine::SceneObject>& object) {
        return object ? object->Get<IUIControl>() : nullptr;
    }
};

}  // namespace BKPublic::UI
