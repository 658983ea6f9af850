#pragma once

namespace Engine {

// Anything that can be held down. What a device tells counts from the next frame on, and a press that was let
// go before that frame still shows in it.
class ButtonState {
public:
    bool Pressed() const { return pressed_; }  // Went down in this frame.
    bool Held() const { return pressed_ || down_; }
    bool Released() const { return released_; }  // Went up in this frame.
    bool DownNext() const { return nextDown_; }  // As the device told last.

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

}  // namespace Engine
