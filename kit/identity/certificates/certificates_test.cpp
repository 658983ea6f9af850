#include <gmock/gmock.h>

#include "kit/account/account_ui.h"
#include "kit/account/ql_account_system.h"
#include "kit/foundation/ciphers/des.h"
#include "kit/identity/certificates/cert_system.h"
#include "kit/identity/certificates/cert_ui_manager.h"
#include "kit/identity/certificates/datastorage.h"
#include "kit/identity/certificates/drive_dialogs.h"
#include "kit/identity/certificates/panel_drive.h"
#include "kit/identity/certificates/panel_start.h"
#include "kit/identity/certificates/panel_verify_phone.h"
#include "kit/identity/certificates/panel_verify_ql.h"
#include "kit/identity/certificates/phone_facts.h"
#include "kit/wordscheck/shield.h"
#include "native/device/device_classes.h"
#include "tests/support/fake_game.h"
#include "tests/support/full_disk.h"
#include "tests/support/online_game.h"
#include "tests/support/panel_looks.h"

using namespace BKPublic;
using namespace BKPublic::Cert;
using testing::ElementsAre;

namespace SetUp {
void kit_identity();
}

namespace {

constexpr auto cert = "k3y4cats and more", account = "mimi@cat.example";

struct Certificates : testing::Test {
    Certificates() {
        Java::RegisterDeviceClasses();
        SetUp::engine_ui();
        SetUp::kit_ui();
        SetUp::kit_identity();
        Engine::ComponentClass::Register<Engine::Animator>();
        host.loggedIn = false;
        system->SetInformProjectAction([this] { ++certified; }, [this] { ++demanded; });
        game.ConnectToSilentServer();
    }
    ~Certificates() override { DaDed::Vessel::QLImplGS::CachedQuillonAccount.reset(); }

    template <class Dialog>
    void Press(const std::string& path) {
        auto dialog = CertUIManager::Showing<Dialog>();
        ASSERT_TRUE(dialog) << path;
        auto& button = dialog->Owner().template Need<UI::PubButton>(path);
        ASSERT_TRUE(button.Owner().Active() && button.CanInteract()) << path;
        button.onClick();
        game.world.Step(0.01f);
    }
    void TypeCode(const std::string& code) {
        CertUIManager::Showing<PanelVerifyPhone>()
            ->Owner()
            .Need<Engine::InputField>("ModuleVerifyNum/InputField")
            .SetText(code);
        Press<PanelVerifyPhone>("ButtonConfirm");
    }
    static std::string Toast() {
        return Engine::SceneObject::Find("CertUIParent")
            ->Need<UI::PubText>("tips_item/ImageBg/TextTips")
            .Text();
    }
    bool Asked(C2GS::InstallCer request) {
        AddPhoneFacts(request);
        return game.Sent(request);
    }

    GameContent content;
    FakeGame host;
    OnlineGame game;
    std::shared_ptr<CertSystem> system = CertSystem::Instance();
    int certified = 0, demanded = 0;
};

}  // namespace

TEST_F(Certificates, LetALoginGoOnOnceForACode) {
    game.Hear(GS2C::NeedInstallCer{{.iMethod = QL_PHONE_METHON}});
    EXPECT_EQ(demanded, 1);
    Press<PanelSelect>("ButtonQL");
    EXPECT_TRUE(game.Sent(C2GS::GetVerifyCodeByIM{}));
    Press<PanelVerifyQL>("ModuleTitle/ButtonBack");
    Press<PanelSelect>("ButtonPhone");
    Press<PanelVerifyPhone>("ModuleVerifyNum/ButtonGetNum/ButtonSend");
    EXPECT_TRUE(game.Sent(C2GS::GetVerifyCodeByTel{}));
    game.Hear(GS2C::GetCodeByTelResult{.sKey = "key"});
    TypeCode(" 01\u30002345");
    EXPECT_TRUE(Asked({.iCode = 12345, .sVerifyKey = "key"}));
    game.Hear(GS2C::NeedInstallCer{{.iMethod = QL_PHONE_METHON}});  // The line broke, and stands again.
    EXPECT_FALSE(CertUIManager::Showing<PanelSelect>());

    for (int i = 0; i < 2; ++i) game.Hear(GS2C::InstallCerResult{.sPrivateKey = cert});
    EXPECT_EQ(certified, 1);
    EXPECT_FALSE(CertUIManager::Showing<PanelVerifyPhone>());
    auto proof = Datastorage::Instance()->GetLoginCertKeys();
    EXPECT_EQ(Cryptography::Des::Decrypt(proof.sCertKey, "k3y4cats"), proof.sRan);
    EXPECT_NE(Datastorage::Instance()->GetLoginCertKeys().sRan, proof.sRan);
    host.account = "tom@cat";
    EXPECT_EQ(Datastorage::Instance()->GetLoginCertKeys().sCertKey, "") << "another account's";
    Datastorage::Instance()->SaveCert("short");
    EXPECT_FALSE(Datastorage::Instance()->IsCert());
}

TEST_F(Certificates, LeaveAWayOutForWhoeverHasNoCode) {
    int dialogsClosed = 0, gamesLeft = 0;
    DaDed::accountUI.CloseAll = [&] { ++dialogsClosed; };
    const std::string back = "ModuleTitle/ButtonBack";
    game.Hear(GS2C::NeedInstallCer{{.iMethod = PHONE_METHON, .sRelatedTel = "*"}});
    EXPECT_FALSE(CertUIManager::Showing<PanelVerifyPhone>()->Owner().Child(back)->Active())
        << "nobody played before";
    Press<PanelVerifyPhone>("ModuleVerifyNum/ButtonGetNum/ButtonSend");
    EXPECT_TRUE(game.Sent(C2GS::GetVerifyCodeByTel{.iMode = RelatedPhone})) << "the only phone";

    for (int method : {PHONE_METHON, QL_PHONE_METHON}) {
        DaDed::identityNews.BeginLogin();
        system->wayBack = [&] {
            system->wayBack = nullptr;
            ++gamesLeft;
        };
        dialogsClosed = 0;
        // The line breaks while the player types in the dialog for another account.
        for (int i = 0; i < 2; ++i) game.Hear(GS2C::NeedInstallCer{{.iMethod = method, .sBindTel = "*"}});
        EXPECT_EQ(dialogsClosed, 1);
        if (method == PHONE_METHON)
            Press<PanelVerifyPhone>(back);
        else
            Press<PanelSelect>("ModuleTitle/ButtonClose");
    }
    EXPECT_EQ(gamesLeft, 2);
    DaDed::accountUI.CloseAll = [] {};
}

TEST_F(Certificates, ComeForARegistrationUnlessTheServerRefusesOrIsSilent) {
    DaDed::Vessel::QLImplGS::CachedQuillonAccount = account;
    auto demand = [&](const char* token) {
        DaDed::identityNews.OnSignUpQuillon(account, token);
        game.Hear(GS2C::NeedInstallCer{});
        EXPECT_TRUE(Asked({.sToken = token}));
        EXPECT_FALSE(CertUIManager::Showing<PanelVerifyPhone>());
    };
    demand("token 1");
    game.Hear(GS2C::InstallCerResult{.iRet = 10367});
    EXPECT_TRUE(CertUIManager::Showing<PanelVerifyPhone>());

    DaDed::identityNews.BeginLogin();
    EXPECT_FALSE(CertUIManager::Showing<PanelVerifyPhone>());
    demand("token 2");
    for (int i = 0; i < 115; ++i) game.world.Step(0.1f);
    EXPECT_TRUE(CertUIManager::Showing<PanelVerifyPhone>());
    game.Hear(GS2C::InstallCerResult{.sPrivateKey = cert});  // Late, but welcome.
    EXPECT_EQ(certified, 1);
    EXPECT_FALSE(CertUIManager::Showing<PanelVerifyPhone>());
}

// A token is kept over a restart, hidden, and whatever stands in its file harms nobody.
TEST_F(Certificates, RememberRegistrations) {
    const auto file = Engine::Application::PersistentFolder() / "user/cert/token.ini";
    auto storage = [] { return Datastorage::Instance(); };
    storage()->AccountToken(account, "token 1");
    EXPECT_FALSE(Engine::ReadFile(file)->contains("token 1"));
    Datastorage::DestroyInstance();
    EXPECT_EQ(storage()->GetTokenByAcc(account), "token 1");
    EXPECT_EQ(storage()->GetTokenByAcc(account), "");

    storage()->AccountToken(account, "token 2");
    Datastorage::DestroyInstance();
    std::string text = *Engine::ReadFile(file);
    Engine::ReplaceFile(file, text.substr(0, text.find('=') + 1) + "nonsense");
    EXPECT_EQ(storage()->GetTokenByAcc(account), "");
}

TEST_F(Certificates, ChangeForThisRunWhileTheDiskIsFull) {
    Datastorage::Instance()->AccountToken(account, "token");
    Datastorage::DestroyInstance();
    auto storage = Datastorage::Instance();
    storage->SaveCert("a former one");

    const FullDisk full;
    EXPECT_EQ(storage->GetTokenByAcc(account), "token");
    EXPECT_EQ(storage->GetTokenByAcc(account), "") << "the server would refuse it for ever";
    storage->SaveCert(cert);
    auto proof = storage->GetLoginCertKeys();
    EXPECT_EQ(Cryptography::Des::Decrypt(proof.sCertKey, "k3y4cats"), proof.sRan);
    storage->SaveCert("");
    EXPECT_FALSE(storage->IsCert());
}

TEST_F(Certificates, ChangeOnlyAsThePlayerWants) {
    host.loggedIn = true;
    game.Hear(GS2C::NeedInstallCer{});
    game.Hear(GS2C::CheckMgrCerCodeResult{});
    game.Hear(GS2C::SendAccountInstalledCer{});
    EXPECT_FALSE(Engine::SceneObject::Find("CertUIParent")) << "nobody asked";

    Datastorage::Instance()->SaveCert(cert);
    CertUIManager::GetDialog<PanelDrive>().Open(Approve::Yes);
    GS2C::SendAccountInstalledCer list{
        .iEnable = 1, .sMCerInfo = R"([{"id": 1, "deviceId": "device 1", "mac": "aa", "desc": "mine",
                                        "createTimeTS": 1600000000000},
                                       {"id": 2, "deviceId": "other", "mac": "aa"}])"};
    game.Hear(list);
    EXPECT_TRUE(game.Sent(C2GS::DelCer{"2"}));
    const std::string row = "Scroll View/Viewport/Content/DriveMessage (copy) (copy)/";
    EXPECT_FALSE(CertUIManager::Showing<PanelDrive>()
                     ->Owner()
                     .Child(row + "TopInform/TextName/ModuleEditer/ImageNewLogo")
                     ->Active())
        << "it has been certified for years";
    Press<PanelDrive>(row + "Button");
    game.Hear(GS2C::DelCerResult{.sCerIDs = "2"});
    EXPECT_TRUE(CertUIManager::Showing<PanelDelete>());
    EXPECT_TRUE(Datastorage::Instance()->IsCert());
    Press<PanelDelete>("ButtonConfirm");
    EXPECT_TRUE(game.Sent(C2GS::DelCer{"1"}));
    game.Hear(GS2C::DelCerResult{.sCerIDs = "1"});
    EXPECT_FALSE(CertUIManager::Showing<PanelDelete>());
    EXPECT_FALSE(Datastorage::Instance()->IsCert());
}

// After a lost answer this phone has two.
TEST_F(Certificates, OfOnePhoneAreRenamedOnceAndDeletedTogether) {
    host.loggedIn = true;
    WordsCheck::Shield::Instance()->nameCheck = std::make_shared<WordsCheck::NameCheck>();
    const CertifiedDevice own{.id = "3,1", .deviceId = "device 1"}, unknown{.id = "2"};
    Datastorage::Instance()->SaveCert(cert);

    auto& rename = CertUIManager::GetDialog<PanelChangeName>();
    rename.Open(own);
    rename.Owner().Need<Engine::InputField>("InputField").SetText("Mimi");
    Press<PanelChangeName>("ButtonConfirm");
    EXPECT_TRUE(game.Sent(C2GS::UpdateCerDesc{"3", "Mimi"}));
    rename.Close();

    auto remove = [&](const CertifiedDevice& device) {
        CertUIManager::GetDialog<PanelDelete>().Open(device);
        Press<PanelDelete>("ButtonConfirm");
        EXPECT_TRUE(game.Sent(C2GS::DelCer{device.id}));
        game.Hear(GS2C::DelCerResult{.iRet = 19903});
        EXPECT_EQ(Toast(), "删除该设备认证失败，请重试");
        game.Hear(GS2C::DelCerResult{.sCerIDs = device.id});
        EXPECT_FALSE(CertUIManager::Showing<PanelDelete>());
    };
    host.deviceId = "";
    remove(unknown);
    EXPECT_TRUE(Datastorage::Instance()->IsCert());
    host.deviceId = "device 1";
    remove(own);
    EXPECT_FALSE(Datastorage::Instance()->IsCert());
}

// The line broke while the player wanted to change the list.
TEST_F(Certificates, AreAskedForInPlaceOfACodeForTheList) {
    CertUIManager::GetDialog<PanelVerifyPhone>().Open(
        {.iUseScene = ManagePhones, .ways = {.sBindTel = "*"}, .bSetup = true});
    game.Hear(GS2C::NeedInstallCer{{.sBindTel = "*"}});
    Press<PanelVerifyPhone>("ModuleVerifyNum/ButtonGetNum/ButtonSend");
    EXPECT_TRUE(game.Sent(C2GS::GetVerifyCodeByTel{.iUseScene = CertifyPhone}));
}

TEST(CertifiedDevices, ShowThisPhoneFirstAndEachOnce) {
    auto device = [](const char* id, const char* phone, const char* mac, std::int64_t time) {
        return CertifiedDevice{.id = id, .deviceId = phone, .mac = mac, .createTimeTS = time};
    };
    const auto list =
        Arrange({device("1", "a", "aa", 5), device("2", "b", "", 9), device("3", "own", "cc", 1),
                 device("4", "d", "cc", 7), device("5", "", "", 2), device("6", "", "", 3)},
                "own");
    std::vector<std::string> ids;
    for (const auto& shown : list.devices) ids.push_back(shown.id);
    EXPECT_THAT(ids, ElementsAre("3", "2", "1", "6", "5"));
    EXPECT_THAT(list.duplicates, ElementsAre("4"));
    EXPECT_TRUE(Arrange({}, "own").devices.empty());

    // The answer to the newest one may have been lost.
    const auto own = Arrange({device("1", "own", "", 5), device("2", "own", "", 9), device("3", "b", "", 1),
                              device("4", "b", "", 2)},
                             "own");
    EXPECT_EQ(own.devices.at(0).id, "2,1");
    EXPECT_THAT(own.duplicates, ElementsAre("3"));

    const auto read = ReadDevices(R"([{"id": 7, "mac": "020000000000", "createTimeTS": "12"}, {"id": "8"}])");
    EXPECT_EQ(read.at(0).id + read.at(0).mac + read.at(1).id, "78");
    EXPECT_EQ(read.at(0).createTimeTS, 12);
    EXPECT_TRUE(ReadDevices("no list").empty());

    const std::string longId(200, 'x');
    EXPECT_THAT(JoinIds({"1", "2", longId, longId}), ElementsAre("1,2," + longId, longId));
}

TEST(CertificateLooks, FitEveryScreenAndLanguage) {
    const PanelArgument demand{.ways = {.sBindTel = "*", .sRelatedTel = "*"}, .bSetup = true},
        manage{.iUseScene = ManagePhones, .ways = {.sBindTel = "*"}, .bSetup = true};
    const CertifiedDevice phone{.desc = "Mimi's very first <b>phone</b>, 32"};
    std::pair<const char*, std::function<void()>> panels[] = {
        {"start", [] { CertUIManager::OpenDialog<PanelStart>(); }},
        {"success", [] { CertUIManager::OpenDialog<PanelSuccess>(); }},
        {"select", [] { AskForCode(CertifyPhone, {.iMethod = QL_PHONE_METHON}); }},
        {"phone",
         [&] {
             CertUIManager::GetDialog<PanelVerifyPhone>().Open(demand);
             auto& panel = CertUIManager::GetDialog<PanelVerifyPhone>().Owner();
             panel.Child("ButtonNoInform")->SetActive(true);
         }},
        {"phone-manage", [&] { CertUIManager::GetDialog<PanelVerifyPhone>().Open(manage); }},
        {"app", [&] { CertUIManager::GetDialog<PanelVerifyQL>().Open(manage); }},
        {"voice", [] { CertUIManager::GetDialog<PanelVoiceCode>().Open({}); }},
        {"rename", [&] { CertUIManager::GetDialog<PanelChangeName>().Open(phone); }},
        {"delete", [&] { CertUIManager::GetDialog<PanelDelete>().Open(phone); }},
        {"list",
         [] {
             auto& list = CertUIManager::GetDialog<PanelDrive>();
             list.Open(Approve::Yes);
             list.CheckIsCert({.iEnable = 1, .sMCerInfo = R"([
                 {"id": 1, "deviceId": "device 1", "desc": "Mimi's very first <b>phone</b>, 32",
                  "marketName": "brasko B10", "createTime": "2026-12-24 20:00", "createTimeTS": 1700000000000},
                 {"id": 2, "deviceId": "device 2", "desc": "手机", "marketName": "brasko B9",
                  "createTime": "2026-11-24 20:00"}])"});
         }},
        {"list-first",
         [] {
             auto& list = CertUIManager::GetDialog<PanelDrive>();
             list.Open(Approve::No);
             list.CheckIsCert({.iEnable = 1, .sMCerInfo = "[]"});
         }},
    };
    for (const auto& [name, show] : panels)
        PanelLooks::CheckEverywhere(std::string("certificates-") + name,
                                    [&](TestScreen& screen) {
                                        FakeGame host;
                                        SetUp::kit_identity();
                                        show();
                                        for (int i = 0; i < 3; ++i) screen.world.Step(0.01f);
                                        for (int i = 0; i < 40; ++i) screen.world.Step(0.1f);
                                    },
                                    {"SimplifiedChinese", "English", "TraditionalChinese", "Japanese"});
}
