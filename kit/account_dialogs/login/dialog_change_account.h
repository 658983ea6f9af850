#pragma once

#include "kit/account_dialogs/login/dialog_login.h"

namespace BKPublic::DaDed::Vessel::UI {

// The same for players who are in the game already and leave it for that of another account.
class DialogChangeAccount : public DialogLogin {
public:
    static constexpr auto prefab = "prefab/changeaccount";
    void Open() override;

private:
    void LogIn(const std::string& account, const std::string& password, const std::string& device) override;
};

}  // namespace BKPublic::DaDed::Vessel::UI
