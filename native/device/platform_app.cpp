#include <optional>

#include "engine/base/json.h"
#include "engine/base/main_thread.h"
#include "engine/base/settings.h"
#include "engine/scene/scene_object.h"
#include "native/bridge/java.h"

using Engine::Json;

namespace Java {
namespace {

// Puts the platform's own app on this phone, with the account of its player.
struct PlatformApp {
    std::string user, password;
    bool refuses = false;

    void Fields(auto& io) {
        io("user", user);
        io("password", password);
        io("refuses", refuses);
    }
};
struct Apps {
    std::optional<PlatformApp> platformApp;
    void Fields(auto& io) { io("platformApp", platformApp); }
};
const Engine::SettingsGroup<Apps> apps("device");

void AnswerLogin() {
    const PlatformApp app = apps->platformApp.value_or(PlatformApp{.refuses = true});
    const std::string result = Json(Json::Object{{"resultType", app.refuses ? -1 : 0},
                                                 {"mobileUser", app.refuses ? "" : app.user},
                                                 {"mobilePassword", app.refuses ? "" : app.password}})
                                   .Write();
    Engine::MainThread::Post([result] {
        if (auto game = Engine::SceneObject::Find("QLAuthSdkPlugin")) game->Send("LoginResult", result);
    });
}

}  // namespace

void RegisterPlatformApp() {
    Register("com.brasko.qlauthsdk.QLAuthSdk",
             {
                 {"InitQLAuthSdk", [](int /*game*/, const std::string& /*gate*/, const std::string& /*uid*/,
                                      int /*channel*/) {}},
                 {"IsQLAppInstalled", [] { return apps->platformApp.has_value(); }},
                 {"IsQLAppSupported", [] { return apps->platformApp.has_value(); }},
                 {"LoginQL", &AnswerLogin},
             });
}

}  // namespace Java
