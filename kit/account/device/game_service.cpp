#include "kit/account/device/game_service.h"

#include "kit/account/device/phone_answer.h"
#include "native/bridge/java.h"

namespace BKPublic::HMS {
namespace {

struct HuaweiSignInData {
    std::string playerId, playerLevel, playerSign, timestamp;
    void Fields(auto& io) {
        io("playerId", playerId);
        io("playerLevel", playerLevel);
        io("playerSign", playerSign);
        io("timestamp", timestamp);
    }
};

class GameServiceCallbackManager : public Engine::Component {
public:
    GameService::SignInSuccessHandler signInSuccessHandler;

    static void Operations(auto& list) {
        list("OnSignInSuccess", &GameServiceCallbackManager::OnSignInSuccess);
    }
    void OnSignInSuccess(std::string json) {
        auto player = Engine::ReadJson<HuaweiSignInData>(json);
        if (signInSuccessHandler)
            signInSuccessHandler(player.playerId, player.playerLevel, player.playerSign, player.timestamp);
    }
};

}  // namespace

void GameService::LaunchGame() {
    Java::CallStatic("com.brasko.hms.GameService.GameLaunching", "Init", Java::CurrentActivity());
}

void GameService::SignIn(const SignInSuccessHandler& onSignInSuccess) {
    HearPhoneAnswer<GameServiceCallbackManager>("HuaweiSDK_Vessel_GameObject").signInSuccessHandler =
        onSignInSuccess;
    Java::CallStatic("com.brasko.hms.GameService.GameSigningIn", "SignIn");
}

void GameService::CheckAppUpdate(bool forceUpdate) {
    Java::CallStatic("com.brasko.hms.GameService.AppUpdateChecking", "CheckAppUpdate", forceUpdate);
}

void AnalyticsKit::Init() {
    Java::CallStatic("com.brasko.hms.AnalyticsKit.Analytics", "Init", Java::CurrentActivity());
}

}  // namespace BKPublic::HMS
