#pragma once

#include "bindings/modules.h"
#include "engine/scene/scene_object.h"

// Scripts know a node of the scene by its transform.
namespace Bindings {

inline Engine::Ref<Engine::SceneObject> OwnerOf(Engine::Transform* place) {
    return place ? &place->Owner() : nullptr;
}

template <class T, auto node>
Engine::Transform* NodeOf(T& component) {
    return component.*node ? &(component.*node)->transform : nullptr;
}
template <class T, auto node>
void SetNodeOf(T& component, Engine::Transform* place) {
    component.*node = OwnerOf(place);
}
template <auto node, class T>
void AddNode(Lua::Class<T>& type, const char* name) {
    type.template Variable<&NodeOf<T, node>, &SetNodeOf<T, node>>(name);
}

}  // namespace Bindings
