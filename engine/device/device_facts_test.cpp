#include "engine/device/device_facts.h"

#include <gmock/gmock.h>

#include "engine/base/settings.h"
#include "engine/device/application.h"
#include "engine/device/clipboard.h"
#include "engine/device/screen.h"
#include "engine/device/system_prompt.h"
#include "tests/support/temp_folder.h"

using namespace Engine;
using testing::ElementsAre;

namespace {

struct DeviceFactsTest : testing::Test {
    DeviceFactsTest() { Application::SetUp(storage.Path(), ""); }
    ~DeviceFactsTest() override { Settings::Clear(); }
    TempFolder storage;
};

}  // namespace

TEST_F(DeviceFactsTest, FollowTheProfileInTheSettings) {
    EXPECT_EQ(DeviceFacts::Read().systemLevel, 29);
    Settings::Set("device", *Json::Parse(R"({"systemLevel": 19, "model": "Old", "batteryStatus": 1,
                                             "screen": {"width": 800, "height": 480}, "network": "none"})"));
    DeviceFacts facts = DeviceFacts::Read();
    EXPECT_EQ(facts.systemLevel, 19);
    EXPECT_EQ(facts.model, "Old");
    EXPECT_EQ(facts.batteryStatus, BatteryStatus::Charging);
    EXPECT_EQ(facts.memory, 5632);
    EXPECT_EQ(Screen::Width(), 800);
    auto interfaces = NetworkInterfaces();
    ASSERT_EQ(interfaces.size(), 1u);
    EXPECT_EQ(interfaces[0].hardwareAddress, "");
}

TEST_F(DeviceFactsTest, ListTheMachinesNetworkInterfacesOrThoseOfTheProfile) {
    auto own = NetworkInterfaces();
    auto loopback = std::ranges::find(own, "lo", &NetworkInterface::name);
    ASSERT_NE(loopback, own.end());
    EXPECT_THAT(loopback->addresses4, testing::Contains("127.0.0.1"));
    Settings::Set(
        "device.interfaces",
        *Json::Parse(R"([{"name": "wlan0", "hardwareAddress": "0A1B", "addresses4": ["10.0.0.2"]}])"));
    auto told = NetworkInterfaces();
    ASSERT_EQ(told.size(), 1u);
    EXPECT_EQ(told[0].hardwareAddress, "0A1B");
}

TEST_F(DeviceFactsTest, KeepTheIdentifierAndHardwareAddressesOfOneStorage) {
    auto hardwareAddresses = [] {
        std::vector<std::string> found;
        for (const auto& network : NetworkInterfaces())
            if (!network.hardwareAddress.empty()) found.push_back(network.hardwareAddress);
        return found;
    };
    std::string id = DeviceId();
    auto addresses = hardwareAddresses();
    EXPECT_EQ(id.size(), 16u);
    EXPECT_THAT(addresses, testing::Each(testing::SizeIs(12)));
    EXPECT_EQ(DeviceId(), id);
    EXPECT_EQ(hardwareAddresses(), addresses);
    TempFolder other;
    Application::SetUp(other.Path(), "");
    EXPECT_NE(DeviceId(), id);
    for (const std::string& address : hardwareAddresses())
        EXPECT_THAT(addresses, testing::Not(testing::Contains(address)));
}

TEST(SystemPrompt, ClosesAndCallsBackWhenAButtonIsPressed) {
    std::vector<std::string> pressed;
    auto note = [&](std::string what) { return [&pressed, what] { pressed.push_back(what); }; };
    SystemPrompt::Show({"first", "", {{"ok", note("first ok")}}});
    SystemPrompt::Show({"second", "", {{"yes", note("yes")}, {"no", nullptr}}});
    EXPECT_THROW(SystemPrompt::Press("ok"), ArgumentError);
    SystemPrompt::Press("yes");
    SystemPrompt::Press("ok");
    EXPECT_THAT(pressed, ElementsAre("yes", "first ok"));
    EXPECT_TRUE(SystemPrompt::Open().empty());
}

TEST(Clipboard, KeepsTextWithoutAWindow) {
    Clipboard::SetText("猫");
    EXPECT_EQ(Clipboard::Text(), "猫");
}
