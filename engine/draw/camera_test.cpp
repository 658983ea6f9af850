#include "engine/draw/camera.h"

#include <GLES3/gl3.h>
#include <gtest/gtest.h>

#include "engine/device/screen.h"
#include "engine/draw/material_step.h"
#include "engine/draw/painter.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/scene/world.h"

using namespace Engine;

namespace {

struct CameraTest : testing::Test {
    CameraTest() {
        camera.target = Asset::Make<RenderTexture>(40, 20);
        camera.orthographicSize = 1;
        camera.Place().localPosition = {0, 0, -10};
    }
    SpriteRenderer& AddSquare(Pixel pixel, Vector3 place) {
        auto texture = Asset::Make<Texture>(10, 10);
        texture->SetPixels(std::vector<Pixel>(100, pixel));
        auto& renderer = SceneObject::Create("square").Add<SpriteRenderer>();
        renderer.sprite = Sprite::Of(*texture);
        renderer.sprite->pixelsPerUnit = 10;
        renderer.Place().localPosition = place;
        return renderer;
    }
    Pixel Shown(int x, int y) {
        camera.Render();
        return camera.target->At(x, y);
    }
    static constexpr Pixel red{255, 0, 0, 255}, blue{0, 0, 255, 255};

    World world;
    Camera& camera = SceneObject::Create("camera").Add<Camera>();
};

}  // namespace

TEST_F(CameraTest, ShowsSpritesWhereTheyStandByLayerOrderAndDistance) {
    auto& near = AddSquare(red, {1, 0, 0});
    auto& far = AddSquare(blue, {1, 0, 1});
    EXPECT_EQ(Shown(30, 10), red);
    EXPECT_EQ(Shown(10, 10).a, 0);
    far.sortingOrder = 1;
    EXPECT_EQ(Shown(30, 10), blue);
    near.Owner().layer = 3;
    camera.layers = 1u << 3;
    EXPECT_EQ(Shown(30, 10), red);
    camera.farthest = 5;
    EXPECT_EQ(Shown(30, 10).a, 0);
}

TEST_F(CameraTest, LeadsFromTheWorldToTheScreenAndBack) {
    for (bool orthographic : {true, false}) {
        camera.orthographic = orthographic;
        camera.Place().SetLocalAngles({0, 30, 0});
        Vector3 point{0.5f, -0.25f, 3};
        Vector3 back = camera.ScreenToWorld(camera.WorldToScreen(point));
        EXPECT_NEAR((back - point).Length(), 0, 1e-4);
        Vector3 seen = camera.WorldToScreen(point);
        Ray ray = camera.ScreenRay({seen.x, seen.y});
        EXPECT_NEAR((point - ray.origin).Cross(ray.direction).Length(), 0, 1e-3);
    }
}

namespace {

// Turns the colours round, as often as it stands beside the camera.
MaterialStep& AddTurn(Camera& camera) {
    auto& step = camera.Owner().Add<MaterialStep>();
    step.material = Material::Of(Asset::Make<Shader>("void main() { shown = Picture(point).gbra; }", "turn"));
    return step;
}

Pixel OnScreen(int x, int y) {
    DrawList list;
    Camera::DrawAll(list);
    Painter painter;
    painter.Paint(list, 40, 20);
    return painter.Picture()->At(x, y);
}

}  // namespace

TEST_F(CameraTest, LeadsItsPictureThroughSteps) {
    AddSquare(red, {1, 0, 0});
    camera.background = {0, 0, 0, 1};
    auto& first = AddTurn(camera);
    EXPECT_EQ(Shown(30, 10), blue);
    AddTurn(camera);
    constexpr Pixel green{0, 255, 0, 255};
    EXPECT_EQ(Shown(30, 10), green);
    first.material = nullptr;  // Nothing to do for it.
    EXPECT_EQ(Shown(30, 10), blue);

    Screen::SetSize(40, 20);
    DrawList list;
    Camera::DrawAll(list);
    EXPECT_FALSE(list.Target()) << "the widgets come next";
    camera.target = nullptr;
    auto& above = SceneObject::Create("above").Add<Camera>();
    above.depth = 1;
    above.orthographicSize = 1;
    above.Place().localPosition = {1, 0, -10};  // Shows the square on the left, over what the steps made.
    EXPECT_EQ(OnScreen(30, 10), blue);
    EXPECT_EQ(OnScreen(10, 10), (Pixel{0, 0, 0, 255}));
    EXPECT_EQ(OnScreen(20, 10), red);
    Screen::SetSize(0, 0);
}

TEST_F(CameraTest, FillsTheScreenBehindEverything) {
    Screen::SetSize(40, 20);
    camera.target = nullptr;
    auto& above = SceneObject::Create("above").Add<Camera>();
    above.depth = 1;
    above.background = {1, 0, 0, 1};
    EXPECT_EQ(OnScreen(1, 1), (Pixel{0, 0, 0, 255}));
    camera.background = {0, 1, 0, 0.2f};
    EXPECT_EQ(OnScreen(1, 1), (Pixel{0, 51, 0, 255}));
    Screen::SetSize(0, 0);
}

TEST_F(CameraTest, RunsCommandListsBetweenWhatIsOpaqueAndTheRest) {
    auto& floor = AddSquare(blue, {0, 0, 0});
    floor.Material()->opaque = true;
    auto& cat = AddSquare(red, {0.5f, 0, 0});
    cat.sortingOrder = -1;

    // The cat's shape, as a texture for the one who draws the floor once more.
    auto white = Material::Of(Asset::Make<Shader>("void main() { shown = vec4(1); }", "white"));
    auto shadow =
        Material::Of(Asset::Make<Shader>("uniform sampler2D _Cat; void main() { shown = vec4(0, "
                                         "texture(_Cat, gl_FragCoord.xy / _TargetSize).r, 0, 1); }",
                                         "shadow"));
    auto commands = std::make_shared<CommandList>();
    commands->GetTemporary("cat", 40, 20, RenderTexture::Format::Single);
    commands->SetTarget("cat");
    commands->ClearTarget({0, 0, 0, 1});
    commands->DrawRenderer(cat, white);
    commands->SetCameraTarget();
    commands->SetGlobalTexture("_Cat", "cat");
    commands->DrawRenderer(floor, shadow);
    commands->ReleaseTemporary("cat");
    camera.AddCommandList(CameraPoint::AfterOpaque, commands);
    EXPECT_EQ(Shown(16, 10), (Pixel{0, 0, 0, 255}));
    EXPECT_EQ(Shown(24, 10), red);
    cat.color.a = 0;
    EXPECT_EQ(Shown(24, 10), (Pixel{0, 255, 0, 255}));
    commands->Clear();
    EXPECT_EQ(Shown(24, 10), blue);
    EXPECT_EQ(glGetError(), 0u);
}
