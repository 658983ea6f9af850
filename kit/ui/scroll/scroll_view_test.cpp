#include <gmock/gmock.h>

#include <random>

#include "kit/ui/scroll/horizontal_scroll_view.h"
#include "kit/ui/scroll/vertical_scroll_view.h"
#include "tests/support/log_capture.h"
#include "tests/support/test_screen.h"

using namespace BKPublic::UI;
using Engine::EventSystem;
using Engine::LayoutRect;
using Engine::Ref;
using Engine::Vector2;
using testing::ElementsAre;

namespace {

std::string ViewOf(const std::string& view, const std::string& layout,
                   const std::string& more = R"("m_MovementType": "Clamped")") {
    bool across = view.starts_with("Horizontal");
    return R"({"LayoutRect": {"size": [400, 400], "pivot": [0, 1]}, "Image": {},
        ")" +
           view + R"(": {"m_Content": "Content", "m_)" + (across ? "Vertical" : "Horizontal") +
           R"(": false, )" + more + R"(},
        "children": [{"name": "Content", )" +
           layout + ", " +
           (across ? R"("SizeFitter": {"horizontal": "Preferred"},
                        "LayoutRect": {"anchorMin": [0, 0], "anchorMax": [0, 1], "size": [0, 0]}}]})"
                   : R"("SizeFitter": {"vertical": "Preferred"},
                        "LayoutRect": {"anchorMin": [0, 1], "anchorMax": [1, 1], "size": [0, 0]}}]})");
}
const std::string column = R"("ColumnLayout": {"spacing": 20})";

struct ScrollViews : testing::Test {
    ScrollViews() { SetUp::kit_ui(); }

    ScrollView& Show(const std::string& json) { return screen.Show(json).Need<ScrollView>(""); }
    ScrollView& Open(const std::string& json, int count) {
        auto& list = Show(json);
        Fill(list, count);
        screen.Step();
        return list;
    }
    void Fill(ScrollView& list, int count, float delay = ScrollView::atOnce, ScrollView::Filled filled = {}) {
        auto setData = [this](int index, Ref<LayoutRect> item) {
            item->Owner().SetName(std::to_string(index));
            ++bound;
        };
        list.InitScrollView(entry, count, setData, {}, delay, std::move(filled));
    }

    static std::vector<int> Entries(const ScrollView& list) {
        std::vector<int> entries;
        for (const auto& item : list.Content()->Owner().Children())
            entries.push_back(std::stoi(item->Name()));
        return entries;
    }
    // How far the list has run, told by what is seen of an entry; all are 80 long and 20 apart.
    static float Scrolled(const ScrollView& list, int perRow = 1) {
        auto& first = list.Content()->Owner().Child(0);
        auto from = list.Viewport().Corners()[1], to = first.Need<LayoutRect>("").Corners()[1];
        float start = std::abs(from.x - to.x) + std::abs(from.y - to.y);
        if (to.x > from.x || to.y < from.y) start = -start;
        return static_cast<float>(std::stoi(first.Name()) / perRow) * 100 + start;
    }
    void Drag(Vector2 by, int frames = 1) {
        auto& events = EventSystem::Current();
        if (!std::exchange(down, true)) {  // A drag begins where the finger has moved a little.
            events.MovePointer(finger, true);
            events.MovePointer(finger += Vector2{0, 20}, true);
        }
        for (int i = 0; i < frames; ++i) {
            events.MovePointer(finger += by / static_cast<float>(frames), true);
            screen.Step();
        }
    }
    void LetGo() { EventSystem::Current().MovePointer(finger, down = false); }

    LogCapture log;
    TestScreen screen;
    Engine::SceneObject& entry = MakeEntry();
    Vector2 finger{700, 300};
    bool down = false;
    int bound = 0;

    static Engine::SceneObject& MakeEntry() {
        auto& entry = Engine::SceneObject::Create("entry");
        entry.Add<LayoutRect>().SetSize({80, 80});
        return entry;
    }
};

}  // namespace

// Whatever a player does, neighbours stay side by side, the view is full, and few objects do it all.
TEST_F(ScrollViews, RunThroughLongListsWithFewItems) {
    const std::string grid = R"("GridLayout": {"cellSize": [80, 80], "spacing": [20, 20], )";
    struct Case {
        std::string json;
        int perRow;
    };
    for (const auto& [json, perRow] :
         {Case{ViewOf("VerticalScrollView", column), 1},
          Case{ViewOf("HorizontalScrollView", R"("RowLayout": {"spacing": 20})"), 1},
          Case{ViewOf("VerticalScrollView", grid + R"("constraint": "Columns", "constraintCount": 3})"), 3},
          Case{ViewOf("HorizontalScrollView",
                      grid + R"("constraint": "Rows", "constraintCount": 4, "firstAxis": "Vertical"})"),
               4}}) {
        SCOPED_TRACE(json);
        auto& list = Open(json, 997);
        std::mt19937 random(7);
        float place = 0;
        for (int i = 0; i < 200; ++i) {
            float by = std::uniform_real_distribution<float>(-900, 1100)(random);
            EventSystem::Current().MovePointer(finger, false);
            EventSystem::Current().TurnWheel(Vector2{by, 0});
            place = std::max(0.0f, place + (list.horizontal ? -by : by));
            float end = 100 * std::ceil(997.0f / static_cast<float>(perRow)) - 420;
            place = std::min(place, end);
            screen.Step();
            ASSERT_LE(list.GetContentCount(), 20 * perRow);
            auto entries = Entries(list);
            ASSERT_EQ(entries.front(), list.ItemTypeStart());
            for (std::size_t k = 1; k < entries.size(); ++k) ASSERT_EQ(entries[k], entries[k - 1] + 1);
            ASSERT_NEAR(Scrolled(list, perRow), place, 1) << "after " << i;
            float shownTo = 100 * static_cast<float>(entries.back() / perRow + 1);
            ASSERT_TRUE(shownTo + 1 >= place + 400 || entries.back() == 996);
        }
        list.Owner().DestroyNow();
    }
}

TEST_F(ScrollViews, FollowTheFingerAndRollOn) {
    auto& list = Open(ViewOf("VerticalScrollView", column, R"("m_MovementType": "Elastic")"), 100'000);
    Drag({0, 330}, 3);
    EXPECT_NEAR(Scrolled(list), 330, 1);
    Drag({0, 180}, 3);
    LetGo();
    float speed = list.velocity.y, before = Scrolled(list);
    EXPECT_GT(speed, 1000);
    for (int i = 0; i < 50; ++i) screen.Step();
    EXPECT_NEAR(list.velocity.y, speed * 0.135f, speed * 0.01f);
    EXPECT_GT(Scrolled(list), before + 500);
    EventSystem::Current().MovePointer({700, 300}, true);
    EXPECT_EQ(list.velocity, Vector2{});
    EXPECT_LE(list.GetContentCount(), 12);
}

TEST_F(ScrollViews, HoldTheFingerAtTheirEdges) {
    auto& list = Open(ViewOf("VerticalScrollView", column, R"("m_MovementType": "Elastic")"), 30);
    screen.world.time.scale = 0;  // The list lives on in a game that stands still.
    Drag({0, -100});
    EXPECT_NEAR(Scrolled(list), -48.35f, 0.1f);
    LetGo();
    for (int i = 0; i < 50; ++i) screen.Step();
    EXPECT_NEAR(Scrolled(list), 0, 0.5f);
    list.JumpToBottom();
    screen.Step();
    EXPECT_NEAR(Scrolled(list), 3000 - 20 - 400, 0.1f);
    Drag({0, 100});
    EXPECT_NEAR(Scrolled(list), 3000 - 20 - 400 + 48.35f, 0.1f);
    LetGo();
    for (int i = 0; i < 50; ++i) screen.Step();
    EXPECT_NEAR(Scrolled(list), 3000 - 20 - 400, 0.5f);
}

TEST_F(ScrollViews, JumpToAnyPlaceAtOnce) {
    auto& list = Open(ViewOf("VerticalScrollView", column), 100'000);
    const float end = 10'000'000 - 20 - 400;
    struct Case {
        std::function<void()> jump;
        float place;
    };
    for (const auto& [jump, place] :
         {Case{[&] { list.JumpToIndex(5000); }, 500'000}, Case{[&] { list.JumpToIndex(99'999); }, end},
          Case{[&] { list.JumpToIndex(99'998); }, end - 80}, Case{[&] { list.JumpToPercent(-1); }, 0},
          Case{[&] { list.JumpToPercent(0.5f); }, end / 2}, Case{[&] { list.JumpToPercent(1.5f); }, end},
          Case{[&] { list.HandleMove(7); }, 700}, Case{[&] { list.HandleMove(9); }, 700},
          Case{[&] { list.HandleMove(11); }, 800}}) {
        bound = 0;
        jump();
        screen.Step();
        EXPECT_NEAR(Scrolled(list), place, place * 1e-4f + 0.1f);
        EXPECT_LT(bound, 30);
        EXPECT_EQ(log.Texts().size(), 0u);
    }
    for (int wrong : {-1, 100'000}) list.JumpToIndex(wrong);
    list.ScrollToIndex(100'000, 1);
    list.ScrollToIndex(1, 0);
    EXPECT_THAT(log.Texts(), ElementsAre("invalid index -1", "invalid index 100000", "invalid index 100000",
                                         "invalid speed 0"));
    EXPECT_NEAR(Scrolled(list), 800, 0.1f);
}

TEST_F(ScrollViews, GlideToAnEntry) {
    for (const char* movement : {"Clamped", "Elastic", "Unrestricted"}) {
        SCOPED_TRACE(movement);
        auto& list = Open(
            ViewOf("VerticalScrollView", column, R"("m_MovementType": ")" + std::string(movement) + '"'), 30);
        auto glide = [&](int index) {
            list.ScrollToIndex(index, 1000);
            for (int i = 0; i < 150; ++i) screen.Step();
            return Scrolled(list);
        };
        EXPECT_NEAR(glide(12), 1200, 0.5f);
        EXPECT_NEAR(glide(3), 300, 0.5f);
        EXPECT_NEAR(glide(29), 3000 - 20 - 400, 20);  // Not beyond the end.
        EXPECT_NEAR(glide(0), 0, 0.5f);
        Drag({0, 10});
        list.Owner().SetActive(false);  // A panel closes under the finger.
        LetGo();
        list.Owner().SetActive(true);
        EXPECT_NEAR(glide(3), 300, 0.5f);
        list.ScrollToIndex(29, 1000);
        for (int i = 0; i < 10; ++i) screen.Step();
        list.TotalCount = 10;  // Less than the way leads to.
        list.RefreshCurrent();
        for (int i = 0; i < 150; ++i) screen.Step();
        EXPECT_NEAR(Scrolled(list), 1000 - 20 - 400, 0.5f);
        list.TotalCount = 30;
        EXPECT_NEAR(glide(0), 0, 0.5f);
        list.KeepItemInView(4, 1000);  // It shows by a hair.
        screen.Step(0.5f);
        screen.Step(0.5f);
        EXPECT_TRUE(list.ItemInView(4));
        screen.world.time.scale = 0;
        EXPECT_NEAR(glide(20), Scrolled(list), 0.1f);
        screen.world.time.scale = 1;
        list.Owner().DestroyNow();
    }
}

TEST_F(ScrollViews, FillOneAfterTheOther) {
    auto& list = Show(ViewOf("VerticalScrollView", column));
    int filled = 0;
    Fill(list, 50, 0.1f, [&] { ++filled; });
    EXPECT_EQ(list.GetContentCount(), 0);
    for (int i = 0; i < 6; ++i) screen.Step(0.05f);
    EXPECT_THAT(list.GetContentCount(), testing::AllOf(testing::Gt(0), testing::Lt(4)));
    for (int i = 0; i < 20; ++i) screen.Step(0.05f);
    EXPECT_EQ(list.GetContentCount(), 4);
    EXPECT_EQ(filled, 1);

    // The player doesn't wait.
    Fill(list, 50, 0.1f, [&] { ++filled; });
    screen.Step(0.11f);
    Drag({0, 30});
    EXPECT_GE(list.GetContentCount(), 5);
    LetGo();
    for (int i = 0; i < 20; ++i) screen.Step(0.05f);
    EXPECT_EQ(filled, 1);
}

TEST_F(ScrollViews, FillWhenTheyAreShown) {
    auto& list = Show(ViewOf("VerticalScrollView", column));
    list.Owner().SetActive(false);
    Fill(list, 50);
    list.Owner().SetActive(true);
    screen.Step();
    EXPECT_EQ(list.GetContentCount(), 4);
    Fill(list, 50, 0.1f);
    screen.Step(0.15f);
    list.Owner().SetActive(false);
    list.Owner().SetActive(true);
    for (int i = 0; i < 20; ++i) screen.Step(0.1f);
    EXPECT_EQ(list.GetContentCount(), 4);
}

TEST_F(ScrollViews, FollowTheirData) {
    auto& list = Open(ViewOf("VerticalScrollView", column), 900);
    list.JumpToIndex(800);
    list.TotalCount = 802;
    list.RefreshCurrent();
    EXPECT_THAT(Entries(list), ElementsAre(797, 798, 799, 800, 801));
    screen.Step();
    EXPECT_NEAR(Scrolled(list), 80'200 - 20 - 400, 0.1f);
    list.TotalCount = 6;
    list.RefreshCurrent();
    EXPECT_THAT(Entries(list), ElementsAre(1, 2, 3, 4, 5));
    list.TotalCount = 0;
    list.RefreshCurrent();
    EXPECT_EQ(list.GetContentCount(), 0);
    EXPECT_EQ(list.NormalizedPosition(), (Vector2{0.5f, 0.5f}));
    list.TotalCount = 3;
    list.RefreshAll();
    EXPECT_THAT(Entries(list), ElementsAre(0, 1, 2));
    list.Clean();
    EXPECT_EQ(list.GetContentCount(), 0);
}

TEST_F(ScrollViews, GoRoundInACircle) {
    auto& list = Open(ViewOf("VerticalScrollView", column, R"("IsCycled": true)"), 3);
    EXPECT_THAT(Entries(list), ElementsAre(0, 1, 2, 0));
    Drag({0, -350}, 5);
    EXPECT_THAT(Entries(list), ElementsAre(2, 0, 1, 2, 0, 1));
    list.RefreshCurrent();
    EXPECT_THAT(Entries(list), ElementsAre(2, 0, 1, 2, 0, 1));
}

TEST_F(ScrollViews, KeepAFewItemsOfEachTemplate) {
    auto& tall = MakeEntry();
    tall.SetName("tall");
    tall.Get<LayoutRect>()->SetHeight(200);
    auto& list = Show(ViewOf("VerticalScrollView", column));
    int left = 0;
    list.InitScrollView(
        {entry, tall}, 40, {}, [](int index) { return index < 20 ? "entry" : "tall"; }, ScrollView::atOnce,
        {}, [&](Ref<LayoutRect>) { ++left; });
    auto& pool = *list.Owner().Child("ItemPool");
    EXPECT_EQ(list.GetContentCount(), 4);
    EXPECT_EQ(pool.ChildCount(), 2u);  // The master copies.
    list.ReuseSize = 3;
    list.JumpToIndex(30);
    EXPECT_EQ(left, 4);
    EXPECT_EQ(list.GetContentCount(), 2);
    EXPECT_EQ(pool.ChildCount(), 2u + 3);
}

TEST_F(ScrollViews, GiveRoomToTheirBars) {
    constexpr auto json = R"({
        "LayoutRect": {"size": [400, 400]}, "Image": {},
        "VerticalScrollView": {"m_Content": "Viewport/Content", "m_Viewport": "Viewport", "m_Horizontal": false,
            "m_VerticalScrollbar": "Bar", "m_VerticalScrollbarVisibility": "AutoHideAndExpandViewport",
            "m_VerticalScrollbarSpacing": 5},
        "children": [
            {"name": "Viewport", "LayoutRect": {}, "children": [{"name": "Content",
                "LayoutRect": {"anchorMin": [0, 1], "anchorMax": [1, 1], "size": [0, 0]},
                "ColumnLayout": {"spacing": 20, "stretchWidth": true}, "SizeFitter": {"vertical": "Preferred"}}]},
            {"name": "Bar", "LayoutRect": {"anchorMin": [1, 0], "anchorMax": [1, 1], "pivot": [1, 0.5], "size": [15, 0]},
             "Image": {}, "ScrollBar": {"handle": "Bar/Handle"},
             "children": [{"name": "Handle", "LayoutRect": {"size": [0, 0]}, "Image": {}}]}]})";
    auto& list = Open(json, 10'000);
    screen.Step();
    auto& bar = list.Owner().Need<Engine::ScrollBar>("Bar");
    EXPECT_EQ(list.Viewport().Width(), 380);
    EXPECT_EQ(bar.Value(), 1);
    EXPECT_NEAR(bar.Size(), 0.0004f, 0.0001f);
    EXPECT_GE(bar.Owner().Need<LayoutRect>("Handle").Height(), 29);  // For a finger to meet.
    bar.SetValue(0.75f);
    EXPECT_NEAR(Scrolled(list), 250'000, 150);
    bar.SetValue(0);
    EXPECT_EQ(Entries(list).back(), 9999);
    screen.Step();
    EXPECT_EQ(bar.Value(), 0);

    list.TotalCount = 3;
    list.RefreshAll();
    for (int i = 0; i < 3; ++i) screen.Step();
    EXPECT_FALSE(bar.Owner().ActiveSelf());
    EXPECT_EQ(list.Viewport().Width(), 400);
}

TEST_F(ScrollViews, FitTheirGridsIntoTheView) {
    const std::string grid =
        R"("GridLayout": {"cellSize": [80, 80], "spacing": [20, 20], "firstAxis": "Vertical"})";
    auto& list = Open(ViewOf("HorizontalScrollView", grid, R"("SelfAdaptionGridContent": true)"), 50);
    EXPECT_EQ(list.ContentConstraintCount(), 4);
    EXPECT_THAT(log.Texts(), ElementsAre());
    for (const char* view : {"HorizontalScrollView", "VerticalScrollView"}) Show(ViewOf(view, grid));
    EXPECT_THAT(log.Texts(Engine::LogKind::Error),
                ElementsAre(testing::HasSubstr("constraint"), testing::HasSubstr("constraint")));
}
