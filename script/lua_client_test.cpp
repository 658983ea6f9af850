/*
 * Tests the script client through LuaManager, from finding the scripts to shutting them down. The
 * fixture sets up a temporary folder, a log capture and a world. A test typically writes scripts
 * into the folder, calls Start, steps the world and then asks the scripts themselves, through
 * CallHook, what they saw.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/assets/asset_kinds.h"
#include "engine/assets/bundle_writer.h"
#include "engine/assets/resources.h"
#include "engine/assets/text_asset.h"
#include "engine/base/settings.h"
#include "engine/device/application.h"
#include "frame/packs/aes_fast.h"
#include "frame/packs/bundle_name.h"
#include "script/lua/class.h"
#include "script/lua_manager.h"
#include "tests/support/log_capture.h"
#include "tests/support/temp_folder.h"

using namespace Engine;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class LuaClientTest : public testing::Test {
protected:
    LuaClientTest() {
        Settings::Load("settings/host");
        // Has to follow Load, because loading the host settings again takes the switch back, as
        // the first test relies on.
        Settings::Set("scripts.loose", true);
        Application::SetUp(storage.Path(), storage.Path());
        DAvevorizi::Log::SetLogHelper(std::make_shared<DAvevorizi::DefaultLogHelper>());
        // A scene is just an object with its name, so the tests need no scene files.
        world.openScene = [](const std::string& name) {
            return Asset::Make<Template>(std::make_unique<SceneObject>(name));
        };
        // The order matters: Match has index 1, which the scripts receive as their level.
        world.sceneList = {"Login", "Match"};
    }
    ~LuaClientTest() override {
        Settings::Clear();
        DAvevorizi::Log::SetLogHelper(nullptr);
    }

    void Loose(const std::string& name, const std::string& text) {
        // Must be the same folder as LuaFileLoader's m_LooseFolder.
        ReplaceFile(Application::PersistentFolder() / "Android/Lua" / name, text);
    }
    DAvevorizi::LuaManager& Start() {
        auto& manager = SceneObject::Create("LuaManager").Add<DAvevorizi::LuaManager>();
        // Main.lua and its Main run within Init, so their errors come out of Start.
        manager.Init();
        return manager;
    }
    // The fallback stands both for an absent state and for scripts that define no Logged.
    static std::string Logged() { return LuaClient::CallHook<std::string>("Logged").value_or("no scripts"); }

    // Members are destroyed in reverse, so the world goes while the log and the folder still
    // exist.
    TempFolder storage;
    LogCapture log;
    World world;
};

// The hooks note their calls in one list, which shows their order. The quit hook appends to a file
// instead, because its result is read after the state is gone. Running it twice would leave
// "quitquit".
constexpr const char* mainScript = R"(
    local log = {}
    function Log(...) log[#log + 1] = table.concat({...}, ' ') end
    function Logged() return table.concat(log, ', ') end
    function Main() Log 'main' end
    function OnLevelWasLoaded(index) Log('level', index) end
    function OnApplicationPause(paused) Log('pause', tostring(paused)) end
    function OnApplicationQuit() quits = (quits or 0) + 1 io.open(quitFile, 'a'):write('quit'):close() end
    UpdateBeat:Add(function(step, unscaled) Log('update', step, unscaled) end)
    LateUpdateBeat:Add(function() Log 'late' end)
    FixedUpdateBeat:Add(function(step) Log 'fixed' end))";

}  // namespace

TEST_F(LuaClientTest, RunsLooseScriptsOnlyWhereTheyAreWanted) {
    Loose("Main.lua", mainScript);
    // Loading turns loose files off again, so the Main.lua just written is not found and Logged
    // stays undefined.
    Settings::Load("settings/host");  // As the game ships.
    EXPECT_ANY_THROW(Start());
    EXPECT_EQ(Logged(), "no scripts");
}

TEST_F(LuaClientTest, RunsTheScriptsFromTheirStartToTheirEnd) {
    Loose("Main.lua", mainScript + ("\nquitFile = '" + (storage / "quit").string() + "'"));
    EXPECT_EQ(LuaClient::GetMainState(), nullptr);
    // This scene opens before the client exists, so the log holds no level line for it.
    world.LoadScene("Login");
    world.Step(0);
    auto& manager = Start();
    EXPECT_EQ(Logged(), "main");

    // Half of 0.0625 is 0.03125, the scaled step; the beat gets the unscaled one as well. Both are
    // exact in binary, so their text is predictable.
    world.time.scale = 0.5f;
    world.Step(0.0625f);
    EXPECT_EQ(Logged(), "main, fixed, update 0.03125 0.0625, late");
    LuaClient::CallHook<std::string>("Nothing");
    EXPECT_THAT(log.Texts(), Contains("Lua function Nothing not exists"));

    // The manager has to outlive the change of scene to hear of the new level.
    manager.Owner().KeepAcrossScenes();
    world.LoadScene("Match");
    world.Pause(true);
    world.Step(0);
    // The pause is noted first although the scene was requested earlier, because the change waits
    // for the next step.
    EXPECT_THAT(Logged(), HasSubstr("late, pause true, level 1"));

    world.Quit();
    EXPECT_EQ(LuaClient::GetMainState(), nullptr);
    // Quit has already run Destroy. This runs it again, and the file must still hold a single
    // "quit".
    manager.Owner().DestroyNow();
    EXPECT_EQ(storage.Read("quit"), "quit");
}

// Places scripts so that the result shows which source won. The packed View and List set no
// variables, so taking either would spoil the joined text, while the packed Main.lua is the one
// that has to run.
TEST_F(LuaClientTest, FindsScriptsLooseBuiltInOrPacked) {
    AssetKinds::Register("TextAsset", [](std::string_view bytes, const std::string&, const AssetFinder&) {
        return Asset::Make<TextAsset>(bytes);
    });
    BundleWriter packed("lua"), builtIn("resources");
    // Packed names are in the form that Read builds: lower case, "_" for "/" and ".bytes" at the
    // end.
    for (auto name : {"main.lua.bytes", "ui_shop_view.lua.bytes", "ui_shop_list.lua.bytes"})
        packed.Add("TextAsset", name,
                   "require 'UI.Shop.View' require 'UI.Shop.List' require 'UI.Shop.Cat' return 'packed'");
    builtIn.Add("TextAsset", "Lua/UI/Shop/List.lua", "list = 'built in'");
    Loose("UI/Shop/View.lua", "view = 'loose'");
    Application::OpenProject(storage / "project");
    ReplaceFile(Application::DataFolder() / "Lua/UI/Shop/Cat.lua", "cat = 'of the project'");
    // Must be passed over, or this error would come out of Start.
    ReplaceFile(Application::DataFolder() / "Lua/Main.lua", "error 'the game begins'");
    // Folder, hashed name and encryption have to match what InitLuaBundle reads.
    ReplaceFile(Application::PersistentFolder() / "abs" / DAvevorizi::HashedBundleName("lua"),
                DAvevorizi::AesFast::Encrypt(packed.Write(), DAvevorizi::BundleKey()));
    Resources::Open(Bundle::FromMemory(builtIn.Write()));
    Start();
    auto* state = LuaClient::GetMainState();
    state->RunText("function Found() return table.concat({view, list, cat}, ', ') end");
    EXPECT_EQ(LuaClient::CallHook<std::string>("Found"), "loose, built in, of the project");
    // Resources are shared by the whole process, so the next test must not find these.
    Resources::Open(nullptr);
}

// With no bundle and no Main.lua, the bundle's failure is merely logged, and the error thrown
// comes from the search for the script.
TEST_F(LuaClientTest, TellsWhereItLookedForTheMainScript) {
    try {
        Start();
        FAIL();
    } catch (const Lua::ScriptError& error) {
        EXPECT_THAT(error.what(), HasSubstr("cannot open Main.lua: No such file or directory\n\tno file '"));
        EXPECT_THAT(error.what(),
                    HasSubstr("\n\tno file './Resources/Main.lua'\n\tno file '" + storage.Path().string()));
    }
    EXPECT_THAT(log.Texts(), Contains(HasSubstr("Load Lua assetbundles fail: can't read ")));
}

// Start succeeds because the beats are looked up in OnStart, during the first step. The looper
// then throws, which lands in the log, and removes itself.
TEST_F(LuaClientTest, StopsTheClockWithoutItsBeats) {
    Loose("Main.lua", "LateUpdateBeat = nil function Main() end");
    auto& manager = Start();
    world.Step(0.1f);
    EXPECT_THAT(log.Texts(LogKind::Exception), ElementsAre("Lua table LateUpdateBeat not exists"));
    EXPECT_FALSE(manager.Owner().Get<LuaLooper>());
}

// The script destroys the client while it is itself running. Its state must last until "left" is
// returned, though GetMainState gives nothing from then on.
TEST_F(LuaClientTest, LetsAScriptEndTheScripts) {
    Loose("Main.lua", "function Main() end function Leave(client) client:Destroy() return 'left' end");
    auto& manager = Start();
    Lua::Module(*LuaClient::GetMainState())
        .Class<LuaClient>("LuaClient")
        .Method<&LuaClient::Destroy>("Destroy");
    EXPECT_EQ(LuaClient::CallHook<std::string>("Leave", static_cast<LuaClient&>(manager)), "left");
    EXPECT_EQ(LuaClient::GetMainState(), nullptr);
    // Destroy has stopped the looper, so a later frame must pass without running beats.
    world.Step(0.1f);
}
