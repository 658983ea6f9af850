#include <gmock/gmock.h>

#include "engine/base/clock.h"
#include "engine/device/preferences.h"
#include "engine/scene/world.h"
#include "kit/account/account_ui.h"
#include "kit/account/device/account_limit.h"
#include "kit/account/device/account_storage.h"
#include "kit/account/device/game_service.h"
#include "kit/account/device/ql_auth_sdk.h"
#include "kit/foundation/files/keychain.h"
#include "native/bridge/java.h"
#include "native/device/device_classes.h"
#include "tests/support/log_capture.h"
#include "tests/support/test_app.h"

using namespace BKPublic;
using Storage = AccountStorage::AccountStorage;
using DaDed::Vessel::AccountLimit;
using testing::ElementsAre;

namespace {

struct AccountDevice : testing::Test {
    AccountDevice() {
        Engine::Settings::Load("settings/host");
        Java::RegisterDeviceClasses();
        Engine::Clock::Set(start);
        DaDed::accountUI.PopMsg = [this](const std::string& text, float) { told.push_back(text); };
    }
    ~AccountDevice() override {
        Engine::Clock::Set(std::nullopt);
        DaDed::accountUI = {};
        Engine::Preferences::DeleteAll();
    }
    void SetSeconds(int seconds) { Engine::Clock::Set(start + std::chrono::seconds(seconds)); }

    const Engine::Clock::Time start{std::chrono::seconds(1'700'000'000)};
    LogCapture log;
    TestApp app;
    Engine::World world;
    std::vector<std::string> told;
};

}  // namespace

TEST_F(AccountDevice, KeepsTheAccountsThatPlayedTheLastOneAtTheEnd) {
    for (auto [account, info] : {std::pair{"a", "1"}, {"小猫", "{}"}, {"a", "2"}})
        Storage::AddAccountInfo(account, info);
    auto names = [] {
        std::string text;
        for (const auto& known : Storage::GetTotalAccountInfo())
            text += known.MobileAccount + known.SerializedAccountInfo + ' ';
        return text;
    };
    EXPECT_EQ(names(), "小猫{} a2 ");
    EXPECT_FALSE(Storage::RemoveAccountInfo("b"));
    std::string info = "old";
    EXPECT_FALSE(Storage::TryGetAccountInfo("b", info));
    EXPECT_EQ(info, "");
    Storage::DeleteLastAccountInfo();
    EXPECT_EQ(names(), "小猫{} ");

    const std::string key = "com.brasko.r41_mobile_acct_pwd_production";
    EXPECT_THAT(Keychain::Keychain::LoadUserData(key), testing::MatchesRegex("[0-9A-F]+"));
    Keychain::Keychain::SaveUserData(key, "damaged");
    EXPECT_EQ(names(), "");
    EXPECT_THAT(log.Texts(Engine::LogKind::Warning), ElementsAre("账号数据读取错误"));
}

TEST_F(AccountDevice, LetsThreeAccountsLogInWithinADay) {
    constexpr double day = 86'400;
    for (const char* account : {"a", "b", "c"}) Storage::AddAccountLoginInfo(account, 1);
    EXPECT_TRUE(Storage::IsSignInLimitationPerdayBefore("d", day));
    EXPECT_FALSE(Storage::IsSignInLimitationPerdayBefore("a", day));
    Storage::AddAccountLoginInfo("d", 2);
    EXPECT_TRUE(Storage::IsSignInLimitationPerdayBefore("d", day)) << "it wasn't let in";
    EXPECT_FALSE(Storage::IsSignInLimitationPerdayBefore("d", day + 1));
}

TEST_F(AccountDevice, LocksAfterTenWrongPasswordsForFiveMinutes) {
    AccountLimit limit;
    for (int i = 0; i < 10; ++i) {
        EXPECT_FALSE(limit.CheckPwdError());
        limit.ManagePwdError();
    }
    SetSeconds(300);
    EXPECT_TRUE(AccountLimit().CheckPwdError()) << "also after a restart";
    SetSeconds(301);
    EXPECT_FALSE(limit.CheckPwdError());
    limit.ManagePwdError();
    EXPECT_FALSE(limit.CheckPwdError());
}

TEST_F(AccountDevice, LimitsTheAccountsOfADayByKind) {
    {
        AccountLimit limit;
        limit.enableLimit = true;
        for (const char* account : {"a@mobile", "b@mobile", "c@mobile", "a@mobile", "mimi@cat.example"})
            limit.SwitchAccountSuccess(account);
        EXPECT_THAT(told, ElementsAre());
    }
    AccountLimit limit;
    EXPECT_TRUE(limit.CheckSwitchAccount("d@mobile"));
    limit.enableLimit = true;
    limit.SwitchAccountSuccess("d@mobile");
    EXPECT_THAT(told, ElementsAre("登录错误, 每天最多只能切换三个帐号"));
    EXPECT_TRUE(limit.CheckSwitchAccount("a@mobile") && limit.CheckSwitchAccount("other@cat.example"));
    SetSeconds(86'400);
    EXPECT_TRUE(limit.CheckSwitchAccount("d@mobile"));
}

TEST_F(AccountDevice, LogsInThroughThePlatformsApp) {
    using namespace QlAuthSdk;
    auto note = [this](LoginResultType type, const std::string& user, const std::string& password) {
        told.push_back(std::to_string(static_cast<int>(type)) + ' ' + user + ' ' + password);
    };
    QLAuthSDK::Init(41, "r41", "uid", "", QLAPP_CHANNEL::Mainland);
    EXPECT_FALSE(QLAuthSDK::IsQLAppInstalled());
    Engine::Settings::Set("device.platformApp",
                          *Engine::Json::Parse(R"({"user": "cat@mobile", "password": "meow"})"));
    EXPECT_TRUE(QLAuthSDK::IsQLAppInstalled() && QLAuthSDK::IsQLAppSupported());
    QLAuthSDK::BeginLoginQL([](auto&&...) { FAIL() << "only the last one is told"; });
    QLAuthSDK::BeginLoginQL(note);
    EXPECT_THAT(told, ElementsAre());
    world.Step(0.1f);
    Engine::Settings::Set("device.platformApp", Engine::Json::Object{{"refuses", true}});
    QLAuthSDK::BeginLoginQL(note);
    world.Step(0.1f);
    EXPECT_THAT(told, ElementsAre("0 cat@mobile meow", "0 cat@mobile meow", "-1  "));
}

TEST_F(AccountDevice, SignsInWithTheMakersGameService) {
    auto sign = [this](const std::string& caller) {
        HMS::GameService::SignIn(
            [=, this](const std::string& id, const std::string& level, const std::string& /*sign*/,
                      const std::string& /*time*/) { told.push_back(caller + ' ' + id + ' ' + level); });
    };
    sign("nobody");
    Engine::Settings::Set("device.gamePlayer", Engine::Json::Object{{"id", "cat"}, {"level", "7"}});
    sign("first");
    sign("second");
    world.Step(0.1f);
    EXPECT_THAT(told, ElementsAre("second cat 7", "second cat 7"));
}
