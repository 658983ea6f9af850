#include "app/phone_dialog.h"

#include "engine/assets/resources.h"
#include "engine/device/system_prompt.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"

using Engine::SceneObject;
using Engine::SystemPrompt;

namespace {

void Fill(const SceneObject& box, const char* part, const std::string& text) {
    auto& label = box.Need<Engine::Label>(part);
    label.SetText(text);
    label.Owner().SetActive(!text.empty());
}

}  // namespace

PhoneDialog::PhoneDialog() { SystemPrompt::changed = {this, &PhoneDialog::Refresh}; }

PhoneDialog::~PhoneDialog() {
    SystemPrompt::CloseAll();
    SystemPrompt::changed = nullptr;
}

void PhoneDialog::Refresh() {
    if (shown_) shown_->Destroy();
    shown_ = nullptr;
    if (SystemPrompt::Open().empty()) return;
    const SystemPrompt& prompt = SystemPrompt::Open().back();
    SceneObject& dialog = Engine::Resources::Load<Engine::Template>("Phone/Dialog")->Root().Clone();
    dialog.SetName("PhoneDialog");
    dialog.KeepAcrossScenes();
    shown_ = &dialog;

    SceneObject& box = *dialog.Child("Box");
    Fill(box, "Title", prompt.title);
    Fill(box, "Message", prompt.message);
    for (const auto& [label, pressed] : prompt.buttons) {
        SceneObject& button = box.Child("Button")->Clone(&box);
        button.SetActive(true);
        button.Need<Engine::Label>("Text").SetText(label);
        button.Need<Engine::Button>("").onClick.Add([=] { SystemPrompt::Press(label); });
    }
    if (prompt.buttons.empty())  // A touch is the only way out.
        box.Need<Engine::Button>("").onClick.Add(&SystemPrompt::Dismiss);
}
