#pragma once

#include "kit/account_dialogs/base/dialog_base.h"

namespace BKPublic::DaDed::Vessel::UI {

// Welcomes the player and offers the ways to log in, once the player agreed to the terms.
class DialogLoginChoice : public DialogBase {
public:
    void OnCreated() override;
    void Open() override;
    bool DimsTheGame() const override { return false; }

    // How the game wants it, from the next time on that it opens.
    static inline bool isShowPermissionBackGroud = false;
    static inline std::optional<Engine::Vector2> LayoutGroupPos, TermsOfServicePos;

protected:
    PubButton& Button(const char* name) const;
    // Does it only for those who agreed; the others hear that they must.
    void OnClick(const char* button, const Engine::Delegate<void()>& action);

    virtual void LogInAsGuest() = 0;
    virtual void OfferApp() = 0;  // The login dialog is open; the platform's app may be quicker.

    struct Parts {
        SceneObject& dialog;
        Ref<SceneObject> buttons = dialog.Need("PanelLoginChoice/ButtonLayoutGroup");
        Ref<PubToggle> terms = dialog.Need("PanelLoginChoice/ToggleService");
    };
    Engine::View<Parts> view{*this};

private:
    void OnClickAccountLoginButton();
    void AskForAgreement();
    void SetToggle(bool agreed);

    static inline bool toggleIsOn = false;  // Players agree once, and not each time that the dialog is made.
};

class DialogLoginChoiceCN : public DialogLoginChoice {
public:
    static constexpr auto prefab = "prefab/loginchoiceCN";

private:
    void LogInAsGuest() override;
    void OfferApp() override;
};

// Other countries also have accounts of others.
class DialogLoginChoiceOversea : public DialogLoginChoice {
public:
    static constexpr auto prefab = "prefab/loginchoiceOversea";
    void OnCreated() override;
    void Open() override;

private:
    void LogInAsGuest() override;
    void OfferApp() override;
};

}  // namespace BKPublic::DaDed::Vessel::UI
