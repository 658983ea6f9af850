#pragma once

#include "kit/account_dialogs/codes/phone_proof.h"
#include "kit/account_dialogs/register/agreement_ticks.h"
#include "kit/account_dialogs/register/dialog_register.h"

namespace BKPublic::DaDed::Vessel::UI {

// The mainland's way to an account by mail: the address and a password,
class RegisterPanelMailRegister : public StepPanel {
public:
    void OnCreated() override;
    using StepPanel::Open;
    void Open(const std::string& acct, const Registration& registration);
    void GoBack() override;
    void Clear() override;

private:
    void RegisterByMail();

    struct Parts {
        SceneObject& panel;
        Ref<InputField> mail = panel.Need("InputFieldMailBox"), password = panel.Need("InputFieldPassword1");
        Ref<PubButton> noMail = panel.Need("ButtonNoGetMail"), next = panel.Need("ButtonNext");
    };
    Engine::View<Parts> view{*this};
    Registration registration;
    std::string regAccount, regPassword;
};

// and a phone that can change the password later.
class RegisterPanelMailRegister2 : public StepPanel {
public:
    void OnCreated() override;
    using StepPanel::Open;
    void Open(const std::string& regAccount, const std::string& regPassword,
              const Registration& registration);
    void GoBack() override;
    void Clear() override { view->phone->Clear(); }

private:
    void OnClickButtonReg();
    void OnSignUpResponse(const QLResult& result);
    void TellRegistered();

    struct Parts {
        SceneObject& panel;
        Ref<PubText> tip = panel.Need("TextTips3");
        Ref<PhoneProof> phone = panel.Need("Phone");
        Ref<AgreementTicks> agreement = panel.Need("Agreement");
        Ref<PubButton> reg = panel.Need("ButtonReg"), regAndBind = panel.Need("ButtonRegAndBind");
    };
    Engine::View<Parts> view{*this};
    Registration registration;
    std::string account, password;
};

}  // namespace BKPublic::DaDed::Vessel::UI
