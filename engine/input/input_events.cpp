#include "engine/input/input_events.h"

#include <utility>

namespace Engine {

using Kind = InputEvent::Kind;

void InputEvents::Add(InputEvent event) {
    // A mouse may tell its place a thousand times a second, and a screen shows it a hundred times.
    constexpr double shownAtATime = 0.008;
    const bool down = event.kind == Kind::KeyDown;
    if (event.kind != Kind::Moved) event.position = last_.position;
    event.shift = event.key == Key::Shift ? down : last_.shift;
    event.control = event.key == Key::Control ? down : last_.control;
    event.time = -age;
    last_ = event;
    if (event.kind == Kind::Moved && !next_.empty() && next_.back().kind == Kind::Moved &&
        event.time - next_.back().time < shownAtATime) {
        next_.back().position = event.position;
        return;
    }
    next_.push_back(std::move(event));
}

void InputEvents::NextFrame(double now) {
    events_ = std::exchange(next_, {});
    for (InputEvent& event : events_) event.time += now;
}

}  // namespace Engine
