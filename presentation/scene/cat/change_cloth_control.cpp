/*
 * Puts a # before bare hex digits so that the engine can parse them; unreadable text is logged and
 * gives the default color.
 */
#include "presentation/scene/cat/change_cloth_control.h"

#include "engine/base/color_text.h"
#include "engine/base/log.h"

Engine::Color ChangeClothControl::HexToColor(const std::string& hex) {
    if (auto color = Engine::ColorFromText('#' + hex)) return *color;
    Engine::Log::Warning('"' + hex + "\" is no color");
    return {};
}
