/*
 * Shows a message at full opacity, waits, fades its background out in real time and closes the
 * toast.
 */
#include "kit/ui/dialogs/dialog_tips.h"

#include <algorithm>

namespace BKPublic::UI {

void DialogTips::PopMsg(const std::string& msg, const TextMap& paramDict, float time) {
    view->text->SetKey(msg, paramDict);
    view->ground->SetColor({1, 1, 1, 1});
    Open();
    MoveToFront();

    // The old fade would otherwise close the toast under the new message.
    if (fade) fade->Stop();
    const float fadeTime = std::min(time, 1.0f);
    fade = Engine::Tween::FromTo<float>(
        1, 0, [this](float alpha) { view->ground->SetColor({1, 1, 1, alpha}); }, fadeTime);
    fade->ease = Engine::Ease::Linear;
    fade->pace = Engine::Pace::Real;
    // A time of 3 waits 2 s and fades for 1 s; a time of 0.5 fades at once.
    fade->delay = time - fadeTime;
    fade->completed.Add({this, &DialogTips::Close});
    fade->Play(this);
}

}  // namespace BKPublic::UI
