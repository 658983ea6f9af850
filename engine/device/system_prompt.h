#pragma once

#include <string>
#include <vector>

#include "engine/base/delegate.h"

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

    // What shows prompts to a person. Without one they stay open until something presses them.
    static inline Delegate<void(const SystemPrompt&)> shower;

    static const std::vector<SystemPrompt>& Open();  // The newest is last.
    static void Press(const std::string& label);     // On the newest one; throws when it has no such button.
    static void CloseAll();
};

}  // namespace Engine
