#pragma once

#include "engine/ui/event_trigger.h"

namespace Guide {

// Tells one listener of a click on its control.
class GuideUIEventTrigger : public Engine::EventTrigger {
public:
    Engine::Delegate<void()> onClick;

    void OnPointerClick(Engine::PointerEvent&) override {
        if (onClick) onClick();
    }
};

}  // namespace Guide
