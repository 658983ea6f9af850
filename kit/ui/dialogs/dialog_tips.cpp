#include "kit/ui/dialogs/dialog_tips.h"

#include <algorithm>

namespace BKPublic::UI {

void DialogTips::PopMsg(const std::string& msg, const TextMap& paramDict, float time) {
    view->text->SetKey(msg, paramDict);
    msgFadeTicker = time;
    view->ground->SetColor({1, 1, 1, 1});
    Open();
    MoveToFront();
}

void DialogTips::OnFrame(float step) {
    msgFadeTicker -= step;
    view->ground->SetColor({1, 1, 1, std::clamp(msgFadeTicker, 0.0f, 1.0f)});
    if (msgFadeTicker <= 0) Close();
}

}  // namespace BKPublic::UI
