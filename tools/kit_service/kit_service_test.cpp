#include "tools/kit_service/kit_service.h"

#include <gmock/gmock.h>

#include <thread>

#include "engine/base/json.h"
#include "engine/net/http_client.h"
#include "engine/scene/world.h"
#include "kit/foundation/device/unique_identifier.h"
#include "kit/foundation/log/ql_push.h"
#include "kit/foundation/log/ql_upload.h"
#include "kit/net/bk_net_zone.h"
#include "kit/social/customer_service/customer_service.h"
#include "native/device/device_classes.h"
#include "tests/support/fake_game.h"
#include "tests/support/log_capture.h"
#include "tests/support/test_app.h"

using namespace BKPublic::DataCenter::Domain;
using namespace BKPublic::QLPush;
using BKPublic::BKNetZone;
using BKPublic::UniqueIdentifier::UniqueIdentifier;

namespace {

// The host with the settings that come with it, led to the service as ./run leads it.
struct KitServiceTest : testing::Test, TestApp {
    LogCapture log;
    Engine::World world;
    FakeGame game;
    std::unique_ptr<Tools::KitService> service;
    std::vector<std::string> answers;

    KitServiceTest() {
        Java::RegisterDeviceClasses();
        Engine::Settings::Load("settings/host");
        service = std::make_unique<Tools::KitService>(storage / "lead.json");
        Engine::Settings::Load(storage / "lead.json");
    }

    std::string NextAnswer() {
        for (int i = 0; i < 10'000 && answers.empty(); ++i) {
            world.Step(0.01f);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return answers.empty() ? "none" : std::exchange(answers, {}).front();
    }
    auto Keep() {
        return [this](bool success, const std::string& text) {
            answers.push_back(success ? text : "failed " + text);
        };
    }
};

}  // namespace

TEST_F(KitServiceTest, GivesADeviceItsIdentifierInEveryEnvironment) {
    for (const std::shared_ptr<Domain>& domain : std::initializer_list<std::shared_ptr<Domain>>{
             std::make_shared<Product_CN_Mainland>(), std::make_shared<Product_CN_Oversea>(),
             std::make_shared<Product_TW>(), std::make_shared<ExternalReview_CN>(),
             std::make_shared<IOSReview>(), std::make_shared<ExternalDevelop_CN>(),
             std::make_shared<ExternalDevelop_TW>(), std::make_shared<InternalDevelop_CN>(),
             std::make_shared<InternalDevelop_TW>()}) {
        UniqueIdentifier::SetDomain(domain);
        UniqueIdentifier::GetNewUniqueIdentifierAsync(Keep());
        EXPECT_TRUE(UniqueIdentifier::Validate(NextAnswer()));
    }
    EXPECT_THAT(log.Texts(Engine::LogKind::Warning), testing::IsEmpty()) << "the first address answers";
}

TEST_F(KitServiceTest, TakesErrorsAndLogFiles) {
    storage.Write("a cat.xlog", "log");
    QLUpload::Instance()->OnSendResult = [this](bool success, int mark) {
        answers.push_back((success ? "took " : "refused ") + std::to_string(mark));
    };
    for (auto [inner, oversea] : {std::pair{false, false}, {false, true}, {true, false}}) {
        game.inner = inner;
        game.overseas = oversea;
        QLPush::Instance()->Send2QL("pass", "error", "description", 0, 0, 2, -1, Keep());
        EXPECT_EQ(NextAnswer(), R"({"code":1})");
        QLUpload::Instance()->Send2QLFiles("pass", {storage / "a cat.xlog"}, "LogFile", 1, 15, "", {}, 5);
        EXPECT_EQ(NextAnswer(), "took 5");
    }
    QLUpload::DestroyInstance();
}

TEST_F(KitServiceTest, TellsTheNetworkZone) {
    BKNetZone::Update([this] { answers.push_back(BKNetZone::GetCurNetZone()); });
    EXPECT_EQ(NextAnswer(), "内网");
}

TEST_F(KitServiceTest, LeadsBrowsersToItsPages) {
    auto lead = Engine::Json::Parse(*Engine::ReadFile(storage / "lead.json"));
    for (const char* site : {"https://service.brasko.example", "https://forum.brasko.example"}) {
        std::string page = (*lead)["device"]["pages"][site].ToText() + "/api/client/login";
        std::string url = BKPublic::CustomerService::BuildUrl(page, {{"gate", "r41"}});
        EXPECT_EQ(Engine::HttpClient({.url = url}).Open().status, 200) << site;
    }
}
