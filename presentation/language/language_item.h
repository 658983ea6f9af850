#pragma once

#include "engine/ui/label.h"

// Shows something that depends on the player's language.
class ILanguageItem {
public:
    virtual ~ILanguageItem() = default;
    virtual void Refresh() = 0;  // Shows it anew, in the current language.
};

// Gives the label beside it the font of the player's language.
class LanguageFontSwitch : public Engine::Component {
public:
    void SetFont(const Engine::Ref<Engine::Font>& font);

    void OnCreated() override;
    void OnDestroyed() override;

private:
    Engine::Ref<Engine::Label> text;
};
