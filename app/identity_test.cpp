#include "tests/support/account_player.h"

using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

namespace {

const std::string form = "VerificationParent/NameVerification (copy)/PanelLogin/",
                  minors = "VerificationParent/AntiAddiction (copy)/TipsPanel/";

// Nothing is more private than these.
constexpr auto name = "司马踏雪", number = "110101199001011237";

constexpr auto mobile = "13900005678", password = "paws1234";

struct Citizen : Player {
    Citizen() : Player("ChineseSimplified") {}
    // Up to the form.
    void Register() {
        const std::string step = registers + "PanelPhoneRegister";
        OpenLogin();
        Click(login + "ButtonRegister");
        Prove(step, mobile);
        Click(step + "/ButtonNext");
        Type(step + "2/InputFieldPassword", password);
        Agree(step + "2");
        Click(step + "2/ButtonReg");
        WaitFor("请先进行实名认证");
    }
    // Wherever this run left something: the phone, the servers' files, the log.
    void ExpectNoTrace() {
        for (const char* secret : {name, number}) {
            for (const auto& line : log.Texts()) EXPECT_THAT(line, Not(HasSubstr(secret)));
            for (const auto& file : std::filesystem::recursive_directory_iterator(folder.Path()))
                if (file.is_regular_file())
                    EXPECT_FALSE(Engine::ReadFile(file.path()).value_or("").contains(secret)) << file.path();
        }
    }
};

}  // namespace

TEST(Identity, OfWhoeverRegistersIsAskedAndLeavesNoTrace) {
    Citizen player;
    player.Register();
    player.Order("names refuse");
    player.TellName(name, number);
    player.WaitFor("姓名与身份证号码不匹配");
    player.Order("names accept");
    player.TellName(name, number);
    player.WaitFor("谢谢，你的实名信息已登记。");
    EXPECT_TRUE(player.PlaysWith(mobile));
    player.WaitFor("已登录");

    player.ClickMenu("谁在玩");
    player.ClickText("我的实名信息");
    player.WaitFor("已设置");
    player.ExpectNoTrace();
}

TEST(Identity, IsToldOnceMoreWhenTheAnswerWasLost) {
    Citizen player;
    player.Register();
    player.Order("answers never");
    player.TellName(name, number);
    player.game.DropClients();
    player.WaitFor("连接已断开");
    player.WaitFor("已登录");
    player.Order("answers once");
    player.TellName(name, number);
    EXPECT_TRUE(player.PlaysWith(mobile));
    player.WaitFor("已登录");
}

TEST(Identity, OfANewAccountIsWantedAlsoFromWhoeverWentPastTheForm) {
    Citizen player;
    player.Register();
    player.Restart();
    player.OpenLogin();
    player.Type(login + "ImageInputBg/InputFieldAccount", mobile);
    player.Type(login + "InputFieldPassword", password);
    player.Click(login + "ButtonLogin");
    player.WaitFor("请先进行实名认证");
    player.TellName(name, number);
    player.WaitFor("谢谢，你的实名信息已登记。");
}

TEST(Identity, IsWaitedForWhileTheAuthorityTakesItsTime) {
    Citizen player;
    player.WaitFor("已登录");
    player.Order("names wait");
    player.Order("answers 1");
    player.ClickMenu("谁在玩");
    player.ClickText("我的实名信息");
    player.TellName(name, number);
    player.WaitFor("你的实名信息正在认证");
    player.Order("names accept");
    player.Order("answers twice");
    player.ClickText("重新查询");
    EXPECT_TRUE(player.StepUntil([&] { return !player.Text("你的实名信息正在认证"); }));
}

TEST(Identity, ThatNobodyWantsToTellLeadsToAnotherAccount) {
    Citizen player;
    player.WaitFor("已登录");
    player.ClickMenu("谁在玩");
    player.ClickText("我的实名信息");
    player.Click(form + "ButtonZhangHao");
    player.Click("DialogLoginChoiceCN/ButtonBack (copy)");
    player.Click(form + "ButtonZhangHao");
    EXPECT_TRUE(player.StepUntil([&] { return player.Part("DialogLoginChoiceCN"); }));
    EXPECT_FALSE(player.Part(form + "ButtonZhangHao"));
}

TEST(Identity, OfAChildEndsTheEvening) {
    Citizen player;
    player.WaitFor("已登录");
    player.ClickMenu("谁在玩");
    player.ClickText("我的实名信息");  // Its form hides nothing that the server says.
    player.Order("age 12");
    player.Order("minutes 2 2");
    player.WaitFor("还可以游戏2分钟");
    player.Click(minors + "ButtonComfirm");
    player.WaitFor("还可以游戏1分钟");
    player.WaitFor("游戏时间已用完");
    EXPECT_FALSE(player.Part(minors + "ButtonComfirm"));

    player.Order("curfew on");
    player.Restart();
    player.WaitFor("只允许在周五");
    player.Click(minors + "ButtonChange");
    const std::string change = "DialogChangeAccount/PanelLogin/";
    player.Type(change + "ImageInputBg/InputFieldAccount", "mimi@cat.example");
    player.Type(change + "InputFieldPassword", "paws1234");
    player.Click(change + "ButtonLogin");
    EXPECT_TRUE(player.PlaysWith("mimi@cat.example"));
    player.WaitFor("已登录");
    EXPECT_FALSE(player.Text("只允许在周五"));
}
