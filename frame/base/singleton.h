#pragma once

#include <memory>
#include <mutex>
#include <utility>

#include "engine/base/lasting.h"

namespace DAvevorizi {

// Base of the managers that are plain objects: `class ResourceMgr : public Singleton<ResourceMgr>`. The first
// use makes the one object and runs its Init, which may ask for the instance itself. It ends with the world.
template <class T>
class Singleton {
public:
    static std::shared_ptr<T> Instance() {
        std::lock_guard guard(m_lock);
        if (!m_Instance) {
            m_Instance = std::make_shared<T>();
            Engine::Lasting::Add(&DestroyInstance);
            m_Instance->Init();
        }
        return m_Instance;
    }
    static void DestroyInstance() {
        std::lock_guard guard(m_lock);
        if (!m_Instance) return;
        m_Instance->Destroy();
        m_Instance = nullptr;
    }

    virtual ~Singleton() = default;
    virtual void Init() {}
    virtual void Destroy() {}

private:
    static inline std::shared_ptr<T> m_Instance;
    static inline std::recursive_mutex m_lock;
};

}  // namespace DAvevorizi
