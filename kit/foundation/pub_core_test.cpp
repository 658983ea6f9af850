#include "kit/foundation/pub_core.h"

#include <gmock/gmock.h>

#include "engine/assets/bundle_writer.h"
#include "kit/foundation/files/pub_ab_manager.h"
#include "native/device/device_classes.h"
#include "tests/support/log_capture.h"
#include "tests/support/test_app.h"

using namespace BKPublic;
using Engine::Settings;
using testing::ElementsAre;

namespace {

struct PubCoreTest : testing::Test {
    PubCoreTest() { Java::RegisterDeviceClasses(); }
    ~PubCoreTest() override { PubABManager::Clean(); }
    LogCapture log;
    TestApp app;
    std::shared_ptr<PubCore> core = PubCore::Instance();
};

}  // namespace

TEST_F(PubCoreTest, AnswersPrivateQuestionsOnlyWhileThatIsAllowed) {
    Settings::Set("device", *Engine::Json::Parse(R"({"system": "Android OS 10.1 / API-29",
        "batteryLevel": 0.5, "batteryStatus": 1, "interfaces": [{"name": "wlan0", "hardwareAddress": "AB01"},
        {"name": "en0", "hardwareAddress": "CD02"}, {"name": "lo"}]})"));
    EXPECT_EQ(core->GetSysVersion(), "Android:10.1.0");
    EXPECT_EQ(core->GetMAC(), "cd02");
    EXPECT_EQ(core->GetBatteryLevel(), 0.5f);
    EXPECT_EQ(core->GetBatteryStatus(), 1);

    core->canGetPrivateInformation = false;
    EXPECT_EQ(core->GetSysVersion() + core->GetMAC() + core->GetIPLocal() + core->GetNativeSysVersion(), "");
    EXPECT_EQ(core->GetBatteryLevel(), 1);
    EXPECT_EQ(core->GetBatteryStatus(), 0);
    EXPECT_EQ(core->GetSystemInfo([]() -> int { throw Engine::Error("asked"); }), 1);
    EXPECT_NE(core->GetAndroidID(), "");
}

TEST_F(PubCoreTest, ShapesTheSystemsVersion) {
    struct Case {
        const char *platform, *system, *version;
    };
    for (auto [platform, system, version] :
         {Case{"Android", "Some OS", "someos"}, Case{"IPhone", "17.2", "iOS:17.2.0"},
          Case{"WindowsPlayer", "Windows 10 (10.0.19045) 64bit", "Windows10:10.0.19045"},
          Case{"MacOS", "Mac OS X 14", "Mac OS X 14"}}) {
        Settings::Set("device", Engine::Json::Object{{"platform", platform}, {"system", system}});
        EXPECT_EQ(core->GetSysVersion(), version);
    }
    Settings::Set("device.system", "Windows 10 (10.0.19045) 64bit");
    EXPECT_EQ(core->GetWindowsVersion(), "Windows 10");
}

TEST_F(PubCoreTest, TellsTheNetAsANumber) {
    Settings::Set("device.network", "carrier");
    for (auto [net, code] : {std::pair{"5G", "5"}, {"lte", "0"}, {"6g", "0"}, {"", "0"}}) {
        Settings::Set("device.carrierNet", net);
        EXPECT_EQ(core->GetNetTypeEnumStr(), code) << net;
    }
    Settings::Set("device.network", "local");
    EXPECT_EQ(core->GetNetTypeEnumStr(), "1");
}

TEST_F(PubCoreTest, KnowsTheNamesOfChips) {
    Engine::BundleWriter writer("com.brasko.baselogic");
    writer.Add("TextAsset", "MTKSoC", R"({"MT6785": "Helio G90"})");
    writer.Add("TextAsset", "QualcommSoC", R"({"SM8150 PRO": "855 Plus"})");
    app.WritePackaged("PubUI/com.brasko.baselogic", writer.Write());
    for (auto [processor, name] : {std::pair{"MediaTek MT6785", "Helio G90"},
                                   {"Qualcomm Technologies, Inc SM8150 Pro", "骁龙 855 Plus"},
                                   {"Qualcomm SDM-660", "sdm-660"},
                                   {"Kirin 990", "990"},
                                   {"", ""}}) {
        Settings::Set("device.processor", processor);
        EXPECT_EQ(core->GetCPUName(), name);
    }
}

TEST_F(PubCoreTest, AsksThePhone) {
    app.WritePackaged("copy_res/ini/tg.id", "0123\n");
    Settings::Set("device", *Engine::Json::Parse(R"({"build": "", "brightness": 64, "volumes": {"ring": 3},
        "bluetooth": ["", "Headphones"], "refreshRates": [60, 120]})"));
    EXPECT_EQ(core->GetChanelID(), "0123\n");
    EXPECT_EQ(core->GetBuild(), "");
    EXPECT_EQ(core->GetScreenBrightess(), 0.25f);
    EXPECT_EQ(core->GetVoiceValue(2), 3);
    EXPECT_EQ(core->GetVoiceValue(4), -1);
    EXPECT_THAT(core->GetConnectedBluetoothName(), ElementsAre("Headphones"));
    core->SetRefreshRate(1);
    EXPECT_EQ(core->GetRefreshRate(), 120);
    core->SetScreenShot(false);
    EXPECT_FALSE(core->GetScreenShotStatus());
}

TEST_F(PubCoreTest, ChangesTexts) {
    EXPECT_EQ(core->SB2DB("a b~猫"), "ａ　ｂ～猫");
    EXPECT_EQ(core->DB2SB("ａ　ｂ～猫｟\uFF00"), "a b~猫｟\uFF00");
    EXPECT_EQ(core->AddMosaic("*", "abcdefgh", 3, 7), "abc****h");
    EXPECT_EQ(core->AddMosaic("*", "abc", 9, 3), "abc");
    for (auto [start, end] : {std::pair{2, 1}, {0, 4}, {-1, 2}})
        EXPECT_THROW(core->AddMosaic("*", "abc", start, end), Engine::ArgumentError);
    EXPECT_EQ(core->Process("a\t\n\\"), "a\\t\\n\\\\");
    EXPECT_EQ(core->ReverseProcess(core->Process("a\t\n\\n")), "a\t\n\n");
    for (auto [version, filled] :
         {std::pair{"9", "9.0.0"}, {"10.1", "10.1.0"}, {"1.2.3.4", "1.2.3.4"}, {"", ".0.0"}})
        EXPECT_EQ(core->FillVerNum(version), filled);
}

TEST_F(PubCoreTest, PacksTextsAndBytes) {
    std::string bytes = std::string(200'000, 'a') + "喵";
    EXPECT_EQ(core->MD5("猫"), "b655de688e0a05b8f364a89b4ab0bddc");
    EXPECT_THROW(core->MD5(std::nullopt), Engine::MissingArgumentError);
    EXPECT_EQ(core->DeCompressString(core->CompressBytes(bytes), 81920), bytes);
    EXPECT_EQ(core->DeCompressString(core->CompressBytes(""), 1), "");
    EXPECT_THROW(core->DeCompressString(core->CompressBytes(bytes).substr(0, 50), 1), Engine::Error);
    EXPECT_EQ(core->Base64EncodeString("gb2312", "猫a😺"), "w6hhPw==");
    EXPECT_EQ(core->Base64EncodeString("gb2312", "貓"), "2Ig=")
        << "code page 936 has more than the old standard";
    EXPECT_EQ(core->Base64EncodeString("utf-16", "a"), "YQA=");
    EXPECT_EQ(core->Base64DecodeString("gb2312", "w6hh"), "猫a");
    EXPECT_EQ(core->Base64DecodeString("klingon", "w6hh"), "w6hh");
    EXPECT_THROW(core->Base64EncodeString("klingon", "a"), Engine::ArgumentError);
}

TEST_F(PubCoreTest, ReadsAndWritesWholeFiles) {
    std::string file = app.storage / "data.txt";
    core->SaveData(file, std::vector{1, 2});
    EXPECT_EQ(core->ReadData(file), "[1,2]");
    core->SaveData(file, "");
    EXPECT_EQ(core->ReadData(file), "");
    EXPECT_THROW(core->ReadData("/none"), Engine::Error);
    EXPECT_THROW(core->IsEmptyFile("none"), Engine::Error);
}
