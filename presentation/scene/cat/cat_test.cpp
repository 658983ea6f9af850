/*
 * Tests dressing through ChangeClothControl, and with it the manager and WornClothes behind it,
 * then the turning of the cat and the row of cats. Each test gets a new cat with one bone, Head,
 * and makes its hats with Hat(). Whether something was destroyed is checked only after a step of
 * the world.
 */
#include <gmock/gmock.h>

#include "engine/scene/world.h"
#include "presentation/scene/cat/cat_rt_container.h"
#include "presentation/scene/cat/change_cloth_control.h"
#include "presentation/scene/cat/change_cloth_roll.h"
#include "tests/support/log_capture.h"

using namespace Engine;
using Control = ChangeClothControl;

namespace {

struct CatTest : testing::Test {
    CatTest() {
        Control::Init();
        head->transform.localPosition = {0, 2, 0};
    }

    // With one bone for the head and one for something that no cat has.
    Ref<SceneObject> Hat() {
        auto& hat = SceneObject::Create("Hat");
        auto& skin = hat.Add<SkinnedRenderer>();
        skin.bones = {SceneObject::Create("Head", &hat), SceneObject::Create("Antenna", &hat)};
        return hat;
    }

    // Comes first, since members are made in order of declaration: the world is there before the
    // cat and goes after the references to it.
    World world;
    Ref<SceneObject> cat = SceneObject::Create("Cat"), head = SceneObject::Create("Head", cat.Get());
};

}  // namespace

TEST_F(CatTest, WearsOneClothInEachPlace) {
    auto first = Hat(), second = Hat();
    Control::AddClothes(1, first, cat);
    auto bone = head->Child("Head_Bone");
    ASSERT_TRUE(bone);
    EXPECT_EQ(bone->transform.Position(), head->transform.Position());
    // No bone of the cat matches the antenna, so it stays below the hat.
    EXPECT_TRUE(first->Child("Antenna"));

    auto material = Control::AddClothes(1, second, cat);
    world.Step(0.1f);
    EXPECT_FALSE(first);
    EXPECT_FALSE(bone);
    EXPECT_EQ(head->ChildCount(), 1u);
    EXPECT_EQ(Control::GetMaterialByType(1), material);

    // 0 is None and 6 is Count. Both lie outside the places that PopCloth accepts, so the second
    // hat stays on.
    Control::PopClothes(0);
    Control::PopClothes(6);
    EXPECT_TRUE(Control::GetMaterialByType(1));
    Control::PopClothes(1);
    world.Step(0.1f);
    EXPECT_FALSE(second);
    EXPECT_EQ(head->ChildCount(), 0u);
    EXPECT_FALSE(Control::GetMaterialByType(1));
}

TEST_F(CatTest, OfASceneKeepsWhatItWore) {
    auto first = Hat(), second = Hat();
    Control::SceneAddClothes(1, first, cat, 7);
    Control::SceneAddClothes(1, second, cat, 7);
    // Unlike AddClothes, the scene's variant takes nothing off, so the head holds a bone of each
    // hat.
    EXPECT_EQ(head->ChildCount(), 2u);
    Control::ScenePopClothes(8);
    Control::ScenePopClothes(7);
    world.Step(0.1f);
    // The second hat replaced the first in the wardrobe of cat 7, so only the second is taken off
    // with it. The first has to be handed over by its object.
    EXPECT_TRUE(first);
    EXPECT_FALSE(second);
    Control::PopClothes(first);
    world.Step(0.1f);
    EXPECT_EQ(head->ChildCount(), 0u);
}

// Covers the three ways of putting on a cloth. All of them enter it in the cat's WornClothes,
// which destroys it with the cat.
TEST_F(CatTest, TakesItsClothesAlong) {
    auto hat = Hat(), bell = Hat(), scarf = Hat();
    Control::AddClothes(1, hat, cat);
    Control::SceneAddClothes(2, bell, cat, 7);
    Control::AddClothes(scarf, cat);
    cat->Destroy();
    world.Step(0.1f);
    EXPECT_FALSE(hat || bell || scarf);
    // Nobody popped the entry for place 1, but its skin is gone, and so it has no material to
    // give.
    EXPECT_FALSE(Control::GetMaterialByType(1));
}

TEST_F(CatTest, SaysWhyAClothCantBeWorn) {
    LogCapture log;
    EXPECT_FALSE(Control::AddClothes(1, SceneObject::Create("Bell"), cat));
    Control::Destroy();
    EXPECT_FALSE(Control::AddClothes(1, Hat(), cat));
    EXPECT_THAT(log.Texts(), testing::ElementsAre("Bell has no skin to hang on a cat",
                                                  "Hat can't be worn before ChangeClothControl.Init"));
    // 80 in hex is 128, and 128 / 255 is about 0.502. The log was compared before this, so the
    // warning about "soup" is not among the expected texts.
    EXPECT_NEAR(Control::HexToColor("FF800040").g, 0.502f, 0.001f);
    EXPECT_EQ(Control::HexToColor("soup"), Color());
}

TEST_F(CatTest, TurnsByFingerAndButtons) {
    auto& roll = SceneObject::Create("Pad").Add<ChangeClothRoll>();
    roll.SetCatObj(cat);
    auto yaw = [&] { return cat->transform.LocalAngles().y; };
    auto pass = [&](float seconds) {
        // Rounds, because a quotient such as 0.3f / 0.1f may come out just below a whole number
        // and lose a step when cut off.
        for (int i = 0; i < std::lround(seconds / 0.1f); ++i) world.Step(0.1f);
    };
    pass(0.1f);
    roll.OnTouch(TouchEventType::Begin, {5, 0});
    roll.OnTouch(TouchEventType::Draging, {-30, 0});
    EXPECT_NEAR(yaw(), 30, 0.01f);

    roll.LeftPress();
    // Shorter than the half second that makes a long press, so the release turns by 10, from 30 to
    // 40. The 0.7 seconds after it outlast the tween.
    pass(0.3f);
    roll.LeftPressUp();
    pass(0.7f);
    EXPECT_NEAR(yaw(), 40, 0.01f);

    roll.RightPress();
    // Turning starts after about 0.5 of the 1.4 seconds: ten steps of 2 degrees lead from 40 to
    // 20. The tolerance allows for one step more or less.
    pass(1.4f);
    roll.RightPressUp();
    pass(0.7f);
    EXPECT_NEAR(yaw(), 20, 2.1f) << "as long as it is held, and no more";
}

TEST_F(CatTest, StandsInLineForItsPicture) {
    auto& row = SceneObject::Create("Row");
    row.Add<CatRTContainer>();
    for (int i = 0; i < 3; ++i) SceneObject::Create("Cat", &row);
    // Places count from 0, so the third cat stands at 2.
    EXPECT_EQ(row.Child(2u).transform.localPosition.x, 2);
}
