#pragma once

#include "engine/base/type_name.h"
#include "engine/scene/world.h"

namespace BKPublic {

// Base of the kit's modules that live on a scene object. The first use takes the one that a scene holds, or
// makes an object named after the class. It outlives its scene; a second one that a scene brings is removed.
template <class T>
class MonoSingleton : public Engine::Component {
public:
    static Engine::Ref<T> Instance() {
        if (!_instance) _instance = Engine::World::Current().FindAny<T>();
        if (!_instance) Engine::SceneObject::Create(std::string(Engine::TypeName<T>())).Add<T>();
        return _instance;
    }
    static bool HasInstance() { return static_cast<bool>(_instance); }
    static void DestroyInstance() {
        if (_instance) {
            _instance->UnInit();
            _instance->Owner().Destroy();
        }
        _instance = nullptr;
    }

    void OnCreated() override {
        if (_instance && &_instance->Owner() != &Owner()) return Owner().Destroy();
        _instance = static_cast<T*>(this);
        Owner().KeepAcrossScenes();
        Init();
    }
    void OnDestroyed() override {
        if (_instance && &_instance->Owner() == &Owner()) _instance = nullptr;
    }
    virtual void Init() {}
    virtual void UnInit() {}

private:
    static inline Engine::Ref<T> _instance;
};

}  // namespace BKPublic
