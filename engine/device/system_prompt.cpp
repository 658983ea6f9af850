#include "engine/device/system_prompt.h"

#include <algorithm>

namespace Engine {
namespace {

std::vector<SystemPrompt> open;

}  // namespace

void SystemPrompt::Show(SystemPrompt prompt) {
    if (shower)
        shower(prompt);
    else
        open.push_back(std::move(prompt));
}

const std::vector<SystemPrompt>& SystemPrompt::Open() { return open; }

void SystemPrompt::Press(const std::string& label) {
    if (open.empty()) throw ArgumentError("no prompt is open");
    auto& buttons = open.back().buttons;
    auto button = std::ranges::find(buttons, label, &PromptButton::label);
    if (button == buttons.end()) throw ArgumentError("the prompt has no button \"" + label + '"');
    auto pressed = button->pressed;
    open.pop_back();
    if (pressed) pressed();
}

void SystemPrompt::CloseAll() { open.clear(); }

}  // namespace Engine
