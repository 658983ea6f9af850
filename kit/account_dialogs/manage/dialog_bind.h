#pragma once

#include "kit/account_dialogs/base/ql_ui_manager.h"
#include "kit/account_dialogs/inputs/input_account.h"

namespace BKPublic::DaDed::Vessel::UI {

// Manages the platform account of the present game, or finds one for it.
class DialogBind : public DialogBase {
public:
    static constexpr auto prefab = "prefab/bind";
    void OnCreated() override;
    void Close() override;

    static void OpenForPresentAccount();
    static void ShowBoundAccount(const std::string& account);  // If it is on the screen.
};

// The account, and what can be done with it.
class BindPanelBound : public PanelBase {
public:
    void OnCreated() override;
    using PanelBase::Open;
    void Open(const std::string& qlAcct);

private:
    void BindPhone();
    void ResetPassword();

    struct Parts {
        SceneObject& panel;
        Ref<PubText> account = panel.Need("ImageInput/TextCurrentAccount");
        Ref<PubButton> change = panel.Need("Actions/ButtonChangeAccount2"),
                       bindPhone = panel.Need("Actions/ButtonBindPhone"),
                       reset = panel.Need("Actions/ButtonResetPassword"),
                       findGuest = panel.Need("Actions/ButtonFindGuest");
    };
    Engine::View<Parts> view{*this};
    std::string quillonAccount;
};

// Guests keep their game when an account leads to it.
class BindPanelUnBound : public PanelBase {
public:
    void OnCreated() override;
    void Open() override;
    void Close() override;

private:
    void OnBtnNextClick();
    void OnCheckAcctStateResponse(const QLResult& result);
    void Register(const std::string& typed);

    struct Parts {
        SceneObject& panel;
        Ref<InputField> account = panel.Need("ImageInputBg/InputFieldAccount");
        Ref<DropdownWithRegion> areaCodes = panel.Need("ImageInputBg/DropdownAreaCode");
        Ref<InputField> areaCode = panel.Need("ImageInputBg/InputFieldAreaCode");
        Ref<PubButton> next = panel.Need("ButtonNext"), reg = panel.Need("ButtonRegister1"),
                       change = panel.Need("ButtonChangeAccount");
    };
    Engine::View<Parts> view{*this};
    std::unique_ptr<IInputAccount> input;
};

}  // namespace BKPublic::DaDed::Vessel::UI
