#include "engine/input/input_events.h"

#include <algorithm>
#include <utility>

namespace Engine {

using Kind = InputEvent::Kind;

namespace {

// A mouse tells its place up to a thousand times a second. Whoever follows it step by step in a long frame
// would make the next one even longer, so of the moves in a row only a few remain, and always the last.
std::vector<InputEvent> WithFewMoves(const std::vector<InputEvent>& events) {
    constexpr std::ptrdiff_t mostMoves = 3;
    auto isOther = [](const InputEvent& event) { return event.kind != Kind::Moved; };
    std::vector<InputEvent> kept;
    for (auto next = events.begin(); next != events.end();) {
        const auto moves = std::find_if(next, events.end(), isOther) - next;
        for (std::ptrdiff_t part = std::min(moves, mostMoves), i = 1; i <= part; ++i)
            kept.push_back(next[moves * i / part - 1]);
        next += moves;
        if (next != events.end()) kept.push_back(*next++);
    }
    return kept;
}

}  // namespace

void InputEvents::Add(InputEvent event) {
    const bool down = event.kind == Kind::KeyDown;
    if (event.kind != Kind::Moved) event.position = last_.position;
    event.shift = event.key == Key::Shift ? down : last_.shift;
    event.control = event.key == Key::Control ? down : last_.control;
    event.time = -age;
    last_ = event;
    next_.push_back(std::move(event));
}

void InputEvents::NextFrame(double now) {
    events_ = WithFewMoves(std::exchange(next_, {}));
    for (InputEvent& event : events_) event.time += now;
}

}  // namespace Engine
