#pragma once

#include "engine/scene/component.h"
#include "presentation/effects/ambilight_item.h"

// Lights its widgets one after the other, as a slanted line moves over them, again and again. The first one
// tells where the line begins and how it slants.
class AmbilightGroup : public Engine::Component {
public:
    float duration = 0;  // Seconds from one sweep to the next.
    float speed = 0;     // Pixels that the line comes down in a second.
    std::vector<AmbilightItem> list;

    void StartPlay();
    void StopPlay();

    void OnCreated() override;
    void OnEnabled() override { StartPlay(); }
    void OnDisabled() override { StopPlay(); }
    void Fields(auto& io) {
        io("duration", duration);
        io("speed", speed);
        io("list", list);
    }

private:
    Engine::Routine Sweep();
    Engine::Routine LightUp(std::size_t item);
    float Intercept(const AmbilightItem& item) const;  // Of the line when it is there.
    void StopItems();

    float _slope = 0, _orignalIntercept = 0;
    Engine::RoutineHandle sweep_;
    std::vector<Engine::RoutineHandle> lights_;
};
