#pragma once

#include <string>
#include <vector>

#include "engine/base/delegate.h"

// The commands that the panel's lines call, by name. They throw when the number of texts doesn't fit.
class CommandExecutor {
public:
    using Command = Engine::Delegate<void(std::vector<std::string> arguments)>;

    static Command Find(const std::string& name);  // Empty when there is none; the log then tells.
};
