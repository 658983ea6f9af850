#pragma once

#include "engine/base/settings.h"
#include "frame/base/log.h"

// Leads the framework's log to the engine's, as in the running game. Needs a world and an app's folders.
struct FrameworkLog {
    FrameworkLog() {
        Engine::Settings::Set("log.key", "0123456789abcdef");
        DAvevorizi::Log::SetLogHelper(std::make_shared<DAvevorizi::DefaultLogHelper>());
    }
    ~FrameworkLog() { DAvevorizi::Log::SetLogHelper(nullptr); }
};
