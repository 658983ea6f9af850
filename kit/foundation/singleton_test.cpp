/*
 * Tests the two singleton bases: a plain object that is made again after it was destroyed, and a
 * component that survives a scene change and tolerates no second one. Counters in the helper types
 * record the Init and UnInit calls.
 */
#include "kit/foundation/singleton.h"

#include <gtest/gtest.h>

#include "kit/foundation/mono_singleton.h"

using namespace BKPublic;

namespace {

struct Counter : Singleton<Counter> {
    static inline int inits = 0, ends = 0;
    void Init() override {
        ++inits;
        // Works only because CreateInstance stores the pointer before it calls Init; otherwise
        // this call would make another object.
        EXPECT_EQ(Instance().get(), this);
    }
    void UnInit() override { ++ends; }
};

struct Module : MonoSingleton<Module> {
    int inits = 0;
    void Init() override { ++inits; }
};

}  // namespace

TEST(Singleton, LivesFromItsFirstUseUntilItIsDestroyed) {
    // Nothing exists yet, so UnInit must not run.
    Counter::DestroyInstance();
    EXPECT_EQ(Counter::ends, 0);
    auto first = Counter::Instance();
    EXPECT_EQ(Counter::Instance(), first);
    EXPECT_EQ(Counter::inits, 1);
    Counter::DestroyInstance();
    EXPECT_FALSE(Counter::HasInstance());
    // `first` keeps the old object alive, so the new one cannot have the same address.
    EXPECT_NE(Counter::Instance(), first);
    EXPECT_EQ(Counter::inits, 2);
}

TEST(MonoSingleton, MakesAnObjectOfItsNameThatOutlivesScenes) {
    Engine::World world;
    auto module = Module::Instance();
    EXPECT_EQ(module->Owner().Name(), "Module");
    EXPECT_EQ(module->inits, 1);
    world.openScene = [](const std::string& name) {
        return Engine::Asset::Make<Engine::Template>(std::make_unique<Engine::SceneObject>(name));
    };
    world.LoadScene("next");
    world.Step(0);
    EXPECT_EQ(Module::Instance(), module);
    Module::DestroyInstance();
    EXPECT_FALSE(Module::HasInstance());
    world.Step(0);
    EXPECT_FALSE(module);
}

TEST(MonoSingleton, TakesTheOneOfTheSceneAndRemovesASecond) {
    Engine::World world;
    auto& placed = Engine::SceneObject::Create("placed").Add<Module>();
    EXPECT_EQ(Module::Instance().Get(), &placed);
    Engine::Ref second = Engine::SceneObject::Create("second");
    second->Add<Module>();
    world.Step(0);
    // The whole scene object goes, not just its component.
    EXPECT_FALSE(second);
    EXPECT_EQ(Module::Instance().Get(), &placed);
}
