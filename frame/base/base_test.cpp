#include <gmock/gmock.h>

#include "engine/base/settings.h"
#include "engine/device/application.h"
#include "frame/base/event_manager.h"
#include "frame/base/singleton.h"
#include "tests/support/log_capture.h"
#include "tests/support/temp_folder.h"

using namespace DAvevorizi;
using Engine::SceneObject;
using Engine::World;
using testing::ElementsAre;

namespace {

struct Keeper : MonoSingleton<Keeper> {};

struct Counter : Singleton<Counter> {
    static inline int made = 0, destroyed = 0;
    int number = 0;
    void Init() override {
        number = ++made;
        EXPECT_EQ(Instance().get(), this);
    }
    void Destroy() override { ++destroyed; }
};

struct Meow : GameEventArgs {
    explicit Meow(int id) : id(id) {}
    int Id() const override { return id; }
    int id;
};
using Pool = EventPool<Meow>;

}  // namespace

TEST(MonoSingleton, KeepsTheFirstAndRemovesLaterOnes) {
    World world;
    EXPECT_FALSE(Keeper::Instance());
    Keeper& first = SceneObject::Create("first").Add<Keeper>();
    SceneObject::Create("second").Add<Keeper>();
    world.Step(0.02f);
    EXPECT_EQ(Keeper::Instance().Get(), &first);
    EXPECT_FALSE(SceneObject::Find("second"));

    world.Quit();
    EXPECT_EQ(Keeper::Instance().Get(), &first);  // Found in the scene again.
    first.Owner().DestroyNow();
    EXPECT_FALSE(Keeper::Instance());
}

TEST(MonoSingleton, MayBeFoundBeforeItIsCreated) {
    World world;
    struct Early : Engine::Component {
        void OnCreated() override { EXPECT_TRUE(Keeper::Instance()); }
    };
    SceneObject& object = SceneObject::Create("both");
    object.SetActive(false);
    object.Add<Early>();
    object.Add<Keeper>();
    object.SetActive(true);
    world.Step(0.02f);
    EXPECT_TRUE(SceneObject::Find("both"));
}

TEST(Singleton, IsMadeOnFirstUseAndAgainAfterItsEnd) {
    EXPECT_EQ(Counter::Instance()->number, 1);
    EXPECT_EQ(Counter::Instance()->number, 1);
    Counter::DestroyInstance();
    Counter::DestroyInstance();
    EXPECT_EQ(Counter::destroyed, 1);
    EXPECT_EQ(Counter::Instance()->number, 2);
}

TEST(Log, WritesThroughItsHelper) {
    World world;
    TempFolder storage;
    Engine::Application::SetUp(storage.Path(), "");
    Engine::Settings::Set("log.key", "0123456789abcdef0123456789abcdef");
    LogCapture log;
    Log::Error("{0} and {1}", 1);
    Log::SetLogHelper(std::make_shared<DefaultLogHelper>());
    Log::Debug("abc");
    Log::Warning("careful");
    Log::Error("error {0}", 7);
    Log::Fatal("the end");
    EXPECT_THAT(log.Texts(), ElementsAre("<color=#888888>abc</color>", "careful", "error 7"));
    EXPECT_EQ(log.Lines()[1].kind, Engine::LogKind::Warning);
    Log::SetLogHelper(nullptr);
}

TEST(EventPool, HandlesQueuedEventsInOrder) {
    Pool pool(EventPoolMode::AllowNoHandler);
    std::vector<int> heard;
    pool.SetDefaultHandler([&](const auto&, Meow& e) { heard.push_back(-e.id); });
    pool.AddEventListener(1, [&](const auto&, Meow& e) {
        heard.push_back(e.id);
        if (heard.size() == 1) pool.DispatchEvent(nullptr, std::make_shared<Meow>(2));
    });
    pool.DispatchEvent(nullptr, std::make_shared<Meow>(1));
    EXPECT_EQ(pool.Count(), 1);
    pool.Update(0, 0);
    EXPECT_THAT(heard, ElementsAre(1, -2));
    pool.DispatchEventNow(nullptr, std::make_shared<Meow>(1));
    EXPECT_THAT(heard, ElementsAre(1, -2, 1));
    pool.DispatchEvent(nullptr, std::make_shared<Meow>(1));
    pool.Shutdown();
    pool.Update(0, 0);
    EXPECT_EQ(heard.size(), 3u);
}

TEST(EventPool, AllowsWhatItsModeSays) {
    LogCapture log;
    static int calls;
    calls = 0;
    Pool::Handler one = +[](const Pool::Sender&, Meow&) { ++calls; };
    Pool::Handler two = +[](const Pool::Sender&, Meow&) { calls += 10; };
    auto callsWith = [&](EventPoolMode mode) {
        Pool pool(mode);
        calls = 0;
        for (const auto& handler : {one, two, one}) pool.AddEventListener(7, handler);
        pool.DispatchEventNow(nullptr, std::make_shared<Meow>(7));
        pool.RemoveEventListener(7, one);
        pool.DispatchEventNow(nullptr, std::make_shared<Meow>(7));
        return calls;
    };
    using enum EventPoolMode;
    EXPECT_EQ(callsWith(Default), 1);
    EXPECT_THAT(log.Texts(),
                ElementsAre("Event '7' not allow multi handler.", "Event '7' not allow multi handler.",
                            "Event '7' not allow no handler."));
    log.Clear();
    EXPECT_EQ(callsWith(AllowMultiHandler), 21);
    EXPECT_THAT(log.Texts(), ElementsAre("Event '7' not allow duplicate handler."));
    EXPECT_EQ(callsWith(AllowMultiHandler | AllowDuplicateHandler), 23);
}

TEST(EventManager, HandlesEventsOnceAFrame) {
    World world;
    EventManager& events = SceneObject::Create("events").Add<EventManager>();
    int heard = 0;
    events.AddEventListener(3, [&](const auto&, GameEventArgs&) { ++heard; });
    events.DispatchEvent(events, std::make_shared<Meow>(3));
    EXPECT_EQ(heard, 0);
    world.Step(0.02f);
    EXPECT_EQ(heard, 1);
}
