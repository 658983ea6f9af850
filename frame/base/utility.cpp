/*
 * Gives the framework one static front for hashes, ids, JSON conversion, logging, picture files
 * and screen captures. Most calls go straight on to the engine or to Log, and no state is kept
 * here. The captures all end in CopyPart, which cuts a rectangle out of a full picture into a new
 * texture. Saving and reading a texture by path turn exceptions into a log entry and a false or
 * null result.
 */
#include "frame/base/utility.h"

#include <cmath>

#include "engine/base/clock.h"
#include "engine/base/crypto.h"
#include "engine/base/files.h"
#include "engine/device/application.h"
#include "engine/draw/screen_picture.h"
#include "frame/base/json2lua.h"
#include "frame/base/log.h"
#include "native/device/gallery.h"

namespace DAvevorizi {

using Engine::Path;

namespace {

// Without transparency.
Engine::Ref<Engine::Texture> CopyPart(const Engine::Texture& picture, const Engine::Rect& rect) {
    // The casts drop fractions, so 10.7 starts at pixel 10. The rectangle isn't clamped to the
    // picture; keeping it inside is up to the caller.
    int left = static_cast<int>(rect.x), bottom = static_cast<int>(rect.y);
    auto part =
        Engine::Asset::Make<Engine::Texture>(static_cast<int>(rect.width), static_cast<int>(rect.height));
    auto pixel = part->Edit().begin();
    // The iterator steps once for each pixel, so rows must stay the outer loop.
    for (int y = 0; y < part->Height(); ++y)
        for (int x = 0; x < part->Width(); ++x, ++pixel) {
            *pixel = picture.At(left + x, bottom + y);
            pixel->a = 255;
        }
    return part;
}

}  // namespace

std::string Utility::GetStringMD5(std::string_view text) { return Engine::Md5::HexOf(text); }

// Counts milliseconds from a fixed day and keeps the remainder below 1,000,000,000, which fits an
// int: 1,000,000,005 gives 5. Ids thus start over about every 11.6 days, and two calls in the same
// millisecond get the same one.
int Utility::GetIntId() {
    using namespace std::chrono;
    constexpr sys_days start = 2018y / June / 6;
    double passed = duration<double, std::milli>(Engine::Clock::Now() - start).count();
    return static_cast<int>(std::llround(passed) % 1'000'000'000);
}

std::string Utility::Json2Lua(std::string_view jsonString, bool prettyPrint, bool numberAsKey) {
    // Inside Utility the bare name means this method, so the class needs its namespace.
    return DAvevorizi::Json2Lua().Convert(jsonString, prettyPrint, numberAsKey);
}

void Utility::LogInfo(std::string_view message) { Log::Info(message); }
void Utility::LogWarning(std::string_view message) { Log::Warning(message); }
void Utility::LogError(std::string_view message) { Log::Error(message); }

Utility::Texture Utility::Texture2Texture2D(const Texture& texture) {
    auto copy = Engine::Asset::Make<Engine::Texture>(texture->Width(), texture->Height());
    copy->SetPixels(texture->Pixels());
    return copy;
}

Utility::Texture Utility::DeCompress(const Texture& source) { return Texture2Texture2D(source); }

bool Utility::SavePicture(const Texture& texture, bool /*isCompressed*/) {
    // The id sets apart pictures saved in different milliseconds, until the ids start over.
    std::string name = Engine::Format("screenshot{0}", GetIntId());
    return Java::SaveToGallery(texture->EncodePng(), Engine::Application::ProductName(), name);
}

bool Utility::SaveTextureInPath(const Texture& texture, const std::string& fullPath) {
    try {
        // The PNG is encoded before the file is touched, so a failed encoding leaves an existing
        // file as it was.
        Engine::ReplaceFile(fullPath, texture->EncodePng());
        return true;
    } catch (const std::exception& error) {
        LogError(error.what());
        return false;
    }
}

Utility::Texture Utility::ReadTexture2DInPath(const std::string& path) {
    try {
        auto bytes = Engine::ReadFile(path);
        // Thrown so that an unreadable file ends in the same handler as a picture that can't be
        // decoded.
        if (!bytes) throw Engine::Error("can't read " + path);
        return Engine::Texture::Decode(*bytes);
    } catch (const std::exception& error) {
        LogError(error.what());
        return nullptr;
    }
}

void Utility::DeleteFileInPath(const std::string& path) { Engine::RemoveFile(path); }

// A folder of that name answers false.
bool Utility::IsFileExistInPath(const std::string& path) { return std::filesystem::is_regular_file(path); }

Utility::Texture Utility::CaptureScreenTexture2D() {
    return CaptureScreenTexture2D(Engine::ScreenPicture::Area());
}

Utility::Texture Utility::CaptureScreenTexture2D(const Engine::Rect& rect) {
    return CopyPart(*Engine::ScreenPicture::take(), rect);
}

Utility::Texture Utility::CaptureScreenTexture2D(const Engine::Ref<Engine::Camera>& camera,
                                                 const Engine::Rect& rect) {
    // As large as the screen, so the rectangle means the same pixels as in the other captures.
    auto view = Engine::Asset::Make<Engine::RenderTexture>(Engine::Screen::Width(), Engine::Screen::Height());
    auto usual = std::exchange(camera->target, view);
    camera->Render();
    // Put back before the view is unloaded, or the camera would go on drawing into it.
    camera->target = usual;
    auto part = CopyPart(*view, rect);
    // The part is a texture of its own, so the view can go once it has been copied.
    view->Unload();
    return part;
}

std::string Utility::GetTransformLocation(const Engine::Ref<Engine::SceneObject>& t) {
    std::string location = t->Name();
    // Goes up to the root, putting each parent in front: "Button", "Panel/Button",
    // "Canvas/Panel/Button".
    for (const Engine::SceneObject* above = t->Parent(); above; above = above->Parent())
        location = above->Name() + '/' + location;
    return location;
}

}  // namespace DAvevorizi
