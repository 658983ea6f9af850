#pragma once

#include <memory>

#include "engine/base/lasting.h"

namespace BKPublic {

// Base of the kit's modules that are plain objects: `class PubCore : public Singleton<PubCore>`. The first
// use makes the one object and then runs its Init. It ends with the world.
// Main thread only.
template <class T>
class Singleton {
public:
    static std::shared_ptr<T> Instance() {
        CreateInstance();
        return s_instance;
    }
    static void CreateInstance() {
        if (s_instance) return;
        s_instance = std::make_shared<T>();
        Engine::Lasting::Add(&DestroyInstance);
        s_instance->Init();
    }
    static bool HasInstance() { return s_instance != nullptr; }
    static void DestroyInstance() {
        if (!s_instance) return;
        s_instance->UnInit();
        s_instance = nullptr;
    }

    virtual ~Singleton() = default;
    virtual void Init() {}
    virtual void UnInit() {}

private:
    static inline std::shared_ptr<T> s_instance;
};

}  // namespace BKPublic
