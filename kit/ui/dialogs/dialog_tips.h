#pragma once

#include "engine/scene/tween.h"
#include "engine/scene/view.h"
#include "engine/ui/image.h"
#include "kit/foundation/text_map.h"
#include "kit/ui/dialogs/dialog_base.h"
#include "kit/ui/pub_text.h"

namespace BKPublic::UI {

// The toast over a family of dialogs. A new message takes the place of the one that is shown.
class DialogTips : public UIBehavior {
public:
    void PopMsg(const std::string& msg, const TextMap& paramDict, float time);

private:
    struct Parts {
        Engine::SceneObject& toast;
        Engine::Ref<Engine::Image> ground = toast.Need("ImageBg");
        Engine::Ref<PubText> text = toast.Need("ImageBg/TextTips");
    };
    Engine::View<Parts> view{*this};
    std::shared_ptr<Engine::Tween> fade;
};

}  // namespace BKPublic::UI
