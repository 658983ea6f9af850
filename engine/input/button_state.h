#pragma once

#include <array>
#include <cstddef>

namespace Engine {

// Anything that can be held down. What a device tells counts from the next frame on, and a press that was let
// go before that frame still shows in it.
class ButtonState {
public:
    bool Pressed() const { return pressed_; }  // Went down in this frame.
    bool Held() const { return pressed_ || down_; }
    bool Released() const { return released_; }  // Went up in this frame.

    void Set(bool down) {
        if (down == nextDown_) return;
        (down ? nextPressed_ : nextReleased_) = true;
        nextDown_ = down;
    }
    void NextFrame() {
        down_ = nextDown_;
        pressed_ = nextPressed_;
        released_ = nextReleased_;
        nextPressed_ = nextReleased_ = false;
    }

private:
    bool down_ = false, pressed_ = false, released_ = false;
    bool nextDown_ = false, nextPressed_ = false, nextReleased_ = false;
};

// All buttons of a device by their names, up to `last`. Any other is never pressed: scripts make names of
// whatever number they like.
template <class Name, Name last>
class ButtonStates {
public:
    const ButtonState& Of(Name name) const {
        static const ButtonState free;
        const auto place = static_cast<std::size_t>(name);
        return place < states_.size() ? states_[place] : free;
    }
    void Set(Name name, bool down) { states_.at(static_cast<std::size_t>(name)).Set(down); }
    void NextFrame() {
        for (ButtonState& state : states_) state.NextFrame();
    }

private:
    std::array<ButtonState, static_cast<std::size_t>(last) + 1> states_;
};

}  // namespace Engine
