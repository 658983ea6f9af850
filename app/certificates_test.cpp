#include "engine/base/clock.h"
#include "tests/support/account_player.h"

using testing::HasSubstr;
using testing::Not;

namespace {

const std::string dialogs = "CertUIParent/Dialogs/", proof = dialogs + "PanelVerifyPhone/",
                  phones = dialogs + "PanelDrive/", rows = phones + "Scroll View/Viewport/Content";

constexpr auto account = "luna@cat.example", number = "13900001234";

struct Owner : Player {
    Owner() : Player("English") {}
    ~Owner() { Engine::Clock::Set(std::nullopt); }

    void LogIn() {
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
        letters.erase(number);
        Click(proof + "ModuleVerifyNum/ButtonGetNum/ButtonSend");
        ASSERT_TRUE(StepUntil([&] { return letters.contains(number) && !IsLoading(); }));
    }
    void TypeCode(const std::string& code) {
        Type(proof + "ModuleVerifyNum/InputField", code);
        Click(proof + "ButtonConfirm");
        ASSERT_TRUE(StepUntil([] { return !IsLoading(); }));
    }
    void Prove() {
        AskForCode();
        TypeCode(letters[number].substr(0, 6));
    }
    static bool IsLoading() {
        return BKPublic::UI::PanelManger::Instance()->GetPanel<BKPublic::UI::LoadingDialog>()->IsOpened;
    }
    // Until another code may be sent.
    void WaitAMinute() {
        Engine::Clock::Set(Engine::Clock::Now() + std::chrono::minutes(1));
        host->Step(0.02f);
        Engine::Clock::Set(std::nullopt);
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
    player.Prove();
    player.WaitFor("This phone is certified");
    player.Restart();
    player.WaitFor("Logged in");

    player.PlayOn("second");
    player.LogIn();
    player.AskForCode();
    for (int i = 0; i < 3; ++i) {
        player.TypeCode("1 2");
        player.WaitFor("The code is wrong");
    }
    player.TypeCode(player.letters[number].substr(0, 6));
    player.WaitFor("The code has expired");
    player.WaitAMinute();
    player.Prove();
    player.OpenPhones();
    player.Click(phones + "ButtonSetting");
    player.WaitAMinute();
    player.Prove();

    player.WaitFor("This phone");
    for (const auto& label : Player::Part(rows)->GetAllInside<Engine::Label>())
        printf("%s/%s/%s\n", label->Owner().Parent()->Parent()->Name().c_str(), label->Owner().Name().c_str(),
               label->Text().c_str());
}
