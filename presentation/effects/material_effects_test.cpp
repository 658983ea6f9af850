/*
 * Runs material effects frame by frame and checks the pixels and shader values they leave. Play
 * lets time pass in short steps, so that a test can look into the middle of a movement as well as
 * at its end.
 */
#include <gmock/gmock.h>

#include "presentation/effects/big_block_scarf_effect.h"
#include "presentation/effects/blind_window_controller.h"
#include "presentation/effects/color_shader.h"
#include "presentation/effects/highlight_component.h"
#include "presentation/effects/hua_paint.h"
#include "presentation/effects/polygon_area_mask.h"
#include "presentation/effects/pure_color.h"
#include "tests/support/effects_stage.h"
#include "tests/support/log_capture.h"

using namespace Engine;

namespace {

constexpr Pixel red{255, 0, 0, 255}, black{0, 0, 0, 255};

struct MaterialEffects : testing::Test {
    void Play(float seconds) {
        // Counts down by 0.02, which makes 40 steps for 0.8 seconds. Ending at half a step keeps
        // rounding from adding one more.
        for (float step = 0.02f; seconds > step / 2; seconds -= step) screen.Step(step);
    }
    Image& AddImage(const char* shader) {
        auto& image = screen
                          .Show(R"({"LayoutRect": {"anchorMin": [0, 0], "anchorMax": [1, 1], "size": [0, 0]},
                                      "Image": {}})")
                          .Need<Image>("");
        image.SetMaterial(stage.Of(shader));
        return image;
    }

    EffectsStage stage;
    TestScreen& screen = stage.screen;
};

}  // namespace

TEST_F(MaterialEffects, GlowUntilTheyStopAndGiveTheMaterialsBack) {
    auto& cat = stage.AddSquare({100, 100, 100, 255});
    auto& tail = stage.AddSquare(red, {1, 0, 0});
    // Has to come before the HighlightComponent, which collects the renderers inside its object on
    // creation.
    tail.Owner().SetParent(&cat.Owner());
    auto own = stage.Of("R41/UI/Default");
    tail.SetMaterial(own);
    auto& light = cat.Owner().Add<HighlightComponent>();
    light.Stop();
    light.Play();
    Play(0.8f);
    // The peak: 100 + 0.13 * 255 is about 133.
    EXPECT_NEAR(stage.At(100, 50).r, 133, 3);
    auto highlight = tail.SharedMaterial();
    // Ignored, as both parts glow already. A new start would lead to the peak again in the next
    // 0.8 seconds, not back to 100.
    light.Play();
    Play(0.8f);
    EXPECT_NEAR(stage.At(100, 50).r, 100, 1);
    light.Stop();
    // The cat had no material before, so it gets null back.
    EXPECT_EQ(cat.SharedMaterial(), nullptr);
    EXPECT_EQ(tail.SharedMaterial(), own);
    // Stop has unloaded the glowing material, which empties this reference too.
    EXPECT_FALSE(highlight);
}

TEST_F(MaterialEffects, LeadAnImageOverToAnotherMaterial) {
    Image& image = AddImage("R41/UI/Default");
    image.Owner().Add<ColorShader>().StartPaintting(stage.Of("R41/UI/Mosaic"), stage.Of("R41/Grey"));
    // Held on to, because the image carries another material at the end.
    auto between = image.Material();
    Play(0.5f);
    EXPECT_GT(between->Float("_SingleSize"), 0);
    EXPECT_LT(between->Float("_SingleSize"), 1);
    // Makes 1.6 seconds in all. By then the number is back at 0, the second material is in place
    // and the component is gone.
    Play(1.1f);
    EXPECT_EQ(between->Float("_SingleSize"), 0);
    EXPECT_EQ(image.Material()->Shader(), Shader::Find("R41/Grey"));
    EXPECT_FALSE(image.Owner().Get<ColorShader>());
}

TEST_F(MaterialEffects, PaintOneTextureOverAnother) {
    Image& image = AddImage("R41/UI/Paint");
    auto texture = [](Pixel pixel) {
        auto texture = Asset::Make<Texture>(1, 1);
        texture->Set(0, 0, pixel);
        return texture;
    };
    image.SetSprite(Sprite::Of(*texture(red)));
    // Takes the image's material on creation, so AddImage has to set it first.
    auto& paint = image.Owner().Add<HuaPaint>();
    paint.ChangePaint(texture(red), texture(black));
    paint.DoPaint("_Progress", 2);
    Play(1);
    // After half of the 2 seconds red has reached the pixel at height 95 but not the one at 5.
    EXPECT_EQ(stage.At(20, 95), red);
    EXPECT_EQ(stage.At(20, 5), black);
    paint.DoPaint("_Progress", 2);  // From the beginning, for its whole time.
    // The first paint had only 1 second left; the new one still lacks 0.1 after 1.9.
    Play(1.9f);
    EXPECT_LT(image.Material()->Float("_Progress"), 1);
    Play(0.2f);
    EXPECT_EQ(image.Material()->Float("_Progress"), 1);
    EXPECT_EQ(stage.At(20, 5), red);
}

TEST_F(MaterialEffects, PullABlindDownBeforeItRollsToItsPlace) {
    auto& sprite = stage.AddSquare(red);
    auto& blind = stage
                      .Make(R"({"SpriteRenderer": {}, "BlindWindowController": {
        "m_blindWindowSH": "Shaders/R41/Sprite/BlindWindow", "m_curGridCnt": 3}})")
                      .Need<BlindWindowController>("");
    auto& renderer = blind.Owner().Need<SpriteRenderer>("");
    // Moves the sprite over, so that the first square has none to draw and the pixels tell of the
    // blind alone.
    renderer.sprite = std::exchange(sprite.sprite, nullptr);
    auto corners = [&] { return renderer.SharedMaterial()->Vector("_AnimationOffset"); };
    screen.Step();
    EXPECT_FLOAT_EQ(corners().x, 0.5f);
    EXPECT_EQ(stage.At(100, 60), red);
    EXPECT_EQ(stage.At(100, 40), black);

    // From three grids to five the offset goes from 0.5 to 1/6. On the way it may not rise above
    // 0.5, and x has to fall below y for a while, which is the slant.
    blind.SetCurGridNum(5);
    float highest = 0, lowest = 1;
    bool slants = false;
    for (int i = 0; i < 80; ++i) {
        Play(0.02f);
        highest = std::max(highest, corners().x);
        lowest = std::min(lowest, corners().x);
        slants = slants || corners().x < corners().y - 0.01f;
    }
    EXPECT_LE(highest, 0.5f);
    EXPECT_NEAR(corners().x, 1 / 6.0f, 0.001f);
    EXPECT_NEAR(corners().y, 1 / 6.0f, 0.001f);
    EXPECT_TRUE(slants);
    EXPECT_EQ(stage.At(100, 40), red);
    blind.SetOffsetDir(2);
    blind.SetLeftRightBottomTopCoord({0, 1, 0, 1});
    EXPECT_EQ(stage.At(100, 72), black);
}

TEST_F(MaterialEffects, ShortenAScarfAndSwingItBack) {
    LogCapture log;
    auto& renderer = stage.AddSquare(red);
    renderer.SetMaterial(stage.Of("R41/Sprite/Scarf"));
    auto& scarf = renderer.Owner().Add<VudurAdari::BigBlockScarfEffect>();
    scarf.fDir = {};
    scarf.OnReduce();  // Before it starts there is nothing to do.
    screen.Step();
    EXPECT_THAT(log.Texts(), testing::Contains("Effect Start"));
    auto material = renderer.Material();
    EXPECT_FALSE(material->Has("_Dir"));
    EXPECT_EQ(material->Vector("_Rect"), (Vector4{1, 1, 0, 0}));
    EXPECT_EQ(renderer.sprite->vertices.size(), 40);

    scarf.OnReduce();
    float widest = 0, highest = 0;
    // The peaks lie somewhere within these 1.6 seconds, so each step is looked at.
    for (int i = 0; i < 80; ++i) {
        Play(0.02f);
        highest = std::max(highest, renderer.Place().localScale.y);
        widest = std::max(widest, material->Float("_AmplitudePercent"));
    }
    // The swing reaches 1 and dies down to 0, and the height goes to 1.14 and back to 1, while
    // _TarY ends at 0.2.
    EXPECT_EQ(widest, 1);
    EXPECT_NEAR(highest, 1.14f, 1e-4);
    EXPECT_NEAR(material->Float("_AmplitudePercent"), 0, 1e-4);
    EXPECT_NEAR(material->Float("_TarY"), 0.2f, 1e-4);
    EXPECT_NEAR(renderer.Place().localScale.y, 1, 1e-4);
    scarf.OnResume();
    // Read without a step in between: OnResume sets it at once.
    EXPECT_EQ(material->Float("_TarY"), 0);
}

TEST_F(MaterialEffects, TintASpriteInThreeWays) {
    LogCapture log;
    SceneObject::Create("empty").Add<PureColor>();
    screen.Step();
    EXPECT_THAT(log.Texts(), testing::Contains("material is null!!"));
    auto& renderer = stage.AddSquare({255, 255, 255, 255});
    renderer.SetMaterial(stage.Of("R41/Sprite/PureColor"));
    auto& tint = renderer.Owner().Add<PureColor>();
    tint.m_color = {1, 0, 0, 1};
    screen.Step();
    EXPECT_EQ(stage.At(100, 50), red);
    tint.enableLerpColor = true;
    tint.m_colorA = {0, 0, 0, 1};
    // From black to blue, the middle must come near half of 255.
    tint.m_colorB = {0, 0, 1, 1};
    tint.m_posB = {1, 0};
    screen.Step();
    EXPECT_NEAR(stage.At(100, 50).b, 128, 6);
    tint.enablePureColor = tint.enableLerpColor = false;
    screen.Step();
    EXPECT_EQ(stage.At(100, 50), (Pixel{255, 255, 255, 255}));
}

TEST_F(MaterialEffects, CoverAllOutsideAPolygonInTheWorld) {
    auto& mask = AddImage("R41/UI/PolygonMask").Owner().Add<PolygonAreaMask>();
    mask.softRange = 4;
    // A triangle, wide below and narrow above: x 60 lies inside it at height 20 and outside at 70.
    mask.worldPoints = {{-1, -0.8f, 0}, {1, -0.8f, 0}, {0, 0.8f, 0}};
    screen.Step();
    EXPECT_EQ(stage.At(100, 70), black);
    EXPECT_EQ(stage.At(60, 20), black);
    EXPECT_EQ(stage.At(60, 70).r, 255);
    // Without corners there is no hole. The pixel is read without a step, since OnFrame would draw
    // the world's points again.
    mask.DrawByScreenPoint({});
    EXPECT_EQ(stage.At(100, 70).r, 255);
}
