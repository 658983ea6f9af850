#pragma once

#include "kit/account_dialogs/codes/phone_proof.h"

namespace BKPublic::DaDed::Vessel::UI {

// Gives a mail account a phone, which can then change its password.
class DialogBindPhone : public DialogBase {
public:
    static constexpr auto prefab = "prefab/bindphone";
    void OnCreated() override;
    using DialogBase::Open;
    void Open(const std::string& account);
    void Close() override;

private:
    void OnClickConfirmButton();

    struct Parts {
        SceneObject& dialog;
        Ref<PhoneProof> phone = dialog.Need("PanelBindPhone/Phone");
    };
    Engine::View<Parts> view{*this};
    std::string bindAccount;
};

}  // namespace BKPublic::DaDed::Vessel::UI
