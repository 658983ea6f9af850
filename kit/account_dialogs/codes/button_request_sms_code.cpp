#include "kit/account_dialogs/codes/button_request_sms_code.h"

#include "kit/account/ql_config.h"
#include "kit/account_dialogs/base/ways.h"

namespace BKPublic::DaDed::Vessel::UI {

void ButtonRequestSMSCode::Reg(PhoneForCode thePhone, std::optional<SMSCode_UseScene> useScene,
                               ResponseHandler responseHandler,
                               Engine::Delegate<void()> onCooldownEndedAction) {
    phone = std::move(thePhone);
    scene = useScene;
    response = std::move(responseHandler);
    cooldownEnded = std::move(onCooldownEndedAction);
    if (cooldown) return;  // It goes on.
    Rewire(view->button->onClick, {this, &ButtonRequestSMSCode::RequestSMSCode});
    view->label->SetKey("获取验证码");
    cooldown = std::make_unique<CooldownCounter>(
        CooldownCounter::Reactions{[this] {
                                       view->button->SetInteractable(false);
                                       view->label->SetKey("已发送");
                                   },
                                   {this, &ButtonRequestSMSCode::ShowCooldown},
                                   {this, &ButtonRequestSMSCode::EndCooldown}});
}

void ButtonRequestSMSCode::ShowCooldown(int secondsLeft) {
    view->label->SetKey("{0}秒后重试", {{"{0}", std::to_string(secondsLeft)}});
}

void ButtonRequestSMSCode::EndCooldown() {
    view->button->SetInteractable(true);
    view->label->SetKey("获取验证码");
    CooldownEnded = true;
    if (cooldownEnded) cooldownEnded();
}

void ButtonRequestSMSCode::RequestSMSCode() {
    if (auto receiver = phone.Read())
        QLImplGS::RequestSMSCode(*receiver, scene, QLConfig::Language, CodeSent(*receiver));
}

void ButtonRequestSMSCode::RequestVoiceCode() {
    if (GetTicker() > 0)
        return PopMsg("验证码已发送, {0}秒后可重试",
                      {{"{0}", std::to_string(static_cast<int>(GetTicker()))}});
    auto receiver = phone.Read();
    if (!receiver) return;
    ways.AskForVoiceCode([self = Ref(this), number = *receiver] {
        if (self) QLImplGS::RequestVoiceCode(number, self->scene, QLConfig::Language, self->CodeSent(number));
    });
}

QuillonDelegate<QLResult> ButtonRequestSMSCode::CodeSent(const std::string& receiver) {
    return [self = Ref(this), receiver](const QLResult& result) {
        if (!self) return;
        if (result.Code() != 0) return QLImplGS::ErrorOccur("d" + std::to_string(result.Code()));
        if (self->response) self->response(result.Data("smskey"), receiver);
        self->cooldown->StartCooldown();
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
