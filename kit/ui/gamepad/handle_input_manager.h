#pragma once

#include "engine/input/input.h"
#include "kit/ui/gamepad/keys.h"

namespace BKPublic::UI {

// The make of a gamepad, as far as its buttons look different. Null: none can be used.
enum class BKInputDeviceStyle { Unknown, Xbox, PS, Nintendo, Null };

// The buttons of a gamepad, each under the name of its key, in the order in which they are asked.
struct PlayerActions {
    std::vector<Engine::GamepadAction> inputMap;
    static PlayerActions CreateWithDefaultBindings();
};

// Leads a gamepad's keys to the groups of controls, the highest layer first, until one uses the key; and lets
// a group restore the selection when it was lost. One component on a lasting object does so in each frame.
class HandleInputManager : public Engine::Component {
public:
    using SelectDelegate = Engine::Delegate<bool(int layer)>;
    using InputDelegate = Engine::Delegate<bool(std::string_view key, int layer, PressEvent type)>;

    // A layer counts from its first select handler on: without one its input handlers hear nothing.
    static void RegistSelect(int layer, const SelectDelegate& handler);
    static void UnRegistSelect(int layer, const SelectDelegate& handler);
    static void RegistInput(int layer, const InputDelegate& handler);
    static void UnRegistInput(int layer, const InputDelegate& handler);

    static BKInputDeviceStyle GetControllerStyle();
    static bool IsActiveHandle();   // Whether the settings let gamepads in, and one is attached.
    static bool JudgeDir(Dir dir);  // Whether the player pushes a stick, or the d-pad, that way.
    // Shows a control's hint while a gamepad can be used, and hides it in any case.
    static void ShowHint(const Engine::Ref<Engine::SceneObject>& hint, bool show);

    static void ShieldInput();  // No key gets through until CancelShield.
    static void CancelShield();
    static void BanHandleInput(bool ban);  // Not even the selection is kept alive.
    static void InputControlSwitch(bool on);
    static void LoadBlueType();  // Reads anew which gamepads may be used.

    // Whether a group that is left forgets which of its controls was selected.
    static bool IsRestoreAfterChangeUIGroup();
    // Seconds since a stick moved the selection.
    static float& TempInterval();

    void OnCreated() override;
    void OnFrame(float step) override;
    void OnPause(bool paused) override;
    void Fields(auto& io) {
        io("allowNextUIRespond", allowNextUIRespond_);
        io("restoreAfterChangeUIGroup", restoreAfterChangeUIGroup_);
        io("nsTexturePath", nsTexturePath_);
        io("xboxTexturePath", xboxTexturePath_);
        io("ps4TexturePath", ps4TexturePath_);
    }

private:
    void InvokeInput();
    static void HandleInvoke(std::string_view key, PressEvent phase);
    static void SelectedInvoke();

    bool allowNextUIRespond_ = false;  // A button that is held goes on after the selection moved.
    bool restoreAfterChangeUIGroup_ = true;
    std::string nsTexturePath_, xboxTexturePath_, ps4TexturePath_;
    PlayerActions playerActions_;
};

}  // namespace BKPublic::UI
