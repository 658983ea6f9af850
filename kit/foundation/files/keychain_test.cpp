#include "kit/foundation/files/keychain.h"

#include <gmock/gmock.h>

#include "kit/foundation/files/config_helper.h"
#include "kit/foundation/files/keychain_pc_wrapper.h"
#include "native/device/device_classes.h"
#include "tests/support/test_app.h"

using BKPublic::Keychain::Keychain;
using BKPublic::Keychain::Utils::ConfigHelper;
using Engine::Settings;

namespace {

struct KeychainTest : testing::Test {
    KeychainTest() {
        Java::RegisterDeviceClasses();
        Settings::Set("device.keychainKey", "phone");
        Settings::Set("keychain.fileKey", "Kit4Test");
    }
    std::vector<Engine::Path> Copies() {
        std::vector<Engine::Path> files;
        auto folder = app.storage / "brasko/com.brasko.r41/userdata";
        if (exists(folder))
            for (const auto& entry : std::filesystem::directory_iterator(folder)) files.push_back(entry);
        return files;
    }
    void LosePhonesStore() const {
        for (const char* file : {"keychain", "keychain.spare"}) std::filesystem::remove(app.storage / file);
    }
    TestApp app;
};

}  // namespace

TEST_F(KeychainTest, KeepsValuesInThePhonesStore) {
    Keychain::SaveUserData("account", "小猫");
    EXPECT_EQ(Keychain::LoadUserData("account"), "小猫");
    EXPECT_EQ(Keychain::LoadUserData("other") + Keychain::LoadUserData(""), "");
    EXPECT_THROW(Keychain::SaveUserData("", "x"), Engine::ArgumentError);
    EXPECT_THROW(Keychain::SaveUserData("account", std::nullopt), Engine::MissingArgumentError);
    EXPECT_TRUE(Copies().empty());
}

TEST_F(KeychainTest, KeepsACopyInTheSharedStorageOfAnOldPhone) {
    Settings::Set("device.systemLevel", 28);
    Keychain::SaveUserData("account", "12345678");
    Keychain::SaveUserData("empty", "");
    Keychain::SaveUserData("名字", "小猫");
    LosePhonesStore();
    EXPECT_EQ(Keychain::LoadUserData("account"), "12345678");
    EXPECT_EQ(Keychain::LoadUserData("empty"), "");
    EXPECT_EQ(Keychain::LoadUserData("名字"), "小猫");

    ASSERT_EQ(Copies().size(), 1u);
    std::string text = *Engine::ReadFile(Copies()[0]);
    EXPECT_THAT(text, testing::HasSubstr("\n2F3D050DE31F8BBB=F4539E096D201012CBBD25C899483571\n"));
    Settings::Set("keychain.fileKey", "OtherKey");
    EXPECT_EQ(Keychain::LoadUserData("account"), "");
}

TEST_F(KeychainTest, PutsADamagedCopyAside) {
    Settings::Set("device.systemLevel", 28);
    Keychain::SaveUserData("account", "1");
    auto file = Copies().at(0);
    Engine::ReplaceFile(file, "\x01 damaged");
    Keychain::SaveUserData("account", "2");
    EXPECT_EQ(Engine::ReadFile(file.string() + ".damaged"), "\x01 damaged");
    LosePhonesStore();
    EXPECT_EQ(Keychain::LoadUserData("account"), "2");
}

TEST_F(KeychainTest, ReadsAndSetsSingleValuesOfAnIniFile) {
    auto file = app.WriteOwn("a.ini", "[one]\nkey= 1\n");
    ConfigHelper::SaveData(file, "two", "key", "2");
    EXPECT_EQ(ConfigHelper::LoadData(file, "one", "KEY"), " 1");
    EXPECT_EQ(ConfigHelper::LoadData(file, "one", "none"), std::nullopt);
    EXPECT_THROW(ConfigHelper::SaveData(app.storage / "none", "a", "b", "c"), Engine::Error);
}

TEST_F(KeychainTest, HidesThemInAFileOnADesktop) {
    using BKPublic::Keychain::PC::KeychainPCWrapper;
    Settings::Set("keychain.desktopKey", "DeskTest");
    KeychainPCWrapper::SaveUserData("account", "小猫");
    EXPECT_EQ(KeychainPCWrapper::LoadUserData("account"), "小猫");
    EXPECT_EQ(KeychainPCWrapper::LoadUserData("other"), "");
}
