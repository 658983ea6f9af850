/*
 * Checks rectangles, layout groups, fitters, canvases and graphics by building small scenes from
 * JSON on a test screen and comparing where things lie, which vertices they have or which pixels
 * come out. Most tests change something after the first look and call Step, so that the pending
 * layout runs before the second. Expected numbers are in screen units from the lower left, and a
 * screen made without a size is 1334 by 750, with its middle at (667, 375).
 */
#include "engine/ui/layout.h"

#include <gmock/gmock.h>

#include "engine/draw/material_step.h"
#include "engine/scene/clip_player.h"
#include "engine/ui/fade_group.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/layout_group.h"
#include "engine/ui/size_fitter.h"
#include "tests/support/test_screen.h"

using namespace Engine;
using testing::ElementsAre;

namespace {

// Where a rectangle lies on the screen.
Rect OnScreen(const SceneObject& object) {
    // Corners 0 and 2 are the lower left and the upper right, which is enough as long as nothing
    // is rotated.
    auto corners = object.Need<LayoutRect>("").Corners();
    return {corners[0].x, corners[0].y, corners[2].x - corners[0].x, corners[2].y - corners[0].y};
}

std::vector<Rect> ChildrenOnScreen(const SceneObject& object) {
    std::vector<Rect> places;
    for (const auto& child : object.Children()) places.push_back(OnScreen(*child));
    return places;
}

}  // namespace

TEST(LayoutRect, FollowsItsParentByItsAnchors) {
    TestScreen screen;
    SceneObject& panel = screen.Show(R"({"LayoutRect": {"size": [400, 200]}, "children": [
        {"name": "Corner", "LayoutRect": {"anchorMin": [1, 1], "anchorMax": [1, 1], "pivot": [1, 1], "size": [50, 20], "position": [-10, -5]}},
        {"name": "Wide", "LayoutRect": {"anchorMin": [0, 0], "anchorMax": [1, 0], "pivot": [0.5, 0], "size": [-20, 30]}}]})");
    // The panel covers 467 to 867 across and 275 to 475 up. Corner ends 10 left of 867 and 5 below
    // 475, so it starts at 807 and 450. Wide spans 400 - 20 = 380, centered by its pivot.
    EXPECT_THAT(ChildrenOnScreen(panel), ElementsAre(Rect{807, 450, 50, 20}, Rect{477, 275, 380, 30}));

    auto& wide = panel.Need<LayoutRect>("Wide");
    int changes = 0;
    wide.sizeChanged.Add([&] { ++changes; });
    panel.Need<LayoutRect>("").SetSize({600, 400});
    EXPECT_THAT(ChildrenOnScreen(panel), ElementsAre(Rect{907, 550, 50, 20}, Rect{377, 175, 580, 30}));
    // Position and width both changed, but one new size of the parent must be told once.
    EXPECT_EQ(changes, 1);
    wide.SetWidth(100);
    // The anchors now span 600, so a width of 100 is a size of 100 - 600.
    EXPECT_EQ(wide.Size(), (Vector2{-500, 30}));
    wide.SetOffsets({10, 0}, {-10, 40});
    EXPECT_EQ(OnScreen(wide.Owner()), (Rect{377, 175, 580, 40}));
}

TEST(LayoutRect, TakesMovesOfItsObjectAsItsOwn) {
    TestScreen screen;
    SceneObject& panel = screen.Show(R"({"LayoutRect": {"size": [400, 200]}, "children": [
        {"name": "Left", "LayoutRect": {"anchorMin": [0, 0.5], "anchorMax": [0, 0.5], "position": [20, 0]}}]})");
    auto& left = panel.Need<LayoutRect>("Left");
    // The left anchor lies at -200 from the panel's pivot, and the position adds 20.
    EXPECT_EQ(left.Owner().transform.localPosition.x, -180);
    left.Owner().transform.localPosition.x += 30;
    // No setter was called: Position itself has to notice the move, 20 + 30 = 50.
    EXPECT_EQ(left.Position(), (Vector2{50, 0}));
    SceneObject& copy = left.Owner().Clone(&panel);
    // The copy has the moved local position along with the record of where it was placed, so the
    // move isn't counted twice.
    EXPECT_EQ(copy.Need<LayoutRect>("").Position(), (Vector2{50, 0}));

    Vector2 before = screen.CenterOf(left.Owner());
    left.Owner().SetParent(&screen.canvas);
    EXPECT_EQ(screen.CenterOf(left.Owner()), before);
    copy.SetParent(&screen.canvas, KeepPlace::No);
    // Without keeping its place, the copy holds on to its position of 50, now from the middle of
    // the canvas's left side.
    EXPECT_EQ(screen.CenterOf(copy), (Vector2{50, 375}));
}

TEST(LayoutRect, MovesAndFadesWithAnAnimation) {
    TestScreen screen;
    SceneObject& toast = screen.Show(R"({"LayoutRect": {}, "Image": {}})");
    auto clip = Asset::Make<AnimationClip>();
    clip->curves = {{"", "LayoutRect", "position.y", Curve::Line(0, 100, 1)},
                    {"", "Image", "color.a", Curve::Line(0, 1, 1)}};
    auto& player = toast.Add<ClipPlayer>();
    player.AddClip("in", clip);
    player.Play("in");
    for (int i = 0; i < 3; ++i) screen.Step(0.25f);
    // Both curves stand halfway after the three steps: 50 above the middle at 375, and an alpha of
    // 0.5.
    EXPECT_EQ(screen.CenterOf(toast), (Vector2{667, 425}));
    EXPECT_EQ(toast.Get<Image>()->CurrentMesh().vertices[0].color.a, 0.5f);
}

TEST(Canvas, KeepsItsReferenceAreaInSightOnEveryScreen) {
    struct Case {
        Vector2 screen, units;
        float scale;
    };
    for (auto [size, units, scale] : {Case{{1334, 750}, {1334, 750}, 1}, Case{{2668, 2000}, {1334, 1000}, 2},
                                      Case{{3000, 1125}, {2000, 750}, 1.5f}}) {
        TestScreen screen(static_cast<int>(size.x), static_cast<int>(size.y));
        auto canvas = screen.canvas.Get<Canvas>();
        // The smaller of the two ratios to 1334 by 750 decides. For 3000 by 1125 these are about
        // 2.25 and 1.5, so the scale is 1.5 and the canvas grows to 2000 units across instead of
        // losing height.
        EXPECT_FLOAT_EQ(canvas->ScaleFactor(), scale);
        EXPECT_FLOAT_EQ(canvas->Frame().Width(), units.x);
        EXPECT_FLOAT_EQ(canvas->Frame().Height(), units.y);
        EXPECT_EQ(OnScreen(screen.canvas), (Rect{0, 0, size.x, size.y}));
    }
}

TEST(LayoutGroup, GivesARowWhatItsChildrenWantAndTheRestToTheFlexible) {
    TestScreen screen;
    SceneObject& row = screen.Show(
        R"({"LayoutRect": {"size": [400, 100], "pivot": [0, 0], "anchorMin": [0, 0], "anchorMax": [0, 0]},
        "RowLayout": {"spacing": 10, "padding": [5, 0, 5, 0], "alignment": "MiddleLeft"}, "children": [
        {"LayoutRect": {}, "LayoutElement": {"preferredWidth": 100, "preferredHeight": 40}},
        {"LayoutRect": {}, "LayoutElement": {"preferredWidth": 50, "flexibleWidth": 1, "preferredHeight": 200}},
        {"LayoutRect": {}, "LayoutElement": {"ignoresLayout": true}},
        {"LayoutRect": {}, "active": false, "LayoutElement": {"preferredWidth": 100}}]})");
    auto places = ChildrenOnScreen(row);
    // Centered upward: (100 - 40) / 2 = 30.
    EXPECT_EQ(places[0], (Rect{5, 30, 100, 40}));
    // Padding leaves 390 of 400. Less 10 of spacing and 100 for the first child, the flexible one
    // gets 280. Its wished height of 200 is cut to the row's 100. The ignored and the inactive
    // child take neither room nor spacing.
    EXPECT_EQ(places[1], (Rect{115, 0, 280, 100}));

    row.Child(3).SetActive(true);
    screen.Step();
    // The fourth child now takes 100 and one more spacing of 10, so 280 shrinks to 170.
    EXPECT_EQ(ChildrenOnScreen(row)[1].width, 170);
}

TEST(LayoutGroup, PlacesItsChildrenAnewWhenItsRectangleChanges) {
    TestScreen screen;
    SceneObject& outer =
        screen.Show(R"({"LayoutRect": {"size": [400, 100]}, "RowLayout": {"stretchWidth": true}, "children": [
        {"name": "Plain", "LayoutRect": {}, "children": [
            {"name": "Row", "LayoutRect": {"anchorMin": [0, 0], "anchorMax": [1, 1], "size": [0, 0]}, "RowLayout": {"stretchWidth": true},
             "children": [{"LayoutRect": {}}, {"LayoutRect": {}}]}]}]})");
    // Plain has no group of its own, so the new width has to reach the inner row through the
    // anchors.
    const SceneObject& row = *outer.Child("Plain/Row");
    EXPECT_EQ(OnScreen(row.Child(1)).width, 200);
    outer.Need<LayoutRect>("").SetWidth(600);
    screen.Step();
    EXPECT_EQ(OnScreen(row.Child(1)).width, 300);
}

TEST(LayoutGroup, FillsAGridLineByLine) {
    TestScreen screen;
    SceneObject& grid = screen.Show(
        R"({"LayoutRect": {"size": [250, 0], "pivot": [0, 1], "anchorMin": [0, 1], "anchorMax": [0, 1]},
        "GridLayout": {"cellSize": [100, 50], "spacing": [10, 10]}, "SizeFitter": {"vertical": "Preferred"},
        "children": [{"LayoutRect": {}}, {"LayoutRect": {}}, {"LayoutRect": {}}]})");
    // Two columns take 210 of the 250, a third would need 320. The grid hangs from the top at 750,
    // so the second line starts at 750 - 50 - 10 - 50 = 640.
    EXPECT_THAT(ChildrenOnScreen(grid),
                ElementsAre(Rect{0, 700, 100, 50}, Rect{110, 700, 100, 50}, Rect{0, 640, 100, 50}));
    EXPECT_EQ(OnScreen(grid).height, 110);
    grid.Get<GridLayout>()->SetConstraint(GridConstraint::Columns);
    grid.Get<GridLayout>()->SetConstraintCount(1);
    // Lays out at once, without a step. One column makes three lines, 170 high, and the last cell
    // lies at 750 - 170 = 580.
    Layout::LayOutNow(*grid.Get<LayoutRect>());
    EXPECT_EQ(OnScreen(grid.Child(2)).y, 580);
}

TEST(CoverFitter, FillsItsParentWithoutDistortion) {
    TestScreen screen;
    SceneObject& frame = screen.Show(R"({"LayoutRect": {"size": [400, 100]}, "children": [{
        "LayoutRect": {"anchorMin": [0, 0], "anchorMax": [1, 1], "size": [0, 0]},
        "LayoutElement": {"preferredWidth": 20, "preferredHeight": 10}, "CoverFitter": {}}]})");
    auto& picture = frame.Child(0).Need<LayoutRect>("");
    // The picture is twice as wide as high. Filling a width of 400 takes a height of 200, though
    // the frame has only 100.
    EXPECT_EQ((Vector2{picture.Width(), picture.Height()}), (Vector2{400, 200}));
    frame.Need<LayoutRect>("").SetSize({100, 300});
    screen.Step();
    // Now the height decides: 300 up takes 600 across.
    EXPECT_EQ((Vector2{picture.Width(), picture.Height()}), (Vector2{600, 300}));
}

TEST(LayoutGroup, GrowsWithATextInIt) {
    TestScreen screen;
    SceneObject& box =
        screen.Show(R"({"LayoutRect": {"size": [200, 10]}, "ColumnLayout": {"padding": [0, 4, 0, 4]},
        "SizeFitter": {"vertical": "Preferred"}, "children": [{"name": "Text", "LayoutRect": {}, "Label": {"text": "喵", "fontSize": 20}}]})");
    auto& label = box.Need<Label>("Text");
    float one = OnScreen(box).height;
    EXPECT_EQ(one, label.PreferredHeight() + 8);
    label.SetText("喵喵喵喵喵喵喵喵喵喵喵");  // One more than a line takes.
    screen.Step();
    // The padding of 8 counts once however many lines there are: 2 * (line + 8) - 8 is two lines
    // and 8.
    EXPECT_EQ(OnScreen(box).height, one * 2 - 8);
}

TEST(Layout, TellsItsStagesOnceAndOthersBeforeDrawing) {
    class Listener : public Component, public LayoutStages {
    public:
        std::string heard;
        void BeforeLayout() override { heard += "before "; }
        void AfterLayout() override { heard += Layout::Running() ? "after " : "late "; }
    };
    TestScreen screen;
    auto& listener = SceneObject::Create("Listener").Add<Listener>();
    Layout::Register(Ref<LayoutStages>(listener));
    Layout::BeforeDrawing().Add([&] { listener.heard += "drawing "; });
    screen.Step();
    screen.Step();
    // The second step brings no more stages, since a registration holds for one layout, while the
    // drawing event comes at each step. "late" would mean that AfterLayout came when the layout no
    // longer ran.
    EXPECT_EQ(listener.heard, "before after drawing drawing ");
}

TEST(Layout, DrawsCanvasesInOrderAndClipsAtMasks) {
    TestScreen screen(100, 100);
    screen.canvas.Get<Canvas>()->SetReference({});
    SceneObject& root = screen.Show(R"({"LayoutRect": {"size": [100, 100]}, "children": [
        {"name": "Above", "LayoutRect": {"size": [20, 20]}, "Canvas": {"sortingOrder": 5}, "Image": {"color": "#0000ff"}},
        {"name": "Masked", "LayoutRect": {"size": [60, 60]}, "Mask": {}, "children": [
            {"LayoutRect": {"size": [90, 90]}, "Image": {"color": "#ff0000"}}]}]})");
    auto at = [&](int x, int y) { return screen.Picture()->At(x, y); };
    // Above is the first child, yet its canvas with the higher order covers the red image.
    EXPECT_EQ(at(50, 50), (Pixel{0, 0, 255, 255}));
    EXPECT_EQ(at(30, 30), (Pixel{255, 0, 0, 255}));
    // The red image reaches from 5 to 95, but the mask ends at 20, so the background shows.
    EXPECT_EQ(at(10, 50), (Pixel{0, 0, 0, 255}));
    root.Child("Above")->Add<FadeGroup>().alpha = 0.5f;
    // Half of the blue mixes with the red below.
    EXPECT_EQ(at(50, 50), (Pixel{127, 0, 128, 255}));
}

TEST(Canvas, IsPartOfWhatItsCameraShows) {
    TestScreen screen(100, 50);
    screen.Show(R"({"LayoutRect": {"anchorMin": [0, 0], "anchorMax": [1, 1], "size": [0, 0]},
                    "Image": {"color": "#ff0000"}})");
    auto& eye = SceneObject::Create("eye").Add<Camera>();
    eye.Owner().Add<MaterialStep>().material = Material::Of(
        Asset::Make<Shader>("void main() { shown = vec4(Picture(point).rgb * 0.4, 1); }", "dark"));
    auto canvas = screen.canvas.Get<Canvas>();
    EXPECT_EQ(screen.Picture()->At(90, 40), (Pixel{255, 0, 0, 255}));
    canvas->SetCamera(eye);
    // The material takes 0.4 of each color, and 255 * 0.4 = 102. Before the canvas had this
    // camera, its red came out unchanged.
    EXPECT_EQ(screen.Picture()->At(90, 40), (Pixel{102, 0, 0, 255}));

    eye.target = Asset::Make<RenderTexture>(20, 20);
    screen.Step();
    EXPECT_EQ(screen.Picture()->At(90, 40), (Pixel{0, 0, 0, 255}));
    // With a target the canvas goes into the texture and leaves the screen black.
    EXPECT_EQ(eye.target->At(18, 18), (Pixel{102, 0, 0, 255}));
}

TEST(Label, FindsItsCharactersAgainWhenTheFontMadeRoom) {
    TestScreen screen(100, 50);
    auto label = screen.Show(R"({"Label": {"text": "喵", "color": "#ff0000"}})").Get<Label>();
    auto before = screen.Picture()->Pixels();
    // Draws 500 characters at ever larger sizes until the font reports a new edition, which is
    // when characters drawn earlier have to be found again.
    for (int size = 60, edition = Font::Edition(); Font::Edition() == edition; ++size)
        for (char32_t c = U'一'; c < U'一' + 500; ++c) label->Font()->Draw(c, size);
    screen.Step();
    EXPECT_EQ(screen.Picture()->Pixels(), before);
}

TEST(Image, KeepsItsBorderAndShowsAPartOfItself) {
    auto texture = Asset::Make<Texture>(30, 30);
    auto sprite = Sprite::Of(*texture);
    sprite->border = {10, 10, 10, 10};
    TestScreen screen;
    auto& image =
        screen.Show(R"({"LayoutRect": {"size": [200, 100], "pivot": [0, 0]}, "Image": {"type": "NinePart"}})")
            .Need<Image>("");
    image.SetSprite(sprite);
    screen.Step();
    ASSERT_EQ(image.CurrentMesh().vertices.size(), 9 * 4);
    const Vertex& center = image.CurrentMesh().vertices[4 * 4];
    // The fifth of nine parts is the middle one. Its first vertex is its upper left: 10 from the
    // left and 10 below the top at 100.
    EXPECT_EQ(center.position, (Vector2{10, 90}));
    EXPECT_EQ(center.texturePoint, (Vector2{10, 20}));
    // The sprite is changed behind the image's back, so the step has to notice it. The upper
    // border now starts at 28 - 10 = 18.
    sprite->area = {0, 0, 30, 28};
    screen.Step();
    EXPECT_EQ(center.texturePoint, (Vector2{10, 18}));
    sprite->area = {0, 0, 30, 30};

    image.SetType(ImageType::Filled);
    image.SetFillAmount(0.25f);
    screen.Step();
    // A quarter of the width of 200, and below a quarter of the texture's 30.
    EXPECT_EQ(image.CurrentMesh().vertices[1].position.x, 50);
    EXPECT_EQ(image.CurrentMesh().vertices[1].texturePoint.x, 7.5f);
    image.SetFillDirection(FillDirection::Clockwise);
    screen.Step();
    EXPECT_EQ(image.CurrentMesh().vertices.size(), 2 * 4);  // Up to the corner and up to the side.
    // A quarter turn ends halfway up the side, at 15 of 30.
    EXPECT_NEAR(image.CurrentMesh().vertices.back().texturePoint.y, 15, 0.01);
}
