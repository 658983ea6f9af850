#pragma once

#include "kit/account_dialogs/base/ql_ui_manager.h"
#include "kit/account_dialogs/codes/button_send.h"

namespace BKPublic::DaDed::Vessel::UI {

// Tells the player what was reached, on the panel for it.
class DialogRemind : public DialogBase {
public:
    static constexpr auto prefab = "prefab/remind";
    void OnCreated() override;

    template <class Panel>
    static void Tell(const auto&... what) {
        QLUIManager::OpenDialog<DialogRemind>().template GetPanel<Panel>().Open(what...);
    }
};

// A phone belongs to the account already.
class RemindPanelBindPhone : public PanelBase {};

// The new password holds.
class RemindPanelResetPassword : public PanelBase {};

// An account leads to the present game from now on, or a phone to an account.
class RemindPanelSuccessfulBind : public PanelBase {
public:
    using PanelBase::Open;
    void Open(const std::string& account);
};

// A mail waits to be read.
class RemindPanelMail : public PanelBase {
public:
    void OnCreated() override;
    using PanelBase::Open;
    void Open(const std::string& mail);

protected:
    std::string email;
};

// It holds a new password.
class RemindPanelFindPassword : public RemindPanelMail {};

// It activates a new account.
class RemindPanelRegisterSuccessfullyEmail : public RemindPanelMail {
public:
    void OnCreated() override;

private:
    void Resend(const Engine::Delegate<void()>& startCooldown);
    struct Parts {
        SceneObject& panel;
        Ref<ButtonSend> resend = panel.Need("ButtonResendMail");
    };
    Engine::View<Parts> view{*this};
};

// A new account can be used at once.
class RemindPanelRegisterSuccessfullyMobile : public PanelBase {
public:
    void OnCreated() override;
    using PanelBase::Open;
    void Open(const std::string& qlAcct, const std::string& qlPwd, bool canLogin);

private:
    void LogIn();
    std::string account, password;
};

}  // namespace BKPublic::DaDed::Vessel::UI
