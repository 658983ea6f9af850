/*
 * Lays white masks over a black button that fills the screen, so that a click that gets through is
 * counted and an uncovered pixel is dark. Passes asks about touches and IsCovered about the
 * picture, because a hole may show more than it lets through.
 */
#include <gtest/gtest.h>

#include "engine/ui/button.h"
#include "presentation/effects/guide/circle_area_guide_mask.h"
#include "presentation/effects/guide/guide_ui_event_trigger.h"
#include "presentation/effects/guide/multi_rect_area_guide_mask.h"
#include "presentation/effects/guide/rect_area_guide_mask.h"
#include "tests/support/effects_stage.h"

using namespace Engine;
using namespace Guide;

namespace {

// A white mask over a screen that is one button, both below the node that masks are measured by.
struct GuideMaskTest : testing::Test {
    GuideMaskTest() {
        // The names have to make up UI/UICanvas/UIRoot, the path by which a mask finds its root
        // when it is created.
        screen.canvas.SetName("UICanvas");
        screen.canvas.SetParent(&SceneObject::Create("UI"));
        screen.canvas.Need<Canvas>("").SetReference({});
        root.Add<LayoutRect>().FillParent();
        Image& below = Add("R41/UI/Default");
        below.SetColor({0, 0, 0, 1});
        below.Owner().Add<GuideUIEventTrigger>().onClick = [this] { ++clicks; };
    }

    Image& Add(const char* shader) {
        SceneObject& object = SceneObject::Create(shader, &root);
        object.Add<LayoutRect>().FillParent();
        auto& image = object.Add<Image>();
        image.SetMaterial(stage.Of(shader));
        return image;
    }
    // Both in pixels from the middle.
    bool Passes(float x, float y) {
        int before = clicks;
        screen.Click({100 + x, 50 + y});
        return clicks > before;
    }
    bool IsCovered(int x, int y) {
        // A step of 0 lets a frame pass without adding to the mask's time.
        screen.Step(0);
        return stage.At(100 + x, 50 + y).r > 128;
    }

    EffectsStage stage;
    TestScreen& screen = stage.screen;
    SceneObject& root = SceneObject::Create("UIRoot", &screen.canvas);
    int clicks = 0;
};

}  // namespace

TEST_F(GuideMaskTest, LetsTouchesThroughTheFinalCircleWhileItClosesIn) {
    Image& image = Add("R41/UI/CircleMask");
    auto shared = image.Material();
    auto& mask = image.Owner().Add<CircleAreaGuideMask>();
    int completed = 0;
    mask.onComplete = [&] { ++completed; };
    // The final radius is 6, so at height 20 touches pass less than 6 pixels from x 10.
    mask.Play(10, 20, 80, 6, 0.4f);
    EXPECT_TRUE(Passes(15, 20));
    EXPECT_FALSE(Passes(17, 20));
    EXPECT_FALSE(Passes(16, 20)) << "the edge belongs to the mask";

    screen.Step(0.2f);
    // Half of the 0.4 seconds is over: 80 + (6 - 80) * 0.5 = 43. The two places below are 40 and
    // 46 from the centre.
    EXPECT_FLOAT_EQ(image.Material()->Float("_Radius"), 43);
    EXPECT_FALSE(IsCovered(50, 20));
    EXPECT_TRUE(IsCovered(56, 20));
    screen.world.time.scale = 0;
    screen.Step(1);
    EXPECT_FLOAT_EQ(image.Material()->Float("_Radius"), 43);
    screen.world.time.scale = 1;
    // The first step ends the movement; the others show that onComplete isn't called again.
    for (int i = 0; i < 3; ++i) screen.Step(0.2f);
    EXPECT_EQ(completed, 1);
    EXPECT_FALSE(mask.Enabled());
    EXPECT_TRUE(IsCovered(20, 20));
    EXPECT_TRUE(Passes(15, 20)) << "the mask stays when it has closed in";
    EXPECT_FALSE(shared->Has("_Radius"));

    mask.Play(0, 0, 80, 20, 0.4f);  // The movement runs once.
    // The time counted so far already covers the new 0.4 seconds, so one frame jumps to 20.
    screen.Step();
    EXPECT_FLOAT_EQ(image.Material()->Float("_Radius"), 20);
}

TEST_F(GuideMaskTest, HasOneRectangularHoleOrMany) {
    auto& one = Add("R41/UI/RectMask").Owner().Add<RectAreaGuideMask>();
    // Half of the width goes from 90 to 10 and half of the height from 50 to 4. Halfway the first
    // is 50, hence 48 and 52 below.
    one.Play(0, 0, 90, 10, 50, 4, 1);
    EXPECT_TRUE(Passes(-10, -4));
    EXPECT_FALSE(Passes(-10, 5));
    screen.Step(0.5f);
    EXPECT_FALSE(IsCovered(48, 0));
    EXPECT_TRUE(IsCovered(52, 0));
    one.SetMaskColor({0, 0, 1, 1});
    // Blue has no red, the channel that IsCovered reads.
    EXPECT_FALSE(IsCovered(52, 0));
    one.Owner().DestroyNow();

    auto& many = Add("R41/UI/MultiRectMask").Owner().Add<MultiRectAreaGuideMask>();
    EXPECT_FALSE(Passes(0, 0));
    many.Draw({{-50, 0, 10, 10}, {50, 0, 10, 10}});
    // Of the two drawn holes only the right one takes part: x from 40 to 60.
    many.SetInteractiveArea({{40, -10, 20, 20}});
    EXPECT_FALSE(IsCovered(-50, 0));
    EXPECT_FALSE(IsCovered(50, 0));
    EXPECT_TRUE(IsCovered(0, 0));
    EXPECT_TRUE(Passes(50, 0));
    EXPECT_FALSE(Passes(-50, 0));
}
