#include "engine/input/input.h"

#include <SDL.h>
#include <gmock/gmock.h>

#include "engine/device/application.h"
#include "engine/device/screen.h"
#include "engine/input/system_events.h"
#include "tests/support/temp_folder.h"

using namespace Engine;
using testing::ElementsAre;

namespace {

struct InputTest : testing::Test {
    World world;
    Input input{world};
};

struct SystemEventsTest : InputTest {
    SystemEventsTest() {
        Screen::SetSize(800, 600);
        Input::caret = [] { return Rect{}; };  // The player types a text.
        SDL_FlushEvents(SDL_FIRSTEVENT, SDL_LASTEVENT);
    }
    ~SystemEventsTest() override {
        Screen::SetSize(0, 0);
        Input::caret = nullptr;
    }
    void Frame() {
        SDL_JoystickUpdate();
        events.Read();
        world.Step(0.01f);
    }
    SystemEvents events{world, input};
};

std::string Phases(const ButtonState& button) {
    return std::string(button.Pressed() ? "p" : "") + (button.Held() ? "h" : "") +
           (button.Released() ? "r" : "");
}

}  // namespace

TEST_F(InputTest, ShowsAPressInItsFrameOnly) {
    const ButtonState& button = input.pointer.State();
    input.pointer.Press();
    EXPECT_EQ(Phases(button), "");
    world.Step(0.01f);
    EXPECT_EQ(Phases(button), "ph");
    world.Step(0.01f);
    EXPECT_EQ(Phases(button), "h");
    input.pointer.Release();
    world.Step(0.01f);
    EXPECT_EQ(Phases(button), "r");
    input.pointer.Press();
    input.pointer.Release();
    world.Step(0.01f);
    EXPECT_EQ(Phases(button), "phr");
    world.Step(0.01f);
    EXPECT_EQ(Phases(button), "");
}

TEST_F(InputTest, TellsMovementWheelAndTypingOfTheFrame) {
    input.pointer.MoveTo({10, 20});
    input.pointer.Turn({0, 1});
    input.pointer.Turn({0, 2});
    input.keyboard.Type("猫");
    input.keyboard.Press(Key::Backspace);
    input.keyboard.Press(Key::Backspace);
    world.Step(0.01f);
    EXPECT_EQ(input.pointer.Movement(), (Vector2{10, 20}));
    EXPECT_EQ(input.pointer.Wheel(), (Vector2{0, 3}));
    EXPECT_THAT(input.keyboard.Strokes(),
                ElementsAre(KeyStroke{"猫"}, KeyStroke{"", Key::Backspace}, KeyStroke{"", Key::Backspace}));
    world.Step(0.01f);
    EXPECT_EQ(input.pointer.Movement(), Vector2());
    EXPECT_EQ(input.pointer.Wheel(), Vector2());
    EXPECT_TRUE(input.keyboard.Strokes().empty());
    EXPECT_TRUE(input.keyboard.State(Key::Backspace).Held());
}

TEST_F(InputTest, KeepsControlWithItsKeyHoweverSlowTheFramesAre) {
    input.keyboard.Press(Key::Control);
    world.Step(0.01f);
    input.keyboard.Press(Key::A);
    input.keyboard.Release(Key::Control);
    input.keyboard.Press(Key::Left);
    world.Step(0.01f);
    EXPECT_THAT(input.keyboard.Strokes(),
                ElementsAre(KeyStroke{"", Key::A, false, true}, KeyStroke{"", Key::Left}));
}

TEST_F(InputTest, HandsOnFewStepsOfALongWay) {
    auto move = [&](float from, float to) {
        for (float x = from; x <= to; ++x) input.pointer.MoveTo({x, 0});
    };
    move(1, 100);
    input.pointer.Press();
    move(101, 102);
    world.Step(1);
    std::vector<float> places;
    for (const InputEvent& event : input.events) places.push_back(event.position.x);
    EXPECT_THAT(places, ElementsAre(33, 66, 100, 100, 101, 102));
}

TEST_F(InputTest, ReadsActionsFromTheGamepadThatWasTouchedLast) {
    std::vector<std::string> told;
    input.gamepadAttached.Add([&](const auto& gamepad) { told.push_back("+" + gamepad->Name()); });
    input.gamepadDetached.Add([&](const auto& gamepad) { told.push_back("-" + gamepad->Name()); });
    GamepadAction back{"Back", GamepadControl::View};
    EXPECT_FALSE(back.State().Held());

    auto first = input.AttachGamepad("first", GamepadStyle::XboxOne);
    auto second = input.AttachGamepad("second", GamepadStyle::NintendoSwitch);
    EXPECT_EQ(input.ActiveGamepad(), first);
    second->Press(GamepadControl::View);
    world.Step(0.01f);
    EXPECT_EQ(input.ActiveGamepad(), second);
    EXPECT_TRUE(back.State().Pressed());
    input.DetachGamepad(input.Gamepads()[1]);
    EXPECT_EQ(input.ActiveGamepad(), first);
    EXPECT_FALSE(back.State().Held());
    EXPECT_THAT(told, ElementsAre("+first", "+second", "-second"));
}

TEST_F(InputTest, MeasuresSticksAsAnglesAndAsDirections) {
    auto pad = input.AttachGamepad("pad", GamepadStyle::Unknown);
    struct Case {
        Vector2 position;
        float angle;
    };
    for (auto [position, angle] :
         {Case{{0, 1}, 0}, {{1, 0}, 90}, {{0, -1}, 180}, {{-1, 0}, 270}, {{0.1f, 0}, 0}}) {
        pad->MoveStick(Stick::Right, position);
        pad->MoveStick(Stick::Left, position);
        world.Step(0.01f);
        EXPECT_EQ(pad->StickAngle(Stick::Right), angle);
        EXPECT_EQ(pad->DirectionAngle(), angle);
    }
    pad->MoveStick(Stick::Left, {0, -1});
    pad->Press(GamepadControl::DPadLeft);
    world.Step(0.01f);
    EXPECT_TRUE(pad->State(GamepadControl::LeftStickDown).Pressed());
    EXPECT_FALSE(pad->State(GamepadControl::RightStickDown).Held());
    EXPECT_EQ(pad->DirectionAngle(), 270);
    for (auto [tilt, held] : {std::pair{-0.45f, true}, {-0.3f, false}, {-0.45f, false}}) {
        pad->MoveStick(Stick::Left, {0, tilt});
        world.Step(0.01f);
        EXPECT_EQ(pad->State(GamepadControl::LeftStickDown).Held(), held);
    }
}

TEST_F(SystemEventsTest, ReachPointerKeyboardScreenAndApplication) {
    auto push = [](SDL_Event event) { SDL_PushEvent(&event); };
    push({.window = {
              .type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_SIZE_CHANGED, .data1 = 400, .data2 = 300}});
    push({.button = {.type = SDL_MOUSEBUTTONDOWN, .button = SDL_BUTTON_RIGHT, .x = 10, .y = 20}});
    push({.wheel = {.type = SDL_MOUSEWHEEL, .preciseY = -1}});
    push({.key = {.type = SDL_KEYDOWN, .keysym = {.sym = SDLK_p}}});
    push({.key = {.type = SDL_KEYDOWN, .keysym = {.sym = SDLK_LEFT}}});
    push({.text = {.type = SDL_TEXTINPUT, .text = "p"}});
    Frame();
    EXPECT_EQ(Screen::Width(), 400);
    EXPECT_EQ(input.pointer.Position(), (Vector2{10, 280}));
    EXPECT_TRUE(input.pointer.State(PointerButton::Right).Pressed());
    EXPECT_EQ(input.pointer.Wheel().y, -1);
    EXPECT_TRUE(input.keyboard.State(Key::P).Pressed());
    EXPECT_EQ(input.keyboard.Strokes().back().text, "p");

    TempFolder storage;
    Application::SetUp(storage.Path(), "");
    for (bool held : {true, false}) {
        Application::heldOpen = [&] {
            EXPECT_EQ(input.keyboard.Strokes().size(), 1u) << "what was typed before counts";
            return held;
        };
        push({.text = {.type = SDL_TEXTINPUT, .text = "p"}});
        push({.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_CLOSE}});
        Frame();
        Frame();
        EXPECT_EQ(Application::QuitWanted(), !held);
    }
    Application::heldOpen = [] { return true; };
    Application::SetUp(storage.Path(), "");
    push({.type = SDL_QUIT});  // The session ends, whoever holds the game open.
    Frame();
    EXPECT_TRUE(Application::QuitWanted());
    Application::heldOpen = nullptr;
}

TEST_F(SystemEventsTest, FollowAGamepadFromPluggingInToPullingOut) {
    int index = SDL_JoystickAttachVirtual(SDL_JOYSTICK_TYPE_GAMECONTROLLER, SDL_CONTROLLER_AXIS_MAX,
                                          SDL_CONTROLLER_BUTTON_MAX, 0);
    ASSERT_GE(index, 0);
    Frame();
    ASSERT_EQ(input.Gamepads().size(), 1u);
    auto pad = input.Gamepads()[0];

    SDL_Joystick* joystick = SDL_JoystickOpen(index);
    SDL_JoystickSetVirtualButton(joystick, SDL_CONTROLLER_BUTTON_START, 1);
    SDL_JoystickSetVirtualAxis(joystick, SDL_CONTROLLER_AXIS_LEFTY, -32768);
    Frame();
    EXPECT_TRUE(pad->State(GamepadControl::Menu).Pressed());
    EXPECT_TRUE(pad->State(GamepadControl::LeftStickUp).Pressed());
    SDL_JoystickClose(joystick);
    SDL_JoystickDetachVirtual(index);
    Frame();
    EXPECT_TRUE(input.Gamepads().empty());
}
