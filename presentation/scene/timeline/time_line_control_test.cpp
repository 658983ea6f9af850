/*
 * Runs a small timeline from a bundle, through TimeLineControl alone, and checks both the bindings
 * and the order in which the scripts are told of a clip.
 */
#include <gmock/gmock.h>

#include "engine/scene/world.h"
#include "presentation/scene/timeline/time_line_control.h"
#include "tests/support/installed_bundles.h"
#include "tests/support/log_capture.h"
#include "tests/support/test_app.h"

using Control = TimeLineControl;
using Engine::SceneObject;

namespace SetUp {
void presentation_scene();
}

// The order matters: the component classes and the asset kind are registered before the bundle is
// read, and InitTimeLine comes before the timeline that is really played.
TEST(TimeLine, PlaysFromABundleAndTellsTheScripts) {
    SetUp::presentation_scene();
    TestApp app;
    Engine::World world;
    LogCapture log;
    Engine::Settings::Set("packs", Engine::Json::Object{{"key", "a key"}, {"fill", "#"}});
    InstallBundle("Scenes", {{"CommonAsset", "note", "{}"}, {"TimelineAsset", "hello", R"({"tracks": [
        {"name": "Cat"}, {"name": "Dog"}, {"name": "Playable Track",
         "clips": [{"name": "meow", "playable": "note", "start": 0.1, "length": 0.2}]}, {"name": "Bird"}]})"}});
    InstallManifest({});
    DAvevorizi::ResourceMgr::Instance()->InitManifest();

    Control::ChangeTimelineAsset("Scenes", "hello");
    Control::OnPlay();
    Control::DestroyTimeLine();
    Control::ChangeTimelineAsset("Scenes", "hello");
    EXPECT_EQ(log.Texts(Engine::LogKind::Warning).size(), 1u) << "nobody plays it";
    world.Step(0.1f);
    Control::InitTimeLine();
    EXPECT_TRUE(SceneObject::Find("TimeLineManager"));
    Control::ChangeTimelineAsset("Scenes", "hello");
    auto& dog = SceneObject::Create("Dog");
    Control::CreateObject("Dog", dog);
    // No track is called Fish, so the object gets an Animator but no binding, and GetObject finds
    // nothing.
    Control::CreateObject("Fish", SceneObject::Create("Fish"));
    EXPECT_EQ(&Control::GetObject("Dog")->Owner(), &dog);
    EXPECT_FALSE(Control::GetObject("Fish"));
    auto others = Control::GetObjectExceptKey("Cat");
    // Of the four tracks, Cat is excluded by name and "Playable Track" by its fixed name. Dog and
    // Bird remain, in track order; nothing was bound to Bird, so its entry is null.
    ASSERT_EQ(others.size(), 2u);
    EXPECT_EQ(&others[0]->Owner(), &dog);
    EXPECT_FALSE(others[1]);

    std::string told;
    Control::OnStartCallBack = [&](const Control::Playable&) { told += "start "; };
    Control::OnBehaviourPlayCallBack = [&](const Control::Playable& clip, const Engine::FrameInfo&) {
        told += clip->name + ' ';
    };
    Control::OnStopCallBack = [&](const Control::Playable&) { told += "stop"; };
    Control::OnPlay();
    // Six steps make 0.6 seconds, well past the clip's end at 0.1 + 0.2 = 0.3.
    for (int i = 0; i < 6; ++i) world.Step(0.1f);
    EXPECT_EQ(told, "start meow stop");
    // The callbacks are static and refer to the local string told, so they must be emptied before
    // it goes.
    Control::OnStartCallBack = Control::OnStopCallBack = nullptr;
    Control::OnBehaviourPlayCallBack = nullptr;
}
