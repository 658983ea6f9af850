#include <gmock/gmock.h>

#include "kit/account/account_ui.h"
#include "kit/account/device/service_permission.h"
#include "kit/account/ql_account_system.h"
#include "kit/account/ql_config.h"
#include "kit/foundation/web/account_centre.h"
#include "kit/net/net_client_mgr.h"
#include "kit/net/net_common_interaction.h"
#include "kit/ui/confirm_panel_mgr.h"
#include "native/device/device_classes.h"
#include "tests/support/fake_game.h"
#include "tests/support/letters.h"
#include "tests/support/log_capture.h"
#include "tests/support/online_game.h"
#include "tests/support/test_app.h"
#include "tools/kit_service/kit_service.h"

using namespace BKPublic;
using namespace BKPublic::DaDed;
using namespace BKPublic::DaDed::Vessel;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;
using XB::Login::NetLogin;

namespace {

// The kit as a game sets it up, with the shipped settings, beside a game server and the account centre.
// `told` is the diary of all that it reports.
class Accounts : public testing::Test {
protected:
    Accounts() {
        Java::RegisterDeviceClasses();
        Engine::Settings::Load("settings/host");
        service = std::make_unique<Tools::KitService>(app.storage / "lead.json", std::ref(letters));
        Engine::Settings::Load(app.storage / "lead.json");
        game.server.SetAccountCentre(service->Address());
        NetLogin::Instance();
        XB::CommonInteraction::NetCommonInteraction::Instance();

        QLAccountSystem::SetDomain(std::make_shared<DataCenter::Domain::Product_TW>());
        SetUpEdition(QLAccountSystem::MainlandReview());
        QLAccountSystem::SetGameServer(XelborServerFactory().CreateGameServer());
        QLImplGS::ErrorOccuredHandler = [this](const auto&, const QLImplGS::ErrorEventArgs& error) {
            told.push_back(error.errorCode);
        };
        accountUI.BeginPlayingLoading = [this] { loading = true; };
        accountUI.StopPlayingLoading = [this] { loading = false; };
        QLDelegate::SwitchMobileAccountHandler = [this](const std::string& user, const std::string&) {
            told.push_back("switch " + user);
        };
        QLDelegate::OnRegistered = [this] { told.push_back("registered"); };
        QLDelegate::OnBindQuillon = [this](const std::string& account) {
            told.push_back("bound " + account);
        };
    }
    ~Accounts() override {
        accountUI = {};
        QLImplGS::ErrorOccuredHandler = nullptr;
        QLImplGS::AccountBindInfo.clear();
        QLImplGS::SignKey = std::nullopt;
        AccessAuthentication::CurrentAccessAuthentication = nullptr;
        QLDelegate::SwitchMobileAccountHandler = nullptr;
        QLDelegate::OnRegistered = QLDelegate::SavedLocalMobileAccountHandler = nullptr;
        QLDelegate::OnBindQuillon = QLDelegate::RecheckQuillonPasswordHandler = nullptr;
        GameServer::GameServerFactory::GameServer = nullptr;
        XB::CommonInteraction::NetCommonInteraction::DestroyInstance();
    }

    void SetUpEdition(std::shared_ptr<InitHelper> edition) {
        QLAccountSystem::Init(
            "k2r41", std::nullopt,
            [this](const std::string& user, const std::string& password) {
                told.push_back("login " + user);
                mobileUser = user;
                mobilePassword = password;
            },
            std::move(edition));
    }
    void Connect() {
        bool connected = false;
        NetLogin::OnConnectedGameServerHandler = [&] { connected = true; };
        game.Connect();
        ASSERT_TRUE(game.StepUntil([&] { return connected; }));
    }
    // The next thing that the kit reports.
    std::string Next() {
        game.StepUntil([&] { return told.size() > read; });
        return told.size() > read ? told[read++] : "nothing";
    }
    // What the account centre answers: "0", or its code.
    QuillonDelegate<QLResult> Answer() {
        return [this](const QLResult& result) {
            answer = result;
            told.push_back(std::to_string(result.Code()));
        };
    }
    std::string CodeFor(const std::string& phone) { return letters[phone].substr(0, 6); }
    void Register(const std::string& phone, const std::string& password) {
        QLImplGS::RequestSMSCode(phone, SMSCode_UseScene::REG_ACCT, QLConfig::Language, Answer());
        ASSERT_EQ(Next(), "0");
        QLImplGS::CheckSms(answer.Data("smskey"), CodeFor(phone), Answer());
        ASSERT_EQ(Next(), "0");
        QLImplGS::SignUp({phone, password, "device", answer.Data("token")}, {}, Answer());
        ASSERT_EQ(Next(), "0");
        ASSERT_EQ(Next(), "registered");
    }
    // Into the game with the mobile account of the last login.
    void Play() {
        bool playing = false;
        NetLogin::OnGetBriefListCallback = [&](const std::vector<int>& roles) {
            if (roles.empty())
                NetLogin::Instance()->C2SAccountAdd("Role " + mobileUser);
            else
                NetLogin::Instance()->C2SAccountLogin(roles[0]);
        };
        NetLogin::OnLoginSucceedCallback = [&](int) { playing = true; };
        NetLogin::Instance()->C2SLoginAccount(mobileUser, mobilePassword, 1, "{}");
        ASSERT_TRUE(game.StepUntil([&] { return playing; }));
    }

    LogCapture log;
    TestApp app;
    FakeGame host;
    OnlineGame game;
    Letters letters;
    std::unique_ptr<Tools::KitService> service;
    std::vector<std::string> told;
    std::size_t read = 0;
    bool loading = false;
    QLResult answer;
    std::string mobileUser, mobilePassword;
};

}  // namespace

TEST_F(Accounts, LeadFromARegistrationToTheSameMobileAccountEachTime) {
    Connect();
    Register("13900005678", "paws1234");
    QLImplGS::LogInWithQuillon("13900005678", "paws1234", "device");
    const std::string first = Next();
    EXPECT_THAT(first, HasSubstr("@mobile"));
    QLImplGS::LogInWithQuillon("13900005678", "paws1234", "another device");
    EXPECT_EQ(Next(), first);
    Play();

    for (auto [account, password, fault] : {std::tuple{"13900005678", "wrong", "d1"},
                                            {"13900005679", "paws1234", "d23"},
                                            {"error-15@cat.example", "paws1234", "d15"}}) {
        QLImplGS::LogInWithQuillon(account, password, "device");
        EXPECT_EQ(Next(), fault);
    }
    using ConfirmPanel::ConfirmPanelMgr;
    ConfirmPanelMgr::ActShowPrompt = [this](const std::string& text) { told.push_back(text); };
    QLImplGS::LogInWithQuillon("error-216@cat.example", "paws1234", "device");
    EXPECT_THAT(Next(), HasSubstr("该帐号正在注销中")) << "and no error";
    ConfirmPanelMgr::ActShowPrompt = nullptr;
    EXPECT_FALSE(loading);
    EXPECT_THAT(game.server.Complaints(), IsEmpty());
}

TEST_F(Accounts, BindAGuestAndBringHimToAnotherPhone) {
    Connect();
    QLImplGS::ApplyNewIdentifier();
    const std::string guest = Next();
    Play();
    QLImplGS::BindQuilLonToCurMoible("", "", "device", {});
    EXPECT_THAT(Next(), testing::StartsWith("d")) << "nothing was typed";
    EXPECT_FALSE(QLAccountSystem::IsBindingQuillonAccount());

    Register("13900005678", "paws1234");
    QLImplGS::BindQuilLonToCurMoible("13900005678", "paws1234", "device",
                                     [this](const BindResult&) { told.push_back("done"); });
    EXPECT_EQ(Next(), "bound 13900005678");
    EXPECT_EQ(Next(), "done");
    EXPECT_EQ(QLAccountSystem::GetBindingData().at("bkt").bindAcct, "13900005678");
    EXPECT_TRUE(QLAccountSystem::IsBindingQuillonAccount());
    QLImplGS::BindQuilLonToCurMoible("13900005678", "paws1234", "device", {});
    EXPECT_EQ(Next(), "bound 13900005678") << "the first answer may have got lost";
    Register("13900005679", "paws1234");
    QLImplGS::BindQuilLonToCurMoible("13900005679", "paws1234", "device", {});
    EXPECT_EQ(Next(), "d62");

    // Another phone knows nothing of him; the server tells it after the login.
    AccessAuthentication::CurrentAccessAuthentication = nullptr;
    QLImplGS::AccountBindInfo.clear();
    Connect();
    QLImplGS::LogInWithQuillon("13900005678", "paws1234", "device 2");
    EXPECT_EQ(Next(), guest);
    Play();
    EXPECT_TRUE(game.StepUntil([] { return QLAccountSystem::GetBindingData().contains("bkt"); }));
    EXPECT_EQ(AccessAuthentication::CurrentQuillonAccount(), "13900005678");

    Connect();
    QLImplGS::ApplyNewIdentifier();
    Next();
    Play();
    EXPECT_TRUE(game.StepUntil([] { return !QLAccountSystem::IsBindingQuillonAccount(); })) << "a new guest";
}

TEST_F(Accounts, WaitForTheLetterThatActivatesThem) {
    Connect();
    QLImplGS::ApplyNewIdentifier();
    const std::string guest = Next();
    Play();
    QLImplGS::RequestSMSCode("13900005678", SMSCode_UseScene::REG_ACCT, {}, Answer());
    ASSERT_EQ(Next(), "0");
    QLImplGS::SignUpAndBindMailWithPhone("mimi@cat.example", "paws1234", "13900005678",
                                         CodeFor("13900005678"), "", "", {});
    ASSERT_EQ(Next(), "registered");
    QLImplGS::LogInWithQuillon("mimi@cat.example", "paws1234", "device");
    EXPECT_EQ(Next(), "d99");
    const std::string letter = letters["mimi@cat.example"];
    ASSERT_THAT(letter, HasSubstr("http"));
    Engine::WebRequest::Get(letter.substr(letter.find("http"))).RunNow();
    QLImplGS::LogInWithQuillon("mimi@cat.example", "paws1234", "device");
    EXPECT_EQ(Next(), guest);
}

TEST_F(Accounts, ProveAPhoneThoughTheAnswersGetLost) {
    QLImplGS::RequestSMSCode("13900005678", SMSCode_UseScene::REG_ACCT, {}, Answer());
    ASSERT_EQ(Next(), "0");
    const std::string code = CodeFor("13900005678");
    // Without the code's key the number tells which one it is.
    for (auto [phone, outcome] :
         {std::pair{"13900005679", "10102"}, {"13900005678", "0"}, {"13900005678", "0"}}) {
        QLImplGS::CheckSms(phone, code, Answer());
        EXPECT_EQ(Next(), outcome) << phone;
    }
}

TEST_F(Accounts, SignWithTheGamesKeyWhereItHasOne) {
    QLImplGS::SignKey = accountCentre->gameKey;
    QLImplGS::CheckAccountState("13900005678", Answer());
    EXPECT_EQ(Next(), "10300") << "it doesn't know the account, but takes the signature";
    QLImplGS::SignKey = "no key..";
    QLImplGS::CheckAccountState("13900005678", Answer());
    EXPECT_EQ(Next(), "10001");
    QLImplGS::RequestImgCode(Answer());  // This one is never signed with it.
    EXPECT_EQ(Next(), "0");
    EXPECT_THAT(answer.Data("img"), testing::StartsWith("iVBORw0KGgo"));
}

TEST_F(Accounts, ComeInEditions) {
    QLConfig::EnableFacebookLogin = true;
    SetUpEdition(QLAccountSystem::USA());
    EXPECT_TRUE(QLConfig::EnableFacebookLogin && QLConfig::EnableGuestLogin && QLConfig::IsOverseaVersion);
    EXPECT_EQ(QLConfig::DefaultAreaCode, "");
    SetUpEdition(QLAccountSystem::Taiwan());
    EXPECT_EQ(*QLConfig::DefaultAreaCode + QLConfig::Language->LanguageCode, "886zh-TW");
    EXPECT_TRUE(QLDelegate::RecheckQuillonPasswordHandler);
    SetUpEdition(QLAccountSystem::AppstoreReview());
    EXPECT_FALSE(QLDelegate::RecheckQuillonPasswordHandler);
    EXPECT_FALSE(QLConfig::EnableFacebookLogin || QLConfig::EnableQLServicePermission);
    EXPECT_TRUE(QLImplGS::InitTypeIs<InitHelperCNAppstoreReview>() && QLConfig::DisableResetPassword);
}

TEST_F(Accounts, SwitchToAnotherAccountButNotToTheSame) {
    Connect();
    Register("13900005678", "paws1234");
    AccessAuthentication::SetQlUser("13900005679");
    QLImplGS::RequestSwitchAccount("13900005679", "paws1234", "device", {});
    EXPECT_EQ(Next(), "w5003");
    QLImplGS::RequestSwitchAccount("13900005678", "paws1234", "device",
                                   [this](const ConversionResult&) { told.push_back("converted"); });
    EXPECT_EQ(Next(), "converted");
    EXPECT_THAT(Next(), HasSubstr("switch "));
    EXPECT_EQ(QLAccountSystem::GetQuillonAccount(), "13900005678");
}

TEST_F(Accounts, OpenTheGateOnlyForThoseWhoAgreed) {
    SetUpEdition(QLAccountSystem::MainlandDefault());
    Connect();
    bool agrees = false;
    accountUI.AskForAgreement = [&](Agreement, int version, const AccountUI::Switch& choice) {
        told.push_back("agree to " + std::to_string(version));
        choice(agrees);
    };
    QLImplGS::LogInWithMobile("first@mobile", "p");  // Nobody played here before, so he saw the text already.
    EXPECT_EQ(Next(), "login first@mobile");
    EXPECT_EQ(ServicePermission::GetClauseVersionWithMobileUser("first@mobile"), 3);

    QLDelegate::SavedLocalMobileAccountHandler = [] { return true; };
    QLImplGS::LogInWithMobile("second@mobile", "p");
    EXPECT_EQ(Next(), "agree to 0");
    QLImplGS::CheckBeforeLoginWithMobileUser("second@mobile",
                                             [this](bool may) { told.push_back(may ? "may" : "may not"); });
    EXPECT_EQ(Next() + Next(), "agree to 0may not");
    agrees = true;
    QLImplGS::LogInWithMobile("second@mobile", "p");
    EXPECT_EQ(Next() + Next(), "agree to 0login second@mobile");
    QLImplGS::LogInWithMobile("second@mobile", "p");
    EXPECT_EQ(Next(), "login second@mobile");
}

TEST_F(Accounts, AnswerAtOnceWithoutAConnection) {
    QLImplGS::LogInWithQuillon("mimi@cat.example", "paws1234", "device");
    EXPECT_THAT(told, ElementsAre("g1001"));
    EXPECT_FALSE(loading);
}

TEST_F(Accounts, HearOnceWhenNoAnswerComes) {
    SetUpEdition(QLAccountSystem::MainlandDefault());
    const std::pair<const char*, std::function<void()>> endings[] = {
        {"a silent server",
         [&] {
             for (int i = 0; i < 25; ++i) game.world.Step(1);
         }},
        {"another way to the server",
         [] { QLAccountSystem::SetGameServer(XelborServerFactory().CreateGameServer()); }},
        {"a lost connection", [] { XB::NetClientMgr::Instance()->GetNetInstance()->Disconnect(); }}};
    for (const auto& [ending, happens] : endings) {
        Connect();
        game.server.SetTrouble({.piece = 1, .delay = std::chrono::hours(1)});
        QLImplGS::RequestMailInfo("mimi@cat.example", {});
        QLImplGS::LogInWithMobile("mimi@mobile", "p");  // The question for the clauses keeps nobody out.
        EXPECT_TRUE(loading);
        happens();
        const std::vector<std::string> heard{Next(), Next()};
        EXPECT_THAT(heard, testing::UnorderedElementsAre("g1001", "login mimi@mobile")) << ending;
        EXPECT_FALSE(loading) << ending;
        game.server.SetTrouble({});
    }
    EXPECT_EQ(read, told.size());
}

TEST_F(Accounts, TakeNoAnswerForAnotherAccount) {
    Connect();
    QLImplGS::LogInWithQuillon("13900005678", "paws1234", "device");
    QLImplGS::LogInWithQuillon("error-15@cat.example", "paws1234", "device");
    EXPECT_EQ(Next(), "d15");
    EXPECT_FALSE(loading);

    // The answer to a channel's login names nobody.
    auto logIn = [](const std::string& person) {
        QLImplGS::LoginGameServerWithGoogleAccount(R"({"id": ")" + person + "\"}");
    };
    logIn("luna");
    const std::string luna = Next();
    game.server.SetTrouble({.piece = 1, .delay = std::chrono::milliseconds(20)});
    logIn("mimi");
    for (int i = 0; i < 25; ++i) game.world.Step(1);
    EXPECT_EQ(Next(), "g1001");
    game.server.SetTrouble({});
    logIn("luna");
    EXPECT_EQ(Next(), luna);
}

TEST_F(Accounts, TakeNoRefusalOfThePasswordBefore) {
    Connect();
    Register("13900005678", "paws1234");
    for (auto [second, outcome] : {std::pair{"wrong, too", "d1"}, {"paws1234", "login "}}) {
        game.server.SetTrouble({.piece = 1, .delay = std::chrono::milliseconds(20)});
        QLImplGS::LogInWithQuillon("13900005678", "wrong", "device");
        for (int i = 0; i < 25; ++i) game.world.Step(1);
        EXPECT_EQ(Next(), "g1001");
        game.server.SetTrouble({});
        QLImplGS::LogInWithQuillon("13900005678", second, "device");
        EXPECT_THAT(Next(), testing::StartsWith(outcome));
    }
}

TEST_F(Accounts, TellScriptsNoEmptyTexts) {
    QLDelegate::OnQLAccountCB = [this](const TextMap& users) {
        for (const auto& [kind, user] : users) told.push_back(kind + ' ' + user);
    };
    AccessAuthentication::SetMobileUser("guest@mobile");
    QLDelegate::OnQLAccountCB = nullptr;
    EXPECT_THAT(told, ElementsAre("mobileUser guest@mobile"));
}

TEST_F(Accounts, FindWhatTheServerKnowsOfAccounts) {
    Connect();
    QLImplGS::LogInWithFacebook("fb-cat", "73058264", 4, "app user", "Mimi");
    EXPECT_EQ(Next(), "d1") << "anybody may know the name";
    QLImplGS::LogInWithFacebookToken("guessed", {});
    EXPECT_EQ(Next(), "d20");
    Engine::Settings::Set("accounts.facebookByToken", false);
    QLImplGS::LogInWithFacebook("fb-cat", "73058264", 4, "app user", "Mimi");
    EXPECT_THAT(Next(), HasSubstr("@mobile"));
    Play();
    for (auto [account, state] : {std::pair{"fb-cat", "bound"}, {"fb-dog", "not bound"}}) {
        QLImplGS::CheckAccountBindState(
            account, 4, [this](bool bound) { told.push_back(bound ? "bound" : "not bound"); });
        EXPECT_EQ(Next(), state);
    }

    QLImplGS::QueryRoleInfo(10'000, 4, {}, {"app user", "stranger"},
                            [this](const QueryRoleInfoResult& result) {
                                for (const auto& role : result.RoleInfoList)
                                    told.push_back(role.Name + ' ' + std::to_string(role.AreaId));
                            });
    EXPECT_EQ(Next(), "Role " + mobileUser + " 100");

    QLImplGS::SignUpAndBindMail("mimi@cat.example", "paws1234", "device", {});
    EXPECT_EQ(Next() + Next(), "registeredbound mimi@cat.example");
    QLImplGS::RecheckQuillonPassword("mimi@cat.example", "wrong", {});
    EXPECT_EQ(Next(), "d1");
    QLImplGS::LoginGameServerWithGoogleAccount(R"({"id": "小猫"})");
    EXPECT_THAT(Next(), HasSubstr("@mobile"));
    Engine::Settings::Set("device.gamePlayer", Engine::Json::Object{{"id", "cat"}});
    QLImplGS::LoginGameServerWithHuaweiAccount();
    EXPECT_THAT(Next(), HasSubstr("@mobile"));
}

TEST_F(Accounts, HearOfPasswordsThatAreToBeTypedAgain) {
    Connect();
    QLDelegate::RecheckQuillonPasswordHandler = [this](const std::string& account) {
        told.push_back(account);
    };
    for (const char* account : {"neither phone nor mail", "mimi@cat.example", "0886912345678"})
        game.server.Send(GS2C::RecheckPassword{"", account});
    EXPECT_EQ(Next(), "mimi@cat.example");
    EXPECT_EQ(Next(), "0886912345678");
    game.server.Send(GS2C::BoundAccountInfos{
        {{"bkt", "13900005678"}, {"fb", "cat"}}, {{"fb", "Mimi"}, {"none", "x"}}, R"({"appuid": "u"})"});
    ASSERT_TRUE(game.StepUntil([] { return QLAccountSystem::GetBindingData().size() == 2; }));
    const auto facebook = QLAccountSystem::GetBindingData().at("fb");
    EXPECT_EQ(facebook.bindAcct + facebook.nick + facebook.appuid, "catMimiu");
    EXPECT_EQ(QLAccountSystem::GetAppleBindInfo(), std::nullopt);
}

TEST_F(Accounts, RefuseWhatIsTooLongForTheServer) {
    Connect();
    QLImplGS::LogInWithQuillon(std::string(256, 'a'), "paws1234", "device");
    EXPECT_EQ(Next(), "w2002");
    Engine::Settings::Set("accounts.facebookByToken", false);
    QLImplGS::LogInWithFacebook("fb-cat", "p", 4, "u", "喵喵喵" + std::string(250, 'a'));
    EXPECT_THAT(Next(), HasSubstr("login "));
    EXPECT_THAT(game.server.Complaints(), IsEmpty());
}
