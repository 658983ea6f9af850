/*
 * Draws the input pages: a summary, the touch, and the sensors for location, acceleration,
 * gyroscope and compass. The helpers turn the current Input into text or a yes or no, and the page
 * methods put that into tables. One pointer serves as mouse or finger, and HasFinger decides
 * which, so there is at most one touch. Of the sensors only the gyroscope can be switched here;
 * the pages of the others show fixed values.
 */
#include "debug/pages/information_windows.h"
#include "engine/base/text.h"
#include "engine/device/application.h"
#include "engine/device/gyroscope.h"
#include "engine/device/screen.h"
#include "engine/input/input.h"

namespace DAvevorizi {
namespace {

using Engine::ButtonState;
using Engine::Input;
using Engine::PointerButton;
using Engine::Vector2;
using Engine::Vector3;

// On a phone the pointer is a finger, elsewhere it is the mouse.
bool HasFinger() {
    auto platform = Engine::Application::Platform();
    return platform == Engine::Platform::Android || platform == Engine::Platform::IPhone;
}

// The caller passes the question as a pointer to a member, such as Held or Pressed. It is put to
// the keys and then to the pointer's buttons until one says yes.
bool AnyKey(bool (ButtonState::*is)() const) {
    const Input& input = Input::Current();
    // Relies on Alt having the highest value of all keys: one numbered above it would go
    // unnoticed.
    for (int key = 0; key <= static_cast<int>(Engine::Key::Alt); ++key)
        if ((input.keyboard.State(static_cast<Engine::Key>(key)).*is)()) return true;
    for (auto button : {PointerButton::Left, PointerButton::Right, PointerButton::Middle})
        if ((input.pointer.State(button).*is)()) return true;
    return false;
}

std::string InputString() {
    std::string text;
    // Joins the strokes in the order in which the keyboard gives them. Without strokes the text is
    // empty.
    for (const Engine::KeyStroke& stroke : Input::Current().keyboard.Strokes()) text += stroke.text;
    return text;
}

std::string GetTouchString() {
    const Engine::Pointer& finger = Input::Current().pointer;
    // The order decides when several hold: a finger that comes down and moves within one frame
    // reads as "Began", and one that moves while it lifts as "Ended".
    const char* phase = finger.State().Pressed()         ? "Began"
                        : finger.State().Released()      ? "Ended"
                        : finger.Movement() != Vector2{} ? "Moved"
                                                         : "Stationary";
    // The position is written twice, around the movement. A finger resting at 12, 40 gives "(12.0,
    // 40.0), (0.0, 0.0), (12.0, 40.0), 1, Stationary".
    return Engine::Format("{0}, {1}, {0}, 1, {2}", ValueText(finger.Position()).text,
                          ValueText(finger.Movement()).text, phase);
}

// Switches a sensor on or off. One that the device lacks hears nothing.
void SensorButtons(bool* enabled = nullptr) {
    int pressed = Gui::ButtonRow({"Enable", "Disable"}, 35);
    // Place 0 is "Enable" and gives true, place 1 gives false. A negative place means that neither
    // was pressed, and the sensor stays as it is.
    if (enabled && pressed >= 0) *enabled = pressed == 0;
}

}  // namespace

void InputSummaryInformationWindow::OnDrawScrollableWindow() {
    const Engine::Pointer& pointer = Input::Current().pointer;
    // A square screen counts as wide; 1080 by 2160 gives "Portrait".
    const bool isWide = Engine::Screen::Width() >= Engine::Screen::Height();
    DrawItems("Input Summary Information",
              {{"Back Button Leaves App:", false},
               {"Device Orientation:", isWide ? "LandscapeLeft" : "Portrait"},
               {"Mouse Present:", !HasFinger()},
               {"Mouse Position:", Vector3{pointer.Position().x, pointer.Position().y, 0}},
               {"Mouse Scroll Delta:", pointer.Wheel()},
               {"Any Key:", AnyKey(&ButtonState::Held)},
               {"Any Key Down:", AnyKey(&ButtonState::Pressed)},
               {"Input String:", InputString()},
               {"IME Is Selected:", false},
               {"IME Composition Mode:", "Auto"},
               {"Compensate Sensors:", false},
               {"Composition Cursor Position:", Vector2{}},
               {"Composition String:", ""}});
}

void InputTouchInformationWindow::OnDrawScrollableWindow() {
    const ButtonState& finger = Input::Current().pointer.State();
    // The frame of the release still counts, or the phase "Ended" would never be shown. With a
    // mouse the count stays 0, even while a button is held.
    const bool touches = HasFinger() && (finger.Held() || finger.Released());
    DrawItems("Input Touch Information", {{"Touch Supported:", HasFinger()},
                                          {"Touch Pressure Supported:", false},
                                          {"Stylus Touch Supported:", false},
                                          {"Simulate Mouse With Touches:", HasFinger()},
                                          {"Multi Touch Enabled:", false},
                                          {"Touch Count:", touches ? 1 : 0},
                                          {"Touches:", touches ? GetTouchString() : ""}});
}

void InputLocationInformationWindow::OnDrawScrollableWindow() {
    // Heading and box are made by hand here, so that the buttons can stand between the heading and
    // the rows.
    Gui::Heading("Input Location Information");
    Gui::Box box;
    // No flag is passed, so the buttons are drawn but a press changes nothing.
    SensorButtons();
    DrawItems({{"Is Enabled By User:", false},
               {"Status:", "Stopped"},
               {"Horizontal Accuracy:", 0.0f},
               {"Vertical Accuracy:", 0.0f},
               {"Longitude:", 0.0f},
               {"Latitude:", 0.0f},
               {"Altitude:", 0.0f},
               {"Timestamp:", 0.0}});
}

void InputAccelerationInformationWindow::OnDrawScrollableWindow() {
    DrawItems("Input Acceleration Information",
              {{"Acceleration:", Vector3{}}, {"Acceleration Event Count:", 0}, {"Acceleration Events:", ""}});
}

void InputGyroscopeInformationWindow::OnDrawScrollableWindow() {
    using Engine::Gyroscope;
    constexpr Vector3 down{0, 0, -1};  // Of a phone that lies on its back.
    Gui::Heading("Input Gyroscope Information");
    Gui::Box box;
    // Comes before the rows, so that a press shows in them in the same frame.
    SensorButtons(&Gyroscope::enabled);
    // Gravity is the world's down seen from the phone, hence the inverse of its attitude: without
    // any turn it reads 0, 0, -1. The interval and gravity are 0 while the sensor is off.
    DrawItems({{"Enabled:", Gyroscope::enabled},
               {"Update Interval:", Gyroscope::enabled ? Engine::World::Current().time.unscaledStep : 0},
               {"Attitude:", Gyroscope::Attitude().ToEuler()},
               {"Gravity:", Gyroscope::enabled ? Gyroscope::Attitude().Inverse() * down : Vector3{}},
               {"Rotation Rate:", Gyroscope::RotationRate()},
               {"Rotation Rate Unbiased:", Gyroscope::RotationRate()},
               {"User Acceleration:", Vector3{}}});
}

void InputCompassInformationWindow::OnDrawScrollableWindow() {
    Gui::Heading("Input Compass Information");
    Gui::Box box;
    // As on the location page, these buttons have no flag to switch.
    SensorButtons();
    DrawItems({{"Enabled:", false},
               {"Heading Accuracy:", 0.0f},
               {"Magnetic Heading:", 0.0f},
               {"Raw Vector:", Vector3{}},
               {"Timestamp:", 0.0},
               {"True Heading:", 0.0f}});
}

}  // namespace DAvevorizi
