/*
 * Tries out the effect pool, the helper that hangs effects on a model and the delayed start, with
 * a bundle whose one template is "Stars". Time is moved by hand through world.Step, so delays and
 * lifetimes can be counted in steps.
 */
#include <gmock/gmock.h>

#include "engine/scene/world.h"
#include "presentation/effects/pool/effect_delay.h"
#include "presentation/effects/pool/effect_helper.h"
#include "tests/support/framework_log.h"
#include "tests/support/installed_bundles.h"
#include "tests/support/log_capture.h"
#include "tests/support/test_app.h"

using namespace DAvevorizi;
using VudurAdari::EffectDelay;

namespace {

struct Effects : testing::Test {
    // The members below are built before this body runs, so the app and the world stand when the
    // classes are registered. The bundle and manifest are installed before InitManifest is called.
    Effects() {
        Engine::ComponentClass::Register<EffectDelay, EffectHelper, Engine::ParticleSystem>();
        Engine::Settings::Set("packs", Engine::Json::Object{{"key", "a key"}, {"fill", "#"}});
        InstallBundle("Effects_prefab", {{"Template", "Stars", R"({"name": "Stars"})"}});
        InstallManifest({});
        ResourceMgr::Instance()->InitManifest();
    }

    TestApp app;
    Engine::World world;
    FrameworkLog frameworkLog;
    LogCapture log;
};

}  // namespace

TEST_F(Effects, AreLentOutAgain) {
    EXPECT_FALSE(EffectManager::LoadEffect(""));
    EXPECT_FALSE(EffectManager::LoadEffect("Moons"));
    auto first = EffectManager::LoadEffect("Stars"), second = EffectManager::LoadEffect("Stars");
    ASSERT_TRUE(second);
    EffectManager::FreeEffect("Stars", first);
    // The second one comes back last, so it lies on top of the stack and is lent first, even after
    // a change of scene.
    EffectManager::FreeEffect("Stars", second);
    EXPECT_FALSE(first->Active());
    world.LoadScene("nowhere");
    EXPECT_EQ(EffectManager::LoadEffect("Stars"), second) << "the last one that came back";
    // This was the one still waiting, so the next loan has to drop it and load the template again.
    first->DestroyNow();
    auto third = EffectManager::LoadEffect("Stars");
    ASSERT_TRUE(third);
    EffectManager::FreeEffect("Stars", third);
    // The first return took it off the lent list. The pool still holds a reference to it, which
    // the next loan must pass over.
    EffectManager::FreeEffect("Stars", third);  // Once too often, so it goes.
    world.Step(0.1f);
    EXPECT_FALSE(third);
    auto fourth = EffectManager::LoadEffect("Stars");
    ASSERT_TRUE(fourth);
    // It is marked but not yet gone when it comes back, so Get has to check for doomed effects,
    // not just empty references.
    fourth->Destroy();
    EffectManager::FreeEffect("Stars", fourth);
    EXPECT_FALSE(EffectManager::LoadEffect("Stars")->Doomed());
}

TEST_F(Effects, HangOnTheNodesOfTheirAnimation) {
    // Of the places 0, 9, 1 and 2, the 9 is outside the list and 1 wants a node "Tail" that the
    // cat lacks, so only 0 and 2 get an effect. The empty second entry for 5 shows that the first
    // one counts.
    auto& cat = *Engine::Template::Read(R"({"name": "Cat", "children": [{"name": "Head"}], "EffectHelper": {
        "datas": [{"name": "Head/Shine", "effectName": "Stars", "activeInCreate": true, "localPosition": [1, 2, 3]},
                  {"name": "Tail/Shine", "effectName": "Stars"},
                  {"name": "Dust", "effectName": "Stars"}],
        "hashWithIndexs": [{"animHash": 5, "indexs": [0, 9, 1, 2]}, {"animHash": 5, "indexs": []}]}})",
                                        "cat", {})
                     ->Root()
                     .Clone()
                     .Get<EffectHelper>();
    cat.CreateEffect(4);
    cat.CreateEffect(5);
    auto shine = cat.Owner().Child("Head/Shine");
    ASSERT_TRUE(shine);
    EXPECT_TRUE(shine->ActiveSelf());
    EXPECT_EQ(shine->transform.localPosition.y, 2);
    EXPECT_FALSE(cat.Owner().Child("Dust")->ActiveSelf());
    cat.CreateEffect(5);
    EXPECT_EQ(cat.Owner().Child("Head")->ChildCount(), 1u);
    cat.DestroyEffect(5);
    EXPECT_EQ(cat.Owner().ChildCount(), 1u);
    // It is back under the pool's inactive root, not destroyed.
    EXPECT_FALSE(shine->Active());

    cat.CreateEffect(5);
    cat.Owner().Child("Head/Shine")->DestroyNow();
    cat.CreateEffect(5);
    EXPECT_TRUE(cat.Owner().Child("Head/Shine")) << "one that was destroyed is replaced";
}

TEST_F(Effects, BeginAfterTheirDelay) {
    auto& effect = Engine::Template::Read(R"({"name": "Effect", "EffectDelay": {"delay": 0.25}, "children": [
        {"name": "Sparks", "ParticleSystem": {"rate": 20, "lifetime": 0.5, "duration": 9}}]})",
                                          "effect", {})
                       ->Root()
                       .Clone();
    auto delay = effect.Get<EffectDelay>();
    auto sparks = effect.Child("Sparks")->Get<Engine::ParticleSystem>();
    auto pass = [&](int tenths) {
        for (; tenths > 0; --tenths) world.Step(0.1f);
    };
    pass(5);
    EXPECT_FALSE(sparks->IsPlaying()) << "only when it is told";
    // There are no animators here, so only the wait can keep it from being finished.
    EXPECT_TRUE(delay->IsFinished());
    delay->PlayEffect();
    // The routine runs up to its first wait at once, so isWaiting is set already.
    EXPECT_FALSE(delay->IsFinished());
    pass(1);
    EXPECT_FALSE(sparks->IsPlaying());
    // After one step 0.1 of the 0.25 seconds have passed; these 14 bring it to 1.5, long enough
    // for the number of particles to settle at 20 * 0.5 = 10.
    pass(14);
    EXPECT_TRUE(sparks->IsPlaying());
    EXPECT_NEAR(sparks->Count(), 10, 2);
    delay->StopEffect();
    pass(2);
    EXPECT_GT(sparks->Count(), 0) << "what flies, flies on";
    // Together with the two steps before, 0.7 seconds have passed, more than the lifetime of 0.5.
    pass(5);
    EXPECT_EQ(sparks->Count(), 0);
}
