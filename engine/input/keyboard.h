#pragma once

#include <array>
#include <string>
#include <utility>
#include <vector>

#include "engine/input/button_state.h"

namespace Engine {

// clang-format off
enum class Key {
    None,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    Number0, Number1, Number2, Number3, Number4, Number5, Number6, Number7, Number8, Number9,
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
    Up, Down, Left, Right, Home, End, PageUp, PageDown,
    Enter, Escape, Backspace, Delete, Tab, Space, Shift, Control, Alt,
    Count
};
// clang-format on

// One step of typing: either text to insert, or a key that has none, with what was held down beside it.
struct KeyStroke {
    std::string text;
    Key key = Key::None;
    bool shift = false, control = false;
    bool operator==(const KeyStroke&) const = default;
};

class Keyboard {
public:
    const ButtonState& State(Key key) const { return keys_[static_cast<std::size_t>(key)]; }
    // What was typed in this frame, in order. A key that is held down repeats.
    const std::vector<KeyStroke>& Strokes() const { return strokes_; }

    // What the device tells.
    void Press(Key key) {
        keys_[static_cast<std::size_t>(key)].Set(true);
        nextStrokes_.push_back({"", key, IsDown(Key::Shift), IsDown(Key::Control)});
    }
    void Release(Key key) { keys_[static_cast<std::size_t>(key)].Set(false); }
    void Type(std::string text) { nextStrokes_.push_back({std::move(text)}); }

    void NextFrame() {
        for (ButtonState& key : keys_) key.NextFrame();
        strokes_ = std::exchange(nextStrokes_, {});
    }

private:
    bool IsDown(Key key) const { return State(key).DownNext(); }

    std::array<ButtonState, static_cast<std::size_t>(Key::Count)> keys_;
    std::vector<KeyStroke> strokes_, nextStrokes_;
};

}  // namespace Engine
