#include <gmock/gmock.h>

#include "kit/account/access_authentication.h"
#include "kit/account/account_ui.h"
#include "kit/identity/certificates/cert_system.h"
#include "kit/identity/certificates/cert_ui_manager.h"
#include "kit/identity/certificates/datastorage.h"
#include "kit/identity/certificates/drive_dialogs.h"
#include "kit/identity/certificates/panel_drive.h"
#include "kit/identity/certificates/panel_start.h"
#include "kit/identity/certificates/panel_verify_phone.h"
#include "kit/identity/certificates/panel_verify_ql.h"
#include "tests/support/fake_game.h"
#include "tests/support/panel_looks.h"

using namespace BKPublic;
using namespace BKPublic::Cert;
using testing::ElementsAre;

namespace SetUp {
void kit_identity();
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
