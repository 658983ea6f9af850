/*
 * Connects the game to the phone's push service and to its local reminders, both reached through
 * static Java calls. OnAppStart asks for the permission and binds the push service, whose answers
 * come back as the event methods at the end. Reminders pass through TellReminders, which checks
 * the permission and initialises the Java side when needed. The permission can change while the
 * player is in the phone's settings, so OnFocus picks up the result.
 */
#include "kit/social/push/push_service.h"

#include "engine/base/text.h"
#include "engine/device/preferences.h"
#include "kit/net/net_xb_push_token.h"
#include "native/bridge/java.h"

namespace BKPublic::PushService {
namespace {

using Engine::Preferences;

constexpr auto state = "com.brasko.pushserviceforvessel.PushState";
constexpr auto service = "com.brasko.pushserviceforvessel.PushServiceManager";
constexpr auto reminders = "com.brasko.localnotification.BKNotificationManager";
// Keys of stored preferences: under other names the tags would start anew and the permission would
// be asked for again.
constexpr auto lastTag = "LocalNotificationLastTag", firstTime = "PushFirstTime";

struct CommonMessage {
    std::string title, text;
    std::int64_t date;
    bool silent;
};
// Splits title, text, date and silent flag: "Tuna_+_ is ready _+_7_+_False" gives "Tuna", " is
// ready ", 7 and false. A wrong number of parts or an unreadable date leaves silent empty, so the
// one check below refuses these along with a bad flag. A separator inside the title makes five
// parts and is refused too.
CommonMessage ReadCommonMessage(const std::string& message) {
    auto parts = Engine::Split(message, "_+_");
    auto date = parts.size() == 4 ? Engine::ParseNumber<std::int64_t>(parts[2]) : std::nullopt;
    std::string silent = date ? Engine::ToLower(parts[3]) : "";
    if (silent != "true" && silent != "false") throw Engine::ArgumentError("no push message: " + message);
    return {parts[0], parts[1], *date, silent == "true"};
}

}  // namespace

Engine::Ref<PushService> PushService::Instance() {
    static Engine::Ref<PushService> instance;
    if (!instance) {
        auto& object = Engine::SceneObject::Create("PushService");
        object.KeepAcrossScenes();
        instance = object.Add<PushService>();
    }
    return instance;
}

void PushService::OnCreated() {
    if (IsPushEnable()) InitReminders();
}

// Does its work once until bLocalInited is reset, which happens on quitting and when the
// permission turns out to be refused.
void PushService::InitReminders() {
    if (bLocalInited) return;
    Java::CallStatic(reminders, "Init");
    Java::CallStatic(reminders, "SetMainVesselActivityName", activityName);
    bLocalInited = true;
}

void PushService::TellReminders(const char* what, const auto&... values) {
    if (!IsPushEnable()) return;
    InitReminders();
    Java::CallStatic(reminders, what, values...);
}

void PushService::OnAppStart(const OnBindSuccess& onBindSuccess,
                             const OnReceiveCommonMessage& onReceiveCommonMessage,
                             const OnClickCommonMessage& onClickCommonMessage, const PushParam& pushParam) {
    // Marked as done whatever the player decides, so later starts don't ask again.
    if (!Preferences::Has(firstTime)) {
        SetPushState(true, nullptr);
        Preferences::SetInt(firstTime, 1);
    }
    // A start without the permission leaves bBindService unset, so a later call can still bind.
    // Once bound, further calls change nothing, not even the handlers.
    if (!IsPushEnable() || bBindService) return;
    bBindService = true;
    OnBindSuccessHandler = onBindSuccess;
    OnReceiveCommonMessageHandler = onReceiveCommonMessage;
    OnClickCommonMessageHandler = onClickCommonMessage;
    const PushParam& with = pushParam;
    // Java takes these by position, and neighbours share a type, so two swapped values would still
    // compile.
    Java::CallStatic(service, "Init", Java::Object(), with.bEnableFcm, with.bEnableVivo, with.bEnableHuawei,
                     with.xiaomiAppId, with.xiaomiAppKey, with.meizuAppId, with.meizuAppKey, with.oppoAppKey,
                     with.oppoAppSecret, with.bEnablePushMix, with.bEnableDebug, with.bEnableHMS);
}

bool PushService::IsPushEnable() const { return Java::CallStatic<bool>(state, "isNotificationEnable"); }

// Calls nobody back when the state is already as wanted. Otherwise the player decides in the
// settings and OnFocus reports the outcome, which may differ from what was asked for.
void PushService::SetPushState(bool on, const PushStateChanged& onResume) {
    if (IsPushEnable() == on) return;
    bOnTemp = true;
    onResumeEventHandle = onResume;
    Java::CallStatic(state, "SetNotification");
}

// Returns a tag above zero for cancelling later, or a negative Refusal. The permission is checked
// first, so a negative time without it gives ServiceOff.
int PushService::RegisterLocalNotification(const std::string& title, const std::string& message, int seconds,
                                           bool useSound) {
    constexpr int once = 0;
    if (!IsPushEnable()) return ServiceOff;
    if (seconds < 0) return TimeError;
    // The last tag is kept in the preferences, so numbering goes on after a restart: after 2 comes
    // 3. A refused call uses up no tag.
    int tag = Preferences::GetInt(lastTag) + 1;
    Preferences::SetInt(lastTag, tag);
    TellReminders("addLocalNotification", seconds, once, title, message, useSound, "", tag);
    return tag;
}

void PushService::CancelLocalNotification(int id) { TellReminders("removeLocalNotification", id); }
void PushService::CancelAllLocalNotification() { TellReminders("removeAllLocalNotifications"); }

// An empty list means that nothing is scheduled, unlike no value. The saved tags come as one
// string, so "1_3" gives 1 and 3, and parts that are no number are skipped.
std::optional<std::vector<int>> PushService::GetAllScheduledTags() {
    if (!IsPushEnable()) return std::nullopt;
    InitReminders();
    std::vector<int> tags;
    for (const std::string& tag :
         Engine::Split(Java::CallStatic<std::string>(reminders, "loadAllSavedTags"), "_"))
        if (auto number = Engine::ParseNumber<int>(tag)) tags.push_back(*number);
    return tags;
}

void PushService::SetMainVesselActivityName(const std::string& name) {
    // Kept as well as sent, because InitReminders passes it on again at each new initialisation.
    activityName = name;
    Java::CallStatic(reminders, "SetMainVesselActivityName", name);
}

// Also when the player comes back from the phone's settings.
void PushService::OnFocus(bool focused) {
    if (!focused) return;
    bool allowed = IsPushEnable();
    // Set only by SetPushState, so an ordinary return to the game reports nothing.
    if (std::exchange(bOnTemp, false)) {
        if (!allowed) {
            // Without the permission the numbering starts over, and the reminders are initialised
            // anew once it is granted.
            Preferences::SetInt(lastTag, 0);
            bLocalInited = false;
        }
        // Taken out before the call, so the handler may call SetPushState again and keep its new
        // one.
        if (auto tell = std::exchange(onResumeEventHandle, nullptr)) tell(allowed);
    }
    TellReminders("onResume");
}

void PushService::OnPause(bool paused) {
    // The way back is told by OnFocus instead.
    if (paused) TellReminders("onPause");
}

void PushService::OnQuit() {
    TellReminders("onDestroy");
    bLocalInited = false;  // Scripts may quit after this, and leave a reminder.
}

void PushService::OnBindSuccessEvent(const std::string& token) {
    if (OnBindSuccessHandler)
        OnBindSuccessHandler(token);
    else
        XB::PushService::NetXBPushToken::Instance()->SendToken(token, "zh_cn");
}
void PushService::OnReceiveCommonMessageEvent(const std::string& message) {
    // Read before the handler is looked at, so a malformed message throws even when nobody
    // listens.
    auto [title, text, date, silent] = ReadCommonMessage(message);
    if (OnReceiveCommonMessageHandler) OnReceiveCommonMessageHandler(title, text, date, silent);
}
void PushService::OnClickCommonMessageEvent(const std::string& message) {
    auto [title, text, date, silent] = ReadCommonMessage(message);
    if (OnClickCommonMessageHandler) OnClickCommonMessageHandler(title, text, date, silent);
}

}  // namespace BKPublic::PushService
