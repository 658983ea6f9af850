#pragma once

#include <optional>
#include <string>

#include "engine/base/delegate.h"
#include "engine/base/text.h"
#include "kit/foundation/text_map.h"

namespace BKPublic::UI {

// Base of the managers whose messages a game may show in its own way instead.
template <class Manager>
class PromptHook {
public:
    // What the game installs: one gets the finished text, the other the text's key and its parameters.
    static inline Engine::Delegate<void(std::string message)> ActShowPrompt;
    static inline Engine::Delegate<void(std::string message, std::optional<TextMap> parameters)>
        MutiLanActShowPrompt;
    bool isMutilingualism = false;  // Which one is asked when both are there.

protected:
    // False when the game has installed neither.
    bool ShowInGame(const std::string& message, const std::optional<TextMap>& parameters) const {
        if (MutiLanActShowPrompt && (isMutilingualism || !ActShowPrompt)) {
            MutiLanActShowPrompt(message, parameters);
            return true;
        }
        if (!ActShowPrompt) return false;
        std::string text = message;
        if (parameters)
            for (const auto& [name, value] : *parameters) text = Engine::ReplaceAll(text, name, value);
        ActShowPrompt(text);
        return true;
    }
};

}  // namespace BKPublic::UI
