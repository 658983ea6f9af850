#pragma once

#include "engine/scene/world.h"
#include "frame/base/log.h"

namespace DAvevorizi {

// Base of the managers that live on a scene object: `class IPLocator : public MonoSingleton<IPLocator>`. The
// first one counts; a later one removes its object. Whoever overrides a callback calls the base's as well.
template <class T>
class MonoSingleton : public Engine::Component {
public:
    // Looked up among the active objects when none has come forward; nothing when there is none.
    static Engine::Ref<T> Instance() {
        if (!m_Instance && Engine::World::Exists()) m_Instance = Engine::World::Current().FindAny<T>();
        if (!m_Instance) Log::Fatal("MonoSingleton not found.");
        return m_Instance;
    }

    void OnCreated() override {
        if (m_Instance && m_Instance.Get() != this) return Owner().Destroy();
        m_Instance = static_cast<T*>(this);
        m_IsFirstSingleton = true;
    }
    void OnDestroyed() override {
        if (m_IsFirstSingleton) m_Instance = nullptr;
    }
    void OnQuit() override { m_Instance = nullptr; }

private:
    static inline Engine::Ref<T> m_Instance;
    bool m_IsFirstSingleton = false;
};

}  // namespace DAvevorizi
