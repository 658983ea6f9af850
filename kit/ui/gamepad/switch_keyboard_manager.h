#pragma once

#include "kit/foundation/singleton.h"

namespace BKPublic::UI {

// A game console's own keyboard. Phones have none: what was there stays.
class SwitchKeyboardManager : public Singleton<SwitchKeyboardManager> {
public:
    std::string ShowKeyboardAndGetInput(const std::string& defaultValue, bool /*isSingleLine*/,
                                        bool /*isPassword*/, int /*charLimitCount*/) {
        return defaultValue;
    }
};

}  // namespace BKPublic::UI
