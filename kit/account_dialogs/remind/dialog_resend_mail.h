#pragma once

#include "kit/account_dialogs/base/ql_ui_manager.h"
#include "kit/ui/dialogs/countdown_button.h"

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

    struct Parts {
        SceneObject& dialog;
        Ref<InputField> mail = dialog.Need("Panel_ResendMail/InputFieldMail");
        Ref<BKPublic::UI::CountdownButton> send = dialog.Need("Panel_ResendMail/ButtonSend");
    };
    Engine::View<Parts> view{*this};
};

}  // namespace BKPublic::DaDed::Vessel::UI
