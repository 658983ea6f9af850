/*
 * Drives the camera components through a simulated phone: settings stand in for the gyroscope, the
 * permission answer and the cameras, and each screen step lets the components run. Movements are
 * compared with values worked out by hand, pictures by the colour of one pixel. Routines that open
 * a camera need several steps before their result can be seen.
 */
#include <gtest/gtest.h>

#include <set>

#include "engine/base/settings.h"
#include "engine/device/gyroscope.h"
#include "engine/input/input.h"
#include "presentation/scene/cameras/gyro_camera_controller.h"
#include "presentation/scene/cameras/out_side_camera.h"
#include "presentation/scene/cameras/roll_camera.h"
#include "presentation/scene/cameras/roll_camera_manager.h"
#include "presentation/scene/cameras/web_camera_background.h"
#include "tests/support/test_app.h"
#include "tests/support/test_screen.h"

using namespace Engine;

namespace {

void ExpectNear(Vector3 a, Vector3 b) {
    EXPECT_LT((a - b).Length(), 1e-4f) << a.x << ' ' << a.y << ' ' << a.z;
}

struct Cameras : testing::Test {
    // The switch is static, so a test that leaves it on would affect the next one.
    ~Cameras() override { Gyroscope::enabled = false; }

    // A phone whose main camera sees two pictures by turns, and is built in on its side.
    void AddPhoneCamera() {
        // Only the pixel at 0, 0 is painted, red 100 in one file and 200 in the other. A test
        // reads that pixel to tell which picture is showing.
        auto picture = Asset::Make<Texture>(4, 2);
        for (std::uint8_t red : {100, 200}) {
            picture->Set(0, 0, {red, 0, 0, 255});
            app.storage.Write("garden/" + std::to_string(red) + ".png", picture->EncodePng());
        }
        const Json camera = Json::Object{
            {"name", "Back"}, {"pictures", (app.storage.Path() / "garden").string()}, {"rotation", 90}};
        Settings::Set("device.cameras", Json::Array{camera});
    }
    RawImage& AddImage() { return screen.Show(R"({"LayoutRect": {}, "RawImage": {}})").Need<RawImage>(""); }

    TestApp app;
    TestScreen screen;
};

}  // namespace

// The rate about y moves x: 0.5 * 0.3 = 0.15. The rate about x moves y, but 3 is first cut to 1,
// which gives 0.3. After ten steps x would be at 1.5 and y at 3, so both stop at the bound of 1.
TEST_F(Cameras, DriftWithinTheirBoundsAsThePhoneTurns) {
    auto& camera = SceneObject::Create("camera").Add<RollCamera>();
    camera.maxX = camera.maxY = 1;
    Settings::Set("device.gyroscope.rate", Json::Array{3, 0.5, 0});
    screen.Step();
    ExpectNear(camera.Place().localPosition, {0, 0, 0});
    camera.OnStartRoll();
    screen.Step();
    ExpectNear(camera.Place().localPosition, {0.15f, 0.3f, 0});
    for (int i = 0; i < 9; ++i) screen.Step();
    ExpectNear(camera.Place().localPosition, {1, 1, 0});
    camera.OnStopRoll();
    EXPECT_FALSE(Gyroscope::enabled);
}

TEST_F(Cameras, SeeTheSceneAsIfThroughThePhone) {
    auto& camera = SceneObject::Create("camera").Add<GyroCameraController>();
    screen.Step();
    ExpectNear(camera.Place().Forward(), {0, -1, 0});
    const float half = std::sqrt(0.5f);  // The phone is held upright.
    // A quarter turn about x. Converted for the scene, it cancels the quarter turn that makes a
    // flat phone look down, so the camera looks straight ahead.
    Settings::Set("device.gyroscope.attitude", Json::Array{half, 0, 0, half});
    screen.Step();
    ExpectNear(camera.Place().Forward(), {0, 0, 1});
    ExpectNear(camera.Place().Up(), {0, 1, 0});
}

TEST_F(Cameras, LetAFingerMoveTheCatAndBringItBack) {
    SceneObject& panel = AddImage().Owner();
    auto& parent = SceneObject::Create("CatParent");
    auto& cat = SceneObject::Create("cat", &parent);
    auto& manager = SceneObject::Create("manager").Add<RollCameraManager>();
    manager.Place().localPosition = {10, 5, 3};
    manager.CatTrans = cat;
    manager.TargetPoint = SceneObject::Create("target");
    manager.TargetPoint->transform.localPosition = {0, 0, 3};
    manager.touchPanel = panel;
    // The first step runs OnStart, which hooks up the panel, and sets the step time that the drag
    // is multiplied by.
    screen.Step(0.1f);
    for (auto type : {TouchEventType::Begin, TouchEventType::Draging, TouchEventType::End})
        panel.Need<TouchEvent>("").onTouchEvent(type, {20, 40});
    // Only the middle event moves the cat: {20, 40} * 0.1 * 0.5 = {1, 2}, taken away from x and z.
    ExpectNear(cat.transform.localPosition, {-1, 0, -2});
    manager.ReSetCatPos();
    // The parent goes 2 below the target at 0, 0, 3. The manager stands 10 along x from it, so the
    // yaw is 90 degrees and the parent faces +x.
    ExpectNear(cat.transform.Position(), {0, -2, 3});
    ExpectNear(parent.transform.Forward(), {1, 0, 0});
}

TEST_F(Cameras, ShowWhatThePhonesCameraSees) {
    RawImage& image = AddImage();
    auto& background = image.Owner().Add<WebCameraBackground>();
    auto start = [&] {
        background.Owner().Send("StartCamera");  // As a button of the scene does.
        // Asking for leave and opening the camera take more than one frame.
        for (int i = 0; i < 3; ++i) screen.Step();
    };
    auto answer = [](const char* answer) {
        Settings::Set("device.permissions", Json::Object{{"android.permission.CAMERA", answer}});
    };
    AddPhoneCamera();
    answer("refuse");
    start();
    EXPECT_FALSE(image.Texture()) << "the player doesn't want it";
    answer("allow");
    Settings::Set("device.cameras", Json::Array{});
    start();
    EXPECT_FALSE(image.Texture()) << "the phone has none";
    AddPhoneCamera();
    start();
    auto first = image.Texture();
    ASSERT_TRUE(first);
    std::set<int> seen;
    for (int i = 0; i < 10; ++i) {
        screen.Step();
        seen.insert(first->At(0, 0).r);
    }
    EXPECT_EQ(seen, (std::set{100, 200}));
    // The camera is built in at 90 degrees, so the image turns back by as much: -90, read as 270.
    EXPECT_NEAR(background.Place().LocalAngles().z, 270, 1e-3);
    EXPECT_EQ(image.Frame().Size(), (Vector2{750, 1334}));
    start();
    EXPECT_FALSE(first) << "the earlier picture ends";
    EXPECT_TRUE(image.Texture());
}

TEST_F(Cameras, StartWithATouchAndPauseWithTheSecondButton) {
    // OutSideCamera does nothing in a frame without an Input, so one must exist before the press.
    Input input(screen.world);
    SetUp::presentation_scene();
    AddPhoneCamera();
    auto& picture = screen
                        .Show(R"({"OutSideCamera": {"oImageTrans": "Picture"},
                                    "children": [{"name": "Picture", "RawImage": {}}]})")
                        .Need<RawImage>("Picture");
    input.pointer.Press();
    for (int i = 0; i < 3; ++i) screen.Step();
    // The cast shows that the image holds the camera's own texture, whose playing can then be
    // followed.
    auto film = picture.Texture().As<CaptureTexture>();
    ASSERT_TRUE(film && film->Playing());
    input.pointer.Press(PointerButton::Right);
    screen.Step();
    EXPECT_FALSE(film->Playing());
}
