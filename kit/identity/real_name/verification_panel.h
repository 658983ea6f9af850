/*
 * Declares the identity form and the scene objects it works on. The caller opens the panel and
 * then picks a look with InitInfo or InitNewInfo; the buttons wired in OnInitComponent drive the
 * rest. The static tests let other code ask about the form without holding it.
 */
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/input_field.h"
#include "kit/identity/real_name/identity_panel.h"
#include "kit/ui/pub_dropdown.h"

namespace BKPublic::Verification {

// The form on which players tell their region, name and identity number. What the server knows already it
// doesn't show.
class VerificationPanel : public IdentityPanel {
public:
    static bool IsOpen();
    static bool IsFilledIn();  // The player types into it.

    // Its two looks. `iBindFlag` is a BindFlag.
    void InitInfo(int iBindFlag);
    // The form can be closed if the identity counts as known or `showCloseBtn` is true.
    void InitNewInfo(int bindFlag, bool showCloseBtn);

    // VerificationMgr calls this after repeated refusals.
    void BanButton() { Rest(view->confirmBtn, view->BtnText); }

    void OnInitComponent() override;
    void OnOpen() override;
    void OnClose() override;

private:
    void SetInfo();
    void EmptyInfo();
    void SetButtons(const std::string& confirmSprite, bool closable);
    void DropDownSelectionChanged(int index);
    void OnConfirmInfo();
    static void PopConfirm(const Engine::Delegate<void()>& send, int iAge);
    static void SendIDInfo(int area, const std::string& sIDCard, const std::string& sName);
    void ChangeAcct();

    // `panel` has to stay the first member: members are initialized in the order of their
    // declaration, and the others look up their paths through it.
    struct Parts {
        Engine::SceneObject& panel;
        Engine::Ref<UI::PubText> FirstTips = panel.Need("PanelLogin/TextTips1");
        Engine::Ref<UI::PubText> Area = panel.Need("PanelLogin/TextChinaMainland");
        Engine::Ref<UI::PubDropdown> AreaList = panel.Need("PanelLogin/DropdownRegion");
        Engine::Ref<Engine::InputField> RealNameInput = panel.Need("PanelLogin/InputFeildName");
        Engine::Ref<Engine::InputField> RealIDCardInput = panel.Need("PanelLogin/InputFeildNumber");
        Engine::Ref<UI::PubText> IDPlaceholder = panel.Need("PanelLogin/InputFeildNumber/Placeholder");
        Engine::Ref<UI::PubText> IDType = panel.Need("PanelLogin/TextNumber");
        Engine::Ref<UI::PubButton> confirmBtn = panel.Need("PanelLogin/ButtonConfirm");
        // The same object as confirmBtn, taken as an image so that each look can have its own
        // sprite.
        Engine::Ref<Engine::Image> btnImage = panel.Need("PanelLogin/ButtonConfirm");
        Engine::Ref<UI::PubText> BtnText = panel.Need("PanelLogin/ButtonConfirm/TextLogin");
        // InitInfo uses this close button and InitNewInfo uses newCloseBtn; SetButtons hides this
        // one first in both cases.
        Engine::Ref<UI::PubButton> closeBtn = panel.Need("PanelLogin/ButtonShut");
        Engine::Ref<UI::PubButton> resetBtn = panel.Need("PanelLogin/ButtonReset");
        Engine::Ref<UI::PubButton> kefuBtn = panel.Need("PanelLogin/ButtonKefu");
        Engine::Ref<UI::PubButton> newCloseBtn = panel.Need("PanelLogin/ButtonClose");
        Engine::Ref<UI::PubButton> buttonChangeAccount = panel.Need("PanelLogin/ButtonZhangHao");
    };
    Engine::View<Parts> view{*this};
    // Set by DropDownSelectionChanged alone, also when EmptyInfo resets the form.
    int area = 0;  // The region's place in the list.
};

}  // namespace BKPublic::Verification
