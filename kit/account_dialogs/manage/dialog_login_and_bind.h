#pragma once

#include "kit/account_dialogs/base/dialog_base.h"

namespace BKPublic::DaDed::Vessel::UI {

// Lets an account that exists lead to the present game, once its password is known.
class DialogLoginAndBind : public DialogBase {
public:
    static constexpr auto prefab = "prefab/loginandbind";
    void OnCreated() override;
    using DialogBase::Open;
    // As the servers know it, and as the player typed it. Only phone numbers may have an area code.
    void Open(const std::string& acct, const std::string& areaCode, const std::string& typed);
    void Close() override;

private:
    void OnBtnLoginAndBindClick();

    struct Parts {
        SceneObject& dialog;
        Ref<PubText> account = dialog.Need("PanelLoginAndBind/TextQuillonAccountTW");
        Ref<InputField> password = dialog.Need("PanelLoginAndBind/InputFieldPassword");
        Ref<PubButton> reset = dialog.Need("PanelLoginAndBind/ButtonResetPassword");
    };
    Engine::View<Parts> view{*this};
    std::string account, rawAreaCode, mobile;
};

}  // namespace BKPublic::DaDed::Vessel::UI
