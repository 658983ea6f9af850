/*
 * Mirrors the newest open SystemPrompt as a copy of a template in the scene. The constructor hooks
 * Refresh to SystemPrompt::changed, and Refresh throws the old copy away and builds a new one
 * instead of altering it. The buttons answer through SystemPrompt and leave the dialog alone, so
 * it goes when the next change is reported. The hook is a single static one, so one PhoneDialog at
 * a time can listen.
 */
#include "app/phone_dialog.h"

#include <algorithm>

#include "engine/assets/resources.h"
#include "engine/device/system_prompt.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/layout_element.h"

using Engine::SceneObject;
using Engine::SystemPrompt;

namespace {

constexpr float width = 488, spacing = 20, buttonHeight = 60;  // Of the template.
constexpr float mostHeight = 640, leastTextHeight = 160;

// Returns what it takes with the space below it.
float Fill(const SceneObject& box, const char* part, const std::string& text) {
    auto& label = box.Need<Engine::Label>(part);
    label.SetText(text);
    label.Owner().SetActive(!text.empty());
    return text.empty() ? 0 : label.PreferredHeightFor(width) + spacing;
}

}  // namespace

PhoneDialog::PhoneDialog() { SystemPrompt::changed = {this, &PhoneDialog::Refresh}; }

PhoneDialog::~PhoneDialog() {
    // The hook is still set here, so a change that this reports can still reach Refresh.
    SystemPrompt::CloseAll();
    SystemPrompt::changed = nullptr;
}

void PhoneDialog::Refresh() {
    if (shown_) shown_->Destroy();
    // Cleared before the early return, so that nothing points to the destroyed dialog when no
    // prompt is left.
    shown_ = nullptr;
    if (SystemPrompt::Open().empty()) return;
    const SystemPrompt& prompt = SystemPrompt::Open().back();
    SceneObject& dialog = Engine::Resources::Load<Engine::Template>("Phone/Dialog")->Root().Clone();
    dialog.SetName("PhoneDialog");
    dialog.KeepAcrossScenes();
    shown_ = &dialog;

    SceneObject& box = *dialog.Child("Box");
    float height =
        Fill(box, "Text/Words/Title", prompt.title) + Fill(box, "Text/Words/Message", prompt.message);
    // Two buttons leave 640 - 2 * 80 = 480 for the text. Seven would leave 80, so the least height
    // of 160 holds instead.
    float room = mostHeight - static_cast<float>(prompt.buttons.size()) * (buttonHeight + spacing);
    // A longer text scrolls, so that the buttons stay in sight.
    box.Need<Engine::LayoutElement>("Text").SetPreferredHeight(
        std::min(height - spacing, std::max(room, leastTextHeight)));
    for (const auto& [label, pressed] : prompt.buttons) {
        SceneObject& button = box.Child("Button")->Clone(&box);
        button.SetActive(true);
        button.Need<Engine::Label>("Text").SetText(label);
        // The label is captured by value, because the handler runs long after this reference into
        // the prompt's list has ended.
        button.Need<Engine::Button>("").onClick.Add([=] { SystemPrompt::Press(label); });
    }
    if (prompt.buttons.empty())  // A touch is the only way out.
        box.Need<Engine::Button>("").onClick.Add(&SystemPrompt::Dismiss);
}
