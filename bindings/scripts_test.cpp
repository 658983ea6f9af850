#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "bindings/contents.h"
#include "engine/audio/audio_listener.h"
#include "engine/audio/audio_source.h"
#include "engine/draw/camera.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/scene/animator.h"
#include "engine/scene/clip_player.h"
#include "engine/scene/nav_agent.h"
#include "frame/base/game_manager.h"
#include "frame/platform/ip_locator.h"
#include "frame/update/review_repairer.h"
#include "frame/update/web_request_mgr.h"
#include "game/net/network_mgr.h"
#include "game/startup/launch_tip.h"
#include "game/startup/loading_ani_controller.h"
#include "native/device/device_classes.h"
#include "presentation/language/language_item_base.h"
#include "script/lua/class.h"
#include "script/lua_binder.h"
#include "script/lua_manager.h"
#include "script/lua_role_animation_event.h"
#include "script/lua_ui_animation_helper.h"
#include "tests/support/fake_game.h"
#include "tests/support/log_capture.h"
#include "tests/support/test_app.h"
#include "tests/support/test_screen.h"

namespace {

std::vector<std::string> Scripts() {
    std::vector<std::string> names;
    for (const auto& file : std::filesystem::directory_iterator("tests/scripts")) names.push_back(file.path().stem());
    std::ranges::sort(names);
    return names;
}

struct InFolder {
    explicit InFolder(const std::filesystem::path& folder) { std::filesystem::current_path(folder); }
    ~InFolder() { std::filesystem::current_path(before); }
    std::filesystem::path before = std::filesystem::current_path();
};

// What a class shows, for the script that tries everything.
std::vector<std::string> Members(Lua::Type* type, bool variables) {
    std::vector<std::string> names;
    for (const auto& member : type->members)
        if (member.isVariable == variables) names.emplace_back(member.name);
    return names;
}

}  // namespace

// Each script of tests/scripts is one test. It runs as a routine, so it may wait for frames to pass.
class Script : public testing::TestWithParam<std::string> {};

TEST_P(Script, RunsToItsEnd) {
    LogCapture log;
    TestApp app;
    TestScreen screen;
    FakeGame game;
    Engine::Settings::Load("settings/host");
    Java::RegisterDeviceClasses();
    using namespace DAvevorizi;
    Engine::ComponentClass::Register<Engine::Animator, Engine::AudioListener, Engine::AudioSource, Engine::Camera,
                                     Engine::ClipPlayer, Engine::NavAgent, Engine::SpriteRenderer>();
    Engine::ComponentClass::Register<GameManager, IPLocator, LanguageTextItem, LaunchTip,
                                     LoadingAniController, LuaRoleAnimationEvent, LuaUIAnimationHelper, NetworkMgr,
                                     ReviewRepairer, WebRequestMgr>();
    SetUp::presentation_effects();
    LuaBinder::contents = Bindings::BindAll;
    app.WriteScript("Main", "function Main() end");
    auto& scripts = Engine::SceneObject::Create("LuaManager");
    scripts.KeepAcrossScenes();
    scripts.Add<DAvevorizi::LuaManager>().Init();
    Lua::State& state = *LuaClient::GetMainState();
    Lua::Module(state).Library("Test").Method<&Members>("Members");

    std::string name = GetParam() + ".lua";
    std::string script = Engine::ReadFile("tests/scripts/" + name).value();
    InFolder folder(app.storage.Path());  // Where scripts may leave files.
    state.RunText("function Test.Script() " + script + "\nend", '@' + name);
    state.RunText(R"(
        Test.result = 'still waiting'
        StartRoutine(function()
            local fine, message = xpcall(Test.Script, debug.traceback)
            Test.result = fine and 'fine' or message
        end))");
    auto result = [&] { return state.FindTable("Test").Get<std::string>("result"); };
    for (int frame = 0; frame < 1000 && result() == "still waiting"; ++frame) screen.Step();
    EXPECT_EQ(result(), "fine");
}

INSTANTIATE_TEST_SUITE_P(All, Script, testing::ValuesIn(Scripts()), [](const auto& test) { return test.param; });
