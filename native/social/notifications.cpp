/*
 * Keeps reminders in a JSON file and answers the calls by which the game asks for notifications.
 * Register ties the Java class and method names to the functions here, and makes a scene object
 * whose PhoneClock looks for due reminders. Adding and removing read the whole list, change it and
 * write it back, so the file is the only place where reminders live. ShowDue takes those whose
 * time has come out of the file and shows them as prompts. The push service has only a binding,
 * which reports its success by a message to the scene.
 */
#include "native/social/notifications.h"

#include "engine/base/clock.h"
#include "engine/base/json.h"
#include "engine/base/text.h"
#include "engine/device/application.h"
#include "engine/device/device_facts.h"
#include "engine/device/system_prompt.h"
#include "engine/scene/world.h"
#include "native/bridge/java.h"
#include "native/bridge/phone_thread.h"
#include "native/device/permissions.h"

namespace Notifications {
namespace {

using Engine::Json;
using Java::Permissions;

// Players may refuse it in the profile, and allow it again in the settings.
bool AreAllowed() {
    return Permissions::Ask("android.permission.POST_NOTIFICATIONS") == Java::PermissionAnswer::Granted;
}

// Each with its time in seconds since 1970. The phone shows them by itself, but takes no wish before Init.
class Reminders {
public:
    static void Init() { inited_ = true; }
    // After this the game's calls throw again until the next Init, while the file stays and the
    // clock goes on.
    static void Forget() { inited_ = false; }
    static void Add(int seconds, const std::string& title, const std::string& message, int tag) {
        NeedInit();
        auto all = Read();
        // The delay becomes a point in time, so it still holds after a restart: 60 seconds asked
        // for at 1000 are stored as 1060.
        all.push_back(Json::Object{{"time", Engine::Clock::UnixSeconds() + seconds},
                                   {"title", title},
                                   {"message", message},
                                   {"tag", tag}});
        Write(std::move(all));
    }
    static void Remove(int tag) {
        NeedInit();
        auto all = Read();
        // Takes out every reminder with this tag, as Add lets several share one.
        std::erase_if(all, [=](const Json& each) { return each["tag"].ToInteger() == tag; });
        Write(std::move(all));
    }
    static void RemoveAll() {
        NeedInit();
        Write({});
    }
    static std::string Tags() {
        NeedInit();
        std::vector<std::string> tags;
        for (const Json& each : Read()) tags.push_back(std::to_string(each["tag"].ToInteger()));
        // The tags 3 and 7 come out as "3_7".
        return Engine::Join(tags, "_");
    }
    static void ShowDue() {
        // The clock runs from Register on, perhaps before the game calls Init, so NeedInit isn't
        // asked here.
        auto all = Read();
        // Moves those still to come to the front and gives back the tail of those due, both in
        // their old order. A reminder for exactly this second is due.
        auto due = std::ranges::stable_partition(
            all, [](const Json& each) { return each["time"].ToInteger() > Engine::Clock::UnixSeconds(); });
        // Without this the file would be written anew at every look.
        if (due.empty()) return;
        // Copied first, because the erase below destroys the elements that due refers to.
        Json::Array shown(due.begin(), due.end());
        all.erase(due.begin(), due.end());
        // Written before anything is shown, so that the next look doesn't find the same reminders
        // again.
        Write(std::move(all));
        for (const Json& each : shown)
            Engine::SystemPrompt::Show({each["title"].ToText(), each["message"].ToText(), {{"OK", nullptr}}});
    }

private:
    static void NeedInit() {
        if (!inited_) throw Engine::Error("nobody called Init");
    }
    static Engine::Path File() { return Engine::Application::StorageFolder() / "reminders.json"; }
    static Json::Array Read() {
        // A missing file or broken JSON counts as an empty list.
        auto json = Json::Parse(Engine::ReadFile(File()).value_or(""));
        return json ? json->Items() : Json::Array();
    }
    static void Write(Json::Array all) { Engine::ReplaceFile(File(), Json(std::move(all)).Write()); }

    static inline bool inited_ = false;
};

// The phone looks at its clock once a second.
class PhoneClock : public Engine::Component {
public:
    void OnCreated() override { Repeat(1, 1, &Reminders::ShowDue); }
};

// The handler isn't called. The game hears of the success through its PushService object, with a
// name made from up to 16 characters of the device's id.
void Bind(const Java::Object& /*handler*/) {
    Java::PhoneThread::Run([] {
        Engine::World::PostMessage("PushService", "OnBindSuccessEvent",
                                   "push-" + Engine::DeviceId().substr(0, 16));
    });
}

}  // namespace

void Register() {
    using Text = const std::string&;
    Engine::ComponentClass::Register<PhoneClock>();
    auto& phone = Engine::SceneObject::Create("PhoneClock");
    // The clock has to outlive a change of scene, or reminders would no longer be looked for.
    phone.KeepAcrossScenes();
    phone.Add<PhoneClock>();

    Java::Register("com.brasko.pushserviceforvessel.PushState",
                   {{"isNotificationEnable", &AreAllowed},
                    {"SetNotification", &Permissions::OpenSettings},
                    {"SetNotificationByDialog",
                     [](Text title, Text message, Text cancel, Text go) {
                         // Only the second button does something; cancelling just closes the
                         // prompt.
                         Engine::SystemPrompt::Show(
                             {title, message, {{cancel, nullptr}, {go, &Permissions::OpenSettings}}});
                     }},
                    {"JumpStartManager", [] {}}});
    // The flags and keys are there to fit the call and are ignored; Bind runs whatever they say.
    Java::Register("com.brasko.pushserviceforvessel.PushServiceManager",
                   {{"Init", [](const Java::Object& handler, bool /*fcm*/, bool /*vivo*/, bool /*huawei*/,
                                Text /*xiaomiId*/, Text /*xiaomiKey*/, Text /*meizuId*/, Text /*meizuKey*/,
                                Text /*oppoKey*/, Text /*oppoSecret*/, bool /*mix*/, bool /*debug*/,
                                bool /*hms*/) { Bind(handler); }},
                    {"GetVersion", [] { return "1.0"; }}});
    // The wishes for repeating and for sound are ignored, so a reminder is shown once.
    Java::Register("com.brasko.localnotification.BKNotificationManager",
                   {{"Init", &Reminders::Init},
                    {"SetMainVesselActivityName", [](Text) {}},
                    {"addLocalNotification",
                     [](int seconds, int /*repeat*/, Text title, Text message, bool /*sound*/,
                        Text /*soundPath*/, int tag) { Reminders::Add(seconds, title, message, tag); }},
                    {"removeLocalNotification", &Reminders::Remove},
                    {"removeAllLocalNotifications", &Reminders::RemoveAll},
                    {"loadAllSavedTags", &Reminders::Tags},
                    {"onResume", [] {}},
                    {"onPause", [] {}},
                    {"onDestroy", &Reminders::Forget}});
}

}  // namespace Notifications
