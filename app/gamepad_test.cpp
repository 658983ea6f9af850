/*
 * Plays the sample with a gamepad to see that the selection can reach what a player needs and
 * isn't lost when dialogs open and close. SofaPlayer adds a gamepad to the account stage and turns
 * a wish such as "press this text" into pushes of the stick and a button. GoTo is the heart of it:
 * it steers by where things are on the screen, so a part that the navigation can't reach fails the
 * test. Text is typed directly, and the server's side is played by orders.
 */
#include <gmock/gmock.h>

#include "kit/account/ql_account_system.h"
#include "kit/account_dialogs/agreement/agreement_dialogs.h"
#include "tests/support/account_stage.h"
#include "tests/support/gamepad_player.h"

namespace {

// Plays the sample game from the sofa.
struct SofaPlayer : AccountStage {
    SofaPlayer() : AccountStage("English") {
        BKPublic::DaDed::Vessel::UI::AgreementDialog::isOpened = true;
        GamepadPlayer::LetIn(true);
    }

    static Engine::Ref<Engine::SceneObject> Selected() { return Engine::EventSystem::Current().Selected(); }
    // Holds the button for two frames, so that the game sees it down, and then gives dialogs ten
    // frames, or 0.2 s, to react.
    void Press(Engine::GamepadControl control) {
        gamepad->Press(control);
        Frames(2);
        gamepad->Release(control);
        Frames(10);
    }
    // One frame of tilt followed by the centre makes a single move. A stick that stays tilted
    // could move the selection further than one step.
    void Push(Engine::Vector2 way) {
        gamepad->MoveStick(Engine::Stick::Left, way);
        Frames(1);
        gamepad->MoveStick(Engine::Stick::Left, {});
        Frames(2);
    }
    void Frames(int count) {
        for (int i = 0; i < count; ++i) host->Step(0.02f);
    }
    // Moves the selection to that text or part, the way that a player would.
    void GoTo(const std::string& text) {
        // A failed ASSERT ends GoTo alone, so the caller goes on with whatever is selected.
        ASSERT_TRUE(StepUntil([&] { return Find(text); })) << text;
        const auto goal = TestScreen::CenterOf(*Find(text));
        for (int tries = 0; tries < 40; ++tries) {
            // With nothing selected there is no place to steer from, so a push upwards asks for a
            // first selection. It counts as one of the 40 tries.
            if (!Selected()) {
                Push({0, 1});
                continue;
            }
            // The text is mostly a label within the button that gets selected, so it is enough
            // that the goal lies inside the selection.
            if (Find(text)->IsInside(*Selected())) return;
            Engine::Vector2 way = goal - TestScreen::CenterOf(*Selected());
            const Engine::Vector2 across{way.x > 0 ? 1.0f : -1.0f, 0}, along{0, way.y > 0 ? 1.0f : -1.0f};
            // The longer distance goes first. For a way of (30, -200) the stick is pushed down,
            // and if the selection stays where it was, to the right. That gets it around places
            // with no neighbour in the first direction.
            const bool isFarAcross = std::abs(way.x) > std::abs(way.y);
            auto before = Selected();
            Push(isFarAcross ? across : along);
            if (Selected() == before) Push(isFarAcross ? along : across);
        }
        ADD_FAILURE() << "the stick doesn't lead to " << text << " but to " << Selected()->Name();
    }
    // Tries the argument as the path of a part first and as a visible text second, so callers can
    // use either.
    static Engine::Ref<Engine::SceneObject> Find(const std::string& text) {
        auto part = Part(text);
        return part ? part : Text(text);
    }
    void PressOn(const std::string& text) {
        GoTo(text);
        Press(Engine::GamepadControl::Action1);
    }
    void TypeInto(const std::string& field, const std::string& text) {
        PressOn(field);
        Engine::EventSystem::Current().TypeText(text);
    }
    void Save(const std::string& name) {
        if (const char* pictures = std::getenv("PICTURES"))
            Engine::ReplaceFile(Engine::Path(pictures) / (name + ".png"), host->Picture()->EncodePng());
    }

    // Built after the base class and before the constructor's body, so the gamepad is attached
    // when LetIn is called.
    std::shared_ptr<Engine::Gamepad> gamepad =
        Engine::Input::Current().AttachGamepad("sofa", Engine::GamepadStyle::XboxOne);
};

}  // namespace

TEST(Sofa, TheSampleIsPlayedByGamepadAlone) {
    using enum Engine::GamepadControl;
    SofaPlayer player;
    player.WaitFor("Lists and texts");
    // Each page must take the selection when it opens and hand it back to the same button when
    // Action2 closes it. "Lists and texts" comes last because the steps after the loop start from
    // it.
    for (std::string title : {"Accounts", "Chat", "Shaders", "My account", "Dialog parts", "Fish shop",
                              "Stage", "Log in", "Help", "News", "Lists and texts"}) {
        player.GoTo(title);
        auto button = player.Selected();
        player.Press(Action1);
        player.Frames(20);
        player.Save(title);
        EXPECT_TRUE(player.Selected() && player.Selected() != button) << title << " takes the selection";
        player.Press(Action2);
        player.Frames(20);
        EXPECT_EQ(player.Selected(), button) << title << " gives it back";
    }

    // The selection is still on "Lists and texts", so this opens that page again, and the bumper
    // then changes its tab.
    player.Press(Action1);
    player.Press(RightBumper);
    player.Save("tabs");
    EXPECT_TRUE(player.Text("AAAAAA") || player.Text("30"));
    player.Press(Action2);

    player.GoTo("Log in");
    player.Press(Action1);
    player.GoTo("Play as a guest");
    player.Press(Action1);
    player.WaitFor("Please read the policies");
}

TEST(Sofa, TellsItsNameAndGoesToBed) {
    using enum Engine::GamepadControl;
    SofaPlayer player;
    auto press = [&](const std::string& text) { player.PressOn(text); };
    auto type = [&](const std::string& field, const std::string& text) { player.TypeInto(field, text); };
    player.WaitFor("Logged in");
    press("Who plays");
    press("My real name");
    type("As it stands in your papers", "王小猫");
    type("18 characters", "110101199001011237");
    const std::string canvas = "VerificationParent/";
    press(canvas + "NameVerification (copy)/PanelLogin/ButtonConfirm");
    press(canvas + "NameVerificationComfirm (copy)/PanelRemind/ButtonComfirm");
    player.WaitFor("we have your name");

    // The orders change the player's age and remaining time, which brings a message to close with
    // "Got it". The curfew then brings one that offers another account.
    player.Order("age 12");
    player.Order("minutes 5");
    press("Got it");
    player.Order("curfew on");
    press("Another account");
    player.WaitFor("Switch account");
    player.Press(Action2);
    // Backing out of the account dialog must leave a way to this button. It is only reached and
    // not pressed, so the game keeps running.
    player.GoTo("Quit");
}

TEST(Sofa, CertifiesItsPhone) {
    using enum Engine::GamepadControl;
    SofaPlayer player;
    // Waits until a letter for that receiver has come and the dialog counts down to the next one.
    // The code is the letter's first six characters. The panel's name completes the paths, so one
    // lambda serves both dialogs.
    auto typeCode = [&](const std::string& panel, const std::string& to) {
        ASSERT_TRUE(player.StepUntil([&] { return player.letters.contains(to); }));
        player.WaitFor("Again in");
        player.TypeInto("CertUIParent/Dialogs/" + panel + "/ModuleVerifyNum/InputField",
                        player.letters[to].substr(0, 6));
        player.PressOn("CertUIParent/Dialogs/" + panel + "/ButtonConfirm");
    };
    const std::string change = "DialogChangeAccount/PanelLogin/";
    player.WaitFor("Logged in");
    BKPublic::DaDed::QLAccountSystem::OpenSwitchDialog();
    player.TypeInto(change + "ImageInputBg/InputFieldAccount", "luna@cat.example");
    player.TypeInto(change + "InputFieldPassword", "paws1234");
    player.PressOn(change + "ButtonLogin");
    // The former account's "Logged in" may still be on the screen, so the dialog has to be gone as
    // well.
    ASSERT_TRUE(player.StepUntil([&] { return !player.Part(change) && player.Text("Logged in"); }));

    player.PressOn("Who plays");
    player.PressOn("My phones");
    player.PressOn("Turn it on");
    player.PressOn("Get a code");
    typeCode("PanelVerifyPhone", "13900001234");
    player.WaitFor("This phone is certified");
    player.Press(Action2);

    // From here on the code goes to the app, so the letter is looked up under the account's name
    // and not under the phone number.
    player.Order("codes app");
    player.PressOn("My phones");
    player.PressOn("Change");
    player.PressOn("Code in the Jichuan app");
    typeCode("PanelVerifyQL", "luna@cat.example");
    player.PressOn("Rename");
    player.WaitFor("A new name for");
    player.Press(Action2);
    // Renaming was left with Action2, so the phone is still in the list and can be removed. The
    // list must then show again.
    player.PressOn("Remove");
    player.PressOn("CertUIParent/Dialogs/PanelDelete/ButtonConfirm");
    player.WaitFor("Certified phones");
}
