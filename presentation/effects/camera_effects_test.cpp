/*
 * Draws small scenes and reads single pixels back to check greying, darkness around a spot, and
 * shadows. Two tests follow the operator's word, first into the Login scene and then through the
 * save from one start to the next. The shader keyword and the clock are shared by the whole
 * process, so a test that changes them has to leave them as they were.
 */
#include <gmock/gmock.h>

#include "engine/assets/scenes.h"
#include "engine/base/clock.h"
#include "kit/net/net_grey_screen.h"
#include "presentation/effects/dark_night.h"
#include "presentation/effects/grey_camera_before_login.h"
#include "presentation/effects/grey_screen_mgr.h"
#include "presentation/effects/pro_shadow.h"
#include "tests/support/effects_stage.h"

using namespace Engine;
using namespace BKPublic;

namespace {

constexpr Pixel red{255, 0, 0, 255}, white{255, 255, 255, 255};

struct CameraEffects : testing::Test {
    EffectsStage stage;
    TestScreen& screen = stage.screen;
};

bool KeywordOn() { return Shader::Global().Keyword("UGUI_GRAY"); }
// Black has three equal parts too, so without the last condition an empty picture would pass as
// grey.
bool IsGrey(Pixel pixel) { return pixel.r == pixel.g && pixel.g == pixel.b && pixel.r > 0; }

}  // namespace

TEST_F(CameraEffects, GreysTheCamerasPictureAndTheWidgetsAboveIt) {
    stage.AddSquare(red);
    screen.Show(R"({"LayoutRect": {"size": [100, 100], "anchorMin": [0, 0], "anchorMax": [0, 0]},
                    "Image": {"color": "#ff0000"}})");
    auto& grey = stage.camera.Owner().Add<GreyScreen>();
    grey.curShader = Shader::Find("R41/Grey");
    // Amounts are held between 0 and 1, so -3 becomes 0 and 7 becomes 1, and even 0.01 switches
    // the keyword on. The closing 0 leaves the colours plain for the pixels checked next.
    for (auto [amount, kept] : {std::pair{-3.0f, 0.0f}, {7, 1}, {0.01f, 0.01f}, {0, 0}}) {
        grey.SetGreyAmount(amount);
        EXPECT_EQ(grey.greyScaleAmount, kept);
        EXPECT_EQ(KeywordOn(), kept > 0);
    }
    screen.Step();
    // The first pixel belongs to the square that the camera draws, the second to the widget in the
    // lower left corner. They are greyed in different ways, so both are checked.
    EXPECT_EQ(stage.At(100, 50), red);
    EXPECT_EQ(stage.At(2, 2), red);
    grey.SetGreyAmount(1);
    EXPECT_TRUE(IsGrey(stage.At(100, 50)));
    EXPECT_TRUE(IsGrey(stage.At(2, 2)));
    grey.SetGreyAmount(0);
}

TEST_F(CameraEffects, FollowTheOperatorsWordInTheLoginScene) {
    for (auto setUp : {SetUp::kit_ui, SetUp::presentation_language, SetUp::game_startup}) setUp();
    ServeScenes(screen.world);
    screen.world.LoadScene("Login");
    screen.Step();
    auto camera = SceneObject::Find("Root/Camera");
    auto grey = camera->Get<GreyScreen>();
    // NetAction carries no value, so the status has to be set before it is called.
    auto hear = [](int status) {
        GreyScreenCache::status = status;
        NetGreyScreen::Instance()->NetAction();
    };
    EXPECT_FALSE(KeywordOn());
    hear(1);
    EXPECT_EQ(grey->greyScaleAmount, 1);
    EXPECT_TRUE(KeywordOn());
    hear(0);
    EXPECT_FALSE(KeywordOn());

    // The grey has to be on again, or the camera's end would have nothing to undo.
    hear(1);
    camera->Need<GreyCameraBeforeLogin>("").IsReverWhenDestory = true;
    camera->Destroy();
    screen.Step();
    EXPECT_FALSE(KeywordOn());
    // The camera's listener has to be gone as well, or the next answer would call into a destroyed
    // object.
    EXPECT_FALSE(NetGreyScreen::Instance()->NetAction);
}

TEST_F(CameraEffects, RememberTheOperatorsWordForThreeDays) {
    struct Case {
        const char *status, *since;
        int wanted;
    };
    // Three days are 259,200 seconds. Seen from 1,000,000, a word from 740,801 is one second
    // younger than that and still counts, while one from 740,800 is just too old.
    Clock::Set(Clock::Time(std::chrono::seconds(1'000'000)));
    auto grey = GreyScreenMgr::Instance();
    grey->UseCacheToSetGrey();
    EXPECT_EQ(GreyScreenMgr::IgreyStatus(), 0);
    grey->CreateSaveFile();
    for (auto [status, since, wanted] : {Case{"1", "740801", 1},
                                         {"1", "740800", 0},
                                         {"1", "", 1},
                                         {"0", "900000", 0},
                                         {"cat", "900000", 0}}) {
        GreyScreenCache::Save("GreyStatus", status);
        GreyScreenCache::Save("GreyTime", since);
        grey->UseCacheToSetGrey();
        EXPECT_EQ(GreyScreenMgr::IgreyStatus(), wanted) << status << ' ' << since;
        // The second call reads what the first one left in the save, and has to come to the same
        // result.
        grey->UseCacheToSetGrey();
        EXPECT_EQ(GreyScreenMgr::IgreyStatus(), wanted) << "at the next start";
    }
    // The status is static and would reach the tests that run later.
    GreyScreenMgr::SetIgreyStatus(0);
    Clock::Set({});
}

TEST_F(CameraEffects, DarkenAllButASpotThatFollowsAnObjectOrStays) {
    auto& ground = stage.AddSquare(white);
    // The ground fills the view, so a dark pixel can only come from the effect.
    ground.Place().localScale = {10, 10, 1};
    auto& cat = SceneObject::Create("cat");
    cat.transform.localPosition = {1, 0, 0};
    auto& night = stage.camera.Owner().Add<DarkNight>();
    night.SetCharacterTrans(cat);
    screen.Step();
    // The cat stands right of the middle, three quarters across the picture, which is pixel 150.
    // Pixel 50 lies at one quarter, well outside a spot of size 0.2.
    EXPECT_EQ(stage.At(150, 50), white);
    EXPECT_EQ(stage.At(50, 50), (Pixel{0, 0, 0, 255}));
    EXPECT_FLOAT_EQ(night.posX, 0.75f);

    // Without this, the next picture would move the spot back to the cat.
    night.SetPositionState(true);
    night.SetPosition(0.25f, 0.5f);
    EXPECT_EQ(stage.At(50, 50), white);
    EXPECT_EQ(stage.At(150, 50), (Pixel{0, 0, 0, 255}));
}

TEST_F(CameraEffects, ThrowAShadowOfSomeThingsOnOthers) {
    auto& ground = stage.AddSquare(white, {0, 0, 1});
    ground.Place().localScale = {10, 10, 1};
    ground.Material()->opaque = true;
    auto& cat = stage.AddSquare(red);
    // The light comes from the left, so the shadow falls to the right of the cat.
    auto& light = stage.Make(R"({"ProShadow": {
        "orthographicSize": 3, "intensity": 100, "camShadowShader": "Shaders/R41/Shadow/Caster",
        "blurShader": "Shaders/R41/Shadow/Blur", "proShadowShader": "Shaders/R41/Shadow/Receiver"}})");
    light.transform.localPosition = {-2, 0, -2};
    // The light now looks along x and z alike, so its ray through a cat at (0, 0, 0) meets the
    // ground, 1 further back, at x = 1. That is near pixel 150, clear of the cat itself.
    light.transform.SetLocalAngles({0, 45, 0});
    auto& shadow = light.Need<ProShadow>("");
    shadow.AddMeshRender(cat);
    shadow.AddMeshRender(ground);
    // What is added twice has to be popped twice: after one pop the cat is still in the list.
    shadow.AddMeshRender(cat);
    shadow.PopMeshRender(ground);
    shadow.PopMeshRender(cat);
    EXPECT_EQ(shadow.proRenderers, std::vector<Ref<Renderer>>{cat});
    shadow.recRenderers = {ground};
    screen.Step();
    EXPECT_EQ(stage.At(100, 50), red);
    // The shadow is looked for right of the cat, and the ground on its left has to stay bright.
    EXPECT_LT(stage.At(145, 50).r, 100);
    EXPECT_GT(stage.At(50, 50).r, 240);
    shadow.SetEnabled(false);
    EXPECT_EQ(stage.At(145, 50), white);
}
