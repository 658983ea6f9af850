#pragma once

#include <set>

#include "kit/account/ql_impl_gs.h"
#include "kit/account_dialogs/codes/phone_for_code.h"
#include "kit/ui/dialogs/countdown_button.h"

namespace BKPublic::DaDed::Vessel::UI {

// The key that goes back together with the code, and the phone which that code proves.
using ResponseHandler = Engine::Delegate<void(std::string smsKey, std::string phone)>;

// Sends a code to a phone, once a minute.
class ButtonRequestSMSCode : public BKPublic::UI::CountdownButton {
public:
    void Reg(PhoneForCode phone, std::optional<SMSCode_UseScene> useScene, ResponseHandler responseHandler,
             const Engine::Delegate<void()>& onCooldownEndedAction = {});

    bool CooldownEnded = false;  // It ended once, so that a code should have come.

    // The phone may also be called up. Both ways share one pace.
    void RequestVoiceCode();

    // Several codes were asked for, and nobody knows which one the player types.
    bool AskedAgain(const std::string& forPhone) const { return codesAsked.count(forPhone) > 1; }

private:
    void RequestSMSCode();
    QuillonDelegate<QLResult> AwaitCode(const std::string& phone);

    PhoneForCode phone;
    std::optional<SMSCode_UseScene> scene;
    ResponseHandler response;
    std::multiset<std::string> codesAsked;  // The phones that they were for.
};

// For those who got no message: the code can be told in a call. It shows itself once a code should have come.
class ButtonNoGetSMS : public QLDialogBehavior {
public:
    void Reg(Ref<ButtonRequestSMSCode> btnReqSmsCode);
    void Open() override;

private:
    Ref<ButtonRequestSMSCode> request;
};

}  // namespace BKPublic::DaDed::Vessel::UI
