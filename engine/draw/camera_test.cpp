#include "engine/draw/camera.h"

#include <gtest/gtest.h>

#include "engine/draw/sprite_renderer.h"
#include "engine/scene/world.h"

using namespace Engine;

namespace {

struct CameraTest : testing::Test {
    CameraTest() {
        camera.target = Asset::Make<Texture>(40, 20);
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
