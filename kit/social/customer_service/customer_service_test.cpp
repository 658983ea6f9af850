#include "kit/social/customer_service/customer_service.h"

#include <gmock/gmock.h>

#include "engine/base/crypto.h"
#include "engine/base/json.h"
#include "kit/social/customer_service/customer_server_action.h"
#include "kit/social/customer_service/customer_service_define.h"
#include "kit/social/customer_service/net_customer_service.h"
#include "kit/social/links/forum.h"
#include "kit/social/links/forum_messages.h"
#include "native/device/device_classes.h"
#include "tests/support/fake_game.h"
#include "tests/support/log_capture.h"
#include "tests/support/online_game.h"
#include "tests/support/test_app.h"
#include "tools/kit_service/kit_service.h"

using namespace BKPublic;
using Action = Customer::CustomerServerAction;
using Engine::Json;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::StartsWith;

namespace {

struct CustomerServiceTest : testing::Test, TestApp {
    CustomerServiceTest() {
        Java::RegisterDeviceClasses();
        Engine::Settings::Load("settings/host");
        sites = std::make_unique<Tools::KitService>(storage / "lead.json");
        Engine::Settings::Load(storage / "lead.json");
        Engine::Application::urlOpener = [this](const std::string& url) { opened.push_back(url); };
        CustomerService::Init();
        CustomerService::Init();  // Scripts may do it again.
        XB::Login::NetLogin::Instance();
        game.Connect();
        game.StepUntil([&] { return game.server.Received().size() == 2; });  // The answers to the hello.
    }
    ~CustomerServiceTest() override {
        Engine::Application::urlOpener = nullptr;
        Action::GetQuestionAndReplyCB = nullptr;
        Action::SubmitQuestionCB = nullptr;
        Action::UploadLogFile = nullptr;
        Customer::NetCustomerService::sendLogs = nullptr;
        CustomerService::CustomerDomain = nullptr;
        CustomerServiceDefine::SetIsUseNewPath(false);
    }

    // What the site answers to a call with these arguments.
    Json AnswerTo(auto call, const auto&... arguments) {
        std::string text;
        call([&](std::shared_ptr<Engine::WebRequest> answer) { text = answer->Bytes(); }, arguments...);
        game.StepUntil([&] { return !text.empty(); });
        return Json::Parse(text).value_or(Json());
    }

    std::unique_ptr<Tools::KitService> sites;
    LogCapture log;
    FakeGame host;
    OnlineGame game;
    std::vector<std::string> opened;
};

}  // namespace

TEST_F(CustomerServiceTest, BringsQuestionsToTheServerAndRepliesBack) {
    std::vector<std::string> told;
    Action::SubmitQuestionCB = [&](int result) { told.push_back("taken " + std::to_string(result)); };
    Action::GetQuestionAndReplyCB = [&](std::string text) { told.push_back(text); };
    std::string question;
    for (int i = 0; i < 200; ++i) question += "猫";
    CustomerService::SubmitQuestion("1", "2", question, "", TextMap{{"level", "7"}}, std::nullopt);
    ASSERT_TRUE(game.StepUntil([&] { return told.size() == 1; }));
    CustomerService::GetQuestionAndReply();
    ASSERT_TRUE(game.StepUntil([&] { return told.size() == 2; }));
    EXPECT_EQ(told[0], "taken 0");
    Json replies = *Json::Parse(told[1]);
    EXPECT_EQ(replies.Items().at(0)["type"].ToText(), "1-2");
    EXPECT_EQ(replies.Items().at(0)["content"].ToText(), question)
        << "no character is lost between two pieces";

    std::string sent, heard;
    Customer::NetCustomerService::sendLogs = [&](std::string ticket) { sent = ticket; };
    Action::UploadLogFile = [&](std::string ticket) { heard = ticket; };
    game.server.Obey("logs");
    EXPECT_TRUE(game.StepUntil([&] { return !heard.empty(); }));
    EXPECT_EQ(sent, "ticket-1");
}

TEST_F(CustomerServiceTest, LosesOnlyItsConnectionWhenTheServerHasNoRoomForAnAnswer) {
    for (int i = 0; i < 2; ++i) CustomerService::SubmitAdvise(1, std::string(40'000, 'x'), "");
    CustomerService::GetAdviseList();
    EXPECT_TRUE(game.StepUntil([&] { return game.disconnects == 1; }));
    EXPECT_THAT(game.server.Complaints(), ElementsAre(HasSubstr("more than a message can hold")));
}

TEST_F(CustomerServiceTest, OpensThePageOfEachRegion) {
    struct Case {
        bool overseas, newPath, inner, test;
        const char* start;
    };
    for (auto [overseas, newPath, inner, test, start] :
         {Case{false, false, false, false, "https://service.brasko.example/api/client/login?gameinfo="},
          Case{false, false, true, true, "http://192.0.2.101:8085/api/client/login?"},
          Case{true, false, true, true, "https://service-oversea-test.brasko.example/views/kf.aspx?"},
          Case{true, true, false, false, "https://service2-oversea.brasko.example/api/client/login?"}}) {
        host.overseas = overseas;
        host.inner = inner;
        host.outTest = test;
        CustomerServiceDefine::SetIsUseNewPath(newPath);
        CustomerService::OpenCustomerService(false);
        EXPECT_THAT(opened.back(), StartsWith(start));
    }
    const std::string hidden = Engine::FromHex(opened.back().substr(opened.back().find('=') + 1));
    EXPECT_THAT(Engine::Decipher(Engine::Cipher::DesEcb, customerSites->key, hidden),
                HasSubstr("&userid=7&serverid=3&aid=70&"));
}

TEST_F(CustomerServiceTest, AsksTheSiteAndUploadsPictures) {
    EXPECT_EQ(AnswerTo(&CustomerService::GetFAQQuestionList)["data"].Items().size(), 2u);
    EXPECT_EQ(AnswerTo(&CustomerService::GetClassesFaq, std::string("shop"))["data"].Items().size(), 1u);
    EXPECT_EQ(
        AnswerTo(&CustomerService::DeleteQuestion, std::string("7"), std::string())["code"].ToInteger(1), 0);

    CustomerService::UploadFile({}, {});
    EXPECT_THAT(log.Texts(Engine::LogKind::Warning), ElementsAre(HasSubstr("it doesn't set domain yet")));
    CustomerService::CustomerDomain = std::make_shared<DataCenter::Domain::Product_CN_Mainland>();
    EXPECT_EQ(
        AnswerTo(&CustomerService::UploadFile, TextMap{{"screen.png", std::string("\0\xFFpng", 5)}}).Write(),
        R"({"code":0,"files":["test.png 5"]})");
}

TEST_F(CustomerServiceTest, OpensTheForumOnceForEachWish) {
    Forum::OpenForum("https://forum.cat.example");
    ASSERT_TRUE(game.StepUntil([&] { return !opened.empty(); }));
    EXPECT_THAT(opened[0], StartsWith("https://forum.cat.example?gate=r41&token="));
    game.server.Send(ForumToken{"again"});
    game.StepUntil([&, left = 50]() mutable { return --left == 0; });
    EXPECT_EQ(opened.size(), 1u);
}
