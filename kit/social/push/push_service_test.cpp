/*
 * Tests push messages, local reminders and the permission together with the emulated phone
 * classes, not with mocks of the Java calls. The fixture registers those classes, and Start runs a
 * game start and collects tokens and messages in news. Prompts stand for what the player sees, and
 * a clock set by hand lets reminders fall due without waiting.
 */
#include "kit/social/push/push_service.h"

#include <gmock/gmock.h>

#include "engine/base/clock.h"
#include "engine/base/settings.h"
#include "engine/device/system_prompt.h"
#include "engine/scene/world.h"
#include "native/bridge/phone_thread.h"
#include "native/device/device_classes.h"
#include "native/social/notifications.h"
#include "tests/support/log_capture.h"
#include "tests/support/test_app.h"

using namespace BKPublic::PushService;
using Engine::SystemPrompt;
using testing::ElementsAre;

namespace {

struct PushTest : testing::Test, TestApp {
    PushTest() {
        SystemPrompt::changed = [] {};
        Java::RegisterDeviceClasses();
        Notifications::Register();
    }
    ~PushTest() override {
        SystemPrompt::CloseAll();
        SystemPrompt::changed = nullptr;
        Engine::Clock::Set({});
    }
    // May be called repeatedly, as a game start would be. The phone's thread is finished before
    // the frame, so that what it has posted can be delivered in that step.
    void Start(const PushParam& param = {}) {
        push = PushService::Instance();
        push->OnAppStart([this](std::string token) { news.push_back(token); },
                         [this](std::string title, std::string text, std::int64_t date, bool silent) {
                             news.push_back(title + text + std::to_string(date) + (silent ? " silent" : ""));
                         },
                         nullptr, param);
        Java::PhoneThread::Finish();
        world.Step(0.01f);
    }

    LogCapture log;
    Engine::World world;
    Engine::Ref<PushService> push;
    std::vector<std::string> news;
};

}  // namespace

// Two starts give one token, because the second finds the service bound. The message with two
// parts instead of four ends as a logged exception and adds nothing to news, which leaves two
// entries.
TEST_F(PushTest, TellsTheTokenOnceAndEachMessage) {
    Start();
    Start();
    Engine::World::PostMessage("PushService", "OnReceiveCommonMessageEvent", "Tuna_+_ is ready _+_7_+_False");
    Engine::World::PostMessage("PushService", "OnReceiveCommonMessageEvent", "Tuna_+_7");
    world.Step(0.01f);
    ASSERT_EQ(news.size(), 2u);
    EXPECT_THAT(news[0], testing::StartsWith("push-"));
    EXPECT_EQ(news[1], "Tuna is ready 7");
    EXPECT_EQ(log.Texts(Engine::LogKind::Exception).size(), 1u);
}

// Both reminders are due after 60 seconds. Stepping the world doesn't move the clock, so nothing
// shows until it is set two minutes ahead, and then only the one that wasn't cancelled.
TEST_F(PushTest, RemindsWhenTheTimeHasComeEvenLater) {
    auto now = Engine::Clock::Now();
    Engine::Clock::Set(now);
    push = PushService::Instance();
    EXPECT_EQ(push->RegisterLocalNotification("Cats", "are hungry", 60, true), 1);
    EXPECT_EQ(push->RegisterLocalNotification("Cats", "are asleep", 60, true), 2);
    EXPECT_EQ(push->RegisterLocalNotification("Cats", "", -1, true), PushService::TimeError);
    push->CancelLocalNotification(2);
    EXPECT_THAT(*push->GetAllScheduledTags(), ElementsAre(1));
    world.Step(2);
    EXPECT_TRUE(SystemPrompt::Open().empty());
    Engine::Clock::Set(now + std::chrono::minutes(2));
    world.Step(2);
    world.Step(2);
    ASSERT_EQ(SystemPrompt::Open().size(), 1u);
    EXPECT_EQ(SystemPrompt::Open()[0].message, "are hungry");
    EXPECT_TRUE(push->GetAllScheduledTags()->empty());
    world.Quit();
    // The refused call took no tag, so 3 follows 2. OnQuit has reset the initialisation, and this
    // call performs it again.
    EXPECT_EQ(push->RegisterLocalNotification("Cats", "miss you", 60, true), 3)
        << "told by a script that quits";
}

// Goes from refusal to consent: the first start opens the settings, the second stays quiet, and
// nothing is bound until the player allows it.
TEST_F(PushTest, AsksForThePermissionAndHearsHowThePlayerDecided) {
    Engine::Settings::Set("device.permissions",
                          Engine::Json::Object{{"android.permission.POST_NOTIFICATIONS", "never"}});
    Start();
    ASSERT_EQ(SystemPrompt::Open().size(), 1u) << "the settings";
    SystemPrompt::Press("Close");
    Start();
    EXPECT_TRUE(SystemPrompt::Open().empty()) << "only at the first start";
    EXPECT_TRUE(news.empty());
    EXPECT_EQ(push->RegisterLocalNotification("", "", 1, true), PushService::ServiceOff);

    std::vector<bool> told;
    push->SetPushState(true, [&](bool allowed) { told.push_back(allowed); });
    SystemPrompt::Press("android.permission.POST_NOTIFICATIONS");
    // The handler hears the decision only when the game regains focus.
    world.Focus(true);
    EXPECT_THAT(told, ElementsAre(true));
    Start();
    // The one entry is the token: this start is the first that finds the permission and binds.
    EXPECT_EQ(news.size(), 1u);
}
