/*
 * Tests the rolling map, the shop's stack of entries and the arrow to a hidden target. Map and
 * arrow run in a bare world that is stepped by hand; the shop is built from JSON on a test screen.
 */
#include <gmock/gmock.h>

#include "engine/draw/camera.h"
#include "presentation/scene/hunting/game_manageer.h"
#include "presentation/scene/hunting/hunting_map_roll.h"
#include "presentation/scene/hunting/hunting_shop_panel.h"
#include "tests/support/test_screen.h"

using namespace Engine;

TEST(HuntingMap, RollsOnWithoutEnd) {
    World world;
    auto& map = SceneObject::Create("Map").Add<HuntingMapRoll>();
    auto node = [](float x) {
        auto& made = SceneObject::Create("Node");
        made.transform.SetPosition({x, 3, 4});
        return Ref<SceneObject>(made);
    };
    map.StartPoint = node(10);
    map.EndPoint = node(-1);
    for (auto* tile : {&map.MapYuanOne, &map.MapYuanTwo, &map.MapZhongOne, &map.MapZhongTwo, &map.MapJinOne,
                       &map.MapJinTwo})
        *tile = node(0);
    auto pass = [&](int tenths) {
        for (; tenths > 0; --tenths) world.Step(0.1f);
    };
    pass(5);
    // Nothing moves until StartOrStopRoll(true).
    EXPECT_EQ(map.MapJinOne->transform.Position().x, 0);
    map.StartOrStopRoll(true);
    pass(2);
    // 0.2 seconds at 1.3 make 0.26 for the far layer, and at 3.0 they make 0.6 for the near one.
    EXPECT_NEAR(map.MapYuanOne->transform.Position().x, -0.26f, 0.05f);
    EXPECT_NEAR(map.MapJinTwo->transform.Position().x, -0.6f, 0.1f);
    pass(2);
    // After 0.4 seconds the near tile would be at -1.2, beyond the end at -1, so it has gone on
    // from 10. Its height stays as it was.
    EXPECT_GT(map.MapJinOne->transform.Position().x, 9);
    EXPECT_EQ(map.MapJinOne->transform.Position().y, 3);

    map.ChangeRollSpeed(0, 0.5f);
    // Longer than the half second of the tween, so the speed has reached 0 and the place read next
    // must not change any more.
    pass(7);
    const float stands = map.MapYuanOne->transform.Position().x;
    pass(5);
    EXPECT_EQ(map.MapYuanOne->transform.Position().x, stands);
}

TEST(HuntingShop, StacksItsEntries) {
    TestScreen screen;
    ComponentClass::Register<HuntingShopPanel>();
    auto& shop = screen.Show(R"({"name": "Shop", "LayoutRect": {}, "HuntingShopPanel": {}, "children": [
        {"name": "SingleTopPanel", "LayoutRect": {"size": [9, 100], "position": [5, 50]}},
        {"name": "SingleTopPanel", "active": false, "LayoutRect": {"size": [9, 70]}},
        {"name": "Other", "LayoutRect": {}, "children": [{"name": "SingleTopPanel", "LayoutRect": {"size": [9, 80]}}]},
        {"name": "SingleTopPanel", "LayoutRect": {"size": [9, 60]}}]})");
    // The first entry is 100 high and the gap 3, which puts the nested one at -103: the inactive
    // entry of 70 takes no room. Another 80 and 3 lead to -186. The x of 5 is left alone.
    auto expectStacked = [&] {
        EXPECT_EQ(shop.Child(0u).transform.localPosition, (Vector3{5, 0, 0}));
        EXPECT_EQ(shop.Child(2u).Child(0u).transform.localPosition.y, -103);
        EXPECT_EQ(shop.Child(3u).transform.localPosition.y, -186);
    };
    shop.Get<HuntingShopPanel>()->ReFlashUI();
    expectStacked();
    shop.Child(0u).transform.localPosition.y = 500;
    shop.Get<HuntingShopPanel>()->ReFlashUIAnimation();
    screen.Step();
    // After one step the entry is still on its way from 500 to 0, so it slides and doesn't jump.
    EXPECT_GT(shop.Child(0u).transform.localPosition.y, 100);
    for (int i = 0; i < 12; ++i) screen.Step();
    expectStacked();
}

TEST(LookingAround, AnArrowLeadsToWhatIsOutOfSight) {
    World world;
    auto& camera = SceneObject::Create("Camera").Add<Camera>();
    camera.Owner().tag = "MainCamera";
    auto& search = SceneObject::Create("Search").Add<GameManageer>();
    search.Target = SceneObject::Create("Fish");
    search.Arrow = SceneObject::Create("Arrow");
    // The first step starts the component, which hides the target.
    world.Step(0.1f);
    Vector3 hidden = search.Target->transform.Position();
    // The camera is at the origin, so this length is the distance. Flattening can only shorten it,
    // and the margin is for rounding.
    EXPECT_LE(hidden.Length(), 5.001f);
    // The sum is zero when the target faces straight back at the camera.
    EXPECT_NEAR((search.Target->transform.Forward() + hidden.Normalized()).Length(), 0, 0.001f);

    search.Target->transform.SetPosition({0, 0, 5});
    world.Step(0.1f);
    EXPECT_FALSE(search.Arrow->ActiveSelf());
    // 3 aside and 5 ahead is an angle of about 31 degrees, more than the 20 at which the arrow
    // appears.
    search.Target->transform.SetPosition({3, 0, 5});
    world.Step(0.1f);
    EXPECT_TRUE(search.Arrow->ActiveSelf());
    // The arrow points along (0, 0, 1) - (3, 0, 5) = (-3, 0, -4), so its x is negative.
    EXPECT_LT(search.Arrow->transform.Up().x, 0);
}
