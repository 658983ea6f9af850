/*
 * Tests the layout components on a screen of 2000 by 1000. Panels are built from JSON, and the
 * checks look at the sizes, places and calls that result. The last test also runs Lua, with a
 * small controller of its own that logs what is called.
 */
#include <gmock/gmock.h>

#include "engine/ui/label.h"
#include "presentation/scene/layout/cadpa_control.h"
#include "presentation/scene/layout/flash_information.h"
#include "presentation/scene/layout/layout_anim.h"
#include "presentation/scene/layout/multi_contents_size_fitter.h"
#include "presentation/scene/layout/screen_adapter.h"
#include "presentation/scene/layout/touch_event.h"
#include "script/lua_client.h"
#include "tests/support/test_app.h"
#include "tests/support/test_screen.h"

using namespace Engine;

namespace SetUp {
void presentation_scene();
}

namespace {

struct LayoutTools : testing::Test {
    // The screen is a member and so already exists when this runs; the panels are shown only
    // afterwards, in the tests.
    LayoutTools() { SetUp::presentation_scene(); }
    TestScreen screen{2000, 1000};
};

// StartMain does nothing here, and the using declaration makes mainState public, so that the test
// can run its own text in it.
struct Scripts : LuaClient {
    void StartMain() override {}
    using LuaClient::mainState;
};

}  // namespace

TEST_F(LayoutTools, GiveTheirSizeToOthers) {
    // The empty second entry of m_Contents names no target; the first must still be served.
    auto& panel = screen.Show(R"({"name": "Panel", "LayoutRect": {"size": [400, 300]},
        "children": [
            {"name": "Text", "Label": {"text": "meow", "fontSize": 30},
             "MultiContentsSizeFitter": {"horizontal": "Preferred",
                                         "m_Contents": [{"rectTransform": "Back", "offset": 20}, {}]}},
            {"name": "Back", "LayoutRect": {"size": [5, 7]}}]})");
    auto& text = panel.Need<Label>("Text");
    EXPECT_FLOAT_EQ(text.Frame().Width(), text.PreferredWidth());
    // Back gets the text's width and the offset of 20. Its height stays 7, since only the
    // horizontal fit is set.
    EXPECT_FLOAT_EQ(panel.Need<LayoutRect>("Back").Width(), text.PreferredWidth() + 20);
    EXPECT_EQ(panel.Need<LayoutRect>("Back").Height(), 7);
}

TEST_F(LayoutTools, FitTheScreen) {
    auto& notice =
        screen.Show(R"({"name": "Notice", "LayoutRect": {"size": [120, 90]}, "CADPAControl": {}})");
    // The screen is wider than high, so the height is the shorter side, which CADPAControl divides
    // by 9.
    const float canvas = screen.canvas.Get<LayoutRect>()->Height();
    EXPECT_EQ(notice.Get<LayoutRect>()->Width(), std::ceil(canvas / 9));
    // 0.75 is 90 / 120, the notice's proportions before it was resized.
    EXPECT_EQ(notice.Get<LayoutRect>()->Height(), std::trunc(std::ceil(canvas / 9) * 0.75f));

    // The wide screen must give a smaller orthographic size than the one of about 4 to 3. The
    // screen is set before the adapter is added, and each round takes a new camera, so nothing
    // carries over.
    for (auto [width, size] : {std::pair{2000, 4.447f}, {1333, 5.0f}}) {
        Screen::SetSize(width, 1000);
        auto& camera = SceneObject::Create("Camera").Add<Camera>();
        camera.Owner().Add<ScreenAdapter>();
        EXPECT_NEAR(camera.orthographicSize, size, 0.001f);
    }
}

TEST_F(LayoutTools, PutABadgeBehindAText) {
    auto& panel = screen.Show(R"({"name": "Panel", "LayoutRect": {},
        "FlashInformation": {"thisRectTrans": "Text", "oImageTrans": "Badge"},
        "children": [{"name": "Text", "LayoutRect": {}, "Label": {"text": "gifts"}},
                     {"name": "Badge", "LayoutRect": {}, "Image": {}, "children": [{"name": "Text", "Label": {"text": "?"}}]}]})");
    auto flash = panel.Get<FlashInformation>();
    auto badge = panel.Child("Badge");
    auto sprite = Sprite::Of(*Asset::Make<Texture>(4, 4));
    flash->FlashTip(sprite, "");
    EXPECT_TRUE(badge->ActiveSelf());
    EXPECT_EQ(badge->Need<Label>("Text").Text(), "");
    // The badge starts where the label's text ends.
    EXPECT_EQ(badge->transform.localPosition.x, panel.Need<Label>("Text").PreferredWidth());
    // The sprite is still given; the missing text alone must hide the badge.
    flash->FlashTip(sprite, std::nullopt);
    EXPECT_FALSE(badge->ActiveSelf());
}

TEST_F(LayoutTools, TellHowAFingerIsDrawn) {
    auto& pad = screen.Show(R"({"name": "Pad", "LayoutRect": {"size": [1000, 600]}, "Image": {}})");
    std::vector<std::pair<TouchEventType, float>> told;
    // The second Get must replace this listener on the same component and not add another, so any
    // call to it is a failure.
    TouchEvent::Get(pad, [](TouchEventType, Vector2) { FAIL() << "another listener took its place"; });
    TouchEvent::Get(pad, [&](TouchEventType type, Vector2 delta) { told.emplace_back(type, delta.x); });
    EXPECT_EQ(pad.GetAll<TouchEvent>().size(), 1u);
    auto& events = EventSystem::Current();
    // Hovers, presses at 900, draws to 930 and 950, and lets go there.
    for (auto [x, down] : {std::pair{900, false}, {900, true}, {930, true}, {950, true}, {950, false}})
        events.MovePointer({static_cast<float>(x), 500}, down);
    // Begin, a drag and End are the least to expect; how many drags are told is left open.
    ASSERT_GE(told.size(), 3u);
    EXPECT_EQ(told.front().first, TouchEventType::Begin);
    // The delta counts from the last position and not from where the finger went down: 950 - 930 =
    // 20.
    EXPECT_EQ(told[told.size() - 2], std::pair(TouchEventType::Draging, 20.0f));
    EXPECT_EQ(told.back().first, TouchEventType::End);
}

TEST_F(LayoutTools, LetScriptsAnimateALayout) {
    TestApp app;
    auto& client = SceneObject::Create("Scripts").Add<Scripts>();
    client.Init();
    // An entry in package.loaded is what Lua's require returns without looking for a file. Destroy
    // logs "?" unless it is given the controller itself.
    client.mainState->RunText(R"(
        log = ''
        local Controller = {}
        function Controller.new(parent, name) log = log .. name .. ' '; return Controller end
        function Controller.Destroy(self) log = log .. (self == Controller and 'ended ' or '?') end
        package.loaded['GObject.LayoutAnim.LayoutAnimController'] = Controller)");
    auto& floor = screen.Show(R"({"name": "Floor", "LayoutAnim": {"configName": "wave"}})");
    floor.Send("LayoutAnimPlay");
    EXPECT_TRUE(floor.Child("FloorLayoutAnim"));
    floor.Send("LayoutAnimPlay");
    // Lets the child of the first run go, so that only the second run's is counted.
    screen.Step();
    EXPECT_EQ(floor.ChildCount(), 1u);
    // Disabling stops the second run. The log then shows two pairs, the first ended by the second
    // LayoutAnimPlay.
    floor.SetActive(false);
    client.mainState->RunText("assert(log == 'wave ended wave ended ', log)");
}
