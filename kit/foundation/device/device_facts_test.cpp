#include <gtest/gtest.h>

#include "kit/foundation/device/native_help.h"
#include "kit/foundation/device/system_util.h"
#include "kit/foundation/pub_core.h"
#include "kit/foundation/web/ip_data.h"
#include "kit/foundation/web/ip_helper.h"
#include "native/device/device_classes.h"
#include "tests/support/test_app.h"

using namespace Engine;
using BKPublic::IPData;
using BKPublic::NativeHelp;
using BKPublic::SystemUtil::Native;

namespace {

struct KitDeviceFacts : testing::Test, TestApp {
    KitDeviceFacts() {
        Java::RegisterDeviceClasses();
        Settings::Set("device",
                      *Json::Parse(R"({"tablet": true, "model": "B10", "brand": "brasko", "locale": "ja_JP",
            "build": "QP1A", "network": "carrier", "carrierNet": "5g", "apps": ["com.chat"],
            "interfaces": [{"name": "rmnet0", "hardwareAddress": "0a1b", "addresses4": ["10.0.0.7"]}]})"));
    }
    ~KitDeviceFacts() override { Native::Uninstall(); }
};

// Every question goes by its method's name, so that each is asked once.
TEST_F(KitDeviceFacts, ComeFromThePhonesClasses) {
    std::string opened;
    Application::urlOpener = [&](const std::string& url) { opened = url; };
    EXPECT_TRUE(Native::IsTablet());
    EXPECT_EQ(Native::GetCurrentLanguage(), "ja_JP");
    EXPECT_GE(Native::GetTotalMemory(), Native::GetAvailMemory());
    EXPECT_GT(Native::GetUsedMemory(), 0);
    EXPECT_GE(Native::GetTotalInternalMemorySize(), Native::GetAvailableInternalMemorySize());
    EXPECT_GE(Native::GetTotalExternalMemorySize(), Native::GetAvailableExternalMemorySize());
    EXPECT_TRUE(Native::IsEnableInternet());
    EXPECT_FALSE(Native::IsEnableWIFI());
    EXPECT_EQ(Native::GetWifiIPAddress(), "");
    EXPECT_TRUE(Native::CheckIsAppInstalled("com.chat"));
    Native::IntentUrl("https://cat.example");
    EXPECT_EQ(opened, "https://cat.example");
    Native::JumpToApp("com.chat", "room");
    EXPECT_NE(opened.find("com.chat"), std::string::npos);
    Application::urlOpener = nullptr;

    EXPECT_EQ(NativeHelp::GetLC(), "ja_JP");
    EXPECT_EQ(NativeHelp::GetSystemModel(), "B10");
    EXPECT_EQ(NativeHelp::GetDeviceBrand(), "brasko");
    EXPECT_EQ(NativeHelp::GetBuildVersion(), "QP1A");
    EXPECT_EQ(NativeHelp::GetNetType(), "5g");
    EXPECT_EQ(NativeHelp::GetIp(), "10.0.0.7");
    EXPECT_EQ(NativeHelp::GetMac(), "0a:1b");
    EXPECT_NE(NativeHelp::GetAndroidID(), "");
    EXPECT_NE(NativeHelp::GetAppsTimeInfo(), "");
    EXPECT_FALSE(NativeHelp::HasPermission("android.permission.CAMERA"));
}

TEST_F(KitDeviceFacts, ReadPackagedFilesByAddressOrPath) {
    WritePackaged("copy_res/ini/tg.id", "channel 7");
    std::string address = Application::PackagedLocation() + "/copy_res/ini/tg.id";
    EXPECT_EQ(NativeHelp::ParsePath(address), "copy_res/ini/tg.id");
    EXPECT_EQ(NativeHelp::ParsePath("x!/assets/a!assets/b"), "b");
    EXPECT_TRUE(NativeHelp::IsStreamingAssetsExists("copy_res/ini/tg.id"));
    EXPECT_EQ(NativeHelp::LoadStreamingAssetsFile(address), "channel 7");
    EXPECT_EQ(NativeHelp::LoadStreamingAssetsFile("none"), std::nullopt);
    NativeHelp::CopyStreamingAssetsTo(address, storage / "tg.id", true);
    EXPECT_EQ(storage.Read("tg.id"), "channel 7");
}

TEST_F(KitDeviceFacts, ShowTheLastAddressOutsideThisDeviceUnlessThatIsPrivate) {
    using BKPublic::IPHelper, BKPublic::PubCore;
    Settings::Set("device.interfaces", *Json::Parse(R"([{"addresses4": ["10.0.0.7", "10.0.0.8"]},
        {"name": "lo", "addresses4": ["127.0.0.1"]}])"));
    EXPECT_EQ(IPHelper::GetIPv4Address(), "10.0.0.8");
    EXPECT_EQ(IPHelper::GetIPv6Address(), "0:0:0:0:0:0:0:0");
    PubCore::Instance()->canGetPrivateInformation = false;
    EXPECT_EQ(IPHelper::GetIPv4Address(), "0.0.0.0");
}

TEST_F(KitDeviceFacts, NameFallbackAddressesByRegion) {
    Settings::Set("fallback", *Json::Parse(R"({"download": [["192.0.2.1"], ["192.0.2.2", "192.0.2.3"]],
                                               "ipLib": ["192.0.2.4"]})"));
    EXPECT_EQ(IPData::DownloadHostIPs(1), (std::vector<std::string>{"192.0.2.2", "192.0.2.3"}));
    EXPECT_TRUE(IPData::DownloadHostIPs(4).empty());
    EXPECT_TRUE(IPData::UpdateConfigHostIPs(0).empty());
    EXPECT_EQ(IPData::IPLibHostIPs(), std::vector<std::string>{"192.0.2.4"});
}

}  // namespace
