#pragma once

#include "frame/base/event_pool.h"
#include "frame/base/mono_singleton.h"

namespace DAvevorizi {

// The game's events: dispatched from anywhere, handled once a frame.
class EventManager : public MonoSingleton<EventManager>, public EventPool<GameEventArgs> {
public:
    EventManager() : EventPool(EventPoolMode::AllowNoHandler | EventPoolMode::AllowMultiHandler) {}

    int Priority() const { return 100; }

    void OnFrame(float step) override { Update(step, Engine::World::Current().time.unscaledStep); }
    void OnDestroyed() override {
        Shutdown();
        MonoSingleton::OnDestroyed();
    }
};

}  // namespace DAvevorizi
