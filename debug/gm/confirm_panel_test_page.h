/*
 * Holds the panels and buttons of a test page, whose clicks are connected in OnStart.
 */
#pragma once

#include "engine/scene/scene_object.h"
#include "engine/ui/button.h"

// A page on which developers show and hide two panels.
class ConfirmPanelTest : public Engine::Component {
public:
    // button1 shows gb2 and button4 hides it; button3 and button6 do the same for gb3.
    Engine::Ref<Engine::SceneObject> gb2, gb3;
    Engine::Ref<Engine::Button> button1, button2, button3, button4, button5, button6;

    void OnStart() override;
    void Fields(auto& io) {
        io("gb2", gb2);
        io("gb3", gb3);
        io("button1", button1);
        io("button2", button2);
        io("button3", button3);
        io("button4", button4);
        io("button5", button5);
        io("button6", button6);
    }
};
