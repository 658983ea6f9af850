#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/scene/scene_object.h"

namespace BKPublic::PushService {

// Which channels of the phones' makers wake the player, with the game's registrations there.
struct PushParam {
    PushParam() = default;
    PushParam(bool bFcm, bool bMix, bool bDebug)
        : bEnableFcm(bFcm), bEnablePushMix(bMix), bEnableDebug(bDebug) {}

    bool bEnableFcm = false, bEnableVivo = false, bEnableHuawei = false;
    std::string xiaomiAppId, xiaomiAppKey, meizuAppId, meizuAppKey, oppoAppKey, oppoAppSecret;
    bool bEnablePushMix = true, bEnableDebug = false, bEnableHMS = false;
};

using OnBindSuccess = Engine::Delegate<void(std::string deviceId), struct OnBindSuccessName>;
using OnReceiveCommonMessage =
    Engine::Delegate<void(std::string title, std::string message, std::int64_t date, bool silent),
                     struct OnReceiveCommonMessageName>;
using OnClickCommonMessage =
    Engine::Delegate<void(std::string title, std::string message, std::int64_t date, bool silent),
                     struct OnClickCommonMessageName>;
using PushStateChanged = Engine::Delegate<void(bool)>;

// Notifications, from outside and at a time that the game chooses. The phone answers with messages to the
// object "PushService".
class PushService : public Engine::Component {
public:
    static Engine::Ref<PushService> Instance();

    // Once at each start. The first one asks for the permission; without it nothing is bound. Without a
    // handler of its own for the token, the game server gets it.
    void OnAppStart(const OnBindSuccess& onBindSuccess, const OnReceiveCommonMessage& onReceiveCommonMessage,
                    const OnClickCommonMessage& onClickCommonMessage, const PushParam& pushParam);

    bool IsPushEnable() const;
    // Opens the phone's settings when it isn't so yet, and tells what came of it.
    void SetPushState(bool on, const PushStateChanged& onResume);

    enum Refusal { TimeError = -1, ServiceOff = -2 };
    int RegisterLocalNotification(const std::string& title, const std::string& message, int seconds,
                                  bool useSound);
    void CancelLocalNotification(int id);
    void CancelAllLocalNotification();
    std::optional<std::vector<int>> GetAllScheduledTags();  // Nothing without the permission.
    void SetMainVesselActivityName(const std::string& name);

    void OnCreated() override;
    void OnFocus(bool focused) override;
    void OnPause(bool paused) override;
    void OnQuit() override;
    static void Operations(auto& list) {
        list("OnBindSuccessEvent", &PushService::OnBindSuccessEvent);
        list("OnReceiveCustomMessageEvent", &PushService::OnReceiveCustomMessageEvent);
        list("OnReceiveCommonMessageEvent", &PushService::OnReceiveCommonMessageEvent);
        list("OnClickCommonMessage", &PushService::OnClickCommonMessageEvent);
    }

private:
    void InitReminders();  // Before that the phone takes none.
    void TellReminders(const char* what, const auto&... values);

    void OnBindSuccessEvent(const std::string& token);
    void OnReceiveCustomMessageEvent(const std::string& /*message*/) {}
    void OnReceiveCommonMessageEvent(const std::string& message);
    void OnClickCommonMessageEvent(const std::string& message);

    bool bBindService = false, bOnTemp = false, bLocalInited = false;
    std::string activityName;  // That of the game, unless scripts tell another one.
    PushStateChanged onResumeEventHandle;
    OnBindSuccess OnBindSuccessHandler;
    OnReceiveCommonMessage OnReceiveCommonMessageHandler;
    OnClickCommonMessage OnClickCommonMessageHandler;
};

}  // namespace BKPublic::PushService
