/*
 * Saves pictures and videos into albums below the storage's `Pictures` folder. The game's call
 * passes through BytesOf, which turns bytes or a path into bytes, then through SaveToGallery,
 * which checks the permission, to AddToPictures, which picks a free name and writes. Failures come
 * back as false, and errors from the engine are logged on the way.
 */
#include "native/device/gallery.h"

#include "engine/base/log.h"
#include "engine/device/application.h"
#include "engine/device/device_facts.h"
#include "native/bridge/java.h"
#include "native/device/permissions.h"

namespace Java {
namespace {

// Since this level every app may add to the gallery.
constexpr int freeSince = 29;
constexpr const char* writing = "android.permission.WRITE_EXTERNAL_STORAGE";

bool NeedsPermission() { return Engine::DeviceFacts::Read().systemLevel < freeSince; }

// Goes by the first bytes, not by a name; whatever is neither PNG nor JPEG counts as a video.
std::string_view Extension(std::string_view bytes) {
    if (bytes.starts_with("\x89PNG")) return ".png";
    if (bytes.starts_with("\xFF\xD8")) return ".jpg";
    return ".mp4";
}

// Media of another type and files that can't be read both end up empty, which AddToPictures
// refuses.
std::string BytesOf(const Value& media) {
    if (auto* bytes = std::get_if<Bytes>(&media)) return bytes->data;
    if (auto* path = std::get_if<std::string>(&media)) return Engine::ReadFile(*path).value_or("");
    return {};
}

}  // namespace

bool SaveToGallery(std::string_view bytes, const std::string& album, const std::string& name) {
    // The permission is asked about only below level 29; from there on the picture is written
    // straight away.
    return (!NeedsPermission() || Permissions::Granted(writing)) && AddToPictures(bytes, album, name);
}

bool AddToPictures(std::string_view bytes, const std::string& album, const std::string& name) try {
    if (bytes.empty()) return false;
    Engine::Path pictures = Engine::Application::StorageFolder() / "Pictures";
    // No album means `Pictures` itself. One that leads out of it, such as "../..", gives no
    // folder.
    auto folder = album.empty() ? pictures : Engine::PathInside(pictures, album);
    if (!folder) return false;
    // Tries "cat", then "cat (1)", "cat (2)" and so on until a name is free.
    for (int number = 0;; ++number) {
        std::string free = number ? name + " (" + std::to_string(number) + ")" : name;
        // The extension belongs to the name being tested, so cat.png doesn't stand in the way of
        // cat.jpg. The name is checked like the album, as it could lead out of the folder too.
        auto file = Engine::PathInside(*folder, free + std::string(Extension(bytes)));
        if (!file) return false;
        if (exists(*file)) continue;
        try {
            Engine::ReplaceFile(*file, bytes);
        } catch (const Engine::Error& full) {
            Engine::Log::Warning("the gallery takes no picture: " + std::string(full.what()));
            return false;
        }
        return true;
    }
} catch (const Engine::Error& full) {
    Engine::Log::Warning(full.what());
    return false;
}

void RegisterGallery() {
    Register(
        "com.brasko.nativegallery.NativeGallery",
        {
            {"OpenDebugTest", [](bool /*open*/) {}},
            {"IsNeedApplyPermission", NeedsPermission},
            {"insertMediaStore", [](const Object& /*activity*/, const Value& media, const std::string& album,
                                    const std::string& name,
                                    int /*kind*/) { return SaveToGallery(BytesOf(media), album, name); }},
        });
}

}  // namespace Java
