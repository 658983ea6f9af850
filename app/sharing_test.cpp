/*
 * Drives the sample's sharing dialogs against a simulated phone: the tests click by visible text,
 * answer the prompts that the phone opens, and look at what reached its picture folder, its
 * clipboard or the labels. The fixture owns the running game and begins with the sharing dialog
 * opened after the login. What the game does takes several frames, so results are waited for and
 * not read at once.
 */
#include <gmock/gmock.h>

#include "engine/device/clipboard.h"
#include "engine/device/system_prompt.h"
#include "engine/ui/raw_image.h"
#include "tests/support/account_stage.h"

using Engine::LogKind;
using Engine::SystemPrompt;

namespace {

struct Sharing : testing::Test {
    Sharing() {
        stage.WaitFor("Logged in");
        stage.ClickText("Share");
    }
    // Covers the whole course of a test. The body runs before the members are destroyed, so the
    // stage and its log are still there.
    ~Sharing() override { EXPECT_THAT(stage.log.Texts(LogKind::Exception), testing::IsEmpty()); }

    // The phone's message of that title, which the player answers.
    std::string Answer(const std::string& title, const std::string& button) {
        // The title is compared as well, since another prompt may be the newest one while this one
        // is still to come.
        bool open = stage.StepUntil(
            [&] { return !SystemPrompt::Open().empty() && SystemPrompt::Open().back().title == title; });
        // The failure comes back as text, so that a comparison with the expected message shows
        // what was missing. A caller that ignores the result has to notice it by what follows.
        if (!open) return "nobody asks: " + title;
        // Copied before the press, which may take the prompt off the list.
        std::string message = SystemPrompt::Open().back().message;
        SystemPrompt::Press(button);
        return message;
    }
    // The finished ones. While a file is written it has a longer name.
    std::vector<std::string> Pictures() const {
        std::vector<std::string> names;
        // The folder may not exist before the first picture. That counts as no pictures, where the
        // iterator would throw.
        if (auto folder = stage.folder / "phone/Pictures"; exists(folder))
            for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
                if (auto kind = entry.path().extension(); kind == ".png" || kind == ".mp4")
                    names.push_back(entry.path().filename());
        return names;
    }
    void Close(const std::string& dialog) {
        stage.host->Step(0.02f);
        TestScreen::Click(*Engine::SceneObject::Find(dialog)->Child("Panel/ButtonClose"));
        stage.host->Step(0.02f);
    }
    void LogInAs(const std::string& person) {
        // A status from the earlier login is already on the screen, so waiting for "Logged in"
        // alone would succeed at once. The change of its text shows that another account has come.
        const std::string before = stage.Text("Logged in")->Need<Engine::Label>("").Text();
        stage.ClickText("Log in with Facebook");
        Answer("Facebook", person);
        ASSERT_TRUE(stage.StepUntil([&] {
            // The label may be missing for some frames between the two accounts, hence the check
            // before its text is read.
            auto status = stage.Text("Logged in");
            return status && status->Need<Engine::Label>("").Text() != before;
        }));
    }

    AccountStage stage{"English"};
};

}  // namespace

TEST_F(Sharing, BringsTheScreenWithItsMarksToOthers) {
    stage.ClickText("My screen");
    stage.ClickText("More…");
    Answer("Cats at play", "Cancel");
    // The canceled share has to leave the dialog usable, as the next click shares the same screen
    // elsewhere.
    stage.WaitFor("Maybe later, then");
    stage.ClickText("WeChat");
    Answer("Cats at play", "Share");
    // Exactly one: the canceled attempt must not have left a picture, and the name below is taken
    // from the first place of the list.
    ASSERT_TRUE(stage.StepUntil([&] { return Pictures().size() == 1; }));
    auto file = stage.folder / "phone/Pictures" / Pictures()[0];
    auto picture = Engine::Texture::Decode(Engine::ReadFile(file).value());
    EXPECT_EQ(picture->Width(), Engine::Screen::Width());
    // A corner of the code is black on white.
    EXPECT_EQ(picture->At(24 + 12, 24 + 12), (Engine::Pixel{0, 0, 0, 255}));
    EXPECT_EQ(picture->At(24 + 2, 24 + 2), (Engine::Pixel{255, 255, 255, 255}));
}

TEST_F(Sharing, HandsLinksCodesAndFilmsToThePhone) {
    const std::string page = "https://store.brasko.example/apps/details?id=com.brasko.r41";
    stage.ClickText("A link");
    stage.ClickText("QQ");
    // QQ gets the link with the words behind it, Facebook below gets the link alone.
    EXPECT_EQ(Answer("Cats at play", "Share"), page + " Show others what your cats are up to.");
    stage.WaitFor("Shared");
    stage.ClickText("Facebook");
    EXPECT_EQ(Answer("Facebook", "Cancel"), page);
    stage.WaitFor("Maybe later, then");
    stage.ClickText("Facebook");
    EXPECT_EQ(Answer("Facebook", "Post"), page);
    Close("ShareDlgForLine");

    stage.ClickText("My code");
    stage.ClickText("Copy");
    stage.WaitFor("Your code is copied");
    // The whole text has to match, so nothing may stand around the code.
    EXPECT_THAT(Engine::Clipboard::Text(), testing::MatchesRegex("CAT0[0-9]+"));
    Close("ShareDlgForLineAndPush");

    stage.ClickText("A film");
    auto& picture = Engine::SceneObject::Find("ShareVideo")->Need<Engine::RawImage>("Panel/Film/Picture");
    EXPECT_TRUE(stage.StepUntil([&] { return picture.Texture(); })) << "the film plays";
    // The name of the app is part of the file's name, so a film from an earlier round can't
    // satisfy the wait of a later one.
    for (const std::string app : {"WeChat", "QQ", "QZone", "Weibo"}) {
        stage.ClickText(app);
        Answer(app, "Share");
        EXPECT_TRUE(stage.StepUntil([&] {
            return std::ranges::count(Pictures(), "film for " + app + ".mp4");
        })) << app;
    }
}

TEST_F(Sharing, FindsFriendsWhoPlay) {
    // Kept to recognize this account at the end, after another one has logged in.
    const std::string first = stage.Text("Logged in")->Need<Engine::Label>("").Text();
    stage.ClickText("Link Facebook");
    Answer("Facebook", "Cancel");
    stage.WaitFor("You canceled the login with Facebook");
    stage.ClickText("Link Facebook");
    // The message has to name the permission that the login asks for.
    EXPECT_THAT(Answer("Facebook", "Tora <3"), testing::HasSubstr("public_profile"));
    stage.WaitFor("Your account is linked");
    stage.ClickText("My friends");
    stage.WaitFor("None of your friends plays yet");

    // Luna's is a second account. The one linked to Tora above now shows up among her friends.
    LogInAs("Luna");
    stage.ClickText("My friends");
    stage.WaitFor("Tora <3: Cat ");
    stage.ClickText("Link Facebook");  // Where an account has its link already, this leads to another one.
    Answer("Facebook", "Tora <3");
    stage.ClickText("Agree");
    // The status of the first account is back, so the link led to the account it belongs to and
    // made no new one.
    stage.WaitFor(first);
    stage.ClickText("Invite");
    EXPECT_EQ(Answer("Invite your friends", "Post"), "Come play this level with me");

    Close("Sharing (copy)");
    stage.ClickText("Log in");
    // The box is ticked before the service is chosen.
    stage.Click("DialogLoginChoiceOversea/PanelLoginChoice/ToggleService/Box");
    stage.ClickText("Facebook");
    Answer("Facebook", "米米");
    stage.ClickText("Agree");
    // The dialog's disappearance is the sign that this login went through.
    EXPECT_TRUE(stage.StepUntil([&] { return !stage.Part("DialogLoginChoiceOversea"); }));
}
