#include "kit/ui/tips.h"

#include "engine/ui/image.h"
#include "engine/ui/size_fitter.h"
#include "kit/foundation/log/pub_log.h"
#include "kit/ui/pub_text.h"
#include "kit/ui/tips_manager.h"

namespace BKPublic::UI {
namespace {

using Engine::Tween;

const PubLog logger("TipsObject");

constexpr const char* textName = "TextTips";

void SetAlpha(Engine::Graphic& graphic, float alpha) {
    Engine::Color color = graphic.Color();
    color.a = alpha;
    graphic.SetColor(color);
}

}  // namespace

void Tips::ShowPrompt(const std::string& message, const std::optional<TextMap>& paramDict) {
    tipsMessage = message;
    tipsParam = paramDict;
    if (message.empty()) return;
    auto& text = Owner().Need<PubText>(textName);
    logger.Info("Prompt is: {0}", message);
    text.SetKey(message, paramDict.value_or(TextMap()));
    Engine::Color color = text.Color();
    SetAlpha(text, 0);
    StartRoutine(Show(color));
}

Engine::Routine Tips::Show(Engine::Color textColor) {
    co_await Engine::NextFrame();
    auto& text = Owner().Need<PubText>(textName);
    text.SetColor(textColor);
    if (text.PreferredWidth() < static_cast<float>(tipsMaxWidth))
        Owner().Need<Engine::SizeFitter>("").SetHorizontal(Engine::Fit::Preferred);
    Engine::Layout::LayOutNow(Owner().Need<Engine::LayoutRect>(""));
    TipsManager::Instance()->ShowTips(Owner());

    Fade(0, 1);
    co_await Engine::Seconds(showTime);
    auto fadeOut = Fade(1, 0);
    co_await *fadeOut;
    DestroyTips();
}

std::shared_ptr<Tween> Tips::Fade(float from, float to) {
    auto fade = Tween::FromTo<float>(
        from, to,
        [this](float alpha) {
            SetAlpha(Owner().Need<Engine::Image>(""), alpha);
            SetAlpha(Owner().Need<PubText>(textName), alpha);
        },
        fadeTime);
    fade->ease = Engine::Ease::Linear;
    fade->Play(this);
    return fade;
}

void Tips::MoveTo(Engine::Vector2 position) {
    auto& rect = Owner().Need<Engine::LayoutRect>("");
    if (move_) move_->Stop();
    move_ = Tween::FromTo<Engine::Vector2>(rect.Position(), position,
                                           {&rect, &Engine::LayoutRect::SetPosition}, fadeTime);
    move_->ease = Engine::Ease::Linear;
    move_->Play(this);
}

void Tips::DestroyTips() {
    TipsManager::Instance()->DestroyTips(Owner());
    Owner().Destroy();
}

}  // namespace BKPublic::UI
