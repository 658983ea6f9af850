/*
 * Builds the folder paths of the editor's own configuration and of the Lua configuration for
 * matches. The RP_ constants are relative to the data folder, and the AP_ functions pass such a
 * relative folder through In, which puts the data folder before it. Nothing is stored: each call
 * asks Application::DataFolder() again, so a result that a caller keeps doesn't follow a later
 * change of that folder.
 */
#pragma once

#include <string>

#include "engine/device/application.h"

namespace LevelEditor {

// Where a project keeps what the editor reads and writes.
struct PathManager {
    // No slash at either end, since In adds both.
    static constexpr const char* RP_EDITOR_CONFIG = "Editor/LevelEditor/Config/Editor";
    static constexpr const char* RP_CONFIG = "Editor/LevelEditor/Config";
    static constexpr const char* RP_EDITOR_SPRITE = "Editor/LevelEditor/Sprite";
    static constexpr const char* RP_EDITOR_LEVEL_CONFIG = "Editor/LevelEditor/Config/Level";
    static constexpr const char* RP_EDITOR_LEVEL_ACTIVITY_CONFIG = "Editor/LevelEditor/Config/LevelActivity";
    static constexpr const char* RP_EDITOR_LEVEL_DEBUG_CONFIG = "Editor/LevelEditor/Config/LevelDebug";
    static constexpr const char* RP_EDITOR_LEVEL_TEMPLATE_CONFIG = "Editor/LevelEditor/Config/LevelTemplate";

    // Whole paths, of the project that is open.
    static std::string AP_LUA_CONFIG() { return In("Lua/Config/Match"); }
    static std::string AP_LUA_LEVEL_CONFIG() { return In("Lua/Config/Match/Level"); }
    static std::string AP_LUA_LEVEL_ACITVITY_CONFIG() { return In("Lua/Config/Match/LevelActivity"); }
    static std::string AP_LUA_LEVEL_DEBUG_CONFIG() { return In("Lua/Config/Match/LevelDebug"); }
    static std::string AP_LUA_LEVEL_TEMPLATE_CONFIG() { return In("Lua/Config/Match/LevelTemplate"); }
    static std::string AP_EDITOR_LEVEL_CONFIG() { return In(RP_EDITOR_LEVEL_CONFIG); }
    static std::string AP_EDITOR_LEVEL_ACTIVITY_CONFIG() { return In(RP_EDITOR_LEVEL_ACTIVITY_CONFIG); }
    static std::string AP_EDITOR_LEVEL_DEBUG_CONFIG() { return In(RP_EDITOR_LEVEL_DEBUG_CONFIG); }
    static std::string AP_EDITOR_LEVEL_TEMPLATE_CONFIG() { return In(RP_EDITOR_LEVEL_TEMPLATE_CONFIG); }

private:
    // The slash at the end lets callers append a file name directly: with the data folder "/p",
    // "Lua/Config/Match" becomes "/p/Lua/Config/Match/".
    static std::string In(const std::string& folder) {
        return Engine::Application::DataFolder().string() + '/' + folder + '/';
    }
};

}  // namespace LevelEditor
