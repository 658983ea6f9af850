/*
 * Checks the app's folders, addresses and settings, and how preferences survive restarts and
 * damage. Each test gets a fresh storage folder, and a restart is played by calling SetUp with
 * another folder and then with the first again. Settings and the opener of addresses are shared by
 * the whole process, so they are put back after use.
 */
#include "engine/device/application.h"

#include <gmock/gmock.h>

#include "engine/base/settings.h"
#include "engine/device/preferences.h"
#include "tests/support/log_capture.h"
#include "tests/support/temp_folder.h"

using namespace Engine;

namespace {

struct DeviceTest : testing::Test {
    DeviceTest() { Application::SetUp(storage.Path(), "/app/package"); }
    // Otherwise the platform or network set by one test would still hold in the next.
    ~DeviceTest() override { Settings::Clear(); }
    TempFolder storage;
};

using ApplicationTest = DeviceTest;
using PreferencesTest = DeviceTest;

}  // namespace

TEST_F(ApplicationTest, KeepsItsFilesUnderItsIdentifier) {
    EXPECT_EQ(Application::PersistentFolder(), storage / "Android/data/com.brasko.r41/files");
    EXPECT_TRUE(std::filesystem::is_directory(Application::PersistentFolder()));
    EXPECT_TRUE(std::filesystem::is_directory(Application::TemporaryFolder()));
}

TEST_F(ApplicationTest, FindsTheFileBehindAnAddress) {
    struct Case {
        std::string_view address;
        std::optional<Path> file;
    };
    // The cases with no file are a way out of the package, a package without "!/", a web address
    // and an empty text.
    for (const auto& [address, file] : {
             Case{"/data/a b.txt", "/data/a b.txt"},
             {"file:///data/a.txt", "/data/a.txt"},
             {"jar:file:///app/package!/assets/Lua/a.lua", "/app/package/assets/Lua/a.lua"},
             {"jar:file:///app/package!/../../etc/passwd", std::nullopt},
             {"jar:file:///app/package", std::nullopt},
             {"https://example.com/a.txt", std::nullopt},
             {"", std::nullopt},
         })
        EXPECT_EQ(Application::FileOf(address), file) << address;
    // What PackagedLocation builds, FileOf must be able to take apart again.
    EXPECT_EQ(Application::FileOf(Application::PackagedLocation() + "/x"), "/app/package/assets/x");
}

TEST_F(ApplicationTest, OpensOnlyTextWithAScheme) {
    LogCapture log;
    std::vector<std::string> opened;
    // The opener holds a reference to a local variable, so it has to be removed before the test
    // returns.
    Application::urlOpener = [&](const std::string& url) { opened.push_back(url); };
    // "-x:y" and "$(ls)://x" do have a colon, but their schemes aren't on the list; "--version"
    // has none, and in ":" the scheme is empty.
    for (const char* url : {"https://example.com/?a=b;c", "market://details?id=x", "--version", "-x:y",
                            "/bin/sh", "$(ls)://x", ":", ""})
        Application::OpenUrl(url);
    Application::urlOpener = nullptr;
    EXPECT_THAT(opened, testing::ElementsAre("https://example.com/?a=b;c", "market://details?id=x"));
}

TEST_F(ApplicationTest, ReadsPlatformAndNetworkFromTheSettings) {
    EXPECT_EQ(Application::Platform(), Platform::Android);
    EXPECT_EQ(Application::Network(), Reachability::Local);
    Settings::Set("device", Json::Object{{"platform", "WindowsEditor"}, {"network", "none"}});
    EXPECT_TRUE(Application::IsEditor());
    EXPECT_EQ(Application::Network(), Reachability::None);
    // Only "none", "carrier" and "local" are names of a network; others fail when they are set,
    // not when they are read.
    EXPECT_THROW(Settings::Set("device.network", "wifi"), Error);
}

TEST_F(PreferencesTest, OutliveTheRun) {
    Preferences::SetInt("level", 7);
    Preferences::SetFloat("volume", 0.1f);
    Preferences::SetText("name", "小猫\n");
    Preferences::SetInt("gone", 1);
    Preferences::Delete("gone");
    Preferences::Save();
    TempFolder other;
    Application::SetUp(other.Path(), "");
    // The empty folder knows no level, so the 7 found below must come from the first folder's file
    // and not from memory.
    EXPECT_FALSE(Preferences::Has("level"));
    Application::SetUp(storage.Path(), "");
    EXPECT_EQ(Preferences::GetInt("level"), 7);
    EXPECT_EQ(Preferences::GetFloat("volume"), 0.1f);
    EXPECT_EQ(Preferences::GetText("name"), "小猫\n");
    // The name is stored as text; asked for as a number, it gives the default.
    EXPECT_EQ(Preferences::GetInt("name", 3), 3);
    EXPECT_FALSE(Preferences::Has("gone"));
}

TEST_F(PreferencesTest, PutADamagedFileAsideAndReadTheSpare) {
    LogCapture log;
    const std::string file = "Android/data/com.brasko.r41/preferences.json";
    auto restart = [&] {
        TempFolder other;
        Application::SetUp(other.Path(), "");
        // Asking while the other folder is set makes the preferences turn to it, so that later
        // answers have to be read from the first folder again.
        Preferences::Has("level");
        Application::SetUp(storage.Path(), "");
    };
    // The closing brace is missing, as if writing had broken off. There is no spare yet, so the
    // default comes back, and the broken text is kept under ".damaged".
    storage.Write(file, "{\"level\": 7");
    EXPECT_EQ(Preferences::GetInt("level", 1), 1);
    EXPECT_EQ(storage.Read(file + ".damaged"), "{\"level\": 7");
    Preferences::SetInt("level", 2);
    Preferences::Save();
    // Spoils the file itself first, then the spare; the level of 2 has to come from the other one.
    for (const char* spoilt : {"", ".spare"}) {
        storage.Write(file + spoilt, "damaged");
        restart();
        EXPECT_EQ(Preferences::GetInt("level", 1), 2);
        // Mends the file from what the spare gave. Without this the second round would find
        // neither of them whole.
        Preferences::Save();
    }
}
