#pragma once

#include "engine/ui/image.h"
#include "kit/account_dialogs/base/dialog_base.h"

namespace BKPublic::DaDed::Vessel::UI {

// The account dialogs' toast. A new message takes the place of the one that is shown.
class QLUITips : public QLDialogBehavior {
public:
    void PopMsg(const std::string& msg, const TextMap& paramDict, float time);
    void OnFrame(float step) override;

private:
    struct Parts {
        SceneObject& toast;
        Ref<Engine::Image> ground = toast.Need("ImageBg");
        Ref<PubText> text = toast.Need("ImageBg/TextTips");
    };
    Engine::View<Parts> view{*this};
    float msgFadeTicker = 0;  // In the last of its seconds the ground fades.
};

}  // namespace BKPublic::DaDed::Vessel::UI
