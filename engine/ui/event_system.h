#pragma once

#include <string>

#include "engine/input/input.h"
#include "engine/ui/pointer_event.h"
#include "engine/ui/reach.h"
#include "engine/ui/sight.h"

namespace Engine {

// Leads what the player does to the widgets: once in a frame it plays the input's events again, one after the
// other and each where it happened. An error of a handler is logged and ends only that handler.
class EventSystem {
public:
    static EventSystem& Current();  // The current world's.

    void Read(const Input& input);
    // Where the pointer is now, in pixels from the screen's lower left, and whether it is down.
    void MovePointer(Vector2 position, bool down, PointerButton button = PointerButton::Left);
    void TurnWheel(Vector2 steps);
    void LosePointer();  // The finger left, or the window is no longer in front: nothing is clicked.
    // Keys go to what is selected, unless something covers it.
    void PressKey(const KeyPress& press);
    void TypeText(const std::string& text);
    void ComposeText(const std::string& text);                  // What an input method is about to type.
    bool WantsText() const;                                     // Whether somebody types into a widget.
    bool TookKeys() const { return tookKeys_ || WantsText(); }  // Keys of this frame are typing, no commands.
    std::optional<Rect> CaretArea() const;                      // Of the text that is typed, on the screen.

    const Ref<SceneObject>& Selected() const { return selected_; }
    void Select(const Ref<SceneObject>& object);  // Nothing selects none.

    // The topmost object that takes the pointer there.
    Ref<SceneObject> ObjectAt(Vector2 screenPoint) const { return Reach().ObjectAt(screenPoint); }

    float dragThreshold = 10;  // Pixels that a press may move and still be a click.

    EventSystem() = default;
    EventSystem(const EventSystem&) = delete;

private:
    void Replay(const InputEvent& event);
    void CatchUp();
    void Lead(Vector2 position, bool down, PointerButton button, double time);
    void Hover(const Ref<SceneObject>& object);
    void Press(PointerButton button);
    void PressAgain();
    void Drag();
    Ref<SceneObject> KeyTaker() const;
    void Release();

    std::shared_ptr<PointerEvent> event_ = std::make_shared<PointerEvent>();
    std::vector<Ref<SceneObject>> hovered_;  // What the pointer touches, and all around it.
    bool down_ = false, tookKeys_ = false;
    // What was pressed in this frame, if that ended the typing: whoever hears of its end may rebuild it.
    struct Pressed {
        Ref<SceneObject> object;
        Sight sight;
    };
    std::optional<Pressed> mayBeRebuilt_;
    Ref<SceneObject> clicked_;  // What the pointer went down on, as long as it may become a click.
    Ref<SceneObject> selected_;
};

}  // namespace Engine
