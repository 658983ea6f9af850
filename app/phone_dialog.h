#pragma once

#include "engine/scene/scene_object.h"

// Shows the phone's own dialogs over the game, the newest one first.
class PhoneDialog {
public:
    PhoneDialog();
    PhoneDialog(const PhoneDialog&) = delete;
    ~PhoneDialog();

private:
    void Refresh();

    Engine::Ref<Engine::SceneObject> shown_;
};
