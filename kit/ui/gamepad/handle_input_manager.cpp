/*
 * Polls the gamepad's buttons in each frame and offers presses, holds and releases to the input
 * handlers, from the highest layer down, until one returns true. After the keys it looks at the
 * event system's selection and, when that is gone, inactive or different from the last frame's,
 * asks the select handlers in the same order. Layers, switches and selection snapshots sit in one
 * shared Dispatch, so the static functions need no component; the manager component adds bindings,
 * saved options and the frame tick.
 */
#include "kit/ui/gamepad/handle_input_manager.h"

#include <algorithm>

#include "engine/base/settings.h"
#include "engine/ui/event_system.h"
#include "kit/foundation/singleton.h"

namespace BKPublic::UI {
namespace {

struct GamepadSettings {
    std::vector<int> activeHandles;
    void Fields(auto& io) { io("activeHandles", activeHandles); }
};
const Engine::SettingsGroup<GamepadSettings> gamepadSettings("gamepad");

constexpr int AndroidHandle = 1280;  // Among the active handles, it lets gamepads in.

struct Layer {
    int number = 0;
    // Stays true after the last select handler has left, so the layer's input handlers go on
    // hearing keys.
    bool selects = false;  // Has had a select handler.
    std::vector<HandleInputManager::SelectDelegate> selectHandlers;
    std::vector<HandleInputManager::InputDelegate> inputHandlers;
};

// What all groups and controls share. Handlers come and go while a pass runs, so it walks by index.
struct Dispatch : Singleton<Dispatch> {
    std::vector<Layer> layers;  // The highest first.
    // A copy of the settings' list; while it is empty, as during a pause, no gamepad counts as
    // usable.
    std::vector<int> curActiveBones;
    Engine::Ref<Engine::SceneObject> selectObject;       // The selection as the last frame left it.
    Engine::Ref<Engine::SceneObject> inputSelectObject;  // And as it was when the last key went down.
    Engine::Ref<HandleInputManager> manager;
    // Shielded stops the keys only, while banned also stops the selection pass and the clock in
    // tempInterval.
    bool shielded = false, banned = false, restoreAfterChange = true;
    float tempInterval = 0;

    // Finds a layer or creates it in its place, which keeps the numbers falling: with 10, 5 and 0
    // present, 7 stops at 5 and goes in before it. An insertion can move the other layers, so
    // don't keep the returned reference across another call.
    Layer& LayerOf(int number) {
        auto place = std::ranges::find_if(layers, [&](const Layer& layer) { return layer.number <= number; });
        if (place == layers.end() || place->number != number)
            place = layers.insert(place, {.number = number});
        return *place;
    }
};

template <class Handler>
void RemoveFirst(std::vector<Handler>& handlers, const Handler& handler) {
    // Takes out one match only, so a handler that was registered twice stays once; one that isn't
    // there is ignored.
    if (auto found = std::ranges::find(handlers, handler); found != handlers.end()) handlers.erase(found);
}

}  // namespace

PlayerActions PlayerActions::CreateWithDefaultBindings() {
    using enum Engine::GamepadControl;
    return {{{"Menu", Menu},
             {"Plus", Plus},
             {"Minus", Minus},
             {"A", Action1},
             {"B", Action2},
             {"X", Action3},
             {"Y", Action4},
             {"LeftBumper", LeftBumper},
             {"RightBumper", RightBumper},
             {"LeftTrigger", LeftTrigger},
             {"RightTrigger", RightTrigger},
             {"RightStickDown", RightStickDown},
             {"RightStickUp", RightStickUp},
             {"RightStickLeft", RightStickLeft},
             {"RightStickRight", RightStickRight},
             {"LeftStickDown", LeftStickDown},
             {"LeftStickUp", LeftStickUp},
             {"LeftStickLeft", LeftStickLeft},
             {"LeftStickRight", LeftStickRight},
             {"DPadUp", DPadUp},
             {"DPadDown", DPadDown},
             {"DPadLeft", DPadLeft},
             {"DPadRight", DPadRight},
             {"Back", View}}};
}

void HandleInputManager::RegistSelect(int layer, const SelectDelegate& handler) {
    Layer& entry = Dispatch::Instance()->LayerOf(layer);
    entry.selects = true;
    entry.selectHandlers.push_back(handler);
}
void HandleInputManager::UnRegistSelect(int layer, const SelectDelegate& handler) {
    RemoveFirst(Dispatch::Instance()->LayerOf(layer).selectHandlers, handler);
}
void HandleInputManager::RegistInput(int layer, const InputDelegate& handler) {
    Dispatch::Instance()->LayerOf(layer).inputHandlers.push_back(handler);
}
void HandleInputManager::UnRegistInput(int layer, const InputDelegate& handler) {
    RemoveFirst(Dispatch::Instance()->LayerOf(layer).inputHandlers, handler);
}

bool HandleInputManager::IsActiveHandle() {
    return Engine::Input::Exists() && !Engine::Input::Current().Gamepads().empty() &&
           std::ranges::count(Dispatch::Instance()->curActiveBones, AndroidHandle) > 0;
}

BKInputDeviceStyle HandleInputManager::GetControllerStyle() {
    if (!IsActiveHandle()) return BKInputDeviceStyle::Null;
    int style = static_cast<int>(Engine::Input::Current().Gamepads().front()->Style());
    if (style == 0) return BKInputDeviceStyle::Unknown;
    // Styles outside both ranges end up as Xbox: 5 gives PS and 13 Nintendo, but 1 or 10 falls
    // through.
    if (style >= 3 && style <= 7) return BKInputDeviceStyle::PS;
    if (style >= 13 && style <= 19) return BKInputDeviceStyle::Nintendo;
    return BKInputDeviceStyle::Xbox;
}

bool HandleInputManager::JudgeDir(Dir dir) {
    auto gamepad = Engine::Input::Exists() ? Engine::Input::Current().ActiveGamepad() : nullptr;
    if (!gamepad) return false;
    float direction = gamepad->DirectionAngle(), right = gamepad->StickAngle(Engine::Stick::Right);
    auto within = [&](float from, float to) {
        return (direction >= from && direction <= to) || (right >= from && right <= to);
    };
    // Either angle can put the push in a sector, and the first match wins: 135 is Right, not Down,
    // and 90 with 180 is Right too. Up remains only when both lie outside 45 to 315, such as 20
    // and 350.
    Dir sector = within(45, 135)    ? Dir::Right
                 : within(135, 225) ? Dir::Down
                 : within(225, 315) ? Dir::Left
                                    : Dir::Up;
    return sector == dir;
}

void HandleInputManager::ShowHint(const Engine::Ref<Engine::SceneObject>& hint, bool show) {
    // Hiding skips the gamepad test, so a hint can still go away after the gamepad was detached.
    if (hint && (!show || GetControllerStyle() != BKInputDeviceStyle::Null)) hint->SetActive(show);
}

void HandleInputManager::ShieldInput() { Dispatch::Instance()->shielded = true; }
void HandleInputManager::CancelShield() { Dispatch::Instance()->shielded = false; }
void HandleInputManager::BanHandleInput(bool ban) { Dispatch::Instance()->banned = ban; }
void HandleInputManager::InputControlSwitch(bool on) {
    if (auto manager = Dispatch::Instance()->manager) manager->Owner().SetActive(on);
}
void HandleInputManager::LoadBlueType() {
    Dispatch::Instance()->curActiveBones = gamepadSettings->activeHandles;
}
bool HandleInputManager::IsRestoreAfterChangeUIGroup() { return Dispatch::Instance()->restoreAfterChange; }
float& HandleInputManager::TempInterval() { return Dispatch::Instance()->tempInterval; }

void HandleInputManager::OnCreated() {
    auto dispatch = Dispatch::Instance();
    dispatch->manager = *this;
    dispatch->restoreAfterChange = restoreAfterChangeUIGroup_;
    LoadBlueType();
    playerActions_ = PlayerActions::CreateWithDefaultBindings();
    HandleBind::SetCurPlatTexturePath(nsTexturePath_, xboxTexturePath_, ps4TexturePath_);
}

void HandleInputManager::OnPause(bool paused) {
    // An empty list turns the controller style to Null, which makes OnFrame return at once;
    // resuming reads the settings again.
    if (paused)
        Dispatch::Instance()->curActiveBones.clear();
    else
        LoadBlueType();
}

void HandleInputManager::OnFrame(float) {
    if (GetControllerStyle() == BKInputDeviceStyle::Null || Dispatch::Instance()->banned) return;
    InvokeInput();
    SelectedInvoke();
}

void HandleInputManager::InvokeInput() {
    auto dispatch = Dispatch::Instance();
    // Unscaled time keeps this running when the game's time is slowed or stopped, and it counts
    // under a shield too.
    dispatch->tempInterval += Engine::World::Current().time.unscaledStep;
    for (const Engine::GamepadAction& action : playerActions_.inputMap) {
        // Asked again for each button, because a handler may raise the shield halfway through the
        // list.
        if (dispatch->shielded) return;
        const Engine::ButtonState& button = action.State();
        if (button.Pressed()) {
            dispatch->inputSelectObject = dispatch->selectObject;
            HandleInvoke(action.name, PressEvent::WasPressed);
        }
        // A press that moved the selection ends there: what is selected now hears no more of it.
        auto goesOn = [&] {
            // Both are snapshots, and selectObject changes only at the end of the frame. If a
            // press moves the selection from one button to another, the hold of that same frame
            // still goes out; from the next frame on the two differ, and hold and release are kept
            // back. One snapshot serves all buttons, so another press renews it.
            return allowNextUIRespond_ || dispatch->inputSelectObject == dispatch->selectObject;
        };
        if (button.Held() && goesOn()) HandleInvoke(action.name, PressEvent::IsPressed);
        if (button.Released()) {
            if (goesOn()) HandleInvoke(action.name, PressEvent::WasReleased);
            dispatch->inputSelectObject = dispatch->selectObject;
        }
    }
}

void HandleInputManager::HandleInvoke(std::string_view key, PressEvent phase) {
    auto& layers = Dispatch::Instance()->layers;
    for (std::size_t layer = 0; layer < layers.size(); ++layer) {
        if (!layers[layer].selects) continue;
        for (std::size_t i = 0; layer < layers.size() && i < layers[layer].inputHandlers.size(); ++i) {
            // A copy, since the handler may register or remove handlers while it runs, and that
            // can move or destroy the stored one.
            auto handler = layers[layer].inputHandlers[i];
            if (handler(key, layers[layer].number, phase)) return;
        }
    }
}

void HandleInputManager::SelectedInvoke() {
    auto dispatch = Dispatch::Instance();
    auto& events = Engine::EventSystem::Current();
    auto selected = events.Selected();
    // A selection that moved is reported once, as the snapshot below then matches it; a missing or
    // inactive one is reported in each frame until a handler replaces it.
    if (!selected || !selected->Active() || selected != dispatch->selectObject) {
        if (!selected) events.Select(nullptr);
        auto claimed = [&] {
            for (std::size_t layer = 0; layer < dispatch->layers.size(); ++layer)
                for (std::size_t i = 0; i < dispatch->layers[layer].selectHandlers.size(); ++i) {
                    auto handler = dispatch->layers[layer].selectHandlers[i];
                    if (handler(dispatch->layers[layer].number)) return true;
                }
            return false;
        };
        // The result isn't needed: the lambda is there so that one return leaves both loops.
        claimed();
    }
    // Read afresh, because the handlers may just have selected something else.
    dispatch->selectObject = events.Selected();
}

}  // namespace BKPublic::UI
