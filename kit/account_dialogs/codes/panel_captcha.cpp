/*
 * Loads a captcha picture and keeps its key for the letters typed. A new picture comes from
 * RequestImgCode or from another answer given to SetImgCode, which sets picture and key together.
 */
#include "kit/account_dialogs/codes/panel_captcha.h"

#include "engine/base/crypto.h"
#include "engine/base/text.h"
#include "kit/account/ql_impl_gs.h"

namespace BKPublic::DaDed::Vessel::UI {

void PanelCaptcha::OnCreated() { Rewire(view->change->onClick, {this, &PanelCaptcha::RequestImgCode}); }

void PanelCaptcha::Close() {
    QLDialogBehavior::Close();
    view->code->SetText("");
}

std::string PanelCaptcha::InputImgCode() { return std::string(Engine::Trim(view->code->Text())); }

void PanelCaptcha::SetImgCode(const QLResult& result) {
    const std::string key = result.Data("vkey"), picture = result.Data("img");
    if (key.empty() || picture.empty()) return;
    auto texture = Engine::Texture::Decode(Engine::FromBase64(picture));
    view->picture->SetSprite(Engine::Sprite::Of(*texture));
    // What was typed belonged to the former picture.
    view->code->SetText("");
    imgCodeKey = key;
    Open();
}

void PanelCaptcha::RequestImgCode() {
    QLImplGS::RequestImgCode([self = Ref(this)](const QLResult& result) {
        // An error is told even when the panel is gone; only the picture needs it.
        if (result.Code() != 0) return QLImplGS::ErrorOccur("d" + std::to_string(result.Code()));
        if (self) self->SetImgCode(result);
    });
}

}  // namespace BKPublic::DaDed::Vessel::UI
