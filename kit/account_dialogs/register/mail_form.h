#pragma once

#include "kit/account_dialogs/codes/panel_captcha.h"
#include "kit/account_dialogs/register/agreement_ticks.h"
#include "kit/account_dialogs/register/dialog_register.h"

namespace BKPublic::DaDed::Vessel::UI {

// Registers by mail in one step: for all other countries, and for builds under review.
class RegisterPanelMailRegisterTW : public StepPanel {
public:
    void OnCreated() override;
    using StepPanel::Open;
    void Open(const std::string& regAcct, const Registration& registration);
    void GoBack() override;
    void Close() override;
    void Clear() override;

private:
    void OnClickButtonReg();
    void SignUp(const std::string& imgCode);
    void SignUpAndBind();
    void OnSignUpEmailResponse(const QLResult& result);

    struct Parts {
        SceneObject& panel;
        Ref<InputField> mail = panel.Need("InputFieldMailBox"), password = panel.Need("InputFieldPassword1");
        Ref<PanelCaptcha> captcha = panel.Need("PanelVerificationCode");
        Ref<AgreementTicks> agreement = panel.Need("Agreement");
        Ref<PubButton> reg = panel.Need("ButtonRegister"), regAndBind = panel.Need("ButtonRegisterAndBind"),
                       noMail = panel.Need("ButtonNoGetMail");
    };
    Engine::View<Parts> view{*this};
    Registration registration;
    std::string regAccount, regPassword;
};

}  // namespace BKPublic::DaDed::Vessel::UI
