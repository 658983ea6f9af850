/*
 * Checks the phone, asks the server for a code by message or by call, and starts the shared
 * countdown when the server agrees. Both ways use the handler from AwaitCode, which passes the key
 * and the number to the response given in Reg. ButtonNoGetSMS offers the call only after a
 * countdown has ended once.
 */
#include "kit/account_dialogs/codes/button_request_sms_code.h"

#include "kit/account/ql_config.h"
#include "kit/account_dialogs/base/ql_ui_manager.h"
#include "kit/account_dialogs/base/ways.h"

namespace BKPublic::DaDed::Vessel::UI {

void ButtonRequestSMSCode::Reg(PhoneForCode thePhone, std::optional<SMSCode_UseScene> useScene,
                               ResponseHandler responseHandler,
                               const Engine::Delegate<void()>& onCooldownEndedAction) {
    phone = std::move(thePhone);
    scene = useScene;
    response = std::move(responseHandler);
    CountdownButton::Reg({this, &ButtonRequestSMSCode::RequestSMSCode}, [this, onCooldownEndedAction] {
        CooldownEnded = true;
        if (onCooldownEndedAction) onCooldownEndedAction();
    });
}

void ButtonRequestSMSCode::RequestSMSCode() {
    if (auto receiver = phone.Read())
        QLImplGS::RequestSMSCode(*receiver, scene, QLConfig::Language, AwaitCode(*receiver));
}

void ButtonRequestSMSCode::RequestVoiceCode() {
    // A running countdown blocks the call too; the seconds are cut, so 12.7 left shows 12.
    if (GetTicker() > 0)
        return QLUIManager::PopMsg("验证码已发送, {0}秒后可重试",
                                   {{"{0}", std::to_string(static_cast<int>(GetTicker()))}});
    auto receiver = phone.Read();
    if (!receiver) return;
    // The number is fixed now, so typing while the question is open doesn't change who is called.
    ways.AskForVoiceCode([self = Ref(this), number = *receiver] {
        if (self)
            QLImplGS::RequestVoiceCode(number, self->scene, QLConfig::Language, self->AwaitCode(number));
    });
}

QuillonDelegate<QLResult> ButtonRequestSMSCode::AwaitCode(const std::string& receiver) {
    // Noted when asking, before the server has answered, so a refused request counts as well.
    codesAsked.insert(receiver);
    return [self = Ref(this), receiver](const QLResult& result) {
        if (!self) return;
        if (result.Code() != 0) return QLImplGS::ErrorOccur("d" + std::to_string(result.Code()));
        if (self->response) self->response(result.Data("smskey"), receiver);
        // A refusal returns earlier and starts no wait.
        self->StartCooldown();
        QLImplGS::ErrorOccur("w3002");  // It was sent.
    };
}

void ButtonNoGetSMS::Reg(Ref<ButtonRequestSMSCode> btnReqSmsCode) {
    request = std::move(btnReqSmsCode);
    Rewire(Owner().Need<PubButton>("").onClick, {request.Get(), &ButtonRequestSMSCode::RequestVoiceCode});
}

void ButtonNoGetSMS::Open() {
    if (request && request->CooldownEnded)
        QLDialogBehavior::Open();
    else
        Close();
}

}  // namespace BKPublic::DaDed::Vessel::UI
