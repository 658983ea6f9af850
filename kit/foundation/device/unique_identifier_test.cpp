#include "kit/foundation/device/unique_identifier.h"

#include <gmock/gmock.h>

#include <thread>

#include "engine/scene/world.h"
#include "kit/foundation/ciphers/des.h"
#include "native/device/device_classes.h"
#include "tests/support/log_capture.h"
#include "tests/support/test_app.h"
#include "tools/http_server/http_server.h"

using namespace BKPublic::UniqueIdentifier;
using testing::ElementsAre;

namespace {

struct LocalDomain : BKPublic::DataCenter::Domain::Domain {
    explicit LocalDomain(const Tools::HttpServer& server) : server(server) {}
    std::vector<std::string> Urls() const override { return {server.Url("/main1"), server.Url("/main2")}; }
    std::vector<std::string> BackupUrls() const override { return {server.Url("/backup")}; }
    const Tools::HttpServer& server;
};

struct UniqueIdentifierTest : testing::Test {
    UniqueIdentifierTest() {
        Java::RegisterDeviceClasses();
        Engine::Settings::Set("device.keychainKey", "phone");
        Engine::Settings::Set("accountCentre.deviceKey", "Kit4Test");
        UniqueIdentifier::ClearDeviceUid();
        UniqueIdentifier::SetDomain(std::make_shared<LocalDomain>(server));
    }
    std::string Ask(void (*ask)(const IdentifierReceivedHandler&)) {
        std::string answer;
        ask([&](bool success, const std::string& uid) { answer = (success ? "got " : "failed ") + uid; });
        while (answer.empty()) {
            world.Step(0.01f);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return answer;
    }

    LogCapture log;
    TestApp app;
    Engine::World world;
    Tools::HttpServer server;
    std::string hidden = BKPublic::Cryptography::Des::Encrypt("cat-12345", "Kit4Test");
};

}  // namespace

TEST_F(UniqueIdentifierTest, AsksOnceAndKeepsTheAnswer) {
    server.Answer("/main2/mpf/ios_getidentifier", "0," + hidden);
    EXPECT_EQ(UniqueIdentifier::GetDeviceUid(), "");
    EXPECT_EQ(Ask(UniqueIdentifier::GetDeviceUidAsync), "got cat-12345");
    EXPECT_THAT(server.Paths(), ElementsAre("/main1/mpf/ios_getidentifier", "/main2/mpf/ios_getidentifier"));
    EXPECT_EQ(UniqueIdentifier::GetDeviceUid(), "cat-12345");
    EXPECT_EQ(Ask(UniqueIdentifier::GetDeviceUidAsync), "got cat-12345");
    EXPECT_EQ(server.Calls().size(), 2u);
    UniqueIdentifier::ClearDeviceUid();
    EXPECT_EQ(UniqueIdentifier::GetDeviceUid(), "");
}

TEST_F(UniqueIdentifierTest, GivesUpAfterTheBackups) {
    EXPECT_EQ(Ask(UniqueIdentifier::GetNewUniqueIdentifierAsync), "failed ");
    std::string places;
    for (const std::string& path : server.Paths()) places += path.substr(1, path.find('/', 1));
    EXPECT_EQ(places, "main1/main2/main1/backup/backup/backup/");
    EXPECT_EQ(log.Texts(Engine::LogKind::Warning).back(), "向http服务器请求失败, 已超过5次最大重连次数");
}

TEST_F(UniqueIdentifierTest, ReportsAnAnswerThatItCannotRead) {
    server.Answer("/main1/", "0,nonsense");
    EXPECT_EQ(Ask(UniqueIdentifier::GetDeviceUidAsync), "failed ");
}

TEST_F(UniqueIdentifierTest, GivesWhatItCannotKeep) {
    server.Answer("/main1/", "0," + hidden);
    std::filesystem::remove(app.storage / "keychain");
    app.storage.Write("keychain/in the way", "");  // No file replaces a folder.
    EXPECT_EQ(Ask(UniqueIdentifier::GetDeviceUidAsync), "got cat-12345");
}
