#pragma once

#include "engine/ui/image.h"
#include "kit/account/results.h"
#include "kit/account_dialogs/base/dialog_base.h"

namespace BKPublic::DaDed::Vessel::UI {

// Asks for the letters in a picture, where the account centre wants to know that a person sits here.
class PanelCaptcha : public QLDialogBehavior {
public:
    void OnCreated() override;
    void Close() override;  // Forgets what was typed.

    // Opens with the picture that came with an answer. Without one everything stays as it is.
    void SetImgCode(const QLResult& result);
    const std::string& ImgCodeKey() const { return imgCodeKey; }  // Of the picture on show.
    std::string InputImgCode();

private:
    void RequestImgCode();

    struct Parts {
        SceneObject& panel;
        Ref<InputField> code = panel.Need("InputFieldVerificationCode");
        Ref<PubButton> change = panel.Need("ButtonChangeVerificationCode");
        Ref<Engine::Image> picture = panel.Need("ButtonChangeVerificationCode/Picture");
    };
    Engine::View<Parts> view{*this};
    std::string imgCodeKey;
};

}  // namespace BKPublic::DaDed::Vessel::UI
