/*
 * Passes the phone's screenshot messages on to one callback. The callback sits on a scene object
 * that survives scene changes, and messages find it by the object's name. One call makes that
 * object, the other starts the listening on the Java side.
 */
#include "kit/social/share/screenshot_notify.h"

#include "engine/scene/scene_object.h"
#include "kit/foundation/log/pub_log.h"
#include "native/bridge/java.h"

namespace BKPublic::Share {

void ScreenshotNotify::SetCallback(const SNCallback& callback) {
    constexpr auto name = "ScreenshotNofityAndroid";
    // The object's existence marks that a callback is set, so later ones are dropped.
    if (Engine::SceneObject::Find(name)) return;
    auto& object = Engine::SceneObject::Create(name);
    object.KeepAcrossScenes();
    object.Add<ScreenshotNofityAndroid>().callback = callback;
}

void ScreenshotNotify::AddScreenshotNotify() {
    try {
        Java::CallStatic("com.k2brasko.systemshare.ScreenShotListenManager", "InitNotify");
    } catch (const Java::BridgeError&) {
        PubLog("share").Warning("找不到java的Activity！");
    }
}

void ScreenshotNofityAndroid::OnScreenshot(const std::string& /*message*/) {
    PubLog("share").Info("安卓层截屏捕捉事件回调");
    if (callback) callback();
}

}  // namespace BKPublic::Share
