#include "engine/base/json.h"
#include "engine/base/main_thread.h"
#include "engine/base/settings.h"
#include "engine/scene/scene_object.h"
#include "native/bridge/java.h"

using Engine::Json;

namespace Java {
namespace {

// The setting "device.platformApp" puts the platform's own app on this phone, with the account of its player:
// {"user": "cat@mobile", "password": "meow"}, or {"refuses": true}.
const Json& App() { return Engine::Settings::Get("device.platformApp"); }

void AnswerLogin() {
    const bool refuses = App()["refuses"].ToBool();
    const std::string result =
        Json(Json::Object{{"resultType", refuses ? -1 : 0},
                          {"mobileUser", refuses ? "" : App()["user"].ToText()},
                          {"mobilePassword", refuses ? "" : App()["password"].ToText()}})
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
                 {"IsQLAppInstalled", [] { return App().IsObject(); }},
                 {"IsQLAppSupported", [] { return App().IsObject(); }},
                 {"LoginQL", &AnswerLogin},
             });
}

}  // namespace Java
