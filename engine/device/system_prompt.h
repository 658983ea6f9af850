#pragma once

#include <string>
#include <vector>

#include "engine/base/slot.h"

namespace Engine {

struct PromptButton {
    std::string label;
    Delegate<void()> pressed;
};

// The system's own message over the game. It closes with the press of any of its buttons.
struct SystemPrompt {
    std::string title, message;
    std::vector<PromptButton> buttons;

    static void Show(SystemPrompt prompt);

    static const std::vector<SystemPrompt>& Open();  // The newest is last.
    static void Press(const std::string& label);     // On the newest one; throws when it has no such button.
    static void Dismiss();                           // Closes the newest one without an answer.
    static void CloseAll();

    // Told when another one is the newest. Whoever draws the game shows that to the player.
    static inline Slot<void()> changed{"SystemPrompt::changed"};
};

}  // namespace Engine
