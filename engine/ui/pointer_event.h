#pragma once

#include <memory>

#include "engine/input/keyboard.h"
#include "engine/input/pointer.h"
#include "engine/scene/scene_object.h"

namespace Engine {

// What a finger or the mouse does. Positions are pixels of the screen, from its lower left.
struct PointerEvent : std::enable_shared_from_this<PointerEvent> {
    PointerButton button = PointerButton::Left;
    double time = 0;  // When it happened, on the world's clock of real time.
    Vector2 position, pressPosition;
    Vector2 delta;  // Since the last event.
    Vector2 wheel;
    Ref<SceneObject> hovered;  // Under the pointer.
    Ref<SceneObject> pressed;  // Where it went down, or the one above that takes presses.
    Ref<SceneObject> dragged;
    bool dragging = false;

    bool IsUsed() const { return used_; }
    void Use() { used_ = true; }  // Tells others that somebody took care of it.

private:
    bool used_ = false;
};

// A component takes part in pointer events by implementing some of these. An event goes to the object that
// the pointer touches, or to the nearest one above it that implements its interface.
class HoverHandler {
public:
    virtual ~HoverHandler() = default;
    virtual void OnPointerEnter(PointerEvent&) {}
    virtual void OnPointerLeave(PointerEvent&) {}
};

class PressHandler {
public:
    virtual ~PressHandler() = default;
    virtual void OnPointerDown(PointerEvent&) {}
    virtual void OnPointerUp(PointerEvent&) {}
};

// Down and up again on the same object, with no drag in between.
class ClickHandler {
public:
    virtual ~ClickHandler() = default;
    virtual void OnPointerClick(PointerEvent& event) = 0;
};

class DragHandler {
public:
    virtual ~DragHandler() = default;
    virtual void OnPotentialDrag(PointerEvent&) {}  // The pointer went down and may begin to drag.
    virtual void OnBeginDrag(PointerEvent&) {}
    virtual void OnDrag(PointerEvent&) {}
    virtual void OnEndDrag(PointerEvent&) {}
};

// A component beside a graphic that lets the pointer through to what lies below, wherever it isn't hit. It is
// asked even while it is switched off.
class HitFilter {
public:
    virtual ~HitFilter() = default;
    virtual bool IsHit(Vector2 screenPoint) = 0;
};

class WheelHandler {
public:
    virtual ~WheelHandler() = default;
    virtual void OnWheel(PointerEvent& event) = 0;
};

class SelectHandler {
public:
    virtual ~SelectHandler() = default;
    virtual void OnSelect() {}
    virtual void OnDeselect() {}
};

struct KeyPress {
    Key key = Key::None;
    bool shift = false, control = false;
};

// Keys go to the selected object.
class KeyHandler {
public:
    virtual ~KeyHandler() = default;
    virtual void OnKey(const KeyPress& press) = 0;
    virtual void OnTextTyped(const std::string&) {}
    virtual void OnTextComposed(const std::string&) {
    }  // Stands there until it is typed or given up, then empty.
    virtual bool TakesText() const { return false; }
    virtual Rect CaretArea() const { return {}; }  // On the screen.
};

}  // namespace Engine
