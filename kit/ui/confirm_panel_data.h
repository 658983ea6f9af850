#pragma once

#include <string>

#include "engine/base/delegate.h"
#include "kit/foundation/text_map.h"

namespace BKPublic::ConfirmPanel {

// What a dialog asks the player. All texts are translation keys.
struct ConfirmPanelData {
    std::string title = "提示", message;
    TextMap paramDict;  // Of the message.
    std::string okName = "确定", cancelName = "取消";
    Engine::Delegate<void()> okAction, cancelAction;
    bool noNeedCancelBtn = false, needCloseBtn = false;
    bool toggleBtnsPos = false;  // OK stands on the right.
    int layer = 0;               // The order of the dialogs' canvas, if this is the first one; 0 as usual.
};

}  // namespace BKPublic::ConfirmPanel
