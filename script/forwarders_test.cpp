/*
 * Tests the components that pass engine events on to scripts or to a callback: animation starts
 * and ends, sounds and scene destruction. The animation tests build a widget and step the world by
 * hand in tenths of a second, then read the log that the callback filled. The last test runs a
 * small Lua script and checks what reached it.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/scene/world.h"
#include "script/lua_role_animation_event.h"
#include "script/lua_ui_animation_helper.h"
#include "script/scene_destroy_notify.h"
#include "tests/support/log_capture.h"

using namespace Engine;
using DAvevorizi::LuaUIAnimationHelper;
using testing::ElementsAre;

namespace {

// Without files: its main script is told here.
class TextClient : public LuaClient {
public:
    // Must be set before Init, as it is run once loading has finished.
    std::string text;

protected:
    void OnLoadFinished() override { mainState->RunText(text); }
};

class AnimationHelperTest : public testing::Test {
protected:
    AnimationHelperTest() {
        // Idle has no clip and comes first; Open and Close last 0.3 seconds each.
        controller->states = {{"Idle", nullptr}};
        for (const char* name : {"Open", "Close"}) {
            auto clip = Asset::Make<AnimationClip>();
            clip->name = name;
            clip->SetLength(0.3f);
            controller->states.push_back({name, clip});
        }
    }
    LuaUIAnimationHelper& Make(std::vector<std::string>& log, bool lazy) {
        auto& object = SceneObject::Create("widget");
        // Kept inactive until the end, so that lazy and the callback are set before the helper is
        // first activated.
        object.SetActive(false);
        object.Add<Animator>().SetController(controller);
        auto& helper = object.Add<LuaUIAnimationHelper>();
        helper.lazy = lazy;
        // Holds the caller's log by reference, so the log has to live as long as the helper can
        // still report.
        helper.onEventNotify = [&log](std::string clip, std::string phase) {
            log.push_back(clip + ' ' + phase);
        };
        object.SetActive(true);
        return helper;
    }
    void Run(int frames) {
        for (int i = 0; i < frames; ++i) world.Step(0.1f);
    }

    World world;
    Ref<AnimatorController> controller = Asset::Make<AnimatorController>();
};

}  // namespace

TEST_F(AnimationHelperTest, TellsStartAndEndOfItsOwnClips) {
    std::vector<std::string> first, second;
    auto& helper = Make(first, false);
    // A second widget with the same controller and clips; its log must stay empty while only the
    // first one plays.
    Make(second, false);
    Run(1);
    helper.Play("Open");
    // Five frames make 0.5 seconds, enough for the 0.3 second clip to end.
    Run(5);
    EXPECT_THAT(first, ElementsAre("Open start", "Open end"));
    EXPECT_TRUE(second.empty());
    helper.RePlay("Open");
    Run(1);
    EXPECT_EQ(first.size(), 3u);
}

TEST_F(AnimationHelperTest, SwitchesALazyAnimatorOffBetweenClips) {
    std::vector<std::string> log;
    auto& helper = Make(log, true);
    auto animator = helper.Owner().Get<Animator>();
    EXPECT_FALSE(animator->Enabled());
    helper.Play("Open");
    // At 0.2 seconds the clip still runs and the animator must be on; three more frames take it
    // past 0.3.
    Run(2);
    EXPECT_TRUE(animator->Enabled());
    Run(3);
    EXPECT_FALSE(animator->Enabled());

    helper.Play("Open");
    // Sends the events by hand, with the end ahead of the start: this early end must not leave the
    // animator off.
    helper.EventNotify("Open@end");
    helper.EventNotify("Open@start");
    Run(1);
    EXPECT_TRUE(animator->Enabled());
    // Even with its object inactive, the end event must switch the animator off.
    helper.Owner().SetActive(false);
    helper.EventNotify("Open@end");
    EXPECT_FALSE(animator->Enabled());
}

TEST_F(AnimationHelperTest, PlaysWhatTheEndOfAClipStarts) {
    std::vector<std::string> log;
    auto& helper = Make(log, true);
    // Replaces the callback from Make and starts Close from within Open's end event. The lazy
    // switch-off after Open must not stop the clip that was just started.
    helper.onEventNotify = [&](std::string clip, std::string phase) {
        log.push_back(clip + ' ' + phase);
        if (log.back() == "Open end") helper.Play("Close");
    };
    helper.Play("Open");
    Run(10);
    EXPECT_THAT(log, ElementsAre("Open start", "Open end", "Close start", "Close end"));
    EXPECT_FALSE(helper.Owner().Get<Animator>()->Enabled());
}

TEST(Forwarders, CallTheScripts) {
    World world;
    auto& client = SceneObject::Create("client").Add<TextClient>();
    // The role's function logs whether self is the role table, which shows that the table is
    // passed along with the sound.
    client.text = R"(log = ''
        function OnSceneDestroy(name) log = log .. name end
        function Log() return log end
        role = {PlayAnimationSound = function(self, sound) log = log .. sound .. tostring(self == role) end})";
    client.Init();
    auto& role = SceneObject::Create("role");
    auto& sounds = role.Add<DAvevorizi::LuaRoleAnimationEvent>();
    // Sent before a table is set, so "early" must not appear in the final log.
    role.Send("PlaySound", "early");
    sounds.SetLuaTable(LuaClient::GetMainState()->FindTable("role"));
    role.Send("PlaySound", "meow");
    role.Add<SceneDestroyNotify>().sceneName = "Match";
    role.DestroyNow();
    // The parts are "meow", "true" for self, and "Match" from the destroyed scene notifier.
    EXPECT_EQ(LuaClient::CallHook<std::string>("Log"), "meowtrueMatch");
}
