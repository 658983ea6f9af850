/*
 * Checks the group and the single light on images whose material has a brightness of 0.7. Time
 * moves only by the steps given here, and the brightness read back from the material tells whether
 * a light is on.
 */
#include <gtest/gtest.h>

#include "presentation/effects/ambilight_group.h"
#include "presentation/effects/ambilight_helper.h"
#include "tests/support/effects_stage.h"

using namespace Engine;

namespace {

struct Ambilight : testing::Test {
    Ambilight() { screen.canvas.Need<Canvas>("").SetReference({}); }

    Image& AddImage(float height) {
        auto& image = screen.Show(R"({"LayoutRect": {}, "Image": {}})").Need<Image>("");
        image.Frame().SetPosition({0, height});
        image.SetMaterial(stage.Of("R41/UI/Ambilight"));
        image.Material()->SetFloat("_Brightness", 0.7f);
        image.Material()->SetFloat("_Interval", 3);
        return image;
    }
    static float Light(const Image& image) { return image.Material()->Float("_Brightness"); }

    EffectsStage stage;
    TestScreen& screen = stage.screen;
};

}  // namespace

TEST_F(Ambilight, LightsAGroupAsTheLineComesDown) {
    // At speed 100 the image at 50 would be due 0.5 seconds before the start, so it lights at
    // once, and the one at -200 is due after 2 seconds.
    Image &first = AddImage(0), &above = AddImage(50), &below = AddImage(-200);
    SceneObject& object = SceneObject::Create("group");
    object.SetActive(false);
    auto& group = object.Add<AmbilightGroup>();
    group.speed = 100;
    group.duration = 4;
    for (Image* image : {&first, &above, &below}) {
        AmbilightItem& item = group.list.emplace_back();
        item.graphic = image;
        item.duration = 0.5f;
    }
    group.list[1].duration = 0;
    object.SetActive(true);
    EXPECT_EQ(Light(first), 0.7f);
    EXPECT_EQ(Light(above), 0.7f);
    EXPECT_EQ(Light(below), 0);
    screen.Step(0.1f);
    EXPECT_EQ(Light(above), 0) << "lit for one frame";
    // 0.4 seconds have passed, less than the 0.5 that the first one stays lit.
    screen.Step(0.3f);
    EXPECT_EQ(Light(first), 0.7f);
    // This leads to 1.9 seconds, just before the lowest one is due.
    for (int i = 0; i < 3; ++i) screen.Step(0.5f);
    EXPECT_EQ(Light(first), 0);
    EXPECT_EQ(Light(below), 0);
    screen.Step(0.2f);
    EXPECT_EQ(Light(below), 0.7f);
    EXPECT_NEAR(below.Material()->Float("_Offset"), Shader::Time(), 1e-4);
    object.SetActive(false);
    EXPECT_EQ(Light(below), 0);

    group.duration = 0;  // Not more than one sweep in a frame.
    object.SetActive(true);
    screen.Step(0.1f);
    EXPECT_EQ(Light(first), 0.7f);
}

TEST_F(Ambilight, LightsOneImageAfterAWhileUnlessItIsBlocked) {
    Image& image = AddImage(0);
    auto shared = image.Material();
    SceneObject& object = image.Owner();
    auto& light = object.Add<AmbilightHelper>();
    EXPECT_EQ(Light(image), 0.7f);
    light.delay = 1;
    auto comeUp = [&] {
        // Each switching on starts the delay of 1 second anew. Half of it passes here, and wait
        // then adds 1.5 seconds.
        object.SetActive(false);
        object.SetActive(true);
        screen.Step(0.5f);
        EXPECT_EQ(Light(image), 0);
    };
    auto wait = [&] {
        for (int i = 0; i < 5; ++i) screen.Step(0.3f);
    };
    comeUp();
    wait();
    EXPECT_EQ(Light(image), 0.7f);
    comeUp();
    // The timer is still running, and its end must not light a blocked image.
    light.BlockLight(true);
    wait();
    EXPECT_EQ(Light(image), 0);
    light.BlockLight(false);
    EXPECT_EQ(Light(image), 0.7f);
    comeUp();
    // Switching off during the delay cancels the light for good.
    object.SetActive(false);
    wait();
    EXPECT_EQ(Light(image), 0);
    // The helper changes a material of its own, so the shared one has kept its brightness.
    EXPECT_EQ(shared->Float("_Brightness"), 0.7f);
    light.Destroy();
    screen.Step();
    EXPECT_FALSE(image.Material());
}
