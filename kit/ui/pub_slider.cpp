/*
 * Moves the selected slider by one step when a key goes down and again after each interval while
 * it is held.
 */
#include "kit/ui/pub_slider.h"

namespace BKPublic::UI {

bool PubSlider::InputCallback(std::string_view key, PressEvent type) {
    if (!IsSelection()) return false;
    if (stickController.IsRespondStick(key)) return stickController.Move(key, type);
    if (!CanInteract()) return false;
    if (type == PressEvent::WasReleased) {
        heldKey_.clear();
        return true;
    }
    // A press counts only while no key is held, and a hold only for the key that was pressed here.
    if (type == PressEvent::WasPressed ? !heldKey_.empty() : key != heldKey_) return false;
    float way = key == HandleBind::BtnToString(bindUpBtn)     ? step
                : key == HandleBind::BtnToString(bindDownBtn) ? -step
                                                              : 0;
    if (way == 0) return false;
    heldKey_ = key;
    if (type == PressEvent::WasPressed || sinceStep_.Seconds() >= interval) {
        SetValue(Value() + way);
        sinceStep_.Restart();
    }
    return true;
}

void PubSlider::OnDeselect() {
    GamepadWidget::OnDeselect();
    // Without the selection, InputCallback returns before it sees the release, so the key is
    // forgotten here.
    heldKey_.clear();
}

}  // namespace BKPublic::UI
