#include "engine/ui/event_system.h"

#include "engine/base/log.h"
#include "engine/scene/world.h"
#include "engine/ui/graphic.h"

namespace Engine {
namespace {

EventSystem* currentSystem = nullptr;

// Goes with the world whose event keeps it.
struct Owned {
    EventSystem system;
    Owned() { currentSystem = &system; }
    ~Owned() { currentSystem = nullptr; }
};

template <class Handler>
std::vector<Ref<Handler>> HandlersOf(const SceneObject& object) {
    auto handlers = object.GetAll<Handler>();
    std::erase_if(handlers,
                  [](const Ref<Handler>& handler) { return !dynamic_cast<Component&>(*handler).Running(); });
    return handlers;
}

// Every component of the object that implements the interface hears of it.
template <class Handler>
void Tell(const Ref<SceneObject>& object, auto&& call) {
    if (!object) return;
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

}  // namespace

EventSystem& EventSystem::Current() {
    if (!currentSystem)
        World::Current().polling.Add([owned = std::make_shared<Owned>()] {
            if (Input::Exists()) owned->system.Read(Input::Current());
        });
    return *currentSystem;
}

void EventSystem::Read(const Input& input) {
    const Pointer& pointer = input.pointer;
    auto used = PointerButton::Left;
    for (auto button : {PointerButton::Middle, PointerButton::Right, PointerButton::Left})
        if (pointer.State(button).Held()) used = button;
    MovePointer(pointer.Position(), pointer.State(used).Held(), used);
    // A quick tap goes down and up in one frame.
    if (pointer.State(used).Released()) MovePointer(pointer.Position(), false, used);
    if (pointer.Wheel() != Vector2{}) TurnWheel(pointer.Wheel());

    for (const KeyStroke& stroke : input.keyboard.Strokes()) {
        if (stroke.key == Key::None)
            TypeText(stroke.text);
        else
            PressKey({stroke.key, stroke.shift, stroke.control});
    }
}

Ref<SceneObject> EventSystem::ObjectAt(Vector2 point) const {
    auto isHit = [&](const Ref<HitFilter>& filter) { return filter->IsHit(point); };
    auto shown = Layout::Shown();
    for (auto front = shown.rbegin(); front != shown.rend(); ++front)
        if (front->takesPointer && front->clip.Contains(point) && front->graphic->Frame().Contains(point) &&
            std::ranges::all_of(front->graphic->Owner().GetAll<HitFilter>(), isHit))
            return front->graphic->Owner();
    return nullptr;
}

void EventSystem::MovePointer(Vector2 position, bool down, PointerButton button) {
    event_->delta = position - event_->position;
    event_->position = position;
    bool moved = event_->delta != Vector2{};
    Hover(ObjectAt(position));
    if (down && !down_) Press(button);
    if (down_ && moved) Drag();
    if (!down && down_) Release();
}

void EventSystem::Hover(const Ref<SceneObject>& object) {
    Ref<SceneObject> before = event_->hovered;
    if (before == object) return;
    event_->hovered = object;
    // What holds both stays hovered.
    for (SceneObject* left = before.Get(); left && !(object && object->IsInside(*left));
         left = left->Parent())
        Tell<HoverHandler>(left, [&](HoverHandler& handler) { handler.OnPointerLeave(*event_); });
    for (SceneObject* entered = object.Get(); entered && !(before && before->IsInside(*entered));
         entered = entered->Parent())
        Tell<HoverHandler>(entered, [&](HoverHandler& handler) { handler.OnPointerEnter(*event_); });
}

void EventSystem::Press(PointerButton button) {
    auto fresh = std::make_shared<PointerEvent>();
    fresh->button = button;
    fresh->position = fresh->pressPosition = event_->position;
    fresh->hovered = event_->hovered;
    event_ = fresh;
    down_ = true;

    auto touched = event_->hovered;
    auto selects = Taker<SelectHandler>(touched);
    if (selects != selected_) Select(selects);
    clicked_ = Taker<ClickHandler>(touched);
    event_->pressed = Taker<PressHandler>(touched);
    if (!event_->pressed) event_->pressed = clicked_;
    event_->dragged = Taker<DragHandler>(touched);
    Tell<PressHandler>(event_->pressed, [&](PressHandler& handler) { handler.OnPointerDown(*event_); });
    Tell<DragHandler>(event_->dragged, [&](DragHandler& handler) { handler.OnPotentialDrag(*event_); });
}

void EventSystem::Drag() {
    if (!event_->dragged) return;
    if (!event_->dragging) {
        if ((event_->position - event_->pressPosition).Length() < dragThreshold) return;
        event_->dragging = true;
        clicked_ = nullptr;
        // A list that is dragged by one of its buttons doesn't press that button.
        if (event_->pressed != event_->dragged) {
            Tell<PressHandler>(event_->pressed, [&](PressHandler& handler) { handler.OnPointerUp(*event_); });
            event_->pressed = nullptr;
        }
        Tell<DragHandler>(event_->dragged, [&](DragHandler& handler) { handler.OnBeginDrag(*event_); });
    }
    Tell<DragHandler>(event_->dragged, [&](DragHandler& handler) { handler.OnDrag(*event_); });
}

void EventSystem::Release() {
    down_ = false;
    auto event = event_;
    auto clicked = std::exchange(clicked_, nullptr);
    Tell<PressHandler>(event->pressed, [&](PressHandler& handler) { handler.OnPointerUp(*event); });
    if (clicked && clicked == Taker<ClickHandler>(event->hovered))
        Tell<ClickHandler>(clicked, [&](ClickHandler& handler) { handler.OnPointerClick(*event); });
    if (event->dragging)
        Tell<DragHandler>(event->dragged, [&](DragHandler& handler) { handler.OnEndDrag(*event); });
    event->dragging = false;
    event->pressed = event->dragged = nullptr;
}

void EventSystem::LosePointer() {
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
    if (selected_ == object) Tell<SelectHandler>(object, [](SelectHandler& handler) { handler.OnSelect(); });
}

void EventSystem::PressKey(const KeyPress& press) {
    Tell<KeyHandler>(selected_, [&](KeyHandler& handler) { handler.OnKey(press); });
}

void EventSystem::TypeText(const std::string& text) {
    Tell<KeyHandler>(selected_, [&](KeyHandler& handler) { handler.OnTextTyped(text); });
}

bool EventSystem::WantsText() const {
    if (!selected_) return false;
    return std::ranges::any_of(HandlersOf<KeyHandler>(*selected_),
                               [](const Ref<KeyHandler>& handler) { return handler->TakesText(); });
}

}  // namespace Engine
