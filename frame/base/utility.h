#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/base/fields.h"
#include "engine/draw/camera.h"
#include "engine/scene/scene_object.h"

namespace DAvevorizi {

// The framework's small helpers. Each nested class has a header of its own.
class Utility {
public:
    class AES;
    class Assembly;
    class Cloner;
    class Converter;

    static std::string GetStringMD5(std::string_view text);  // 32 digits in lower case.
    static int GetIntId();                                   // From the clock: anew every millisecond.

    template <class T>
    static T ToObject(std::string_view json) {
        return Engine::ReadJson<T>(json);
    }
    template <class T>
    static std::string ToJson(const T& object) {
        return Engine::WriteValue(object).Write();
    }

    // See class Json2Lua.
    static std::string Json2Lua(std::string_view jsonString, bool prettyPrint, bool numberAsKey);

    static void LogDebug(std::string_view /*message*/) {}
    static void LogInfo(std::string_view message);
    static void LogWarning(std::string_view message);
    static void LogError(std::string_view message);

    using Texture = Engine::Ref<Engine::Texture>;
    static Texture Texture2Texture2D(const Texture& texture);  // A copy.
    static Texture DeCompress(const Texture& source);
    // Into the device's gallery. False when the player doesn't allow it.
    static bool SavePicture(const Texture& texture, bool isCompressed = false);
    // As PNG. What goes wrong with these two is logged.
    static bool SaveTextureInPath(const Texture& texture, const std::string& fullPath);
    static Texture ReadTexture2DInPath(const std::string& path);
    static void DeleteFileInPath(const std::string& path);
    static bool IsFileExistInPath(const std::string& path);
    // Of what is on the screen, or what a camera sees, without transparency.
    static Texture CaptureScreenTexture2D();
    static Texture CaptureScreenTexture2D(const Engine::Rect& rect);
    static Texture CaptureScreenTexture2D(const Engine::Ref<Engine::Camera>& camera,
                                          const Engine::Rect& rect);

    static std::string GetTransformLocation(
        const Engine::Ref<Engine::SceneObject>& t);  // "Canvas/Panel/Button"
};

}  // namespace DAvevorizi
