#pragma once

#include "kit/account_dialogs/inputs/input_account.h"

namespace BKPublic::DaDed::Vessel::UI {

// Takes a platform account and its password.
class DialogLogin : public DialogBase {
public:
    static constexpr auto prefab = "prefab/login";
    void OnCreated() override;
    void Open() override;
    void Close() override;  // Forgets what was typed.

protected:
    virtual void LogIn(const std::string& account, const std::string& password, const std::string& device);

private:
    void ShowWaysOut();
    void OnBtnLoginClick();
    void OnBtnResetPwdClick();
    void OnBtnRegistClick();

    struct Parts {
        SceneObject& dialog;
        Ref<InputField> account = dialog.Need("PanelLogin/ImageInputBg/InputFieldAccount");
        Ref<DropdownWithRegion> areaCodes = dialog.Need("PanelLogin/ImageInputBg/DropdownAreaCode");
        Ref<InputField> areaCode = dialog.Need("PanelLogin/ImageInputBg/InputFieldAreaCode");
        Ref<InputField> password = dialog.Need("PanelLogin/InputFieldPassword");
        Ref<PubButton> login = dialog.Need("PanelLogin/ButtonLogin");
        Ref<PubButton> reset = dialog.Need("PanelLogin/ButtonResetPassword");
        Ref<PubButton> regist = dialog.Need("PanelLogin/ButtonRegister");
        Ref<PubButton> close = dialog.Need("PanelLogin/ButtonClose");
        Ref<PubButton> service = dialog.Need("PanelLogin/ButtonCustomerService");
    };
    Engine::View<Parts> view{*this};
    std::unique_ptr<IInputAccount> input;
};

}  // namespace BKPublic::DaDed::Vessel::UI
