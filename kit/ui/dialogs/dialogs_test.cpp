/*
 * Builds a small dialog family with a package of its own and tests the dialog kit through it:
 * canvas, mask, toast, loading animation and countdown button. InstallPackage writes the templates
 * that NapManager later loads, so it has to run before the first dialog opens. Several tests set
 * the time scale to 0 and step the screen by hand, which shows that the kit counts in real time.
 */
#include <gtest/gtest.h>

#include "engine/assets/bundle_writer.h"
#include "engine/base/files.h"
#include "kit/ui/dialogs/countdown_button.h"
#include "kit/ui/dialogs/dialog_loading.h"
#include "kit/ui/dialogs/dialog_manager.h"
#include "tests/support/panel_looks.h"

using namespace BKPublic::UI;

// A whole family: its door, a dialog, and their package.
namespace {

class NapManager : public DialogManager<NapManager> {
public:
    static constexpr auto package = "com.brasko.nap", canvas = "NapParent";
};

// Its wake button starts a cooldown and tells so in a toast; `asleepAgain` counts the cooldowns
// that ran to their end.
class DialogBed : public DialogBase {
public:
    static constexpr auto prefab = "prefab/bed";
    void OnCreated() override {
        view->wake->Reg({this, &DialogBed::Wake}, [this] { ++asleepAgain; });
        Rewire(view->close->onClick, {this, &DialogBed::Close});
    }
    void Wake() {
        // Unlike StartCooldown, this begins at 60 again when Wake is called during the minute.
        view->wake->StartAnew();
        NapManager::PopMsg("{0}秒后可重试", {{"{0}", "60"}});
    }
    int asleepAgain = 0;

    struct Parts {
        Engine::SceneObject& dialog;
        Engine::Ref<CountdownButton> wake = dialog.Need("Panel/ButtonWake");
        Engine::Ref<PubText> label = dialog.Need("Panel/ButtonWake/Text");
        Engine::Ref<PubButton> close = dialog.Need("Panel/ButtonClose");
    };
    Engine::View<Parts> view{*this};
};

void InstallPackage() {
    Engine::ComponentClass::Register<DialogBed>();
    Engine::BundleWriter writer(NapManager::package);
    writer.Add("Template", NapManager::canvas,
               R"({"include": "Parts/DialogCanvas", "name": "NapParent", "Canvas": {"sortingOrder": 2500}})");
    writer.Add("Template", "loading",
               R"({"include": "Parts/Loading", "active": false, "DialogLoading": {}})");
    writer.Add("Template", "bed", R"({
        "active": false,
        "LayoutRect": {"anchorMin": [0, 0], "anchorMax": [1, 1], "size": [0, 0]},
        "DialogBed": {},
        "children": [{
            "include": "Parts/Panel",
            "set": {"TextTitle": {"PubText": {"LanKey": "登录"}}},
            "children": [{
                "include": "Parts/Button",
                "name": "ButtonWake",
                "CountdownButton": {"roundsUp": true},
                "set": {"Text": {"PubText": {"LanKey": "获取验证码"}}}
            }]
        }]
    })");
    Engine::ReplaceFile(Engine::Application::PersistentFolder() / "PubUI" / NapManager::package,
                        writer.Write());
}

// The members are constructed before the constructor's body runs, so content and screen exist when
// the package is installed.
struct DialogFamily : testing::Test {
    DialogFamily() {
        SetUp::kit_ui();
        Engine::ComponentClass::Register<Engine::Animator>();
        BKPublic::XB::International::TranslatorManager::Instance()->InitData("English");
        InstallPackage();
    }

    GameContent content;
    TestScreen screen;
};

}  // namespace

TEST(DialogFamilyLooks, AreGoodEverywhere) {
    PanelLooks::CheckEverywhere("dialog-family", [](TestScreen& screen) {
        // This test doesn't use the fixture, so it installs the package itself.
        InstallPackage();
        NapManager::OpenDialog<DialogBed>().Wake();
        screen.Step();
    });
}

TEST_F(DialogFamily, HasACanvasAPackageAndAToastOfItsOwn) {
    // PopMsg does nothing without a canvas, and doesn't make one.
    NapManager::PopMsg("too early");
    EXPECT_FALSE(Engine::SceneObject::Find("NapParent"));
    auto& bed = NapManager::OpenDialog<DialogBed>();
    EXPECT_EQ(Engine::Canvas::Of(bed.Owner())->SortingOrder(), 2500);
    NapManager::OpenDialog<DialogLoading>();
    // Before the mask moves, it lies at 0, the bed at 1 and the loading dialog at 2. SoftMask puts
    // it at 2 - 1 = 1, which shifts the bed to 0.
    EXPECT_EQ(Engine::SceneObject::Find("NapParent/Dialogs/Mask")->SiblingIndex(), 1u) << "above the bed";
    NapManager::CloseDialog<DialogLoading>();

    bed.Wake();
    auto toast = Engine::SceneObject::Find("NapParent/tips_item/ImageBg/TextTips");
    EXPECT_EQ(toast->Need<PubText>("").Text(), "Try again in 60 s");
    screen.world.time.scale = 0;
    // The toast's default time is 3 s, so it still shows after 2.9 s and is gone after 3.1 s.
    for (float seconds : {0.0f, 2.9f}) screen.Step(seconds);
    EXPECT_TRUE(toast->Active());
    screen.Step(0.2f);
    EXPECT_FALSE(toast->Active());

    screen.Step();
    TestScreen::Click(bed.view->close->Owner());
    // Find passes over what is hidden, so finding nothing means that the mask is off.
    EXPECT_FALSE(Engine::SceneObject::Find("NapParent/Dialogs/Mask"));
    // Closing leaves the dialog in the cache, so it comes back as the same object. CloseAll drops
    // it, and the next opening makes another.
    EXPECT_EQ(&NapManager::OpenDialog<DialogBed>(), &bed);
    NapManager::CloseAll();
    EXPECT_NE(&NapManager::OpenDialog<DialogBed>(), &bed);
}

TEST_F(DialogFamily, LetsPawsWalkWhileItLoadsAlsoInAPausedGame) {
    const auto& paw = NapManager::OpenDialog<DialogLoading>().Owner().Need<Engine::Image>(
        "ImageLoadingBg/ImageLoading/Paw3");
    screen.world.time.scale = 0;
    screen.Step(0);
    const float before = paw.Color().a;
    screen.Step(0.8f);
    EXPECT_GT(paw.Color().a, before);
}

TEST_F(DialogFamily, CountsTheMinuteAlsoInAPausedGameAndCanStartAnew) {
    auto& bed = NapManager::OpenDialog<DialogBed>();
    auto label = [&] { return bed.view->label->Text(); };
    const std::string ready = label();
    screen.world.time.scale = 0;
    screen.Step(0);
    TestScreen::Click(bed.view->wake->Owner());
    screen.Step(0);
    EXPECT_EQ(label(), "Again in 60 s");
    screen.Step(50);
    // The button is locked, so Wake doesn't run and 60 - 50 = 10 s are left.
    TestScreen::Click(bed.view->wake->Owner());
    screen.Step(0);
    EXPECT_EQ(label(), "Again in 10 s") << "a click doesn't change it";

    // A direct call gets past the locked button and restarts the minute. Closing the dialog
    // doesn't stop it, because the stack drives the counter, not the dialog.
    bed.Wake();
    bed.Close();
    screen.Step(59);
    EXPECT_EQ(label(), "Again in 1 s");
    EXPECT_EQ(bed.asleepAgain, 0);
    // The sixtieth second ends the cooldown. The label gets back the text saved at the first
    // start, and the end action has run once although the cooldown was started twice.
    screen.Step(1);
    EXPECT_EQ(label(), ready);
    EXPECT_EQ(bed.asleepAgain, 1);
    EXPECT_TRUE(bed.view->wake->Owner().Need<PubButton>("").Interactable());
}
