/*
 * Walks through the ways to an account: registering by phone or mail, logging in, linking a
 * guest's game, changing accounts and setting a new password. Most tests run once in Chinese and
 * once in English, as the two have different panels, number formats and steps. Player presses the
 * buttons, keeps what the servers send in its letters, and passes orders for trouble to them. For
 * the worst lines, the Register functions go as far as the last button and hand it back as a
 * Press, which KeepTheGameOverABadLine presses once on a broken connection and again on a sound
 * one.
 */
#include "game/identity/cert_manager.h"
#include "kit/account/account_ui.h"
#include "tests/support/account_player.h"

using BKPublic::DaDed::Vessel::AccessAuthentication;

// Registers by phone, forgets the password, sets a new one and logs in with it. Both halves end
// with the same account.
TEST(AccountWays, LeadFromAPhoneToAnAccountAndToANewPassword) {
    for (const char* language : {"ChineseSimplified", "English"}) {
        SCOPED_TRACE(language);
        Player player(language);
        const std::string typed = player.mainland ? "13900005678" : "912345678";
        // Abroad the account carries a prefix that the player doesn't type: 912345678 becomes
        // 0886912345678. On the mainland both are the same.
        const std::string account = player.mainland ? typed : "0886" + typed;
        const std::string phone = registers + "PanelPhoneRegister",
                          password = registers + "PanelPhoneRegister2";

        player.OpenLogin();
        player.Click(login + "ButtonRegister");
        // Pressed with the field still empty, to see the request for a number.
        player.Click(phone + "/ButtonNext");
        player.WaitFor(player.mainland ? "请输入手机号" : "Please enter your phone number");
        player.Prove(phone, typed, account);
        player.Click(phone + "/ButtonMailRegister");  // A detour costs no new code.
        player.Click(registers + "ButtonBack");
        player.Type(phone + "/Phone/InputFieldPhoneNumber", player.mainland ? "13900005679" : "912345679");
        player.Click(phone + "/ButtonNext");
        player.WaitFor(player.mainland ? "验证码已经过期"
                                       : "The code has expired");  // It proves no other number.
        // With the first number back in the field, the code proved before is good again, and Next
        // leads on to the password.
        player.Type(phone + "/Phone/InputFieldPhoneNumber", typed);
        player.Click(phone + "/ButtonNext");
        // Pressed too early on purpose: the terms are asked for while the password is missing too.
        player.Click(password + "/ButtonReg");
        player.WaitFor(player.mainland ? "请先阅读并同意" : "Please read and accept");
        player.Agree(password);
        player.Type(password + "/InputFieldPassword", "paws1234");
        player.Click(password + "/ButtonReg");
        // The mainland asks for the player's name after registering. Abroad a dialog reports
        // success and has its own button to log in.
        if (player.mainland)
            player.TellName();
        else
            player.Click(reminder + "RemindPanelRegisterSuccessfullyMobile/ButtonLogin");
        EXPECT_TRUE(player.PlaysWith(account));

        // Forgotten. The known number is shown with stars, and nobody has to type it again.
        AccessAuthentication::CurrentAccessAuthentication = nullptr;
        player.OpenLogin();
        player.Type(login + "ImageInputBg/InputFieldAccount", typed);
        player.Click(login + "ButtonResetPassword");
        // Abroad, the number typed at the login is enough, and Next is pressed with nothing typed
        // in this panel.
        if (player.mainland) player.Type(resets + "PanelInputAccount/ImageInputBg/InputFieldAccount", typed);
        player.Click(resets + "PanelInputAccount/ButtonNext");
        // Both numbers end in 5678, so one text does for both languages.
        player.WaitFor("******5678");
        player.ProveKnown(resets + "PanelInputPhone", account);
        player.Click(resets + "PanelInputPhone/ButtonNext");
        player.Type(resets + "PanelInputNewPassword/InputFieldPassword", "claws1234");
        player.Click(resets + "PanelInputNewPassword/ButtonConfirm");
        player.Click(reminder + "ButtonBack");
        // The account field still holds the number typed before the reset, so the password is all
        // that is missing.
        player.Type(login + "InputFieldPassword", "claws1234");
        player.Click(login + "ButtonLogin");
        EXPECT_TRUE(player.PlaysWith(account));
    }
}

TEST(AccountWays, LeadFromAMailboxToAnAccount) {
    for (const char* language : {"ChineseSimplified", "English"}) {
        SCOPED_TRACE(language);
        Player player(language);
        const std::string mail = "tom@cat.example";
        player.OpenLogin();
        player.Click(login + "ButtonRegister");
        player.Click(registers + "PanelPhoneRegister/ButtonMailRegister");
        // There and back once, to see that the mail form opens a second time.
        player.Click(registers + "ButtonBack");
        player.Click(registers + "PanelPhoneRegister/ButtonMailRegister");

        // The two forms go on differently. The mainland one has a second panel where a phone must
        // be proved, the other registers at once.
        const std::string form = registers + (player.mainland ? "PanelMailRegister" : "PanelMailRegisterTW");
        player.Type(form + "/InputFieldMailBox", mail);
        player.Type(form + "/InputFieldPassword1", "paws1234");
        if (player.mainland) {
            const std::string phone = registers + "PanelMailRegister2";
            player.Click(form + "/ButtonNext");
            player.Prove(phone, "13900005678");
            player.Agree(phone);
            player.Order("centre 0 lose");  // It uses up the code, and its answer gets lost.
            player.Click(phone + "/ButtonReg");
            player.TellName();
        } else {
            player.Agree(form);
            // Ordered just before the last button, so that it is the registration whose answer
            // gets lost.
            player.Order("centre 0 lose");
            player.Click(form + "/ButtonRegister");
        }
        const std::string resend = reminder + "RemindPanelRegisterSuccessfullyEmail/ButtonResendMail";
        // The dialog must come after a single press, though the first answer was lost.
        EXPECT_TRUE(player.StepUntil([&] { return player.Part(resend); }));
        // The same order without the loss, so the mail that is asked for again is answered at the
        // first try.
        player.Order("centre 0");
        player.Click(resend);
        player.WaitFor(player.mainland ? "邮件发送成功" : "The mail was sent");
        player.Click(reminder + "ButtonBack");
        EXPECT_THAT(player.letters[mail], testing::HasSubstr("activate"));
        EXPECT_TRUE(player.Part(login + "ButtonLogin")) << "from where the player came";
    }
}

TEST(AccountWays, LeadFromTheGameToItsAccount) {
    for (const char* language : {"ChineseSimplified", "English"}) {
        SCOPED_TRACE(language);
        Player player(language);
        const std::string typed = player.mainland ? "13900005678" : "912345678";
        const std::string account = player.mainland ? typed : "0886" + typed;
        // Nobody has logged in by hand yet: the game starts with a guest.
        player.WaitFor(player.mainland ? "已登录" : "Logged in");

        // The answer to a question whose dialog is gone opens nothing.
        player.ClickMenu(player.mainland ? "我的帐号" : "My account");
        player.Type(manages + "PanelUnBound/ImageInputBg/InputFieldAccount", typed);
        player.Click(manages + "PanelUnBound/ButtonNext");
        // Closes the dialog while the answer to the button above is still on its way.
        BKPublic::DaDed::accountUI.CloseAll();
        int frames = 0;
        // Nothing is awaited here. The condition counts its own calls and holds at the 201st,
        // which gives a late answer about 200 frames to do harm.
        player.StepUntil([&] { return ++frames > 200; });
        EXPECT_FALSE(player.Part("DialogRegister"));

        // Who looked into another account finds the guest's game again.
        player.OpenLogin();
        player.Type(login + "ImageInputBg/InputFieldAccount", "mimi@cat.example");
        player.Type(login + "InputFieldPassword", "paws1234");
        player.Click(login + "ButtonLogin");
        EXPECT_TRUE(player.PlaysWith("mimi@cat.example"));
        // Used twice with opposite results: first it gives the guest's game back, and at the end,
        // when that game belongs to an account, it finds none.
        auto findGuest = [&] {
            player.Click(manages + "PanelBound/Actions/ButtonFindGuest");
            player.Click("DialogFindGuest/PanelFindGuest/PanelFind/ButtonFind");
        };
        player.WaitFor(player.mainland ? "已登录" : "Logged in");
        player.ClickMenu(player.mainland ? "我的帐号" : "My account");
        findGuest();
        player.ClickText("Cat ");
        player.Click(player.mainland ? "DialogProtocolPopup/ButtonAgree"
                                     : "DialogProtocolPopupOversea2/ButtonAgree");
        // An empty account stands for a guest.
        EXPECT_TRUE(player.PlaysWith(""));
        player.WaitFor(player.mainland ? "已登录" : "Logged in");

        // An account that doesn't exist yet is registered and leads to this game at once.
        player.ClickMenu(player.mainland ? "我的帐号" : "My account");
        player.Type(manages + "PanelUnBound/ImageInputBg/InputFieldAccount", typed);
        player.Click(manages + "PanelUnBound/ButtonNext");
        // The number came along from the panel before, so it is proved without being typed again.
        player.ProveKnown(registers + "PanelPhoneRegister", account);
        player.Click(registers + "PanelPhoneRegister/ButtonNext");
        player.Agree(registers + "PanelPhoneRegister2");
        player.Type(registers + "PanelPhoneRegister2/InputFieldPassword", "paws1234");
        player.Click(registers + "PanelPhoneRegister2/ButtonRegAndBind");
        player.Click(reminder + "ButtonBack");
        // The short number was typed, but the account must have its full form, abroad with 0886 in
        // front.
        EXPECT_EQ(AccessAuthentication::CurrentQuillonAccount(), account);
        EXPECT_TRUE(player.StepUntil(&CertManager::IsCerted)) << "who registered here needs no code";

        // To an account by mail, which then gets a phone.
        player.Click(manages + "PanelBound/Actions/ButtonChangeAccount2");
        const std::string change = "DialogChangeAccount/PanelLogin/";
        // This account has no phone yet, which is why the button to bind one can be pressed below.
        player.Type(change + "ImageInputBg/InputFieldAccount", "mimi@cat.example");
        player.Type(change + "InputFieldPassword", "paws1234");
        player.Click(change + "ButtonLogin");
        EXPECT_TRUE(player.PlaysWith("mimi@cat.example"));
        player.ClickMenu(player.mainland ? "我的帐号" : "My account");
        player.Click(manages + "PanelBound/Actions/ButtonBindPhone");
        // The same number that names the account registered above. It may serve a second account
        // as its phone.
        player.Prove("DialogBindPhone/PanelBindPhone", typed, account);
        player.Click("DialogBindPhone/PanelBindPhone/ButtonConfirm");
        player.Click(reminder + "ButtonBack");

        // The first game has an owner now, so it opens to nobody without his password.
        findGuest();
        player.WaitFor(player.mainland ? "没有找到游客角色" : "No guest");
    }
}

// A guest wants an account for his game. Only the last button is left.
static void TypePasswordOf(const std::string& number, Player& player) {
    // Fits the mainland alone: the menu is clicked by its Chinese text, and the number as typed
    // must also be the account. The player has to be logged in as a guest before the call.
    const std::string phone = registers + "PanelPhoneRegister", password = registers + "PanelPhoneRegister2";
    player.ClickMenu("我的帐号");
    player.Type(manages + "PanelUnBound/ImageInputBg/InputFieldAccount", number);
    player.Click(manages + "PanelUnBound/ButtonNext");
    player.ProveKnown(phone, number);
    player.Click(phone + "/ButtonNext");
    player.Agree(password);
    player.Type(password + "/InputFieldPassword", "paws1234");
}

// The account centre does all that it is asked, but each of its first answers gets lost.
TEST(AccountWays, TakeOnePressEachOverABadLine) {
    Player player("ChineseSimplified");
    const std::string number = "13900005678";
    player.WaitFor("已登录");
    // Given before the first step, so that the code, the registration and the new password all
    // meet with lost answers.
    player.Order("centre 0 lose");
    TypePasswordOf(number, player);
    // One press has to do. If a lost answer came back to the player as a failure, the reminder
    // clicked next wouldn't open.
    player.Click(registers + "PanelPhoneRegister2/ButtonRegAndBind");
    player.Click(reminder + "ButtonBack");
    EXPECT_EQ(AccessAuthentication::CurrentQuillonAccount(), number);

    player.Click(manages + "PanelBound/Actions/ButtonResetPassword");
    // Opened from the game, the reset knows the account already, and nothing is typed.
    player.Click(resets + "PanelInputAccount/ButtonNext");
    player.ProveKnown(resets + "PanelInputPhone", number);
    player.Click(resets + "PanelInputPhone/ButtonNext");
    player.Type(resets + "PanelInputNewPassword/InputFieldPassword", "claws1234");
    player.Click(resets + "PanelInputNewPassword/ButtonConfirm");
    player.Click(reminder + "ButtonBack");
}

// The connection breaks after the registration and before the account leads to the game.
TEST(AccountWays, GoOnWhereALostConnectionEndedThem) {
    Player player("ChineseSimplified");
    player.WaitFor("已登录");
    TypePasswordOf("13900005678", player);
    // Ordered after the password is typed, so that the steps before it still have their
    // connection.
    player.Order("drop");
    player.Click(registers + "PanelPhoneRegister2/ButtonRegAndBind");
    // The order of the texts matters: first the failed request, then the lost connection, then the
    // new login. The second press below needs that login.
    for (const char* text : {"请检查网络连接（g1001）", "连接已断开", "已登录"}) player.WaitFor(text);
    // The panel outlived the break with its password and consent, so the button is pressed again
    // without typing.
    player.Click(registers + "PanelPhoneRegister2/ButtonRegAndBind");
    player.Click(reminder + "ButtonBack");
    EXPECT_TRUE(player.PlaysWith("13900005678"));
}

// A guest registers an account for his game, by the functions below up to the last button. Whoever has that
// account already is led to link it.
struct Way {
    // What goes into the field and what the server calls it. They differ for numbers abroad,
    // 912345678 and 0886912345678, and are equal for mail addresses.
    std::string typed, account;
    bool exists;
};
using Press = std::function<void()>;

// Types the password of the existing account and leaves the last button. The press keeps its own
// copy of the path, as the local one ends with this function, but refers to the player, who must
// outlive it.
static Press LinkOldAccount(Player& player) {
    const std::string panel = "DialogLoginAndBind/PanelLoginAndBind/";
    player.Type(panel + "InputFieldPassword", "paws1234");
    return [&player, panel] { player.Click(panel + "ButtonLoginAndBind"); };
}

// Both cases start alike, because it is the answer to Next that tells them apart: a number with an
// account opens the dialog to link it, a new one the panel for a password.
static Press RegisterPhone(Player& player, const Way& way) {
    const std::string phone = registers + "PanelPhoneRegister", password = registers + "PanelPhoneRegister2";
    player.Prove(phone, way.typed, way.account);
    player.Click(phone + "/ButtonNext");
    if (way.exists) return LinkOldAccount(player);
    player.Type(password + "/InputFieldPassword", "paws1234");
    player.Agree(password);
    return [&player, password] { player.Click(password + "/ButtonRegAndBind"); };
}

// Shared by both mail forms, whose fields have the same names. It starts from the phone panel,
// which is the first to open.
static void TypeMail(Player& player, const std::string& form, const std::string& mail) {
    player.Click(registers + "PanelPhoneRegister/ButtonMailRegister");
    player.Type(form + "/InputFieldMailBox", mail);
    player.Type(form + "/InputFieldPassword1", "paws1234");
}

static Press RegisterMail(Player& player, const Way& way) {
    const std::string form = registers + "PanelMailRegister", phone = registers + "PanelMailRegister2";
    TypeMail(player, form, way.typed);
    player.Click(form + "/ButtonNext");
    if (way.exists) return LinkOldAccount(player);
    // A mail account needs a phone on the mainland. This number differs from 13900005678, which
    // the first way has already made an account of its own.
    player.Prove(phone, "13900005679");
    player.Agree(phone);
    return [&player, phone] { player.Click(phone + "/ButtonRegAndBind"); };
}

static Press RegisterMailAbroad(Player& player, const Way& way) {
    const std::string form = registers + "PanelMailRegisterTW";
    TypeMail(player, form, way.typed);
    player.Agree(form);
    // Both clicks belong to one press, since the question about the address comes up again each
    // time.
    auto press = [&player, form] {
        player.Click(form + "/ButtonRegisterAndBind");
        player.Click("DialogRemindConfirm/PanelRemind/ButtonConfirm");  // The address is right.
    };
    // Abroad it takes the register button itself to find out that the address is taken. That press
    // is made here, while the game's line is still whole, and the link dialog it opens has the
    // last button.
    if (!way.exists) return press;
    press();
    return LinkOldAccount(player);
}

// All servers do what they are asked, but each first answer gets lost.
static void KeepTheGameOverABadLine(const std::string& language, const std::vector<Way>& ways) {
    // One player, and with him the same servers, for all ways of a language. What one way
    // registers is still there in the next.
    Player player(language);
    const std::string plays = player.mainland ? "已登录" : "Logged in";
    // Waits until the text of the login is gone. Without this, a wait for the same text would be
    // met at once by the one from before the break.
    auto loseConnection = [&] { EXPECT_TRUE(player.StepUntil([&] { return !player.Text(plays); })); };
    for (const Way& way : ways) {
        SCOPED_TRACE(way.account);
        const bool byMail = way.typed.contains('@');
        // Another phone for each way, so that each starts with a guest of its own and not with the
        // account linked before.
        player.PlayOn("phone for " + way.account);
        player.WaitFor(plays);
        player.Order("centre 0 lose");
        player.ClickMenu(player.mainland ? "我的帐号" : "My account");
        player.Click(manages + "PanelUnBound/ButtonRegister1");
        auto press = !byMail           ? RegisterPhone(player, way)
                     : player.mainland ? RegisterMail(player, way)
                                       : RegisterMailAbroad(player, way);
        // The game's line breaks only now. Everything up to the last button went over a whole one.
        player.game.SetTrouble({.cutAt = 0});
        press();
        player.WaitFor("g1001");
        loseConnection();
        // The trouble must end before the wait below, for the game has to log in again.
        player.game.SetTrouble({});
        player.WaitFor(plays);
        // Ways by phone on the mainland ask for the name at this point, whether the account is new
        // or old.
        if (player.mainland && !byMail) player.TellName();
        // The same button in the same panel, with all that was typed before the break.
        press();
        player.Click(reminder + "ButtonBack");

        player.Order("drop");
        loseConnection();
        // The game forgets its account after the connection is gone and before the next login, so
        // the name checked below has to come back from the server.
        AccessAuthentication::SetQlUser("");
        EXPECT_TRUE(player.PlaysWith(way.account)) << "so says the server";
    }
}

TEST(AccountWays, KeepTheGameOfAGuestOverABadLine) {
    // A new and an old account by phone, then the same by mail. The old ones are there from the
    // start and have the password paws1234.
    KeepTheGameOverABadLine("ChineseSimplified", {{"13900005678", "13900005678", false},
                                                  {"13911110000", "13911110000", true},
                                                  {"tom@cat.example", "tom@cat.example", false},
                                                  {"mimi@cat.example", "mimi@cat.example", true}});
}

TEST(AccountWays, KeepTheGameOfAGuestOverABadLineAbroad) {
    // The same four cases with numbers from abroad, whose accounts start with 0886.
    KeepTheGameOverABadLine("English", {{"912345678", "0886912345678", false},
                                        {"911110000", "0886911110000", true},
                                        {"tom@cat.example", "tom@cat.example", false},
                                        {"mimi@cat.example", "mimi@cat.example", true}});
}

TEST(AccountWays, LeadFromAMailboxToANewPassword) {
    for (const char* language : {"ChineseSimplified", "English"}) {
        SCOPED_TRACE(language);
        Player player(language);
        const std::string account = resets + "PanelInputAccount/ImageInputBg/InputFieldAccount";
        const std::string next = resets + "PanelInputAccount/ButtonNext";
        const std::string mail = "luna@cat.example";
        player.OpenLogin();
        player.Click(login + "ButtonResetPassword");
        player.Type(account, mail);
        player.Click(next);
        // The first way asks for a code by phone, the second sends a mail. Clicking the number's
        // field shows that the phone panel has opened.
        player.Click(resets + "PanelSelectMode/ButtonMode1");
        player.Click(resets + "PanelInputPhone/Phone/InputFieldPhoneNumber");
        player.Click(resets + "ButtonBack");  // The phone is at home.
        // Going back leads to the first panel, where the account is typed anew.
        player.Type(account, mail);
        player.Click(next);
        player.Click(resets + "PanelSelectMode/ButtonMode2");
        player.Click(reminder + "ButtonBack");

        player.Type(login + "ImageInputBg/InputFieldAccount", mail);
        // The mail starts with a new password of 16 characters, which works at once.
        player.Type(login + "InputFieldPassword", player.letters[mail].substr(0, 16));
        player.Click(login + "ButtonLogin");
        EXPECT_TRUE(player.PlaysWith(mail));
    }
}

// Who played as a guest has an account already, but not its password.
TEST(AccountWays, LeadFromTheGameToAnOldAccount) {
    for (const char* language : {"ChineseSimplified", "English"}) {
        SCOPED_TRACE(language);
        Player player(language);
        const std::string mail = "mimi@cat.example", bind = "DialogLoginAndBind/PanelLoginAndBind/";
        player.WaitFor(player.mainland ? "已登录" : "Logged in");
        player.ClickMenu(player.mainland ? "我的帐号" : "My account");
        player.Type(manages + "PanelUnBound/ImageInputBg/InputFieldAccount", mail);
        player.Click(manages + "PanelUnBound/ButtonNext");
        // The address stays in the field behind the dialog, so Next alone opens it again.
        player.Click(bind + "ButtonBack");
        player.Click(manages + "PanelUnBound/ButtonNext");
        // A wrong password first: this account has paws1234. The dialog must stay open, for the
        // reset starts from it.
        player.Type(bind + "InputFieldPassword", "claws1234");
        player.Click(bind + "ButtonLoginAndBind");
        player.WaitFor(player.mainland ? "帐号或密码错误" : "Wrong account or password");

        player.Click(bind + "ButtonResetPassword");
        player.Click(resets + "PanelInputAccount/ButtonNext");
        player.Click(reminder + "ButtonBack");
        // The reset returns to the link dialog, not to the login, and the password from the mail
        // is used there.
        player.Type(bind + "InputFieldPassword", player.letters[mail].substr(0, 16));
        player.Click(bind + "ButtonLoginAndBind");
        player.Click(reminder + "ButtonBack");
        EXPECT_TRUE(player.PlaysWith(mail));
        EXPECT_TRUE(player.Part(manages + "PanelBound"));
    }
}
