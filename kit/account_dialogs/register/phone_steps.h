#pragma once

#include "kit/account_dialogs/codes/phone_proof.h"
#include "kit/account_dialogs/register/agreement_ticks.h"
#include "kit/account_dialogs/register/dialog_register.h"

namespace BKPublic::DaDed::Vessel::UI {

// The phone number of a new account, proved by a code.
class RegisterPanelPhoneRegister : public StepPanel {
public:
    void OnCreated() override;
    using StepPanel::Open;
    void Open(const Registration& registration);  // As the player left it.
    void Open(const std::string& areaCode, const std::string& mobile, const Registration& registration);
    void Clear() override { view->phone->Clear(); }

private:
    void StartWith(const std::string& areaCode, const std::string& mobile);
    void OnClickButtonRegMailAccount();
    void OnClickButtonNext();
    void OnCheckSms(const PhoneProof::Proof& proof, const std::string& smsToken);

    struct Parts {
        SceneObject& panel;
        Ref<PhoneProof> phone = panel.Need("Phone");
        Ref<PubButton> mail = panel.Need("ButtonMailRegister"), next = panel.Need("ButtonNext");
    };
    Engine::View<Parts> view{*this};
    Registration registration;
};

// Its password.
class RegisterPanelPhoneRegister2 : public StepPanel {
public:
    void OnCreated() override;
    using StepPanel::Open;
    void Open(const std::string& regAccount, const std::string& smsToken, const Registration& registration);
    void GoBack() override;
    void Clear() override { view->password->SetText(""); }

private:
    void OnClickButtonReg();
    void OnSignUpMobileResponse(const QLResult& result);
    void Bind();
    void BeginToPlay();

    struct Parts {
        SceneObject& panel;
        Ref<PubText> tip = panel.Need("TextTips");
        Ref<InputField> password = panel.Need("InputFieldPassword");
        Ref<AgreementTicks> agreement = panel.Need("Agreement");
        Ref<PubButton> reg = panel.Need("ButtonReg"), regAndBind = panel.Need("ButtonRegAndBind");
    };
    Engine::View<Parts> view{*this};
    Registration registration;
    std::string account, password, token;
};

}  // namespace BKPublic::DaDed::Vessel::UI
