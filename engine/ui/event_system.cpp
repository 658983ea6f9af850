/*
 * Turns the frame's input into calls of the handlers on scene objects. Pointer events run through
 * Lead, which updates the shared event_, tells who is hovered and then presses, drags or releases;
 * keys go to the selected object. Takers are found by walking up the parents, and Tell calls their
 * handlers. Any of these calls may destroy or rebuild objects, so targets are held as Ref and
 * tested again before use. CatchUp settles the world before a press or key, so that events of one
 * frame act as if they came in separate frames.
 */
#include "engine/ui/event_system.h"

#include "engine/base/log.h"
#include "engine/scene/world.h"
#include "engine/ui/graphic.h"

namespace Engine {
namespace {

// Points into the living Owned; null means that Current() has to make one.
EventSystem* currentSystem = nullptr;

// Goes with the world whose event keeps it.
struct Owned {
    EventSystem system;
    Owned() { currentSystem = &system; }
    ~Owned() { currentSystem = nullptr; }
};

template <class Handler>
std::vector<Ref<Handler>> HandlersOf(const SceneObject& object) {
    // Components that aren't running are left out, so Taker passes over them to a parent.
    auto handlers = object.GetAll<Handler>();
    std::erase_if(handlers,
                  [](const Ref<Handler>& handler) { return !dynamic_cast<Component&>(*handler).Running(); });
    return handlers;
}

// Every component of the object that implements the interface hears of it.
template <class Handler>
void Tell(const Ref<SceneObject>& object, auto&& call) {
    if (!object) return;
    // The list is made before the first call, so a handler may add or remove components meanwhile.
    // One that an earlier handler destroyed is an empty Ref by its turn and is skipped.
    for (const auto& handler : HandlersOf<Handler>(*object)) {
        try {
            if (handler) call(*handler);
        } catch (...) {
            Log::Exception(std::current_exception());
        }
    }
}

// The object itself or the nearest above it that implements the interface.
template <class Handler>
Ref<SceneObject> Taker(const Ref<SceneObject>& object) {
    for (SceneObject* above = object.Get(); above; above = above->Parent())
        if (!HandlersOf<Handler>(*above).empty()) return above;
    return nullptr;
}

// A PressHandler further up wins over a nearer ClickHandler, so the pressed object and clicked_
// can differ.
Ref<SceneObject> PressTaker(const Ref<SceneObject>& touched) {
    auto taker = Taker<PressHandler>(touched);
    return taker ? taker : Taker<ClickHandler>(touched);
}

}  // namespace

EventSystem& EventSystem::Current() {
    // Making the Owned sets currentSystem at once, before the return below. It is shared because
    // the lambda may be copied, while currentSystem needs one system at a fixed address.
    if (!currentSystem)
        World::Current().polling.Add([owned = std::make_shared<Owned>()] {
            if (Input::Exists()) owned->system.Read(Input::Current());
        });
    return *currentSystem;
}

void EventSystem::Read(const Input& input) {
    // A repeat left from the last frame comes before the new events, which may release or move the
    // pointer.
    PressAgain();
    tookKeys_ = false;
    for (const InputEvent& event : input.events) Replay(event);
    MovePointer(input.pointer.Position(), down_, event_->button);  // Things move below one that rests.
}

void EventSystem::Replay(const InputEvent& event) {
    using enum InputEvent::Kind;
    if (event_->dragging) World::Current().RemoveDestroyed();  // One step may use up what is dragged.
    switch (event.kind) {
        case Moved:
            return Lead(event.position, down_, event_->button, event.time);
        case Pressed:
            // While one button is down the others are ignored, and below only the same button ends
            // the press.
            if (down_) return;
            CatchUp();
            return Lead(event.position, true, event.button, event.time);
        case Released:
            if (down_ && event.button == event_->button)
                Lead(event.position, false, event.button, event.time);
            return;
        case Turned:
            return TurnWheel(event.wheel);
        case Lost:
            return LosePointer();
        case KeyDown:
            CatchUp();
            // Asked before the key is passed on, for the key itself may end the typing and would
            // then look like a command.
            tookKeys_ |= WantsText();
            return PressKey({event.key, event.shift, event.control});
        case Typed:
            return TypeText(event.text);
        case Composed:
            return ComposeText(event.text);
        case KeyUp:
            return;
    }
}

// What the last click or key of the same frame closed is gone for the next one, and what it opened in place.
void EventSystem::CatchUp() {
    World::Current().RemoveDestroyed();
    World::Current().StartNew();
    Layout::UpdateCanvases();
    // A waiting repeat has to run before the next press replaces event_, whose place and button it
    // reads.
    PressAgain();
}

void EventSystem::MovePointer(Vector2 position, bool down, PointerButton button) {
    Lead(position, down, button, World::Current().time.unscaledSinceStart);
}

void EventSystem::Lead(Vector2 position, bool down, PointerButton button, double time) {
    event_->delta = position - event_->position;
    event_->position = position;
    event_->time = time;
    // Kept here because Press puts a new event in the place of this one.
    bool moved = event_->delta != Vector2{};
    Hover(ObjectAt(position));
    if (down && !down_) Press(button);
    // The drag comes before the release: a pointer that comes up 20 pixels away first begins a
    // drag, which drops the click.
    if (down_ && moved) Drag();
    if (!down && down_) Release();
}

void EventSystem::Hover(const Ref<SceneObject>& object) {
    event_->hovered = object;
    std::vector<Ref<SceneObject>> now;
    for (SceneObject* around = object.Get(); around; around = around->Parent()) now.emplace_back(around);
    if (now == hovered_) return;
    // Stored before anyone is told, so a handler that moves the pointer again compares with the
    // new state. Going from one child to its sibling, their common parent is in both lists and
    // hears nothing.
    const auto before = std::exchange(hovered_, now);
    for (const auto& left : before)
        if (std::ranges::count(now, left) == 0)
            Tell<HoverHandler>(left, [&](HoverHandler& handler) { handler.OnPointerLeave(*event_); });
    for (const auto& entered : now)
        if (std::ranges::count(before, entered) == 0)
            Tell<HoverHandler>(entered, [&](HoverHandler& handler) { handler.OnPointerEnter(*event_); });
}

void EventSystem::Press(PointerButton button) {
    auto fresh = std::make_shared<PointerEvent>();
    fresh->button = button;
    fresh->time = event_->time;
    fresh->position = fresh->pressPosition = event_->position;
    fresh->hovered = event_->hovered;
    event_ = fresh;
    down_ = true;

    // All takers are chosen before Select, whose handlers may change what lies there.
    auto touched = event_->hovered;
    clicked_ = Taker<ClickHandler>(touched);
    event_->pressed = PressTaker(touched);
    event_->dragged = Taker<DragHandler>(touched);
    if (auto selects = Taker<SelectHandler>(touched); selects != selected_) {
        // The sight has to be taken while the old object is still selected, for OnDeselect may
        // rebuild what was pressed.
        if (event_->pressed && WantsText()) mayBeRebuilt_ = {event_->pressed, Sight()};
        Select(selects);
    }
    Tell<PressHandler>(event_->pressed, [&](PressHandler& handler) { handler.OnPointerDown(*event_); });
    Tell<DragHandler>(event_->dragged, [&](DragHandler& handler) { handler.OnPotentialDrag(*event_); });
}

// Once more, a frame later, on the button that took the place of the one that is gone. Where anything looks
// different now, it may stand for something else than what the player meant.
void EventSystem::PressAgain() {
    const auto before = std::exchange(mayBeRebuilt_, std::nullopt);
    // If the pressed object still lives, the first press reached it and nothing is repeated.
    if (!before || before->object) return;
    Layout::UpdateCanvases();  // What is new moves up into the place of the old.
    if (!before->sight.IsRestored()) return;
    const Vector2 place = event_->pressPosition;
    const PointerButton button = event_->button;
    // With down_ cleared, the move below counts as a new press. If the button had already come up,
    // the last line releases it too, which makes a click.
    bool held = std::exchange(down_, false);
    MovePointer(place, true, button);
    // The repeated press may have noted itself; without this it could be repeated again.
    mayBeRebuilt_.reset();
    if (!held) MovePointer(place, false, button);
}

void EventSystem::Drag() {
    if (!event_->dragged) return;
    if (!event_->dragging) {
        // With a threshold of 10, a move of 8 pixels stays a click and one of 16 begins the drag,
        // whose first OnDrag follows in the same call.
        if ((event_->position - event_->pressPosition).Length() < dragThreshold) return;
        event_->dragging = true;
        clicked_ = nullptr;
        // A list that is dragged by one of its buttons doesn't press that button.
        if (event_->pressed != event_->dragged) {
            Tell<PressHandler>(event_->pressed, [&](PressHandler& handler) { handler.OnPointerUp(*event_); });
            // Cleared so that Release doesn't tell it OnPointerUp a second time.
            event_->pressed = nullptr;
        }
        Tell<DragHandler>(event_->dragged, [&](DragHandler& handler) { handler.OnBeginDrag(*event_); });
    }
    Tell<DragHandler>(event_->dragged, [&](DragHandler& handler) { handler.OnDrag(*event_); });
}

void EventSystem::Release() {
    down_ = false;
    // Held here because a handler below may press again and replace event_.
    auto event = event_;
    auto clicked = std::exchange(clicked_, nullptr);
    Tell<PressHandler>(event->pressed, [&](PressHandler& handler) { handler.OnPointerUp(*event); });
    // The click counts if its object still lives and the pointer is still over it or its children.
    if (clicked && clicked == Taker<ClickHandler>(event->hovered)) {
        mayBeRebuilt_.reset();  // It stood long enough for a quick tap.
        Tell<ClickHandler>(clicked, [&](ClickHandler& handler) { handler.OnPointerClick(*event); });
    }
    if (event->dragging)
        Tell<DragHandler>(event->dragged, [&](DragHandler& handler) { handler.OnEndDrag(*event); });
    event->dragging = false;
    event->pressed = event->dragged = nullptr;
}

void EventSystem::LosePointer() {
    mayBeRebuilt_.reset();
    // Cleared before Release, which then ends press and drag without a click.
    clicked_ = nullptr;
    if (down_) Release();
    Hover(nullptr);
}

void EventSystem::TurnWheel(Vector2 steps) {
    event_->wheel = steps;
    Tell<WheelHandler>(Taker<WheelHandler>(event_->hovered),
                       [&](WheelHandler& handler) { handler.OnWheel(*event_); });
    event_->wheel = {};
}

void EventSystem::Select(const Ref<SceneObject>& object) {
    if (object == selected_) return;
    Ref<SceneObject> before = std::exchange(selected_, object);
    Tell<SelectHandler>(before, [](SelectHandler& handler) { handler.OnDeselect(); });
    // If OnDeselect selected something else, that stays and this object hears nothing.
    if (selected_ == object) Tell<SelectHandler>(object, [](SelectHandler& handler) { handler.OnSelect(); });
}

Ref<SceneObject> EventSystem::KeyTaker() const {
    // A covered object stays selected and gets keys again once it is reachable.
    return selected_ && Reach().Includes(*selected_) ? selected_ : nullptr;
}

void EventSystem::PressKey(const KeyPress& press) {
    Tell<KeyHandler>(KeyTaker(), [&](KeyHandler& handler) { handler.OnKey(press); });
}

void EventSystem::TypeText(const std::string& text) {
    Tell<KeyHandler>(KeyTaker(), [&](KeyHandler& handler) { handler.OnTextTyped(text); });
}

void EventSystem::ComposeText(const std::string& text) {
    Tell<KeyHandler>(KeyTaker(), [&](KeyHandler& handler) { handler.OnTextComposed(text); });
}

bool EventSystem::WantsText() const { return CaretArea().has_value(); }

// This doesn't ask KeyTaker: a covered field still counts as typing, though no keys reach it.
std::optional<Rect> EventSystem::CaretArea() const {
    if (!selected_) return std::nullopt;
    for (const auto& handler : HandlersOf<KeyHandler>(*selected_))
        if (handler->TakesText()) return handler->CaretArea();
    return std::nullopt;
}

}  // namespace Engine
