#pragma once

#include "engine/scene/world.h"

namespace BKPublic::Purchasing {

// The phone's classes answer as messages to scene objects of fixed names. A store is the component that hears
// them; its object is made when it is first asked for and outlives all scenes.
template <class Store>
Store& ListenAt(const char* objectName) {
    auto object = Engine::SceneObject::Find(objectName);
    if (!object) {
        object = Engine::SceneObject::Create(objectName);
        object->KeepAcrossScenes();
    }
    return object->GetOrAdd<Store>();
}

}  // namespace BKPublic::Purchasing
