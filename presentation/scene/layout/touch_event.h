#pragma once

#include "engine/ui/pointer_event.h"

enum class TouchEventType { Begin, Draging, End };

// Tells one listener how a finger is drawn over its object.
class TouchEvent : public Engine::Component, public Engine::DragHandler {
public:
    // Gets how far the finger went since the last event, in pixels.
    using OnTouchDelegate = Engine::Delegate<void(TouchEventType, Engine::Vector2), struct OnTouchName>;
    OnTouchDelegate onTouchEvent;

    // The object's own, or a new one; it tells only the new listener.
    static TouchEvent& Get(Engine::SceneObject& object, OnTouchDelegate callback);

    void OnBeginDrag(Engine::PointerEvent& event) override { Tell(TouchEventType::Begin, event); }
    void OnDrag(Engine::PointerEvent& event) override { Tell(TouchEventType::Draging, event); }
    void OnEndDrag(Engine::PointerEvent& event) override { Tell(TouchEventType::End, event); }

private:
    void Tell(TouchEventType type, const Engine::PointerEvent& event) const {
        if (onTouchEvent) onTouchEvent(type, event.delta);
    }
};
