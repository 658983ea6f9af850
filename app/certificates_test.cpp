/*
 * Follows one account over two phones of its owner. The first gets a number bound and is
 * certified, the second has to prove itself with a code, and then each is renamed, removed,
 * reinstalled or made to forget. Owner adds to Player the steps that come up again and again, and
 * takes the codes from the letters sent to the number. PlayOn changes the phone and Restart starts
 * the game anew on the same one, so the order of the steps is the story itself.
 */
#include "engine/device/application.h"
#include "kit/foundation/files/keychain.h"
#include "tests/support/account_player.h"

using testing::HasSubstr;
using testing::Not;

namespace {

// Each path builds on the one before, so their order in this declaration counts.
const std::string dialogs = "CertUIParent/Dialogs/", proof = dialogs + "PanelVerifyPhone/",
                  phones = dialogs + "PanelDrive/", rows = phones + "Scroll View/Viewport/Content";

// The phone is typed without its prefix, but letters are found under the full number.
constexpr auto account = "mimi@cat.example", phone = "912345678", number = "0886912345678";

struct Owner : Player {
    Owner() : Player("English") {}

    void LogIn() {
        WaitFor("Logged in");  // As a guest, or before.
        OpenLogin();
        Type(login + "ImageInputBg/InputFieldAccount", account);
        Type(login + "InputFieldPassword", "paws1234");
        Click(login + "ButtonLogin");
    }
    void OpenPhones() {
        WaitFor("Logged in");
        ClickMenu("Who plays");
        ClickText("My phones");
    }
    void AskForCode() {
        // Without this, the code of an earlier request would end the wait below at once.
        letters.erase(number);
        Click(proof + "ModuleVerifyNum/ButtonGetNum/ButtonSend");
        ASSERT_TRUE(StepUntil([&] { return letters.contains(number) && !IsLoading(); }));
    }
    void TypeCode(const std::string& code) {
        Type(proof + "ModuleVerifyNum/InputField", code);
        Click(proof + "ButtonConfirm");
        // The answer is in when the loading dialog has closed. What it says is left to the caller
        // to check.
        ASSERT_TRUE(StepUntil([] { return !IsLoading(); }));
    }
    void Prove() {
        AskForCode();
        TypeCode(letters[number].substr(0, 6));
    }
    static bool IsLoading() {
        return BKPublic::UI::PanelManger::Instance()->GetPanel<BKPublic::UI::LoadingDialog>()->IsOpened;
    }
    // The list fills after an answer from the server, so the row is waited for: row 1 needs at
    // least two children. Rows have no path of their own and are clicked by their place.
    void PressInRow(std::size_t row, const std::string& path) {
        ASSERT_TRUE(StepUntil([&] { return Part(rows) && Part(rows)->ChildCount() > row && !IsLoading(); }));
        TestScreen::Click(*Part(rows)->Child(row).Child(path));
        host->Step(0.02f);
    }
};

}  // namespace

TEST(Certificates, KeepAnAccountOnThePhonesOfItsOwner) {
    Owner player;
    player.LogIn();
    ASSERT_TRUE(player.PlaysWith(account));
    player.OpenPhones();
    player.Click(dialogs + "PanelStart/ButtonConfirm");
    player.WaitFor("Your account has no phone yet");
    // Named in full, because the Prove of Owner hides the one of Player, which takes a panel and a
    // number.
    player.Player::Prove("DialogBindPhone/PanelBindPhone", phone, number);
    player.Click("DialogBindPhone/PanelBindPhone/ButtonConfirm");
    player.Click(reminder + "ButtonBack");
    // The same button as before, which now asks for a code instead of a phone.
    player.Click(dialogs + "PanelStart/ButtonConfirm");
    player.Prove();
    player.WaitFor("This phone is certified");
    // A certified phone logs in again without a code.
    player.Restart();
    player.WaitFor("Logged in");

    // Who has no code plays on as before, also after leaving the game.
    player.PlayOn("second");
    player.LogIn();
    player.Click(proof + "ModuleTitle/ButtonBack");
    player.WaitFor("Logged in");
    player.LogIn();
    player.WaitFor("Waiting for the code");
    // Leaving the game while it waits for a code must not leave the player stuck there.
    player.Restart();
    player.WaitFor("Logged in");
    player.LogIn();
    player.AskForCode();
    // Drops the line between sending the code and typing it. The game has to come back to the same
    // question by itself.
    player.game.DropClients();
    player.WaitFor("The connection was lost");
    player.WaitFor("Waiting for the code");
    // Three wrong codes use up the right one, which is refused after them.
    for (int i = 0; i < 3; ++i) {
        player.TypeCode("1 2");
        player.WaitFor("The code is wrong");
    }
    player.TypeCode(player.letters[number].substr(0, 6));
    player.WaitFor("The code has expired");
    player.host->Step(60);  // Until another code may be sent.
    player.Prove();
    player.OpenPhones();
    // From here on the code goes to the account instead of the number, and is found in the letters
    // under its name.
    player.Order("codes app");
    player.Click(phones + "ButtonSetting");
    player.Click(dialogs + "PanelSelect/ButtonQL");
    player.WaitFor("The code is in your Jichuan app");
    player.Type(dialogs + "PanelVerifyQL/ModuleVerifyNum/InputField", player.letters[account].substr(0, 6));
    player.Click(dialogs + "PanelVerifyQL/ButtonConfirm");

    player.PressInRow(0, "TopInform/TextName/ModuleEditer/ButtonEdit");
    player.Type(dialogs + "PanelChangeName/InputField", "Mimi2");
    player.Click(dialogs + "PanelChangeName/ButtonConfirm");
    player.WaitFor("Changed");
    // Row 1 is the first phone. The one in use was row 0, renamed above.
    player.PressInRow(1, "Button");
    player.Click(dialogs + "PanelDelete/ButtonConfirm");
    ASSERT_TRUE(
        player.StepUntil([] { return !Player::Part(dialogs + "PanelDelete") && !Owner::IsLoading(); }));
    EXPECT_EQ(Player::Part(rows)->ChildCount(), 1u);

    // Thrown out, the first one asks again. The other one doesn't, even after the app was installed anew.
    player.Order("codes phone");
    player.PlayOn("phone");
    player.Prove();
    player.WaitFor("Logged in");
    std::filesystem::remove_all(player.folder / "second/Android");
    player.PlayOn("second");
    player.WaitFor("Logged in");
    EXPECT_TRUE(player.PlaysWith(account));

    // One code is enough, also for a phone that forgot that its player has an account.
    player.Order("withdraw");
    BKPublic::Keychain::Keychain::SaveUserData(Engine::Application::Identifier() + "account", "");
    player.Restart();
    player.Prove();
    player.WaitFor("Logged in");
    player.Restart();
    player.WaitFor("Logged in");

    // Neither the full number nor the last code may stand in the log, whatever happened above.
    for (const std::string& line : player.log.Texts())
        for (const std::string& secret : {std::string(number), player.letters[number].substr(0, 6)})
            EXPECT_THAT(line, Not(HasSubstr(secret)));
}
