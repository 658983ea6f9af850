#include "engine/device/system_prompt.h"

#include <algorithm>

namespace Engine {
namespace {

std::vector<SystemPrompt> open;

void Tell() {
    if (SystemPrompt::changed) SystemPrompt::changed();
}

}  // namespace

void SystemPrompt::Show(SystemPrompt prompt) {
    open.push_back(std::move(prompt));
    Tell();
}

const std::vector<SystemPrompt>& SystemPrompt::Open() { return open; }

void SystemPrompt::Press(const std::string& label) {
    if (open.empty()) throw ArgumentError("no prompt is open");
    auto& buttons = open.back().buttons;
    auto button = std::ranges::find(buttons, label, &PromptButton::label);
    if (button == buttons.end()) throw ArgumentError("the prompt has no button \"" + label + '"');
    auto pressed = button->pressed;
    Dismiss();
    if (pressed) pressed();
}

void SystemPrompt::Dismiss() {
    if (open.empty()) return;
    open.pop_back();
    Tell();
}

void SystemPrompt::CloseAll() {
    open.clear();
    Tell();
}

}  // namespace Engine
