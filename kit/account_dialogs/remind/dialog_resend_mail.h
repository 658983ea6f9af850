#pragma once

#include "kit/account_dialogs/base/ql_ui_manager.h"
#include "kit/account_dialogs/codes/cooldown_counter.h"

namespace BKPublic::DaDed::Vessel::UI {

// For accounts that still wait for the click in their mail: sends that mail again, once a minute.
class DialogResendMail : public DialogBase {
public:
    static constexpr auto prefab = "prefab/resendmail";
    void OnCreated() override;
    using DialogBase::Open;
    void Open(const std::string& acct);

private:
    void Send();
    void ShowCooldown(int secondsLeft);

    struct Parts {
        SceneObject& dialog;
        Ref<InputField> mail = dialog.Need("Panel_ResendMail/InputFieldMail");
        Ref<PubButton> send = dialog.Need("Panel_ResendMail/ButtonSend");
        Ref<PubText> sendText = dialog.Need("Panel_ResendMail/ButtonSend/Text");
    };
    Engine::View<Parts> view{*this};
    std::unique_ptr<CooldownCounter> cooldown;
};

}  // namespace BKPublic::DaDed::Vessel::UI
