/*
 * Checks how a key travels from the gamepad through the input manager and the groups to the
 * controls, and what changes when gamepads come, go or are kept out. Listeners take the place of
 * real controls: they write what they hear into one shared list, whose order shows the route of a
 * key. The fixture registers them and shows the input manager, and a test then adds groups of two
 * listeners and presses keys.
 */
#include <gmock/gmock.h>

#include "kit/ui/gamepad/handle_input_manager.h"
#include "kit/ui/gamepad/ui_group.h"
#include "tests/support/gamepad_player.h"
#include "tests/support/log_capture.h"
#include "tests/support/test_screen.h"

using namespace BKPublic::UI;
using Engine::GamepadControl;
using Engine::GamepadStyle;
using Engine::Ref;
using Engine::SceneObject;
using testing::ElementsAre;

namespace {

// A control that notes what it hears, and uses the keys that it is told to.
class Listener : public Engine::Component, public IUIControl {
public:
    // Shared by the listeners, so that one list keeps the order across controls. It outlives a
    // test and therefore has to be cleared before use.
    static inline std::vector<std::string> heard;
    StickController stickController;
    std::string uses;
    Ref<UIGroup> parent;

    // The selected listener hands stick keys to its stick controller, and these are not noted.
    // Otherwise it notes just the moment of pressing, so holding and releasing add nothing.
    // Returning true marks the key as used, which keeps it from going further.
    bool InputCallback(std::string_view key, PressEvent type) override {
        if (Selection() && stickController.IsRespondStick(key)) return stickController.Move(key, type);
        if (type != PressEvent::WasPressed) return false;
        heard.push_back(Owner().Name() + " " + std::string(key));
        return key == uses;
    }
    // Losing the selection needs no work here. When gaining it, the listener tells both the event
    // system and its group, if it has one, so that the two agree on what is selected.
    void SetSelect(bool select) override {
        if (!select || !Owner().Active()) return;
        Engine::EventSystem::Current().Select(Owner());
        if (parent) parent->SetSelectObject(Ref<SceneObject>(Owner()));
    }
    void SetAttachShow(bool) override {}
    bool ContainsUI(const Ref<SceneObject>& object) override { return object == Ref<SceneObject>(Owner()); }
    void SetParent(Ref<UIGroup> group) override { parent = group; }
    void OnCreated() override { stickController.Init(Owner()); }
    void Fields(auto& io) {
        io("uses", uses);
        io("stickController", stickController);
    }

private:
    bool Selection() const { return Engine::EventSystem::Current().Selected() == Ref<SceneObject>(Owner()); }
};

struct Gamepads : testing::Test {
    Gamepads() {
        SetUp::kit_ui();
        // Has to come before a group is shown, since the JSON there names Listener as a component.
        Engine::ComponentClass::Register<Listener>();
        Listener::heard.clear();
        screen.Show(R"({"name": "Gamepads", "HandleInputManager": {}})");
    }
    // Two controls, from the first of which the stick leads to the second. The first one uses X.
    SceneObject& ShowGroup(const std::string& settings) {
        // The settings are followed by a closing brace, so they need at least one member and no
        // comma at the end. Neither control has a neighbour to the left.
        return screen.Show(R"({"UIGroup": {"members": ["One", "Two"], "defaultSelectedUI": "One", )" +
                           settings +
                           R"(}, "children": [
            {"name": "One", "Listener": {"uses": "X", "stickController": {
                "ResponeLeftStick": true, "RightSelectable": "Two"}}},
            {"name": "Two", "Listener": {}}]})");
    }
    static std::string Selected() {
        const auto& selected = Engine::EventSystem::Current().Selected();
        return selected ? selected->Name() : "";
    }
    // Clears the list before pressing, so the result holds what this one key caused.
    std::vector<std::string> Heard(GamepadControl control) {
        Listener::heard.clear();
        player.Press(control);
        return Listener::heard;
    }

    LogCapture log;
    TestScreen screen;
    GamepadPlayer player{screen.world};
};

}  // namespace

TEST_F(Gamepads, KeysGoToTheSelectedControlThenToAllAndThenToTheLayerBelow) {
    ShowGroup(R"("uiLayer": 1)");
    EXPECT_EQ(Selected(), "One");
    EXPECT_THAT(Heard(GamepadControl::Action3), ElementsAre("One X"));
    // One is selected and hears Y first but uses only X. The key then goes to the members in turn,
    // which reaches One a second time before Two.
    EXPECT_THAT(Heard(GamepadControl::Action4), ElementsAre("One Y", "One Y", "Two Y"));

    SceneObject& dialog = ShowGroup(R"("uiLayer": 2, "isSwallow": true)");
    // Both groups hold a One, so the new name tells in the list which group heard the key.
    dialog.Child(0).SetName("Dialog's");
    Engine::EventSystem::Current().Select(dialog.Child(0));
    screen.Step();
    // The dialog's control doesn't use Y either, but the group swallows it: its own Two hears
    // nothing, nor does the group below.
    EXPECT_THAT(Heard(GamepadControl::Action4), ElementsAre("Dialog's Y")) << "a dialog keeps all keys";

    dialog.Destroy();
    screen.Step();
    screen.Step();
    EXPECT_EQ(Selected(), "One") << "what lay below takes the selection back";
    EXPECT_THAT(Heard(GamepadControl::Action3), ElementsAre("One X"));
}

TEST_F(Gamepads, AStickMovesTheSelectionToTheNeighbourOncePerPush) {
    SceneObject& group = ShowGroup(R"("uiLayer": 0)");
    player.Left();
    EXPECT_EQ(Selected(), "One") << "there is no neighbour";
    player.Right();
    EXPECT_EQ(Selected(), "Two");
    EXPECT_EQ(group.Need<UIGroup>("").SelectObject()->Name(), "Two");

    // A touch moves the selection, too.
    Engine::EventSystem::Current().Select(group.Child(0));
    // The selection was set in the event system directly, past the listener's SetSelect, and the
    // group has caught up after one step.
    screen.Step();
    EXPECT_EQ(group.Need<UIGroup>("").SelectObject()->Name(), "One");
}

TEST_F(Gamepads, WorkOnlyWhileTheSettingsLetThemInAndAgainAfterAPause) {
    SceneObject& group = ShowGroup(R"("uiLayer": 0)");
    screen.world.Pause(true);
    // While paused there is no gamepad style at all. Afterwards X reaches One again without a new
    // selection.
    EXPECT_EQ(HandleInputManager::GetControllerStyle(), BKInputDeviceStyle::Null);
    screen.world.Pause(false);
    EXPECT_THAT(Heard(GamepadControl::Action3), ElementsAre("One X"));

    auto second = player.input.AttachGamepad("second", GamepadStyle::PlayStation5);
    player.input.DetachGamepad(second);
    EXPECT_THAT(Heard(GamepadControl::Action3), ElementsAre("One X")) << "the first one is still there";

    // With the last gamepad gone, both the event system and the group let go of their selection.
    player.input.DetachGamepad(player.gamepad);
    EXPECT_EQ(Selected(), "");
    EXPECT_FALSE(group.Need<UIGroup>("").SelectObject());

    // Shut out before the new gamepad is attached, so its keys reach no listener and nothing
    // becomes selected.
    player.LetIn(false);
    player.gamepad = player.input.AttachGamepad("kept out", GamepadStyle::XboxOne);
    EXPECT_THAT(Heard(GamepadControl::Action3), ElementsAre());
    EXPECT_EQ(Selected(), "");
}

TEST_F(Gamepads, LookDifferentFromMakeToMake) {
    HandleBind::SetCurPlatTexturePath("", "Pads/Box/", "Pads/Station/");
    // An unknown make is reported as such but uses the same pictures as a PlayStation, while Other
    // counts as an Xbox.
    const std::tuple<GamepadStyle, BKInputDeviceStyle, std::string> makes[]{
        {GamepadStyle::Unknown, BKInputDeviceStyle::Unknown, "Pads/Station/"},
        {GamepadStyle::PlayStation4, BKInputDeviceStyle::PS, "Pads/Station/"},
        {GamepadStyle::NintendoSwitch, BKInputDeviceStyle::Nintendo, "Btn/ns/"},
        {GamepadStyle::Other, BKInputDeviceStyle::Xbox, "Pads/Box/"}};
    for (const auto& [make, style, folder] : makes) {
        // The previous gamepad leaves first, so that the new one is the only one that can set the
        // style.
        player.input.DetachGamepad(player.gamepad);
        player.gamepad = player.input.AttachGamepad("another", make);
        EXPECT_EQ(HandleInputManager::GetControllerStyle(), style);
        EXPECT_EQ(HandleBind::GetCurPlatTexturePath(), folder);
    }
    EXPECT_EQ(HandleBind::BtnToName("LeftBumper"), "buttonLB");
}
