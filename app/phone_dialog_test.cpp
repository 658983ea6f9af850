/*
 * Plays prompts through the dialog as a player would: a prompt is shown, a frame is stepped so
 * that the dialog can be laid out, and a click answers it. The dialog listens from its constructor
 * on, so it has to exist before the first prompt.
 */
#include "app/phone_dialog.h"

#include <gmock/gmock.h>

#include "engine/device/system_prompt.h"
#include "tests/support/game_content.h"
#include "tests/support/panel_looks.h"

using Engine::SceneObject;
using Engine::SystemPrompt;

TEST(PhoneDialog, ShowsTheNewestPromptUntilItIsAnswered) {
    GameContent content;
    TestScreen screen;
    PhoneDialog dialog;
    std::string pressed;
    SystemPrompt::Show({"Notice", "The cats are asleep.", {}});
    SystemPrompt::Show(
        {"Microphone",
         "The game wants to record your voice, so that your friends hear you. You can change that "
         "in the settings at any time.",
         {{"Allow", [&] { pressed = "Allow"; }}, {"Not now", nullptr}}});
    screen.Step();
    PanelLooks::Check();
    if (const char* pictures = std::getenv("PICTURES"))
        TestScreen::Save(std::string(pictures) + "/phone.png");

    // The box's own text and the button that serves as a pattern come first, so child 2 is the
    // copy made for the first button.
    TestScreen::Click(SceneObject::Find("PhoneDialog/Box")->Child(2));
    EXPECT_EQ(pressed, "Allow");
    screen.Step();
    EXPECT_EQ(SceneObject::Find("PhoneDialog/Box/Text/Words/Title")->Get<Engine::Label>()->Text(), "Notice");
    TestScreen::Click(*SceneObject::Find("PhoneDialog/Box"));  // It has no buttons.
    screen.Step();
    EXPECT_FALSE(SceneObject::Find("PhoneDialog"));
}

TEST(PhoneDialog, KeepsItsButtonsInSightUnderALongText) {
    GameContent content;
    TestScreen screen;
    PhoneDialog dialog;
    std::string text;
    // 200 times seven characters make 1,400, in the title and again in the message. That is far
    // more than the 560 units left above one button can hold.
    for (int i = 0; i < 200; ++i) text += "小猫都睡着了。";
    SystemPrompt::Show({text, text, {{"OK", nullptr}}});
    screen.Step();
    PanelLooks::Check();
    TestScreen::Click(SceneObject::Find("PhoneDialog/Box")->Child(2));
    EXPECT_TRUE(SystemPrompt::Open().empty());
}
