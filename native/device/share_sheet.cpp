#include "engine/base/crypto.h"
#include "engine/device/system_prompt.h"
#include "engine/scene/world.h"
#include "native/bridge/java.h"
#include "native/bridge/phone_thread.h"
#include "native/device/gallery.h"

namespace Java {
namespace {

using Text = const std::string&;

// Nothing leaves this phone: what the player shares can be looked at in `Pictures`.
void AskToShare(Text title, Text message, const Engine::Delegate<void()>& share,
                const Engine::Delegate<void()>& cancel) {
    Engine::SystemPrompt::Show({title, message, {{"Cancel", cancel}, {"Share", share}}});
}

void TellGame(Text refusal) {
    Engine::World::PostMessage("NativeShareCallbackAndroid", "OnNativeShare", refusal);
}
void Cancel() { TellGame("canceled"); }

void ShareLink(const Object& /*activity*/, Text title, Text link) {
    AskToShare(title, link, [] { TellGame(""); }, &Cancel);
}

void SharePhoto(const Object& /*activity*/, Text title, Text base64, Text name) {
    auto keep = [=] { TellGame(AddToPictures(Engine::FromBase64(base64), "", name) ? "" : "failed"); };
    AskToShare(title, name, [=] { PhoneThread::Run(keep); }, &Cancel);
}

// Each app takes films in its own way, and tells the game nothing.
Method TakeFilm(Text app) {
    return [=](const Object& /*activity*/, const Bytes& film) {
        auto keep = [=] { AddToPictures(film.data, "", "film for " + app); };
        AskToShare(app, "", [=] { PhoneThread::Run(keep); }, nullptr);
    };
}

}  // namespace

void RegisterShareSheet() {
    Register("com.k2brasko.systemshare.ShareActivity",
             {{"ShareLink", &ShareLink}, {"SharePhoto", &SharePhoto}});
    Register("com.brasko.dizozidadozevudaz.OriginShareImgController",
             {{"shareVideoToFb", TakeFilm("Facebook")},
              {"shareVideoToWXFriend", TakeFilm("WeChat")},
              {"shareVideoToQQFriend", TakeFilm("QQ")},
              {"shareVideoToQQZone", TakeFilm("QZone")},
              {"shareVideoToSinaWeiBo", TakeFilm("Weibo")}});
    // The window system has the keys for a picture of the screen, and tells nobody.
    Register("com.k2brasko.systemshare.ScreenShotListenManager", {{"InitNotify", [] {}}});
}

}  // namespace Java
