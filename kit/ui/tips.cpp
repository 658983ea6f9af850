#include "kit/ui/tips.h"

#include "kit/foundation/log/pub_log.h"
#include "kit/ui/tips_manager.h"

namespace BKPublic::UI {
namespace {

using Engine::Tween;

const PubLog tipsLog("TipsObject");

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
    tipsLog.Info("Prompt is: {0}", message);
    view->text->SetKey(message, paramDict.value_or(TextMap()));
    Engine::Color color = view->text->Color();
    SetAlpha(*view->text, 0);
    StartRoutine(Show(color));
}

Engine::Routine Tips::Show(Engine::Color textColor) {
    co_await Engine::NextFrame();
    view->text->SetColor(textColor);
    if (view->text->PreferredWidth() < static_cast<float>(tipsMaxWidth))
        view->fitter->SetHorizontal(Engine::Fit::Preferred);
    Engine::Layout::LayOutNow(*view->frame);
    TipsManager::Instance()->ShowTips(Owner());

    Fade(0, 1, 0);
    auto fadeOut = Fade(1, 0, showTime);
    co_await *fadeOut;
    DestroyTips();
}

std::shared_ptr<Tween> Tips::Fade(float from, float to, float delay) {
    auto fade = Tween::FromTo<float>(
        from, to,
        [this](float alpha) {
            SetAlpha(*view->ground, alpha);
            SetAlpha(*view->text, alpha);
        },
        fadeTime);
    fade->ease = Engine::Ease::Linear;
    fade->pace = Engine::Pace::Real;
    fade->delay = delay;
    fade->Play(this);
    return fade;
}

void Tips::MoveTo(Engine::Vector2 position) {
    if (move_) move_->Stop();
    move_ = Tween::FromTo<Engine::Vector2>(view->frame->Position(), position,
                                           {view->frame.Get(), &Engine::LayoutRect::SetPosition}, fadeTime);
    move_->ease = Engine::Ease::Linear;
    move_->pace = Engine::Pace::Real;
    move_->Play(this);
}

void Tips::DestroyTips() {
    TipsManager::Instance()->DestroyTips(Owner());
    Owner().Destroy();
}

}  // namespace BKPublic::UI
