#pragma once

#include "kit/account_dialogs/base/dialog_base.h"

namespace BKPublic::DaDed::Vessel::UI {

// The server wants to know the password once more before the account goes on.
class DialogVerfication : public DialogBase {
public:
    static constexpr auto prefab = "prefab/verification";
    void OnCreated() override;
    using DialogBase::Open;
    void Open(const std::string& qlAcct);

private:
    void OnClickNext();
    std::string account;
};

}  // namespace BKPublic::DaDed::Vessel::UI
