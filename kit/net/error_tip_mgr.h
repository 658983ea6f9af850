#pragma once

#include <string>

#include "engine/base/delegate.h"
#include "kit/foundation/singleton.h"
#include "kit/foundation/text_map.h"

namespace BKPublic::Login {

// Tells the player why a login failed.
class ErrorTipMgr : public Singleton<ErrorTipMgr> {
public:
    using OnAntiIndulgenceDelegate =
        Engine::Delegate<void(int iCode, std::string sMsg), struct OnAntiIndulgenceDelegateName>;

    std::string GetErrorMsg(int iErrorCode) const;
    void ShowErrorTipPanel(int errorCode) const;

    // Gets the codes of the minors' time rules unless the minors' protection shows them itself.
    OnAntiIndulgenceDelegate OnAntiIndulgence;
    void SetOnAntiIndulgenceDelegate(OnAntiIndulgenceDelegate onAntiIndulgence) {
        OnAntiIndulgence = std::move(onAntiIndulgence);
    }

    // Filled by the minors' panel, which gives false when it leaves that to the scripts. "{0}" stands for the
    // code.
    static inline Engine::Delegate<bool(const std::string& message, const TextMap& parameters)>
        openMinorsPanel;
};

}  // namespace BKPublic::Login
