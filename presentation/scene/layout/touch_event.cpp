/*
 * Sets an object's drag listener, reusing its TouchEvent and dropping the earlier callback.
 */
#include "presentation/scene/layout/touch_event.h"

TouchEvent& TouchEvent::Get(Engine::SceneObject& object, OnTouchDelegate callback) {
    auto& touch = object.GetOrAdd<TouchEvent>();
    touch.onTouchEvent = std::move(callback);
    return touch;
}
