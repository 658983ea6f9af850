#include "kit/account_dialogs/inputs/input_field_slide_screen.h"

#include "engine/device/application.h"
#include "engine/device/screen.h"
#include "engine/ui/canvas.h"
#include "kit/account/ql_config.h"
#include "native/bridge/java.h"

namespace BKPublic::DaDed::Vessel {
namespace {

constexpr float margin = 30;  // Between the keyboard and the field.

}  // namespace

float NativeKeyboard::GetKeyboardHeight() {
    if (Engine::Application::Platform() != Engine::Platform::Android) return 0;
    auto seen = Java::NewObject("android.graphics.Rect");
    Java::CurrentActivity().Call<Java::Object>("getGameView").Call("getWindowVisibleDisplayFrame", seen);
    return static_cast<float>(Engine::Screen::Height() - seen.Call<int>("height"));
}

void InputFieldSlideScreen::OnLateFrame(float /*step*/) {
    if (QLConfig::EnableAdjustWithScreenKeyboard)
        Frame().SetPosition(originAnchoredPostion + Engine::Vector2{0, Lift()});
}

float InputFieldSlideScreen::Lift() const {
    for (const auto& field : Owner().GetAllInside<Engine::InputField>()) {
        if (!field->IsFocused()) continue;
        // A quarter of its height is for the words that the keyboard suggests.
        float keyboard = NativeKeyboard::GetKeyboardHeight() * 1.25f;
        float scale = Engine::Canvas::RootOf(Owner())->ScaleFactor();
        float lifted = (Frame().Position().y - originAnchoredPostion.y) * scale;
        float bottom = field->Frame().Corners()[0].y - lifted;
        return keyboard > 0 && keyboard > bottom ? (keyboard - bottom) / scale + margin : 0;
    }
    return 0;
}

}  // namespace BKPublic::DaDed::Vessel
