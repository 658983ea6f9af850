#pragma once

#include <string>
#include <vector>

#include "engine/base/vector.h"

namespace Engine {

enum class PointerButton { Left, Right, Middle };

// clang-format off
enum class Key {
    None,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    Number0, Number1, Number2, Number3, Number4, Number5, Number6, Number7, Number8, Number9,
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
    Up, Down, Left, Right, Home, End, PageUp, PageDown,
    Enter, Escape, Backspace, Delete, Tab, Space, Shift, Control, Alt
};
// clang-format on

// One thing that the player did with the pointer or the keys.
struct InputEvent {
    enum class Kind {
        Moved,     // The pointer, to `position`.
        Pressed,   // `button`.
        Released,  // `button`.
        Turned,    // The wheel, by `wheel`.
        Lost,      // The pointer, with the window's place in front: what was pressed is no click.
        KeyDown,   // `key`, again and again while it is held.
        KeyUp,     // `key`.
        Typed,     // `text`.
        Composed,  // `text` stands for now in the place of what an input method will type. Empty at its end.
    };
    Kind kind = Kind::Moved;
    PointerButton button = PointerButton::Left;
    Vector2 wheel;
    Key key = Key::None;
    std::string text;

    // As it was at that moment, whatever the kind.
    double time = 0;   // On the world's clock of real time.
    Vector2 position;  // Of the pointer.
    bool shift = false, control = false;
};

// All that pointer and keys did since the last frame, from first to last; of a long way only a few steps. In
// a long frame that may be a swipe, a click elsewhere and a word, so whoever follows the player closely walks
// through them:
//
//     for (const InputEvent& event : Input::Current().events)
//         if (event.kind == InputEvent::Kind::Pressed) BeginStroke(event.position, event.control);
//
// Widgets needn't: each event reaches its handler in its turn (engine/ui/pointer_event.h).
class InputEvents {
public:
    auto begin() const { return events_.begin(); }
    auto end() const { return events_.end(); }

    // What the devices tell.
    float age = 0;  // Seconds since the next ones happened.
    void Add(InputEvent event);

    void NextFrame(double now);

private:
    std::vector<InputEvent> events_, next_;
    InputEvent last_;
};

}  // namespace Engine
