#pragma once

#include <optional>
#include <string>

#include "engine/base/delegate.h"
#include "kit/foundation/singleton.h"
#include "kit/foundation/text_map.h"

namespace BKPublic::Verification {

// Children may play only at certain hours and only for so long. The server keeps the time; this tells the
// player.
class AntiAddictionMgr : public Singleton<AntiAddictionMgr> {
public:
    bool bIsUsingPubUI = true;  // Or the game's scripts show it.

    void TellTimeLimit(int minutes);  // Those that are left.
    void TellCurfew();

    // With isTimeRemain the player may go on. Otherwise only quitting and another account are left.
    void OpenAntiAddictionPanel(const std::string& sMsg, const std::optional<TextMap>& paramDict,
                                bool bIsTimeRemain);
    void CloseAntiAddictionPanel();

    // What the game does instead of opening the account dialogs.
    Engine::Delegate<void()> OnChangeAction;
    void AddOnchangeAction(const Engine::Delegate<void()>& action) { OnChangeAction = action; }
};

}  // namespace BKPublic::Verification
