/*
 * Translates between the buttons that widgets bind to, the key names that handlers receive, the
 * directions of the sticks and the pictures shown for keys. The translations are fixed; only the
 * picture folders are shared state, which can be replaced at run time and are chosen by the
 * controller style at the moment of the call.
 */
#include "kit/ui/gamepad/keys.h"

#include <map>

#include "engine/base/enum_names.h"
#include "kit/foundation/singleton.h"
#include "kit/ui/gamepad/handle_input_manager.h"

namespace BKPublic::UI {
namespace {

struct TextureFolders : Singleton<TextureFolders> {
    // The last one has no default and stays empty until SetCurPlatTexturePath fills it.
    std::string ns = "Btn/ns/", xbox = "Btn/Xbox/", ps4;
};

}  // namespace

std::string_view HandleBind::BtnToString(BindBtn button) {
    if (button == BindBtn::Null) return "";
    if (button == BindBtn::Plus) return EventDef::Menu;
    if (button == BindBtn::Minus) return EventDef::Back;
    // The enumerator's own name is the key, so LeftBumper must be spelled as in PlayerActions'
    // bindings; renaming either side alone breaks the match.
    return Engine::EnumName(button);
}

std::optional<Dir> HandleBind::BtnToDir(BindBtn button) {
    switch (button) {
        case BindBtn::LeftStickUp:
        case BindBtn::RightStickUp:
            return Dir::Up;
        case BindBtn::LeftStickDown:
        case BindBtn::RightStickDown:
            return Dir::Down;
        case BindBtn::LeftStickLeft:
        case BindBtn::RightStickLeft:
            return Dir::Left;
        case BindBtn::LeftStickRight:
        case BindBtn::RightStickRight:
            return Dir::Right;
        // The d-pad lands here too, so DPadUp gives no direction.
        default:
            return std::nullopt;
    }
}

std::string_view HandleBind::BtnToName(std::string_view key) {
    static const std::map<std::string_view, std::string_view> names{{"A", "buttonA"},
                                                                    {"B", "buttonB"},
                                                                    {"X", "buttonX"},
                                                                    {"Y", "buttonY"},
                                                                    {"Plus", "button+"},
                                                                    {"Minus", "button-"},
                                                                    {"LeftTrigger", "buttonLT"},
                                                                    {"LeftBumper", "buttonLB"},
                                                                    {"RightTrigger", "buttonRT"},
                                                                    {"RightBumper", "buttonRB"},
                                                                    {"Menu", "buttonMenu"},
                                                                    {"Back", "buttonBack"}};
    auto found = names.find(key);
    // Keys without a picture, such as "DPadUp", give an empty name rather than an error.
    return found == names.end() ? "" : found->second;
}

std::string HandleBind::GetCurPlatTexturePath() {
    auto folders = TextureFolders::Instance();
    switch (HandleInputManager::GetControllerStyle()) {
        case BKInputDeviceStyle::Null:
            return "";
        case BKInputDeviceStyle::Xbox:
            return folders->xbox;
        case BKInputDeviceStyle::Nintendo:
            return folders->ns;
        // An Unknown make shares this folder with PS.
        default:
            return folders->ps4;
    }
}

void HandleBind::SetCurPlatTexturePath(const std::string& nsPath, const std::string& xboxPath,
                                       const std::string& ps4Path) {
    auto folders = TextureFolders::Instance();
    // An empty path keeps the present folder, so a manager whose path fields are unset doesn't
    // wipe the defaults.
    if (!nsPath.empty()) folders->ns = nsPath;
    if (!xboxPath.empty()) folders->xbox = xboxPath;
    if (!ps4Path.empty()) folders->ps4 = ps4Path;
}

}  // namespace BKPublic::UI
