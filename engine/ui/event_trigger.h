/*
 * Turns the virtual calls that an object gets as a pointer handler into events that listeners can
 * be bound to. Each override hands its PointerEvent to the WidgetEvent of the matching name.
 * Through Fields pass the bindings of these events, not the events themselves.
 */
#pragma once

#include "engine/ui/pointer_event.h"
#include "engine/ui/widget_event.h"

namespace Engine {

using SharedPointerEvent = std::shared_ptr<PointerEvent>;

// Passes what the pointer does on its object to listeners. Code that plays a pointer calls the events without
// data.
class EventTrigger : public Component,
                     public HoverHandler,
                     public PressHandler,
                     public ClickHandler,
                     public DragHandler {
public:
    WidgetEvent<SharedPointerEvent> onPointerEnter, onPointerLeave, onPointerDown, onPointerUp,
        onPointerClick, onBeginDrag, onDrag, onEndDrag;

    // Listeners get a shared pointer, so one that keeps it may still use the event after this
    // call. For that the event must already belong to a shared_ptr: shared_from_this throws
    // std::bad_weak_ptr for one on the stack.
    void OnPointerEnter(PointerEvent& event) override { onPointerEnter(event.shared_from_this()); }
    void OnPointerLeave(PointerEvent& event) override { onPointerLeave(event.shared_from_this()); }
    void OnPointerDown(PointerEvent& event) override { onPointerDown(event.shared_from_this()); }
    void OnPointerUp(PointerEvent& event) override { onPointerUp(event.shared_from_this()); }
    void OnPointerClick(PointerEvent& event) override { onPointerClick(event.shared_from_this()); }
    void OnBeginDrag(PointerEvent& event) override { onBeginDrag(event.shared_from_this()); }
    void OnDrag(PointerEvent& event) override { onDrag(event.shared_from_this()); }
    void OnEndDrag(PointerEvent& event) override { onEndDrag(event.shared_from_this()); }

    void Fields(auto& io) {
        io("onPointerEnter", onPointerEnter.bindings);
        io("onPointerLeave", onPointerLeave.bindings);
        io("onPointerDown", onPointerDown.bindings);
        io("onPointerUp", onPointerUp.bindings);
        io("onPointerClick", onPointerClick.bindings);
        io("onBeginDrag", onBeginDrag.bindings);
        io("onDrag", onDrag.bindings);
        io("onEndDrag", onEndDrag.bindings);
    }
};

}  // namespace Engine
