/*
 * Hands links, pictures and films to Android screens and brings the outcome back to a callback.
 * Links and photos leave their callback with a scene object that outlives scene changes, and the
 * phone's later message to it picks shared or canceled. Films skip that object and are answered on
 * the spot. A counter shared by links and photos lets a slow picture notice that a newer share has
 * replaced it.
 */
#include "kit/social/share/native_share.h"

#include "engine/base/clock.h"
#include "engine/base/crypto.h"
#include "engine/draw/picture_file.h"
#include "engine/scene/scene_object.h"
#include "kit/foundation/files/file_system_manager.h"
#include "kit/foundation/log/pub_log.h"
#include "native/bridge/java.h"

namespace BKPublic::Share {
namespace {

const PubLog nativeShareLog("share");
constexpr auto shareSheet = "com.k2brasko.systemshare.ShareActivity";
constexpr auto filmSheet = "com.brasko.dizozidadozevudaz.OriginShareImgController";
// In the order of the platform numbers, which start at 1: 2 picks shareVideoToWXFriend.
constexpr const char* filmCalls[] = {"shareVideoToFb", "shareVideoToWXFriend", "shareVideoToQQFriend",
                                     "shareVideoToQQZone", "shareVideoToSinaWeiBo"};

// What fails on the way to the phone is the share's result.
bool HandOver(const NativeShare::ShareResultCallback& callback, const auto& call) {
    try {
        call();
        return true;
    } catch (const std::exception& error) {
        // The error text becomes the message, and the false below keeps ShareVideo from answering
        // twice.
        if (callback) callback(NativeShare::Failed, error.what());
        return false;
    }
}

int shares = 0;  // Wished for so far.

std::string NameOfNow() {
    std::tm now = Engine::Clock::Local(Engine::Clock::Now());
    char text[32];
    std::strftime(text, sizeof text, "%Y-%m-%d %H-%M-%S", &now);
    return text;
}

}  // namespace

void NativeShare::ShareLink(Text title, Text link, const ShareResultCallback& callback) {
    nativeShareLog.Info("AndroidShare ShareLink");
    // Makes a photo that is still being packed stale, so it can't open its sheet over this link.
    ++shares;
    NativeShareCallbackAndroid::Instance().SetCallback(callback);
    HandOver(callback,
             [&] { Java::CallStatic(shareSheet, "ShareLink", Java::CurrentActivity(), title, link); });
}

void NativeShare::SharePhoto(Text title, const Engine::Ref<Engine::Texture>& picture,
                             const ShareResultCallback& callback) {
    nativeShareLog.Info("AndroidShare SharePhoto");
    NativeShareCallbackAndroid::Instance().SetCallback(callback);
    HandOver(callback, [&] {
        std::string name = picture->name.empty() ? NameOfNow() : picture->name;
        // The number is taken when packing starts. If share 4 is still packing when share 5
        // begins, its PNG finds 4 != 5 and is dropped.
        Engine::PackPng(*picture, [=, share = ++shares](const std::string& png) {
            if (share != shares) return;  // A second tap, and only the newest share gets an answer.
            // Packing can end after the outer HandOver has returned, so errors in here need a
            // guard of their own.
            HandOver(callback, [&] {
                if (png.empty()) throw Engine::Error("the picture couldn't be packed");
                Java::CallStatic(shareSheet, "SharePhoto", Java::CurrentActivity(), title,
                                 Engine::ToBase64(png), name);
            });
        });
    });
}

void NativeShare::ShareVideo(Text videoPath, int platform, const ShareResultCallback& callback) {
    nativeShareLog.Info("AndroidShare OpenSystemShareVideo");
    bool done = HandOver(callback, [&] {
        if (videoPath.empty()) throw Engine::ArgumentError("videoPath was null or empty.");
        // With five calls, 1 to 5 pass and 6 is refused before the file is read.
        if (platform < 1 || platform > static_cast<int>(std::size(filmCalls)))
            throw Engine::ArgumentError("no app has the number " + std::to_string(platform));
        auto film = Files()->ReadAllBytes(videoPath, ReadMode::OnlyStreamingAssetsPath);
        Java::CallStatic(filmSheet, filmCalls[platform - 1], Java::CurrentActivity(),
                         Java::Bytes{film.value()});
    });
    if (done && callback) callback(Shared, "Shared Successfuly.");
}

NativeShareCallbackAndroid& NativeShareCallbackAndroid::Instance() {
    constexpr auto name = "NativeShareCallbackAndroid";
    if (auto object = Engine::SceneObject::Find(name)) return object->Need<NativeShareCallbackAndroid>("");
    auto& object = Engine::SceneObject::Create(name);
    object.KeepAcrossScenes();
    return object.Add<NativeShareCallbackAndroid>();
}

void NativeShareCallbackAndroid::OnNativeShare(const std::string& message) {
    // Emptied before the call, so a repeated message finds nothing, and a share started from
    // within the callback keeps the one it sets.
    auto answered = std::exchange(callback, nullptr);
    if (!answered) return nativeShareLog.Error("缺少分享回调事件");
    if (message.empty())
        answered(NativeShare::Shared, "Shared successfully.");
    else
        answered(NativeShare::Canceled, "User canceled.");
}

}  // namespace BKPublic::Share
