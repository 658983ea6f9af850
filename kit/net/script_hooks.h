#pragma once

#include <string>

#include "engine/base/delegate.h"
#include "engine/base/json.h"

namespace BKPublic {

// How the connection's modules call scripts. The script host fills it; before scripts run it is empty.
struct ScriptHooks {
    // By dotted name, "Host2UITool.LeaveQueue", with one argument; a null is none.
    static inline Engine::Delegate<void(const std::string& function, const Engine::Json& argument)> call;
};

}  // namespace BKPublic
