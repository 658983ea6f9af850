#include <gmock/gmock.h>

#include <thread>

#include "engine/base/text.h"
#include "kit/account/cancellation/account_cancellation_panel.h"
#include "kit/account/cancellation/cancel_account.h"
#include "kit/ui/panel_manger.h"
#include "tests/support/fake_game.h"
#include "tests/support/log_capture.h"
#include "tests/support/panel_looks.h"
#include "tools/http_server/http_server.h"

using namespace BKPublic;
using BKPublic::DaDed::AccountCancellationPanel;
using BKPublic::DaDed::CancelAccount;
using testing::ElementsAre;

namespace {

struct Centre : DataCenter::Domain::Domain {
    explicit Centre(std::string url) : url(std::move(url)) {}
    std::string url;
    std::vector<std::string> Urls() const override { return {url}; }
    std::vector<std::string> BackupUrls() const override { return {}; }
};

struct Cancellation : testing::Test {
    Cancellation() {
        SetUp::kit_ui();
        CancelAccount::InitializeData("mimi", "paws1234", "r41", [this](int code) { codes.push_back(code); });
        CancelAccount::currentDomain = std::make_shared<Centre>(server.Url(""));
        CancelAccount::OpenAccountCancellationPanel();
        screen.Step();
    }
    ~Cancellation() override {
        CancelAccount::SetEmailBindInfo(R"({"EmailType": {}})");
        CancelAccount::currentDomain = nullptr;
        CancelAccount::askApple = {};
        UI::PanelManger::DestroyInstance();
    }
    bool IsOpen() const {
        return UI::PanelManger::Instance()->GetPanel<AccountCancellationPanel>()->IsOpened;
    }
    void Press(const char* part) {
        TestScreen::Click(UI::PanelManger::Instance()
                              ->GetPanel<AccountCancellationPanel>()
                              ->Owner()
                              .Need<Engine::SceneObject>(part));
        screen.Step();
    }
    int NextCode() {
        for (int i = 0; i < 5000 && codes.empty(); ++i) {
            screen.Step();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return codes.empty() ? -2 : std::exchange(codes, {}).front();
    }

    LogCapture log;
    GameContent content;
    FakeGame game;
    TestScreen screen;
    Tools::HttpServer server;
    std::vector<int> codes;
};

}  // namespace

TEST(CancellationLooks, AreGoodEverywhere) {
    LogCapture log;
    PanelLooks::CheckEverywhere("cancellation", [](TestScreen& screen) {
        CancelAccount::OpenAccountCancellationPanel();
        screen.Step();
        screen.Step();
    });
    UI::PanelManger::DestroyInstance();
}

TEST_F(Cancellation, NeedsATickAndTellsTheResult) {
    Press("Button_confirm");
    EXPECT_TRUE(server.Calls().empty());
    Press("tick");
    server.Answer("/ac/unreg", {{.status = 500}, {.body = "{}"}, {.body = R"({"code": 0, "msg": "done"})"}});
    for (auto [code, open] : {std::pair{500, true}, {-1, true}, {0, false}}) {
        Press("Button_confirm");
        EXPECT_EQ(NextCode(), code);
        EXPECT_EQ(IsOpen(), open);
    }
    CancelAccount::currentDomain = std::make_shared<Centre>("http://127.0.0.1:1");
    CancelAccount::RequestHttpToCancel();
    EXPECT_EQ(NextCode(), -1) << "nobody heard of it";
    auto call = server.Calls().back();
    EXPECT_EQ(call.Field("account") + call.Field("unreg_type") + call.Field("gate"), "mimibktr41");
    EXPECT_THAT(Engine::Join(log.Texts(), "\n"), testing::Not(testing::HasSubstr("paws1234")));
}

TEST_F(Cancellation, AsksThePhoneForAnAppleAccount) {
    server.Answer("/ac/unreg", R"({"code": 0})");
    CancelAccount::SetEmailBindInfo(R"({"EmailType": {"apple-7": "x"}})");
    CancelAccount::AppleAnswer answer;
    CancelAccount::askApple = [&](const CancelAccount::AppleAnswer& told) { answer = told; };
    Press("tick");
    Press("Button_confirm");
    answer("", "");  // The player changed his mind,
    Press("Button_cancel");
    answer("apple-7", "token");  // and a late answer changes nothing.
    CancelAccount::OpenAccountCancellationPanel();
    screen.Step();
    Press("tick");
    Press("Button_confirm");
    answer("apple-7", "token");
    EXPECT_EQ(NextCode(), 0);
    ASSERT_EQ(server.Calls().size(), 1u);
    auto call = server.Calls()[0];
    EXPECT_EQ(call.Field("unreg_type") + ' ' + call.Field("token"), "apple token");
    CancelAccount::InitializeData("tom", "paws1234", "r41", nullptr);
    EXPECT_EQ(CancelAccount::appleAccount + CancelAccount::authCode, "") << "the proof was another player's";
}

TEST_F(Cancellation, RefusesAnotherAppleAccount) {
    CancelAccount::SetEmailBindInfo(R"({"EmailType": {"a@cat.example": "x", "b@Apple.example": "y"}})");
    EXPECT_EQ(CancelAccount::unreg_type + CancelAccount::appleEmailAccount, "appleb@Apple.example");
    CancelAccount::RequestHttpToCancel();
    screen.Step();
    EXPECT_TRUE(server.Calls().empty());
    CancelAccount::SetEmailBindInfo("{}");
    EXPECT_EQ(CancelAccount::unreg_type, "apple");
    EXPECT_EQ(CancelAccount::IpToNumber("192.168.1.10"), 167880896);
    EXPECT_EQ(CancelAccount::IpToNumber(""), 0);
}
