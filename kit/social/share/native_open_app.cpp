/*
 * Finds an app's package and display name, then asks Android to start it. The launch goes from the
 * current activity through its package manager. A bridge error on the way becomes a false answer
 * for the callback, not an exception for the caller.
 */
#include "kit/social/share/native_open_app.h"

#include "kit/foundation/log/pub_log.h"
#include "kit/foundation/misc.h"
#include "native/bridge/java.h"

namespace BKPublic::Share {

NativeOpenApp::AppInfo NativeOpenApp::GetAppInfo(App app) {
    static const std::map<App, AppInfo> known{
        {App::Wechat, {"com.tencent.mm", "weixin://", "微信"}},
        {App::QQ, {"com.tencent.mobileqq", "mqq://", "QQ"}},
        {App::Weibo, {"com.sina.weibo", "sinaweibo://", "微博"}},
        {App::Facebook, {"com.facebook.katana", "fbauth2://", "Facebook"}},
    };
    auto found = known.find(app);
    AppInfo info = found == known.end() ? AppInfo{"unknown", "unknown", "未知应用"} : found->second;
    // The name in the table is the translation key. Only the copy is changed, so the table keeps
    // it.
    info.appname = XB::International::Misc::GetPubLan(info.appname);
    return info;
}

void NativeOpenApp::AndroidOpenApp(const AppInfo& info, const OpenAppCallback& callback) {
    bool opened = false;
    try {
        const Java::Object activity = Java::CurrentActivity();
        auto packages = activity.Call<Java::Object>("getPackageManager");
        activity.Call("startActivity",
                      packages.Call<Java::Object>("getLaunchIntentForPackage", info.android));
        // Reached only when no call above threw.
        opened = true;
    } catch (const Java::BridgeError& error) {
        PubLog("share").Info(error.what());
    }
    if (callback) callback(opened, info.appname);
}

}  // namespace BKPublic::Share
