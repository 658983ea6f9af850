/*
 * Plays the sample's help, news and report screens by the texts that a player sees, and checks
 * what reaches the server, the browser hook, the log and the crash folder. Each test builds its
 * own stage or player and waits for a text before it goes on, because answers take some frames to
 * arrive. Orders given to the stage play the server's part, such as a reply or a lost message.
 * Some hooks are static members that the tests replace, so the order in which they are set and the
 * stage ends matters.
 */
#include <gmock/gmock.h>

#include <algorithm>

#include "engine/device/application.h"
#include "game/report/bugly_mgr.h"
#include "game/social/announcement_manager.h"
#include "kit/social/customer_service/customer_server_action.h"
#include "kit/social/push/push_service.h"
#include "native/crashes/reporter.h"
#include "script/lua_client.h"
#include "tests/support/account_player.h"

using Engine::LogKind;

// The sample's screen with all that helps a player.
TEST(Help, BringsAQuestionToTheServerAndOpensPages) {
    // The list and the hook live outside the inner block. The stage thus ends before the hook is
    // taken away, and a page opened late still finds a list to go to.
    std::vector<std::string> opened;
    Engine::Application::urlOpener = [&](const std::string& url) { opened.push_back(url); };
    {
        AccountStage stage("ChineseSimplified");
        stage.WaitFor("已登录");
        stage.ClickText("帮助");
        stage.ClickText("遇到了什么问题？");
        Engine::EventSystem::Current().TypeText("我的猫不见了");
        stage.ClickText("附上截图");
        stage.WaitFor("截图会随问题一起提交");
        stage.ClickText("提问");
        stage.WaitFor("（等待回复）");
        EXPECT_TRUE(stage.Text("我的猫不见了"));
        // The order plays the customer service: its text must turn up below the question without
        // another click.
        stage.Order("reply 它在屋顶上");
        stage.WaitFor("它在屋顶上");

        for (const char* place : {"客服中心", "论坛", "给游戏评分", "猫友群"}) {
            // The count is taken before the click, so each place has to open a page of its own. At
            // the third place it is 2, and the wait ends when a third address comes in.
            std::size_t before = opened.size();
            stage.ClickText(place);
            EXPECT_TRUE(stage.StepUntil([&] { return opened.size() > before; })) << place;
        }

        stage.ClickText("遇到了什么问题？");
        Engine::EventSystem::Current().TypeText("它下不来了");
        stage.Order("drop");  // The game doesn't know it yet.
        TestScreen::Click(*stage.Text("提问"));
        stage.WaitFor("问题没有送达，请再次提交");
        EXPECT_TRUE(stage.Text("它下不来了")) << "so that it can be asked again";

        stage.WaitFor("已登录");
        BKPublic::Customer::CustomerServerAction::SubmitQuestionCB = nullptr;  // The server falls silent.
        // The second round shows that a question can be asked again after an earlier one got no
        // answer at all.
        for (int again = 0; again < 2; ++again) {
            stage.ClickText("提问");
            EXPECT_FALSE(stage.Text("问题正在提交")) << "one that got lost holds up no other";
            // Eleven steps of one second take the game past its wait for an answer, so the message
            // about the failure has to be there by then.
            for (int second = 0; second < 11; ++second) stage.host->Step(1);
            EXPECT_TRUE(stage.Text("问题没有送达，请再次提交"));
        }
        EXPECT_THAT(stage.log.Texts(LogKind::Exception), testing::IsEmpty());
    }
    Engine::Application::urlOpener = nullptr;
    // ElementsAre also checks the order and that there are exactly four pages. The first two are
    // compared by their beginning, because the rest, such as the token, isn't known beforehand.
    EXPECT_THAT(opened, testing::ElementsAre(
                            testing::StartsWith("https://service.brasko.example/api/client/login?gameinfo="),
                            testing::StartsWith("https://forum.brasko.example?gate=r41&token=forum-"),
                            "https://store.brasko.example/apps/details?id=com.brasko.r41",
                            "https://group.brasko.example/cats"));
}

TEST(Help, KeepsAQuestionFromTheNextPlayerOfThePhone) {
    Player player("English");
    player.WaitFor("Logged in");
    player.ClickText("Help");
    player.ClickText("What is wrong?");
    Engine::EventSystem::Current().TypeText("Momo owes me fish");
    BKPublic::Customer::CustomerServerAction::SubmitQuestionCB = nullptr;  // It gets no answer.
    player.ClickText("Ask");
    player.Click("Root/LoginCanvas/Help (copy)/Panel/ButtonClose");
    // Closing the panel mustn't lose a question that was never answered, so the same player finds
    // the text again.
    player.ClickText("Help");
    EXPECT_TRUE(player.Text("Momo owes me fish")) << "so that it can be asked again";
    player.Click("Root/LoginCanvas/Help (copy)/Panel/ButtonClose");

    player.OpenLogin();
    player.Type(login + "ImageInputBg/InputFieldAccount", "mimi@cat.example");
    player.Type(login + "InputFieldPassword", "paws1234");
    player.Click(login + "ButtonLogin");
    // Unless the account really changed, the last check would say nothing about a second player,
    // so the test stops here.
    ASSERT_TRUE(player.PlaysWith("mimi@cat.example"));
    player.ClickText("Help");
    EXPECT_FALSE(player.Text("Momo owes me fish"));
}

TEST(News, ShowsWhatTheStudioTellsInThePlayersLanguage) {
    AccountStage stage("ChineseSimplified");
    stage.WaitFor("已登录");
    // Pins the first two bytes and the language at the end, and leaves open the token between
    // them.
    auto isPushToken = testing::AllOf(testing::StartsWith("\x19\x01"), testing::EndsWith("zh-CN"));
    EXPECT_TRUE(stage.StepUntil(
        [&] { return testing::Matches(testing::Contains(isPushToken))(stage.game.Received()); }));
    stage.ClickText("公告");
    stage.WaitFor("小猫学会了开门");
    EXPECT_THAT(stage.log.Texts(), testing::Contains(testing::EndsWith("/k2r41_ch"))) << "the mainland's";
    // The phone's token reaches the server, though it comes before the login.
    EXPECT_TRUE(stage.StepUntil([&] {
        return std::ranges::any_of(stage.game.Received(),
                                   [](const std::string& message) { return message.contains("push-"); });
    }));
    stage.ClickText("明天提醒我");
    stage.WaitFor("明天见");
    // The reminder is cancelled from Lua by its tag. The index is 0 because the list comes from
    // the host, while Lua's own tables start at 1. The list is empty afterwards only if the click
    // scheduled nothing under another tag.
    LuaClient::GetMainState()->RunText(R"(
        local phone = DAvevorizi.MyPushServiceWrap.Instance
        phone:CancelLocalNotification(phone:GetAllScheduledTags()[0]))");
    EXPECT_THAT(*BKPublic::PushService::PushService::Instance()->GetAllScheduledTags(), testing::IsEmpty());
    // Both times are unset. Second 0 of Unix time is the start of 1970, so a notice that wrote its
    // end as a date would show that year.
    AnnouncementManager::OnReceiveNormalNotice(true, {{.startTime = 0, .endTime = 0, .title = "停机维护"}});
    stage.WaitFor("停机维护");
    EXPECT_FALSE(stage.Text("1970")) << "nobody knows the end yet";
    EXPECT_THAT(stage.log.Texts(LogKind::Exception), testing::IsEmpty());
}

TEST(Reports, KeepAScriptsErrorForTheStudio) {
    AccountStage stage("ChineseSimplified");
    stage.WaitFor("已登录");
    DAvevorizi::BuglyMgr::UpdateInfo("mimi", "7");
    stage.ClickText("报告");
    stage.ClickText("制造一个错误");
    stage.WaitFor("下次启动时会告诉工作室。");
    // Reads the whole folder anew at each try, because the record may be written some frames after
    // the click. A file that can't be read counts as empty and doesn't end the search.
    EXPECT_TRUE(stage.StepUntil([] {
        std::string records;
        for (const auto& file : std::filesystem::directory_iterator(Crashes::Folder()))
            records += Engine::ReadFile(file.path()).value_or("");
        return records.contains(R"("uid":"mimi","role_id":"7")");
    })) << "who it was";
    EXPECT_THAT(stage.log.Texts(LogKind::Exception), testing::IsEmpty());
}
