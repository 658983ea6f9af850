#pragma once

#include <string>

#include "engine/ui/label.h"

namespace BKPublic::XB::International {

// Where the font of the player's language comes from; without a provider texts keep theirs.
class Localize {
public:
    static inline Engine::Delegate<Engine::Ref<Engine::Font>()> loc;
    static Engine::Ref<Engine::Font> GetFont() { return loc ? loc() : nullptr; }
};

// Gives the label beside it back its first text and the font of the player's language whenever it is shown.
class UguiTextTranslator : public Engine::Component {
public:
    void OnCreated() override {
        textCom = Owner().Get<Engine::Label>();
        if (textCom) key = textCom->Text();
    }
    void OnEnabled() override {
        if (!textCom) return;
        if (!key.empty()) textCom->SetText(key);
        if (auto font = Localize::GetFont()) textCom->SetFont(font);
    }

private:
    std::string key;
    Engine::Ref<Engine::Label> textCom;
};

}  // namespace BKPublic::XB::International
