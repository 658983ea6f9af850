/*
 * Plays the account dialogs like a person, down to reading the picture codes that the server shows
 * to those who ask too often. ReadPicture compares the dots of each digit on show with pictures of
 * single digits drawn by the same tool, so no fixed code is needed. The tests provoke the picture
 * by repeating a request, answer it, and then look into player.letters for what was sent. The last
 * one has its code brought by a call.
 */
#include "engine/ui/image.h"
#include "tests/support/account_player.h"
#include "tools/kit_service/code_picture.h"

namespace {

// The dots of one digit, whose place in the picture goes up and down.
std::string Shape(const Engine::Texture& picture, int digit) {
    // Digits are 28 pixels apart and their dots 4, after a margin of 9. Column 1 of digit 2 is
    // read at 9 + 56 + 4 = 69.
    auto isInk = [&](int column, int y) { return picture.At(9 + digit * 28 + column * 4, y).r < 128; };
    // The height varies, so the scan goes down from the highest row until one of the three columns
    // has ink.
    int top = picture.Height() - 1;
    while (top > 0 && !isInk(0, top) && !isInk(1, top) && !isInk(2, top)) --top;
    std::string dots;
    // Five rows of three dots, from the top down. Dot 7 is column 1 of row 2, read 8 pixels below
    // the top.
    for (int dot = 0; dot < 15; ++dot) dots += isInk(dot % 3, top - dot / 3 * 4) ? '#' : '.';
    return dots;
}

// What a person reads in the picture on show.
std::string ReadPicture(const std::string& panel) {
    const auto& image =
        AccountStage::Part(panel + "/ButtonChangeVerificationCode/Picture")->Need<Engine::Image>("");
    std::string text;
    // A place that matches no digit adds nothing, so a misread picture gives a text shorter than
    // four.
    for (int place = 0; place < 4; ++place)
        for (char digit = '0'; digit <= '9'; ++digit)
            if (Shape(*image.Sprite()->texture, place) ==
                Shape(*Engine::Texture::Decode(Tools::CodePicture({digit})), 0))
                text += digit;
    return text;
}

}  // namespace

// Who asks too often must read a picture.
TEST(AccountCodes, TellPlayersFromMachines) {
    for (const char* language : {"ChineseSimplified", "English"}) {
        SCOPED_TRACE(language);
        Player player(language);
        const std::string step = resets + "PanelInputAccount/", picture = step + "PanelVerificationCode";
        player.OpenLogin();
        player.Click(login + "ButtonResetPassword");
        // Three requests pass without a picture. The fourth, after the loop, brings it up.
        for (int changedMind = 0; changedMind < 3; ++changedMind) {
            player.Type(step + "ImageInputBg/InputFieldAccount", "luna@cat.example");
            player.Click(step + "ButtonNext");
            player.Click(resets + "PanelSelectMode/ButtonMode1");
            player.Click(resets + "ButtonBack");
        }
        player.Type(step + "ImageInputBg/InputFieldAccount", "luna@cat.example");
        player.Click(step + "ButtonNext");
        player.Click(picture + "/InputFieldVerificationCode");
        const std::string first = ReadPicture(picture);
        ASSERT_EQ(first.size(), 4u);
        // The text read before belongs to the old picture now, and must be refused.
        player.Click(picture + "/ButtonChangeVerificationCode");
        player.WaitForAnswer();
        player.Type(picture + "/InputFieldVerificationCode", first);
        player.Click(step + "ButtonNext");
        player.WaitFor(player.mainland ? "验证码不正确" : "The code is wrong");
        player.Type(picture + "/InputFieldVerificationCode", ReadPicture(picture));
        player.Click(step + "ButtonNext");
        player.Click(resets + "PanelSelectMode/ButtonMode2");
        player.Click(reminder + "ButtonBack");
        EXPECT_TRUE(player.letters.contains("luna@cat.example"));
    }
}

TEST(AccountCodes, TellPlayersFromMachinesThatRegister) {
    Player player("English");
    const std::string form = registers + "PanelMailRegisterTW";
    player.OpenLogin();
    player.Click(login + "ButtonRegister");
    player.Click(registers + "PanelPhoneRegister/ButtonMailRegister");
    player.Type(form + "/InputFieldMailBox", "mimi@cat.example");
    player.Type(form + "/InputFieldPassword1", "paws1234");
    player.Agree(form);
    for (int taken = 0; taken < 4; ++taken) {
        player.Click(form + "/ButtonRegister");
        player.WaitForAnswer();
    }
    // Password and consent stay in the form. Just the address changes, to one that is still free.
    player.Type(form + "/InputFieldMailBox", "tom@cat.example");
    player.Type(form + "/PanelVerificationCode/InputFieldVerificationCode",
                ReadPicture(form + "/PanelVerificationCode"));
    player.Click(form + "/ButtonRegister");
    player.Click(reminder + "ButtonBack");
    EXPECT_TRUE(player.letters.contains("tom@cat.example"));
}

TEST(AccountCodes, ComeByACallWhenNoMessageComes) {
    Player player("ChineseSimplified");
    const std::string step = registers + "PanelPhoneRegister", call = step + "/Phone/ButtonNoGetSMS",
                      question = "DialogRemindConfirm/PanelRemind/", phone = "13900005678";
    player.OpenLogin();
    player.Click(login + "ButtonRegister");
    player.Prove(step, phone);
    EXPECT_FALSE(player.Part(call)) << "the message may still come";
    // Sixty steps of one second let the minute pass on the game's clock, without waiting that
    // long.
    for (int second = 0; second < 60; ++second) player.host->Step(1);

    // Forgets the first message, so that whatever is found from here on came by the call.
    player.letters.clear();
    player.Click(call);
    player.Click(question + "ButtonCancel");
    player.Click(call);
    EXPECT_TRUE(player.letters.empty());
    player.Click(question + "ButtonConfirm");
    ASSERT_TRUE(player.StepUntil([&] { return player.letters.contains(phone); }));
    EXPECT_THAT(player.letters[phone], testing::HasSubstr("voice"));
    player.WaitForAnswer();
    // The code is the first six characters of the letter.
    player.Type(step + "/Phone/InputFieldVerificationCode", player.letters[phone].substr(0, 6));
    player.Click(step + "/ButtonNext");
    EXPECT_TRUE(player.StepUntil([&] { return player.Part(registers + "PanelPhoneRegister2"); }));
}
