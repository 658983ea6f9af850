#pragma once

#include <string>
#include <string_view>

namespace Engine {

// Small values that outlive the run, by key. They lie beside the persistent folder and are written whole:
// soon after a change, when the game pauses, and at its end.
class Preferences {
public:
    static bool Has(std::string_view key);
    // The fallback also stands for a value of another kind.
    static int GetInt(std::string_view key, int fallback = 0);
    static float GetFloat(std::string_view key, float fallback = 0);
    static std::string GetText(std::string_view key, std::string_view fallback = "");
    static void SetInt(std::string_view key, int value);
    static void SetFloat(std::string_view key, float value);
    static void SetText(std::string_view key, std::string_view value);
    static void Delete(std::string_view key);
    static void DeleteAll();
    static void Save();  // Does nothing when nothing changed. A failure is logged.
};

}  // namespace Engine
