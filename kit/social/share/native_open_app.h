#pragma once

#include <string>

#include "engine/base/delegate.h"

namespace BKPublic::Share {

// Goes over to another app of the phone.
class NativeOpenApp {
public:
    enum class App { Wechat = 1, QQ = 2, Weibo = 3, Facebook = 4 };
    struct AppInfo {
        std::string android, ios;  // Its package, and the scheme of its links on other phones.
        std::string appname;       // As the player knows it.
    };
    using OpenAppCallback =
        Engine::Delegate<void(bool success, std::string appname), struct OpenAppCallbackName>;

    static AppInfo GetAppInfo(App app);
    static void OpenApp(App app, const OpenAppCallback& callback) {
        AndroidOpenApp(GetAppInfo(app), callback);
    }
    static void AndroidOpenApp(const AppInfo& info, const OpenAppCallback& callback);
};

}  // namespace BKPublic::Share
