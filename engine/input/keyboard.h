#pragma once

#include <string>
#include <utility>
#include <vector>

#include "engine/input/button_state.h"
#include "engine/input/input_events.h"

namespace Engine {

// One step of typing: either text to insert, or a key that has none, with what was held down beside it.
struct KeyStroke {
    std::string text;
    Key key = Key::None;
    bool shift = false, control = false;
    bool operator==(const KeyStroke&) const = default;
};

// The keys as they are at the end of the frame.
class Keyboard {
public:
    explicit Keyboard(InputEvents& events) : events_(events) {}

    const ButtonState& State(Key key) const { return keys_.Of(key); }
    // What was typed in this frame, in order. A key that is held down repeats.
    std::vector<KeyStroke> Strokes() const {
        std::vector<KeyStroke> strokes;
        for (const InputEvent& event : events_)
            if (event.kind == InputEvent::Kind::Typed || event.kind == InputEvent::Kind::KeyDown)
                strokes.push_back({event.text, event.key, event.shift, event.control});
        return strokes;
    }

    // What the device tells.
    void Press(Key key) {
        keys_.Set(key, true);
        events_.Add({.kind = InputEvent::Kind::KeyDown, .key = key});
    }
    void Release(Key key) {
        keys_.Set(key, false);
        events_.Add({.kind = InputEvent::Kind::KeyUp, .key = key});
    }
    void Type(std::string text) { events_.Add({.kind = InputEvent::Kind::Typed, .text = std::move(text)}); }
    // What an input method is about to type.
    void Compose(std::string text) {
        events_.Add({.kind = InputEvent::Kind::Composed, .text = std::move(text)});
    }

    void NextFrame() { keys_.NextFrame(); }

private:
    InputEvents& events_;
    ButtonStates<Key, Key::Alt> keys_;
};

}  // namespace Engine
