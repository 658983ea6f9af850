#pragma once

#include <memory>
#include <optional>

#include "engine/scene/tween.h"
#include "engine/scene/view.h"
#include "engine/ui/image.h"
#include "engine/ui/size_fitter.h"
#include "kit/foundation/text_map.h"
#include "kit/ui/pub_text.h"

namespace BKPublic::UI {

// A toast: it fades in, stays for a while and removes itself.
class Tips : public Engine::Component {
public:
    int tipsMaxWidth = 500;  // A text that is wider gets several lines.
    float showTime = 3, fadeTime = 0.5f;
    Engine::Vector2 finalPos{0, -90};  // Where the newest toast rests;
    float interval = 5;                // the older ones lie above it, so far apart.

    void Fields(auto& io) {
        io("tipsMaxWidth", tipsMaxWidth);
        io("showTime", showTime);
        io("fadeTime", fadeTime);
        io("finalPos", finalPos);
        io("interval", interval);
    }

    std::string tipsMessage;
    std::optional<TextMap> tipsParam;

    void ShowPrompt(const std::string& message, const std::optional<TextMap>& paramDict);
    void MoveTo(Engine::Vector2 position);
    void DestroyTips();

private:
    Engine::Routine Show(Engine::Color textColor);
    std::shared_ptr<Engine::Tween> Fade(float from, float to, float delay);

    struct Parts {
        Engine::SceneObject& toast;
        Engine::Ref<Engine::LayoutRect> frame = toast.Need("");
        Engine::Ref<Engine::Image> ground = toast.Need("");
        Engine::Ref<Engine::SizeFitter> fitter = toast.Need("");
        Engine::Ref<PubText> text = toast.Need("TextTips");
    };
    Engine::View<Parts> view{*this};
    std::shared_ptr<Engine::Tween> move_;
};

}  // namespace BKPublic::UI
