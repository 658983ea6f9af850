/*
 * Runs the startup components in a small scene and checks what a player or the kit would notice.
 * The fixture sets up the content, a log capture and a screen whose canvas hangs under "Root",
 * where the code looks for it. Time passes only through screen.Step(), so a test has to step
 * before it expects OnStart, routines or fades to have done their work. State kept outside the
 * scene, such as preferences and the language, carries over within a test, and some tests build on
 * that.
 */
#include <gmock/gmock.h>

#include "engine/assets/resources.h"
#include "engine/base/settings.h"
#include "engine/device/application.h"
#include "engine/device/preferences.h"
#include "engine/draw/camera.h"
#include "engine/scene/animator.h"
#include "frame/base/game_constant.h"
#include "frame/base/game_manager.h"
#include "frame/platform/ip_locator.h"
#include "game/net/network_mgr.h"
#include "game/startup/init_tip.h"
#include "game/startup/kq_interface.h"
#include "game/startup/launch_adapter.h"
#include "game/startup/launch_tip.h"
#include "game/startup/loading.h"
#include "game/startup/loading_ani_controller.h"
#include "game/startup/login_tips_canvas_ctrl.h"
#include "game/startup/splash.h"
#include "kit/social/customer_service/net_customer_service.h"
#include "native/device/device_classes.h"
#include "presentation/language/language_item_base.h"
#include "script/lua_manager.h"
#include "script/lua_utility.h"
#include "tests/support/game_content.h"
#include "tests/support/log_capture.h"
#include "tests/support/set_up.h"
#include "tests/support/test_screen.h"

using namespace DAvevorizi;
using Engine::Application;
using Engine::Preferences;
using Engine::SceneObject;
using testing::Contains;
using testing::ElementsAre;

namespace {

// The login scene's canvases, with what the app itself carries.
class StartupTest : public testing::Test {
protected:
    // Runs once for the whole suite: templates can only name component classes that are
    // registered, and the hooks are needed before a GameManager is made.
    static void SetUpTestSuite() {
        GameConstant::RegisterAsset();
        // game_startup registers InitTip, LaunchAdapter and Splash again, so registering a class
        // twice has to stay allowed.
        Engine::ComponentClass::Register<Engine::Animator, InitTip, LanguageTextItem, LaunchAdapter,
                                         Splash>();
        SetUp::kit_ui();
        SetUp::game_startup();
    }

    StartupTest() {
        // Set before a test asks for a text, because the expected texts are English.
        Engine::Settings::Set("device.language", "English");
        Java::RegisterDeviceClasses();
        // Opening a scene gives one bare object with the scene's name, so loading "Login" needs
        // none of its content.
        screen.world.openScene = [](const std::string& name) {
            return Engine::Asset::Make<Engine::Template>(std::make_unique<SceneObject>(name));
        };
        screen.world.sceneList = {"splash", "Login"};
        auto& root = SceneObject::Create("Root");
        // LaunchTip::Open searches for "Root/Canvas", so the canvas must hang below this object.
        screen.canvas.SetParent(&root);
    }
    // The language is shared by the whole process, and one test switches it to "ja".
    ~StartupTest() override { LanguageMgr::Forget(); }

    // Adding the component is enough to run the hooks that game_startup stored.
    static GameManager& MakeRoot() { return SceneObject::Create("GameManager").Add<GameManager>(); }

    // Members are built in this order and destroyed in reverse, so the content is there before the
    // screen and outlasts it.
    GameContent content;
    LogCapture log;
    TestScreen screen;
};

}  // namespace

TEST_F(StartupTest, TheSplashTakesLongerTheFirstTime) {
    // The second pass relies on the counter that the first one left in the preferences. The times
    // are 0.1 + 0.5 + 1.5 + 0.5 for the first launch and 0.1 + 0.5 for the next.
    for (auto [launch, seconds] : {std::pair{1, 2.6f}, {2, 0.6f}}) {
        screen.world.LoadScene("splash");
        // The second pass begins with "Login" still active. If "splash" weren't open by now, the
        // loop below would end at once with 0 seconds.
        screen.Step();
        // The extra picture starts inactive and is shown by the sequence on the first launch only.
        // voiceBG refers to it by its name.
        auto pictures =
            Engine::Template::Read(R"({"name": "Pictures", "FadeGroup": {}, "Splash": {"voiceBG": "Voice"},
            "children": [{"name": "Voice", "active": false, "Image": {}}]})",
                                   "test", {});
        pictures->Root().Clone();

        float waited = 0;
        // Each step counts as 0.02 seconds. The limit of 5 ends the loop when the login never
        // comes, and the check of the time then fails.
        for (; screen.world.ActiveScene().name != "Login" && waited < 5; waited += 0.02f) screen.Step();
        EXPECT_NEAR(waited, seconds, 0.1f);
        EXPECT_EQ(Preferences::GetInt("#SplashOpenCount"), launch);
    }
}

TEST_F(StartupTest, TheRootSetsUpTheAppAndHoldsItsSpeed) {
    GameManager& manager = MakeRoot();
    EXPECT_THAT(log.Texts(), Contains("当前语言 english"));
    EXPECT_EQ(Engine::Screen::sleepTimeout, Engine::Screen::neverSleep);
    // This fixed answer comes from KQInterface, which shows that InstallServices has handed it to
    // the kit.
    EXPECT_EQ(BKPublic::PubInterfaceMgr::Instance()->GetPubInterface()->GetUploadName(), "k2r41");
    EXPECT_TRUE(BKPublic::Customer::NetCustomerService::sendLogs);

    manager.SetGameSpeed(2);
    // Two pauses and one resume: pauses aren't counted, and the speed from before them, 2, comes
    // back.
    manager.PauseGame();
    manager.PauseGame();
    EXPECT_EQ(screen.world.time.scale, 0);
    manager.ResumeGame();
    EXPECT_EQ(screen.world.time.scale, 2);
    // A speed below zero has to end up as a pause.
    manager.SetGameSpeed(-3);
    EXPECT_TRUE(manager.IsGamePaused());
    manager.ResetNormalGameSpeed();
    EXPECT_TRUE(manager.IsNormalGameSpeed());

    // Raises the engine's signal by hand to see that the manager listens.
    screen.world.lowMemory();
    EXPECT_THAT(log.Texts(), Contains("Low memory reported..."));
}

TEST_F(StartupTest, ADialogDoesWhatItsButtonsWereTold) {
    std::vector<std::string> done;
    auto dialog = LaunchTip::Open();
    // Open finds a dialog again by the path "Root/Canvas/Tip", so the clone gets that name here.
    dialog->Owner().SetName("Tip");
    dialog->SetText("New version");
    dialog->SetBtnLeft("Later", [&] { done.push_back("left"); });
    dialog->SetBtnRight("Now", [&] { done.push_back("right"); });
    // OnStart binds the buttons, and it needs a frame. Clicks before this step would reach no
    // action.
    screen.Step();
    EXPECT_EQ(LaunchTip::Open(), dialog) << "an open one serves again";

    auto click = [&](const char* path) { screen.Click(dialog->Owner().Need<SceneObject>(path)); };
    click("Buttons/ButtonLeft");
    click("Buttons/ButtonRight");
    // No close action was set, so this click must add nothing to the list, nor quit the app as the
    // template's own binding would.
    click("Buttons/ButtonClose");
    EXPECT_THAT(done, ElementsAre("left", "right"));
    EXPECT_FALSE(dialog->Owner().Need<SceneObject>("Buttons/ButtonCenter").Active());
    EXPECT_FALSE(Application::QuitWanted());
    // SetText removed the label's language item, so a change of language must leave the text
    // alone.
    LanguageMgr::SetCurrentLanguage("ja");
    EXPECT_EQ(dialog->Owner().Need<Engine::Label>("Tips/TipText").Text(), "New version");

    // The object is held by its own reference, since the one to the component is of no use after
    // DestroySelf.
    Engine::Ref<SceneObject> object = &dialog->Owner();
    dialog->DestroySelf();
    screen.Step();
    // The handler is still bound to the button, but its component is gone, so the click must do
    // nothing.
    screen.Click(object->Need<SceneObject>("Buttons/ButtonClose"));
    EXPECT_FALSE(Application::QuitWanted());
    dialog = LaunchTip::Open();
    // The object stayed in the scene and is used again, with a new component on it.
    EXPECT_EQ(&dialog->Owner(), object.Get());

    dialog->Close();
    EXPECT_FALSE(dialog->Owner().Active());
    // Close switched the object off, and Open must then make a new dialog rather than hand back
    // the closed one.
    EXPECT_NE(LaunchTip::Open(), dialog);
}

TEST_F(StartupTest, AFailedSaveLeavesTheServerAndTellsThePlayerInAnyScene) {
    screen.canvas.SetParent(nullptr);  // Only the login scene has one in "Root".
    auto& network = SceneObject::Create("Network").Add<NetworkMgr>();
    network.Init();
    Engine::ReplaceFile(Application::PersistentFolder() / "blocked", "a file where a folder is needed");
    // Two failures in a row, to check at the end that the canvas still has a single dialog.
    for (int save = 0; save < 2; ++save)
        EXPECT_ANY_THROW(LuaUtility::SaveData("blocked/save", "nine lives", "secret"));
    // The dialog waits 0.1 seconds before it appears, which these steps outlast.
    for (int frame = 0; frame < 10; ++frame) screen.Step();
    EXPECT_FALSE(network.GetNetClientInstance());
    auto dialog = screen.world.FindAny<LaunchTip>();
    EXPECT_THAT(dialog->Owner().Need<Engine::Label>("Tips/TipText").Text(),
                testing::HasSubstr("could not be saved"));
    // The player can't dismiss it, so the close button must be hidden.
    EXPECT_FALSE(dialog->btn_close()->Owner().Active());
    EXPECT_EQ(dialog->Owner().Parent()->ChildCount(), 1);
}

TEST_F(StartupTest, ATipOnAFailedFirstStartOnlyQuits) {
    auto made = Engine::Resources::Load<Engine::Template>("Tip/Prefab/Tip");
    // Cloned without a LaunchTip, so nothing clears the template's bindings, and its center button
    // still quits.
    SceneObject& tip = made->Root().Clone(&screen.canvas);
    screen.Step();
    EXPECT_THAT(tip.Need<Engine::Label>("Tips/TipText").Text(), testing::HasSubstr("could not be installed"));
    screen.Click(tip.Need<SceneObject>("Buttons/ButtonCenter"));
    EXPECT_TRUE(Application::QuitWanted());
}

TEST_F(StartupTest, TheBarGrowsStepByStepAndJumpsBack) {
    auto tips = LoadingTip::Parse(Engine::ReadFile("content/bundles/UI_Launch_Tips/Tips.json").value());
    auto text = Engine::ReadFile("content/bundles/UI_Launch_Prefab/Launch.Template.json").value();
    // LaunchAdapter looks up this camera as it is created, so it has to exist before a panel with
    // that component is shown. A size of 3 is its base height, which leaves the top and bottom
    // anchors alone.
    SceneObject::Create("Camera", &*SceneObject::Find("Root")).Add<Engine::Camera>().orthographicSize = 3;
    // Assets that the template names are taken from the app's own resources, by name and wanted
    // type.
    SceneObject& launch = screen.Show(text, [](const std::string& name, std::string_view wanted, auto) {
        return Engine::Resources::Find(name, {wanted});
    });
    auto& loading = launch.Need<SceneObject>("Loading").Add<Loading>();
    loading.tips = tips;

    loading.Refresh(0.5f);
    // The routine draws its first step before it waits for a frame, so the bar has moved without a
    // step of the screen.
    EXPECT_FLOAT_EQ(loading.CurProgress(), 0.05f);
    // Nine more steps of 0.05 bring it from 0.05 to 0.5.
    for (int frame = 0; frame < 9; ++frame) screen.Step();
    EXPECT_FLOAT_EQ(loading.CurProgress(), 0.5f);
    // The scale is a hundred times the progress.
    EXPECT_FLOAT_EQ(launch.Need<SceneObject>("Loading/Progress/effects/ProgressBar").transform.localScale.x,
                    50);
    // A lower value is drawn at once, without a frame in between.
    loading.Refresh(0.2f);
    EXPECT_FLOAT_EQ(loading.CurProgress(), 0.2f);
    // Values below 0 are clamped.
    loading.Refresh(-1);
    EXPECT_EQ(loading.CurProgress(), 0);

    loading.RefreshVersion("1.0.6", 12);
    // Both words and the space behind each come from the language table; the code adds just the
    // space after the app's version.
    EXPECT_EQ(launch.Need<Engine::Label>("Loading/Tips/Version").Text(), "Version 1.0.6 content 12");

    auto& tip = launch.Need<Engine::Label>("Loading/Tips/GameTip");
    auto& ground = launch.Need<SceneObject>("Loading/Tips/TipsBG");
    // OnStart began the repeated refresh during the frames above, so a tip is there without a call
    // from the test.
    EXPECT_NE(tip.Text(), "");
    // The panel shares this object, so the change reaches it. No level is stored yet, and the
    // default of 0 is below 5.
    tips->GameTipsOpen = 5;
    loading.RefreshGameTip();
    EXPECT_EQ(tip.Text(), "");
    EXPECT_FALSE(ground.Active());
    Preferences::SetInt("CurLevel", 10);
    // Level 10 opens the second list as well. With the first one empty it is chosen without a
    // draw, so the test doesn't depend on chance.
    tips->GameTips.clear();
    loading.RefreshGameTip();
    EXPECT_EQ(tip.Text(), "Two rockets side by side? Try to swap them.");
}

TEST_F(StartupTest, ThePanelMayLackAnyPart) {
    // The object has no children at all, so each lookup by path finds nothing.
    auto& loading = SceneObject::Create("Loading").Add<Loading>();
    // Both levels are 0 and both lists empty, so the tips count as open but there is none to pick.
    loading.tips = std::make_shared<LoadingTip>();
    loading.Refresh(0.5f);
    loading.Owner().SetActive(false);
    // On an inactive object the bar can't grow, so the value has to be there right after the call.
    loading.Refresh(0.6f);
    loading.RefreshTip("updating");
    loading.RefreshVersion("1.0.6", 12);
    loading.RefreshGameTip();
    EXPECT_EQ(loading.CurProgress(), 0.6f);
}

TEST_F(StartupTest, DamagedTipsAreLogged) {
    MakeRoot();
    // Empty text gives null without a log line, so the line expected below stems from the broken
    // text.
    EXPECT_FALSE(LoadingTip::Parse(""));
    EXPECT_FALSE(LoadingTip::Parse("{"));
    EXPECT_THAT(log.Texts(), Contains(testing::StartsWith("Parse loading tips fail. ")));
}

TEST_F(StartupTest, PanelsFitTheScreen) {
    struct Case {
        int width, height;
        float camera, left, bottom;
    };
    // At 1024 x 768 the camera sees a width of 4 against 5.336, a share of 0.2504, half of it at
    // each side: 0.1252. The base size changes nothing, and the last case has a camera lower than
    // 3, which moves the top and bottom instead.
    for (auto [width, height, camera, left, bottom] : {Case{2340, 1080, 3, 0.1091f, 0},
                                                       {1024, 768, 3, 0.1252f, 0},
                                                       {1366, 768, 3, 0, 0},
                                                       {1366, 768, 2.4f, 0, 0.1f}}) {
        Engine::Screen::SetSize(width, height);
        SceneObject& eye = SceneObject::Create("Camera", &*SceneObject::Find("Root"));
        eye.Add<Engine::Camera>().orthographicSize = camera;
        // Only "loading" is set, so the adapter also has to cope with a login panel that is null.
        SceneObject& panel =
            screen.Show(R"({"name": "Panel", "LaunchAdapter": {"loading": "Loading"}, "LayoutRect": {},
            "children": [{"name": "Loading", "LayoutRect": {"anchorMin": [0, 0], "anchorMax": [1, 1]}}]})");
        auto& rect = panel.Need<Engine::LayoutRect>("Loading");
        EXPECT_NEAR(rect.AnchorMin().x, left, 1e-4f);
        // The panel shrinks around its middle, so the right side moves in as far as the left.
        EXPECT_NEAR(rect.AnchorMax().x, 1 - left, 1e-4f);
        EXPECT_NEAR(rect.AnchorMin().y, bottom, 1e-4f);
        // Removed at once, or the next case could find this camera under the same path.
        eye.DestroyNow();
    }
}

TEST_F(StartupTest, LegalNoticesAreForTheMainlandOnly) {
    // The locator's cache reads this preference. A network error counts as unknown, which sends
    // the component into its wait.
    Preferences::SetInt("IP_LOCATION_RESULT", static_cast<int>(IPLocator::Result::NET_ERROR));
    SceneObject::Create("IPLocator").Add<IPLocator>();
    SceneObject& notices = SceneObject::Create("Notices");
    notices.Add<LoginTipsCanvasCtrl>();
    screen.Step();
    EXPECT_TRUE(notices.Active()) << "nobody knows yet";
    // The waiting routine reads the cache again each frame, so changing the preference is enough
    // to end it.
    Preferences::SetInt("IP_LOCATION_RESULT", static_cast<int>(IPLocator::Result::TAIWAN));
    screen.Step();
    EXPECT_FALSE(notices.Active());
}

TEST_F(StartupTest, TheGameAnswersItsKitFromTheScripts) {
    KQInterface game;
    // Without a script state GetLan must use the language table and not ask IsOverseas, which
    // would throw.
    EXPECT_EQ(game.GetLan("ok"), LanguageMgr::GetValue("ok"));
    EXPECT_THROW(game.GetGameGate(), Engine::NullReferenceError) << "no scripts run";

    // Makes the Main.lua written below the one that runs.
    Engine::Settings::Set("scripts.loose", true);
    // The numbers have fractions to check that they are cut to whole ones: 12.9 to 12 and 77.5 to
    // 77. LoginManager lacks IsOnlineLogin on purpose of the check further down.
    Engine::ReplaceFile(Application::PersistentFolder() / "Android/Lua/Main.lua", R"(
        GameManager = {GetGate = function() return 'r41' end, IsOverseas = function() return false end,
                       GetServer = function() return {bsid = 12.9} end}
        ArchiveManager = {GetPlayerID = function() return 77.5 end}
        LoginManager = {IsOfflineLogin = function() return false end, isConnected = function() return online end}
        online = true
        function OnLevelWasLoaded() end
        function OnApplicationPause() end
        function Main() end)");
    auto& scripts = SceneObject::Create("LuaManager").Add<LuaManager>();
    scripts.Init();
    EXPECT_EQ(game.GetGameGate(), "r41");
    EXPECT_EQ(game.GetGSID(), 12);
    EXPECT_EQ(game.GetRoleID(), 77);
    // Needs both answers: no offline login, and a connection.
    EXPECT_FALSE(game.IsOffline());
    EXPECT_EQ(game.GetLan("ok"), "ok") << "texts of the mainland are their own translation";
    // The scripts run, but have no IsOnlineLogin, which must throw just as having no scripts does.
    EXPECT_THROW(game.IsLoginSuccess(), Engine::NullReferenceError);
    EXPECT_THROW(game.GetGameID(), Engine::NotImplementedError);
    scripts.Destroy();
}
