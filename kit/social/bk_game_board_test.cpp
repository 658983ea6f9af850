#include <gtest/gtest.h>

#include "engine/device/system_prompt.h"
#include "kit/social/privacy_helper.h"
#include "native/bridge/java.h"
#include "native/bridge/phone_thread.h"
#include "native/device/device_classes.h"
#include "tests/support/game_content.h"
#include "tests/support/test_screen.h"

using Engine::SystemPrompt;

namespace {

struct BoardTest : testing::Test {
    BoardTest() {
        Java::RegisterDeviceClasses();
        SystemPrompt::changed = [] {};
        Engine::Application::urlOpener = [this](const std::string& url) { opened.push_back(url); };
    }
    ~BoardTest() override {
        SystemPrompt::CloseAll();
        SystemPrompt::changed = nullptr;
        Engine::Application::urlOpener = nullptr;
    }
    void Step() {
        Java::PhoneThread::Finish();
        screen.Step();
    }
    GameContent content;
    TestScreen screen;
    std::vector<std::string> opened;
};

}  // namespace

TEST_F(BoardTest, TellsOneClickOnTheMainThreadAndThenLiftsTheMask) {
    auto main = std::this_thread::get_id();
    std::string told;
    auto tell = [&](std::string what) {
        return [&told, what, main] { told += std::this_thread::get_id() == main ? what : "elsewhere"; };
    };
    PrivacyHelper::Instance()->OpenPrivacy("https://cat.example/privacy", "No", "Yes", tell("no"),
                                           tell("yes"));
    EXPECT_EQ(opened, std::vector<std::string>{"https://cat.example/privacy"});
    EXPECT_TRUE(Engine::SceneObject::Find("Mask (copy)") || Engine::SceneObject::Find("Mask"));
    SystemPrompt::Press("Yes");
    EXPECT_EQ(told, "") << "the click comes from the phone's thread";
    Step();
    Step();
    EXPECT_EQ(told, "yes");
    PrivacyHelper::Instance()->Close();
    Step();
    EXPECT_FALSE(Engine::SceneObject::Find("Mask (copy)") || Engine::SceneObject::Find("Mask"));
}

TEST_F(BoardTest, OpensNothingButWebPages) {
    for (const char* url : {"file:///etc/passwd", "tel:110", "javascript:alert(1)", ""}) {
        BKGameBoard::OpenBKGameBoard(url, false, nullptr);
        BKGameBoard::OpenBKGameBoardByBrowser(url, false);
    }
    EXPECT_TRUE(opened.empty());
}

// The phone's page sends the messages through the callback object that it got.
TEST_F(BoardTest, HearsTheNewestMessageOfAPageOnce) {
    Java::Object page;
    Java::Register(
        "com.k2brasko.gameboard.GBEntryActivity",
        {{"OpenBKGameBoard", [&](const std::string&, const Java::Object& callback) { page = callback; }}});
    std::vector<std::string> heard;
    auto hear = [&](const std::string& message) { heard.push_back(message); };
    BKGameBoard::OpenBKGameBoard("https://cat.example/", false, hear);
    for (const char* message : {"first", "second"}) page.Call("OnJsCallback", message);
    screen.Step();
    page.Call("OnJsCallback", "null");
    screen.Step();
    EXPECT_EQ(heard, std::vector<std::string>{"second"});
    BKGameBoard::OpenBKGameBoard("https://cat.example/", false, hear);
    screen.Step();
    EXPECT_EQ(heard.back(), "");
}
