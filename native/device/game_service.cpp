/*
 * Plays the phone maker's game service with a player from the "device" settings. SignIn packs that
 * player into JSON and posts it to the main thread, where a scene object receives it as a message.
 * The start, update and analytics calls are accepted and do nothing.
 */
#include <optional>

#include "engine/base/clock.h"
#include "engine/base/json.h"
#include "engine/base/main_thread.h"
#include "engine/base/settings.h"
#include "engine/scene/scene_object.h"
#include "native/bridge/java.h"

using Engine::Json;

namespace Java {
namespace {

// Who signed in to the phone maker's game service on this phone.
struct GamePlayer {
    // The level is text, and "1" unless the settings give another.
    std::string id, level = "1";
    void Fields(auto& io) {
        io("id", id);
        io("level", level);
    }
};
struct GameServices {
    std::optional<GamePlayer> gamePlayer;
    void Fields(auto& io) { io("gamePlayer", gamePlayer); }
};
const Engine::SettingsGroup<GameServices> services("device");

// Nobody hears of a player who doesn't sign in.
void SignIn() {
    // Without a player in the settings the call ends silently, with no message of failure to the
    // game.
    if (!services->gamePlayer) return;
    const std::string player = Json(Json::Object{{"playerId", services->gamePlayer->id},
                                                 {"playerLevel", services->gamePlayer->level},
                                                 {"playerSign", "of no service"},
                                                 {"timestamp", std::to_string(Engine::Clock::UnixSeconds())}})
                                   .Write();
    // The text is finished beforehand and copied in, so the task doesn't depend on the settings at
    // the time it runs. The object is looked up only then; if the scene has none, the message is
    // dropped.
    Engine::MainThread::Post([player] {
        if (auto game = Engine::SceneObject::Find("HuaweiSDK_Vessel_GameObject"))
            game->Send("OnSignInSuccess", player);
    });
}

}  // namespace

void RegisterGameService() {
    Register("com.brasko.hms.GameService.GameLaunching", {{"Init", [](const Object& /*activity*/) {}}});
    Register("com.brasko.hms.GameService.GameSigningIn", {{"SignIn", &SignIn}});
    Register("com.brasko.hms.GameService.AppUpdateChecking", {{"CheckAppUpdate", [](bool /*force*/) {}}});
    Register("com.brasko.hms.AnalyticsKit.Analytics", {{"Init", [](const Object& /*activity*/) {}}});
}

}  // namespace Java
