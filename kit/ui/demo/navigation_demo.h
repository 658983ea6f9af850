#pragma once

#include "engine/base/log.h"
#include "engine/ui/event_system.h"

namespace BKPublic::UI {

// Logs in each frame which control is selected.
class NavigationTest : public Engine::Component {
public:
    void OnFrame(float) override {
        const auto& selected = Engine::EventSystem::Current().Selected();
        Engine::Log::Info(selected ? selected->Name() : "nothing is selected");
    }
};

}  // namespace BKPublic::UI
