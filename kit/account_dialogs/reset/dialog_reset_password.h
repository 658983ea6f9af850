#pragma once

#include "kit/account_dialogs/base/ql_ui_manager.h"
#include "kit/account_dialogs/base/step_dialog.h"
#include "kit/account_dialogs/codes/phone_proof.h"
#include "kit/account_dialogs/login/reset_account_step.h"

namespace BKPublic::DaDed::Vessel::UI {

// Leads who forgot a password to a new one.
class DialogResetPassword : public StepDialog {
public:
    static constexpr auto prefab = "prefab/resetpasswords";
    void OnCreated() override;

    // Opens it on one of its panels.
    template <class Panel>
    static void Show(const auto&... what) {
        QLUIManager::OpenDialog<DialogResetPassword>().template GetPanel<Panel>().Open(what...);
    }
};

// Whose password is it?
class ResetPasswordPanelInputAccount : public StepPanel {
public:
    void Open() override { Open("", "", ""); }
    // With the account, if it is known, or with what the player typed elsewhere.
    void Open(const std::string& acct, const std::string& areaCode, const std::string& mobile);
    void Clear() override;

private:
    std::unique_ptr<ResetAccountStep> inputAccount;
};

// For accounts that have a phone and a mailbox.
class ResetPasswordSelectMode : public StepPanel {
public:
    void OnCreated() override;
    using StepPanel::Open;
    void Open(const std::string& acct, const std::string& email);
    void GoBack() override;

private:
    void OnBtnResetPasswordByEmail();
    std::string plainAccount, encodedEmail;
};

// The phone tells that the account is the player's own,
class ResetPasswordInputPhone : public StepPanel {
public:
    void OnCreated() override;
    using StepPanel::Open;
    void Open(const std::string& acct, const std::string& areaCode, const std::string& mobile);
    void GoBack() override;
    void Clear() override { view->phone->Clear(); }

private:
    void OnClickNextButton();

    struct Parts {
        SceneObject& panel;
        Ref<PubText> tip = panel.Need("TextTips3");
        Ref<PhoneProof> phone = panel.Need("Phone");
        Ref<PubButton> next = panel.Need("ButtonNext");
    };
    Engine::View<Parts> view{*this};
    std::string account;
};

// who then chooses the new password.
class ResetPasswordInputNewPassword : public StepPanel {
public:
    void OnCreated() override;
    using StepPanel::Open;
    void Open(const std::string& acct, const PhoneProof::Proof& proof, const std::string& smsToken);
    void GoBack() override;
    void Clear() override { view->password->SetText(""); }

private:
    void OnClickConfirmButton();

    struct Parts {
        SceneObject& panel;
        Ref<PubText> tip = panel.Need("TextTips3");
        Ref<InputField> password = panel.Need("InputFieldPassword");
        Ref<PubButton> confirm = panel.Need("ButtonConfirm");
    };
    Engine::View<Parts> view{*this};
    std::string account, token;
    PhoneProof::Proof proof;
};

}  // namespace BKPublic::DaDed::Vessel::UI
