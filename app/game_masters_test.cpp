/*
 * Uses the game masters' panel in the running sample: it sends commands to the local server, mails
 * at a set time and moves to another server. The fixture logs in and opens the panel before each
 * test, and looks for exceptions after it. Some tests click through the panel by its texts, others
 * fill its fields directly and then click. The last two tests need no game and check the
 * conversion of stored text and of dates.
 */
#include <gmock/gmock.h>

#include "debug/gm/command_email.h"
#include "debug/gm/command_manager.h"
#include "engine/base/clock.h"
#include "engine/device/preferences.h"
#include "script/lua_client.h"
#include "tests/support/account_stage.h"

using Engine::LogKind;

// The panel of game masters over the sample game, with the local game server.
struct GameMasters : testing::Test {
    GameMasters() {
        stage.WaitFor("已登录");
        panel = CommandManager::Instance();
        panel->Open();
    }
    // This body runs before the members are destroyed, so the stage's log can still be read. Each
    // test gets the check without asking for it.
    ~GameMasters() override { EXPECT_THAT(stage.log.Texts(LogKind::Exception), testing::IsEmpty()); }

    AccountStage stage{"ChineseSimplified", {{"debug.overlay", true}}};
    Engine::Ref<CommandManager> panel;
};

TEST_F(GameMasters, RunCommandsOnTheServer) {
    stage.ClickText("加 100 条鱼");
    stage.ClickText("执行");
    stage.WaitFor("100 fish");
    // Replaces the game's own Lua function, so that it no longer takes its server for one meant
    // for tests and has to refuse the command.
    LuaClient::GetMainState()->RunText("function LoginManager.IsTestServer() return false end");
    // The text before the colon names the command, and upper and lower case count. Commas part the
    // arguments, so "SendToServer:a,b" brings two where one is taken.
    for (auto [line, answer] : {std::pair{"", "请输入正确的指令！"},
                                {"SendToServer:grey 1", "仅限测试服使用，请切换测试服"},
                                {"sendtoserver:x", "Command not found : sendtoserver"},
                                {"SendToServer:a,b", "SendToServer takes one text"}}) {
        panel->SetCommand(line);
        panel->Execute();
        EXPECT_THAT(panel->executeSituationText->Text(), testing::EndsWith(answer));
    }
}

TEST_F(GameMasters, SendMailsAtTheirTime) {
    stage.ClickText("邮件");
    stage.ClickText("发送邮件");
    auto mail = CommandEmail::Instance();
    mail->titleInputField->SetText("Fish");
    mail->contentInputField->SetText("for all cats");
    mail->pidInputField->SetText("0");
    // The mail is due two seconds from now. The field holds a date as text, so the second is
    // converted first.
    mail->delayTimeInputField->SetText(Second2Date(static_cast<int>(Engine::Clock::UnixSeconds()) + 2));
    stage.ClickText("发送");
    stage.WaitFor("请确认发送内容");
    stage.ClickText("已确认内容");
    mail->pidInputField->SetText("5");  // Only the game can send to one player.
    stage.ClickText("发送");
    stage.WaitFor("Command not found : SendMail");
    // Nothing but the receiver is set anew: the refused try must have kept the title, the text and
    // the time.
    mail->pidInputField->SetText("0");
    stage.ClickText("发送");
    stage.WaitFor("Fish: for all cats");
}

TEST_F(GameMasters, MoveTheGameToAnotherServer) {
    stage.ClickText("服务器");
    stage.ClickText("切换服务器");
    stage.ClickText("猫咪二区");
    stage.ClickText("确定");
    // The old login has to vanish first, or the next wait would end at once with the text of the
    // former server.
    EXPECT_TRUE(stage.StepUntil([&] { return !stage.Text("已登录"); })) << "each server has its own accounts";
    stage.WaitFor("已登录");
    EXPECT_EQ(Engine::Preferences::GetText("gameInfo"), "猫咪二区");
}

TEST(GmStorage, ReadsWhatToolsWrite) {
    // Python's notation becomes JSON: True outside a text turns into true, while "It's True" stays
    // as it is. Single quotes become double ones, so an inner double quote gains a backslash and
    // an escaped single quote loses its own.
    for (auto [text, json] : {std::pair{R"({'cat': True, "dog": False})", R"({"cat": true, "dog": false})"},
                              {R"(["It's True", 'a "b"', 'c\'d'])", R"(["It's True", "a \"b\"", "c'd"])"}})
        EXPECT_EQ(JsonOfToolText(text), json);
}

TEST(Mail, KeepsItsTimeAcrossDaylightSaving) {
    // The first second lies in November 2023 and the second in July 2024, so where clocks change,
    // one is in winter time and the other in summer time.
    for (int second : {1'700'000'000, 1'720'000'000}) EXPECT_EQ(Data2Second(Second2Date(second)), second);
    EXPECT_THROW(Data2Second("tomorrow"), Engine::ArgumentError);
}
