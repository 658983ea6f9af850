#pragma once

#include "kit/ui/pub_dropdown.h"

namespace BKPublic::UI {

// Adds an option to the dropdown of the scene.
class DropdownTest : public Engine::Component {
public:
    void OnStart() override {
        if (auto dropdown = Engine::SceneObject::Find("PubDropdown"))
            dropdown->Need<PubDropdown>("").AddOption("AAAAAA");
    }
};

}  // namespace BKPublic::UI
