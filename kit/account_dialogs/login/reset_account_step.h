#pragma once

#include "kit/account_dialogs/codes/panel_captcha.h"
#include "kit/account_dialogs/inputs/input_account.h"

namespace BKPublic::DaDed::Vessel::UI {

// The first step to a new password: whose is it? The account centre tells how that account can prove itself,
// and the player goes on from there.
class ResetAccountStep : public Engine::Object {
public:
    struct Controls {
        AccountControls account;
        Ref<PubButton> next;
        Ref<PanelCaptcha> captcha;
        Ref<PubText> tip;
    };
    // A known account goes on its way as long as the field shows what it began with, perhaps stars.
    ResetAccountStep(std::string defaultAccount, Controls controls);

    void Open(const std::string& areaCode = "", const std::string& account = "");
    void Close();

private:
    void OnBtnNextClick();
    bool ReadAccount();
    void OnRequestResettingMethodReceived(const QLResult& result);
    void ResetByMail(const std::string& mail);

    std::string known, shown;
    Controls controls;
    std::unique_ptr<IInputAccount> input;
    std::string account, areaCode, mobile;  // As they were sent last; no area code for other accounts.
};

}  // namespace BKPublic::DaDed::Vessel::UI
