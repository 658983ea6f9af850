/*
 * Drains SDL's event queue once a frame and turns each event into calls on the input, the screen,
 * the world or the application. Read first settles a closed window and a moved caret, then dates
 * each event before the Tell functions and the gamepad devices report it. The tables translate
 * SDL's codes through Look, and a button or key without a translation is dropped. Opened gamepads
 * live in devices_ under SDL's instance id.
 */
#include "engine/input/system_events.h"

#include <SDL.h>

#include <algorithm>
#include <optional>

#include "engine/base/log.h"
#include "engine/device/application.h"
#include "engine/device/screen.h"
#include "engine/input/noticed_at.h"

namespace Engine {
namespace {

constexpr std::pair<int, PointerButton> pointerButtons[] = {
    {SDL_BUTTON_LEFT, PointerButton::Left},
    {SDL_BUTTON_RIGHT, PointerButton::Right},
    {SDL_BUTTON_MIDDLE, PointerButton::Middle},
};

// Letters, digits and F1 to F12 are worked out in KeyOf instead. Several codes may share a Key:
// left and right Shift look alike, and Android's back button is Escape.
constexpr std::pair<int, Key> keys[] = {
    {SDLK_UP, Key::Up},
    {SDLK_DOWN, Key::Down},
    {SDLK_LEFT, Key::Left},
    {SDLK_RIGHT, Key::Right},
    {SDLK_HOME, Key::Home},
    {SDLK_END, Key::End},
    {SDLK_PAGEUP, Key::PageUp},
    {SDLK_PAGEDOWN, Key::PageDown},
    {SDLK_RETURN, Key::Enter},
    {SDLK_KP_ENTER, Key::Enter},
    {SDLK_ESCAPE, Key::Escape},
    {SDLK_AC_BACK, Key::Escape},
    {SDLK_BACKSPACE, Key::Backspace},
    {SDLK_DELETE, Key::Delete},
    {SDLK_TAB, Key::Tab},
    {SDLK_SPACE, Key::Space},
    {SDLK_LSHIFT, Key::Shift},
    {SDLK_RSHIFT, Key::Shift},
    {SDLK_LCTRL, Key::Control},
    {SDLK_RCTRL, Key::Control},
    {SDLK_LALT, Key::Alt},
    {SDLK_RALT, Key::Alt},
};

// The triggers are not here because SDL tells of them as axes, which Device::ReadAxis turns into
// buttons.
constexpr std::pair<int, GamepadControl> controls[] = {
    {SDL_CONTROLLER_BUTTON_A, GamepadControl::Action1},
    {SDL_CONTROLLER_BUTTON_B, GamepadControl::Action2},
    {SDL_CONTROLLER_BUTTON_X, GamepadControl::Action3},
    {SDL_CONTROLLER_BUTTON_Y, GamepadControl::Action4},
    {SDL_CONTROLLER_BUTTON_LEFTSHOULDER, GamepadControl::LeftBumper},
    {SDL_CONTROLLER_BUTTON_RIGHTSHOULDER, GamepadControl::RightBumper},
    {SDL_CONTROLLER_BUTTON_DPAD_UP, GamepadControl::DPadUp},
    {SDL_CONTROLLER_BUTTON_DPAD_DOWN, GamepadControl::DPadDown},
    {SDL_CONTROLLER_BUTTON_DPAD_LEFT, GamepadControl::DPadLeft},
    {SDL_CONTROLLER_BUTTON_DPAD_RIGHT, GamepadControl::DPadRight},
    {SDL_CONTROLLER_BUTTON_START, GamepadControl::Menu},
    {SDL_CONTROLLER_BUTTON_BACK, GamepadControl::View},
};

// An SDL type without a row becomes GamepadStyle::Other in AddGamepad, not Unknown.
constexpr std::pair<int, GamepadStyle> styles[] = {
    {SDL_CONTROLLER_TYPE_UNKNOWN, GamepadStyle::Unknown},
    {SDL_CONTROLLER_TYPE_XBOX360, GamepadStyle::Xbox360},
    {SDL_CONTROLLER_TYPE_XBOXONE, GamepadStyle::XboxOne},
    {SDL_CONTROLLER_TYPE_PS3, GamepadStyle::PlayStation3},
    {SDL_CONTROLLER_TYPE_PS4, GamepadStyle::PlayStation4},
    {SDL_CONTROLLER_TYPE_PS5, GamepadStyle::PlayStation5},
    {SDL_CONTROLLER_TYPE_NINTENDO_SWITCH_PRO, GamepadStyle::NintendoSwitch},
    {SDL_CONTROLLER_TYPE_NINTENDO_SWITCH_JOYCON_LEFT, GamepadStyle::NintendoSwitch},
    {SDL_CONTROLLER_TYPE_NINTENDO_SWITCH_JOYCON_RIGHT, GamepadStyle::NintendoSwitch},
    {SDL_CONTROLLER_TYPE_NINTENDO_SWITCH_JOYCON_PAIR, GamepadStyle::NintendoSwitch},
};

template <class T>
std::optional<T> Look(const auto& table, int code) {
    // The first row with the code wins; without one the result is empty.
    auto found = std::ranges::find(table, code, &std::pair<int, T>::first);
    return found == std::end(table) ? std::nullopt : std::optional(found->second);
}

Key KeyOf(int code) {
    // Needs Key to list A to Z, Number0 to Number9 and F1 to F12 without gaps, in SDL's order.
    // SDLK_c is 99 and SDLK_a is 97, so it becomes the Key two after Key::A.
    auto inRow = [code](int first, Key key) {
        return static_cast<Key>(static_cast<int>(key) + code - first);
    };
    if (code >= SDLK_a && code <= SDLK_z) return inRow(SDLK_a, Key::A);
    if (code >= SDLK_0 && code <= SDLK_9) return inRow(SDLK_0, Key::Number0);
    if (code >= SDLK_F1 && code <= SDLK_F12) return inRow(SDLK_F1, Key::F1);
    return Look<Key>(keys, code).value_or(Key::None);
}

// The table of controls knows only Menu and View; on a Switch pad Plus and Minus stand in for
// them.
GamepadControl ControlOf(GamepadControl control, GamepadStyle style) {
    if (style != GamepadStyle::NintendoSwitch) return control;
    if (control == GamepadControl::Menu) return GamepadControl::Plus;
    if (control == GamepadControl::View) return GamepadControl::Minus;
    return control;
}

void TellWindow(const SDL_WindowEvent& event, World& world, Pointer& pointer) {
    if (event.event == SDL_WINDOWEVENT_SIZE_CHANGED) Screen::SetSize(event.data1, event.data2);
    if (event.event == SDL_WINDOWEVENT_FOCUS_GAINED) world.Focus(true);
    if (event.event == SDL_WINDOWEVENT_FOCUS_LOST) {
        pointer.Lose();
        world.Focus(false);
    }
    if (event.event == SDL_WINDOWEVENT_MINIMIZED) world.Pause(true);
    if (event.event == SDL_WINDOWEVENT_RESTORED) world.Pause(false);
}

void TellPointer(const SDL_Event& event, Pointer& pointer) {
    auto move = [&](int x, int y) {
        // SDL counts y downwards from the top, Pointer upwards from the bottom: on a screen 720
        // high, y = 100 becomes 620.
        pointer.MoveTo({static_cast<float>(x), static_cast<float>(Screen::Height() - y)});
    };
    if (event.type == SDL_MOUSEMOTION) move(event.motion.x, event.motion.y);
    if (event.type == SDL_MOUSEWHEEL) pointer.Turn({event.wheel.preciseX, event.wheel.preciseY});
    if (event.type != SDL_MOUSEBUTTONDOWN && event.type != SDL_MOUSEBUTTONUP) return;
    // Moving first puts the press after the move in the event list, even if no motion event came.
    // MoveTo ignores a place that it already has.
    move(event.button.x, event.button.y);
    if (auto button = Look<PointerButton>(pointerButtons, event.button.button))
        pointer.Set(*button, event.type == SDL_MOUSEBUTTONDOWN);
}

void TellKeyboard(const SDL_Event& event, Keyboard& keyboard) {
    if (event.type == SDL_TEXTINPUT) return keyboard.Type(event.text.text);
    if (event.type == SDL_TEXTEDITING) return keyboard.Compose(event.edit.text);
    // SDL allocates this longer text and the receiver must free it, once Compose has its own
    // std::string of it.
    if (event.type == SDL_TEXTEDITING_EXT) {
        keyboard.Compose(event.editExt.text);
        return SDL_free(event.editExt.text);
    }
    if (event.type != SDL_KEYDOWN && event.type != SDL_KEYUP) return;
    Key key = KeyOf(event.key.keysym.sym);
    if (key == Key::None) return;
    if (event.type == SDL_KEYDOWN)
        keyboard.Press(key);
    else
        keyboard.Release(key);
}

// A click may lead into a field, and what is typed after it counts even before the next frame begins.
int HearTypingAfterClicks(void*, SDL_Event* event) {
    // SDL calls this as the event enters the queue, before Read takes it out. Text events may be
    // off while there is no caret, and letters typed before the next frame would then be lost. If
    // no caret follows, FollowCaret turns them off again.
    if (event->type == SDL_MOUSEBUTTONDOWN)
        for (auto type : {SDL_TEXTINPUT, SDL_TEXTEDITING}) SDL_EventState(type, SDL_ENABLE);
    return 0;
}

}  // namespace

struct SystemEvents::Device {
    std::unique_ptr<SDL_GameController, decltype(&SDL_GameControllerClose)> controller;
    std::shared_ptr<Gamepad> gamepad;

    float Axis(SDL_GameControllerAxis axis) const {
        return static_cast<float>(SDL_GameControllerGetAxis(controller.get(), axis)) / 32767;
    }
    void SetButton(int button, bool down) const {
        if (auto control = Look<GamepadControl>(controls, button))
            gamepad->Set(ControlOf(*control, gamepad->Style()), down);
    }
    // An event names one axis, but a stick moves as a pair, so both are read anew from the
    // controller.
    void ReadAxis(int axis) const {
        // The window system counts downwards.
        if (axis == SDL_CONTROLLER_AXIS_LEFTX || axis == SDL_CONTROLLER_AXIS_LEFTY)
            gamepad->MoveStick(Stick::Left,
                               {Axis(SDL_CONTROLLER_AXIS_LEFTX), -Axis(SDL_CONTROLLER_AXIS_LEFTY)});
        if (axis == SDL_CONTROLLER_AXIS_RIGHTX || axis == SDL_CONTROLLER_AXIS_RIGHTY)
            gamepad->MoveStick(Stick::Right,
                               {Axis(SDL_CONTROLLER_AXIS_RIGHTX), -Axis(SDL_CONTROLLER_AXIS_RIGHTY)});
        // A trigger runs from 0 to 32767 and counts as pressed from half way: 16384 gives 0.50002
        // and is down, 16383 gives 0.49998 and is up.
        if (axis == SDL_CONTROLLER_AXIS_TRIGGERLEFT)
            gamepad->Set(GamepadControl::LeftTrigger, Axis(SDL_CONTROLLER_AXIS_TRIGGERLEFT) >= 0.5f);
        if (axis == SDL_CONTROLLER_AXIS_TRIGGERRIGHT)
            gamepad->Set(GamepadControl::RightTrigger, Axis(SDL_CONTROLLER_AXIS_TRIGGERRIGHT) >= 0.5f);
    }
};

SystemEvents::SystemEvents(World& world, Input& input) : world_(world), input_(input) {
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");  // Or a long sentence comes in pieces.
    if (SDL_InitSubSystem(SDL_INIT_EVENTS | SDL_INIT_GAMECONTROLLER) != 0)
        throw Error(std::string("no input: ") + SDL_GetError());
    SDL_SetHint(SDL_HINT_QUIT_ON_LAST_WINDOW_CLOSE, "0");  // Only the session's end is to be SDL_QUIT.
    SDL_EventState(SDL_SYSWMEVENT, SDL_ENABLE);
    SDL_AddEventWatch(&HearTypingAfterClicks, nullptr);
}

SystemEvents::~SystemEvents() {
    SDL_DelEventWatch(&HearTypingAfterClicks, nullptr);
    // Controllers must close while their subsystem still runs, and members are destroyed only
    // after this body, hence the clear.
    devices_.clear();
    SDL_QuitSubSystem(SDL_INIT_EVENTS | SDL_INIT_GAMECONTROLLER);
}

// Input methods show their choices at the caret.
void SystemEvents::FollowCaret() {
    const auto before = std::exchange(caret_, Input::caret ? Input::caret() : std::nullopt);
    // Asks SDL itself, since a click may have turned typing on without a caret ever being there.
    if (!caret_ && SDL_IsTextInputActive()) SDL_StopTextInput();
    if (!caret_ || caret_ == before) return;
    if (!before) SDL_StartTextInput();
    // SDL wants the upper edge counted from the top: with a height of 720 and a Top() of 200, y is
    // 520.
    const SDL_Rect place{static_cast<int>(caret_->x), Screen::Height() - static_cast<int>(caret_->Top()),
                         static_cast<int>(caret_->width), static_cast<int>(caret_->height)};
    SDL_SetTextInputRect(&place);
}

// X tells of a thing right before SDL does, by a clock that began at another time. Nothing comes before it
// happens, so the quickest event shows how far the two clocks are apart.
float SystemEvents::AgeOf(const SDL_Event& event) {
    const std::uint32_t now = SDL_GetTicks();
    if (event.type == SDL_SYSWMEVENT) {
        // This is 0 for an event without an X time, which sends the SDL events after it back to
        // SDL's own timestamp.
        noticed_ = NoticedAt(&event);
        // Either clock may be ahead or wrap, so the difference is unsigned and compared by its
        // signed distance. With now 5000 and noticed_ 105000, apart is -100000 modulo 2^32. If
        // 105020 then arrives at 5030, apart is -99990, which is more, so -100000 stays and the
        // age is 5030 - 5020 = 10 ms.
        const std::uint32_t apart = now - noticed_;
        if (noticed_ && (!apart_ || static_cast<std::int32_t>(apart - *apart_) < 0)) apart_ = apart;
    }
    return static_cast<float>(now - (noticed_ ? noticed_ + *apart_ : event.common.timestamp)) / 1000;
}

void SystemEvents::Read() {
    // closed_ was set in the Read before, so the frame in between could still handle the input
    // that came with the closing.
    if (std::exchange(closed_, false)) Application::Close();
    FollowCaret();
    // An X time left from the last frame must not date the events of this one.
    noticed_ = 0;
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        input_.events.age = AgeOf(event);
        if (event.type == SDL_QUIT) Application::Quit();
        if (event.type == SDL_WINDOWEVENT && event.window.event == SDL_WINDOWEVENT_CLOSE) closed_ = true;
        if (event.type == SDL_APP_LOWMEMORY) world_.lowMemory();
        if (event.type == SDL_WINDOWEVENT) TellWindow(event.window, world_, input_.pointer);
        // Here which is an index into SDL's present devices; the other gamepad events carry the
        // instance id.
        if (event.type == SDL_CONTROLLERDEVICEADDED) AddGamepad(event.cdevice.which);
        if (event.type == SDL_CONTROLLERDEVICEREMOVED) RemoveGamepad(event.cdevice.which);
        if (event.type == SDL_CONTROLLERAXISMOTION)
            if (auto* device = Find(event.caxis.which)) device->ReadAxis(event.caxis.axis);
        if (event.type == SDL_CONTROLLERBUTTONDOWN || event.type == SDL_CONTROLLERBUTTONUP)
            if (auto* device = Find(event.cbutton.which))
                device->SetButton(event.cbutton.button, event.type == SDL_CONTROLLERBUTTONDOWN);
        TellPointer(event, input_.pointer);
        TellKeyboard(event, input_.keyboard);
    }
}

void SystemEvents::AddGamepad(int index) {
    std::unique_ptr<SDL_GameController, decltype(&SDL_GameControllerClose)> controller(
        SDL_GameControllerOpen(index), SDL_GameControllerClose);
    if (!controller) return Log::Warning(std::string("can't open the gamepad: ") + SDL_GetError());
    int id = SDL_JoystickInstanceID(SDL_GameControllerGetJoystick(controller.get()));
    const char* name = SDL_GameControllerName(controller.get());
    auto style = Look<GamepadStyle>(styles, SDL_GameControllerGetType(controller.get()));
    auto gamepad = input_.AttachGamepad(name ? name : "", style.value_or(GamepadStyle::Other));
    devices_[id].reset(new Device{std::move(controller), std::move(gamepad)});
}

void SystemEvents::RemoveGamepad(int id) {
    auto found = devices_.find(id);
    if (found == devices_.end()) return;
    // Detaching needs the Gamepad that the Device holds, so the entry is erased only afterwards,
    // which also closes the controller.
    input_.DetachGamepad(found->second->gamepad);
    devices_.erase(found);
}

SystemEvents::Device* SystemEvents::Find(int id) const {
    auto found = devices_.find(id);
    return found == devices_.end() ? nullptr : found->second.get();
}

}  // namespace Engine
