#include "app/host.h"

#include <gmock/gmock.h>
#include <sys/resource.h>

#include <thread>

#include "engine/base/settings.h"
#include "engine/device/application.h"
#include "engine/device/preferences.h"
#include "engine/ui/label.h"
#include "frame/base/game_manager.h"
#include "frame/packs/bundle_name.h"
#include "frame/packs/resource_mgr.h"
#include "frame/update/version_manager.h"
#include "game/startup/launch_tip.h"
#include "kit/foundation/files/ini_file.h"
#include "presentation/language/language_mgr.h"
#include "script/lua_client.h"
#include "tests/support/endless_patch.h"
#include "tests/support/log_capture.h"
#include "tests/support/temp_folder.h"
#include "tools/pack/build_content.h"
#include "tools/pack/make_patch.h"
#include "tools/packed_content/packed_content.h"
#include "tools/update_server/update_server.h"

using Engine::Path;
using Engine::SceneObject;
using Engine::Settings;

namespace {

// A phone with the game's own sample content, and the servers that keep it up to date.
class HostTest : public testing::Test {
protected:
    HostTest() {
        Settings::Load("settings/host");
        std::filesystem::create_directory(storage);
        options.headless = true;
        options.storage = storage;
        options.package = PackedContent() / "package";
    }
    ~HostTest() override { Settings::Clear(); }

    // The servers have the content as it is now.
    void ServeUpdates() {
        if (std::filesystem::exists(content)) BuildContent(content, served = folder / "served");
        servers = std::make_unique<Tools::UpdateServer>(folder / "lead.json", served);
        Settings::Load(folder / "lead.json");
    }

    // Starts the game as a person would, does something on the way, and leaves it when the scripts run.
    void Play(auto whenScriptsRun) {
        Play([](Host&) {}, whenScriptsRun);
    }
    void Play(auto onTheWay, auto whenScriptsRun) {
        Host host(options);
        onTheWay(host);
        ASSERT_TRUE(StepUntil(host, [] { return LuaClient::GetMainState() != nullptr; }));
        whenScriptsRun();
    }
    // Waits for the dialog, reads it and clicks one of its buttons.
    static std::string Answer(Host& host, const std::string& button) {
        Engine::Ref<LaunchTip> dialog;
        EXPECT_TRUE(StepUntil(host, [&] {
            dialog = Engine::World::Current().FindAny<LaunchTip>();
            return static_cast<bool>(dialog);
        }));
        host.Step(0.05f);
        std::string text = dialog->Owner().Need<Engine::Label>("Tips/TipText").Text();
        dialog->Owner().Need<Engine::Button>("Buttons/" + button).onClick();
        return text;
    }
    static bool StepUntil(Host& host, auto holds) {
        for (int frame = 0; frame < 5'000; ++frame) {
            if (holds()) return true;
            host.Step(0.05f);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return false;
    }

    // In a copy of the content.
    void Edit(const std::string& file, const std::string& from, const std::string& to) const {
        if (!std::filesystem::exists(content))
            std::filesystem::copy("content", content, std::filesystem::copy_options::recursive);
        std::string text = Engine::ReadFile(content / file).value();
        ASSERT_TRUE(text.contains(from)) << file;
        Engine::ReplaceFile(content / file, Engine::ReplaceAll(text, from, to));
    }
    // What the root object carries for everyone.
    static std::vector<std::string> Managers() {
        std::vector<std::string> names;
        for (const auto& part : SceneObject::Find("GameManager")->GetAllInside<Engine::Component>())
            names.push_back(part->ClassName());
        return names;
    }
    Path Installed(const std::string& bundle) const {
        return storage / "Android/data/com.brasko.r41/files/abs" / DAvevorizi::HashedBundleName(bundle);
    }
    static int InstalledPatch() { return VersionManager::Instance()->PatchVersion(); }

    TempFolder folder;
    Path storage = folder / "storage", content = folder / "content", served = PackedContent();
    Options options;
    std::unique_ptr<Tools::UpdateServer> servers;
    LogCapture log;
};

}  // namespace

TEST_F(HostTest, GoesFromTheSplashToTheScriptsWithoutANetwork) {
    options.offline = true;
    rlimit files{};
    getrlimit(RLIMIT_NOFILE, &files);
    files.rlim_cur = 100;
    setrlimit(RLIMIT_NOFILE, &files);
    Play([&] {
        getrlimit(RLIMIT_NOFILE, &files);
        EXPECT_EQ(files.rlim_cur, files.rlim_max) << "a large game opens thousands";
        EXPECT_TRUE(VersionManager::Instance()->firstTimeRun);
        EXPECT_EQ(Engine::World::Current().ActiveScene().name, "Login");
        EXPECT_EQ(Engine::Preferences::GetInt("#SplashOpenCount"), 1);
        EXPECT_TRUE(DAvevorizi::ResourceMgr::Instance()->ManifestLoaded());
        for (const char* manager : {"ABRepairer", "EventManager", "GameManager", "IPLocator", "NetworkMgr",
                                    "ReviewRepairer", "WebRequestMgr"})
            EXPECT_THAT(Managers(), testing::Contains(manager));
    });
    const auto installed = last_write_time(Installed("lua"));
    Play([] { EXPECT_TRUE(VersionManager::Instance()->overInstallRun); });
    EXPECT_EQ(last_write_time(Installed("lua")), installed) << "only a new app installs its content anew";
    EXPECT_THAT(log.Texts(Engine::LogKind::Exception), testing::IsEmpty());
}

TEST_F(HostTest, FetchesAPatchOfWhatChanged) {
    Edit("version.ini", "PatchVersion=1", "PatchVersion=2");
    Edit("version.ini", "https://download1.brasko.example/r41", "https://own.example:8443/cats/");
    Edit("bundles/MultiLanguage/english.json", "Welcome home, meow!", "Welcome back!");
    BuildContent(content, folder / "fresh");
    MakePatch(PackedContent(), PackedContent(), folder / "fresh", folder / "patch");
    servers = std::make_unique<Tools::UpdateServer>(folder / "lead.json", folder / "patch");
    Settings::Load(folder / "lead.json");
    Settings::Set("device.language", "English");
    Play([] {
        EXPECT_EQ(InstalledPatch(), 2);
        EXPECT_EQ(DAvevorizi::LanguageMgr::GetValue("start_title"), "Welcome back!");
    });
    EXPECT_THAT(log.Texts(Engine::LogKind::Exception), testing::IsEmpty());
}

TEST_F(HostTest, FetchesNewContentBeforeTheScriptsStart) {
    Edit("version.ini", "PatchVersion=1", "PatchVersion=2");
    Edit("bundles/MultiLanguage/english.json", "Welcome home, meow!", "Welcome back!");
    ServeUpdates();
    Engine::Settings::Set("device.language", "English");
    Play([] {
        EXPECT_EQ(InstalledPatch(), 2);
        EXPECT_EQ(DAvevorizi::LanguageMgr::GetValue("start_title"), "Welcome back!");
    });
    auto paths = servers->named.Paths();
    EXPECT_EQ(std::ranges::count_if(paths, [](auto& path) { return path.length() > 30; }), 1)
        << "only what changed is fetched";
}

TEST_F(HostTest, ShowsTextsThatWereDamagedAndThenReplaced) {
    Settings::Set("device.language", "English");
    Settings::Set("device.network", "none");
    Play([] {});
    std::filesystem::resize_file(Installed("MultiLanguage"), 1000);
    Settings::Set("device.network", "local");
    Edit("version.ini", "PatchVersion=1", "PatchVersion=2");
    Edit("bundles/MultiLanguage/english.json", "Welcome home, meow!", "Welcome back!");
    ServeUpdates();
    Play([] { EXPECT_EQ(DAvevorizi::LanguageMgr::GetValue("start_title"), "Welcome back!"); });
}

TEST_F(HostTest, FetchesThePackageThatTheAppDoesntBringAlsoWhenNamesFail) {
    std::filesystem::copy(*options.package, folder / "package", std::filesystem::copy_options::recursive);
    std::filesystem::remove(folder / "package/assets/r41.zip");
    options.package = folder / "package";
    ServeUpdates();
    Settings::Set("device.language", "English");
    servers->named.Answer("/r41/update.ini", {{.status = 500}});
    Play([](Host& host) { Answer(host, "ButtonCenter"); },
         [] { EXPECT_TRUE(DAvevorizi::ResourceMgr::Instance()->ManifestLoaded()); });
    EXPECT_THAT(servers->named.Paths(),
                testing::IsSupersetOf({"/update2/r41/r41/update.ini", "/r41/main.1.com.brasko.r41.obb"}));
}

TEST_F(HostTest, KeepsPreferencesThoughItIsKilled) {
    Host host(options);
    Engine::Path file = Engine::Application::PersistentFolder().parent_path() / "preferences.json";
    for (const char* language : {"ja", "english"}) {
        Engine::Preferences::SetText("language", language);
        for (int frame = 0; frame < 25; ++frame) host.Step(0.05f);
        EXPECT_THAT(Engine::ReadFile(file).value_or(""), testing::HasSubstr(language));
    }
    std::filesystem::remove(file);
    std::filesystem::create_directory(file);  // Nothing can be written there.
    Engine::Preferences::SetText("language", "zh-CN");
    for (int frame = 0; frame < 100; ++frame) host.Step(0.05f);
    EXPECT_EQ(log.Texts(Engine::LogKind::Exception).size(), 1u);
}

TEST_F(HostTest, StartsAnewWhenTheInstalledContentIsDamaged) {
    options.offline = true;
    Play([] {});
    Path abs = storage / "Android/data/com.brasko.r41/files/abs";
    for (const auto& file : std::filesystem::directory_iterator(abs))
        Engine::ReplaceFile(file.path(), "rubbish");
    Play([] { EXPECT_TRUE(DAvevorizi::ResourceMgr::Instance()->ManifestLoaded()); });
}

TEST_F(HostTest, MendsScriptsBeforeTheyRun) {
    options.offline = true;
    Play([] {});
    Edit("bundles/lua/StartScreen.lua", "addMenu(canvas)\n    table", "error('a damaged script')\n    table");
    BuildContent(content, folder / "damaged");
    const std::string scripts = DAvevorizi::HashedBundleName("lua");
    std::filesystem::copy(folder / "damaged/abs" / scripts, Installed("lua"),
                          std::filesystem::copy_options::overwrite_existing);
    Play([] {});
    EXPECT_THAT(log.Texts(Engine::LogKind::Exception), testing::IsEmpty());
}

TEST_F(HostTest, BeginsAnewWhenDamageStopsTheScriptsOnTheWay) {
    options.offline = true;
    Play([] {});
    for (const char* bundle : {"UI_Start", "UI_Launch_Prefab"}) {
        SCOPED_TRACE(bundle);
        std::string bytes = Engine::ReadFile(Installed(bundle)).value();
        for (std::size_t at = bytes.size() / 2; at < bytes.size() / 2 + 64; ++at) bytes[at] ^= 0x55;
        Engine::ReplaceFile(Installed(bundle), bytes);
        for (bool begun = false; !begun;) {
            Host host(options);
            auto menu = [] { return SceneObject::Find("Root/LoginCanvas/StartScreen (copy)/Scroll/Menu"); };
            ASSERT_TRUE(StepUntil(host, [&] { return Engine::Application::RestartWanted() || menu(); }));
            begun = !Engine::Application::RestartWanted();
        }
    }
}

TEST_F(HostTest, GoesOnAfterAnErrorBehindTheFirstScreen) {
    options.offline = true;
    Edit("features/shop/bundles/lua/shop.lua", "return Shop", "error({})");  // The menu goes on without it.
    Edit("bundles/lua/Main.lua", "StartScreen.Open()", "StartScreen.Open() nobody.here()");
    BuildContent(content, folder / "packed");
    options.package = folder / "packed/package";
    Settings::Set("device.language", "English");
    Host host(options);
    EXPECT_THAT(Answer(host, "ButtonRight"), testing::HasSubstr("parts of it may be missing"));
    for (int frame = 0; frame < 200; ++frame) host.Step(0.05f);
    EXPECT_THAT(log.Texts(Engine::LogKind::Exception),
                testing::ElementsAre(testing::HasSubstr("global 'nobody'")));
    EXPECT_TRUE(SceneObject::Find("Root/LoginCanvas/StartScreen (copy)/Scroll/Menu"));
    EXPECT_FALSE(Engine::World::Current().FindAny<LaunchTip>());
    EXPECT_FALSE(Engine::Application::RestartWanted());
}

TEST_F(HostTest, PlaysOnWithoutRoomForTheUpdate) {
    Edit("version.ini", "PatchVersion=1", "PatchVersion=2");
    ServeUpdates();
    servers->named.Answer("/r41/patch.txt", EndlessPatchList());
    Settings::Set("device.language", "English");
    Play([](Host& host) { EXPECT_THAT(Answer(host, "ButtonRight"), testing::HasSubstr("enough room")); },
         [] { EXPECT_EQ(InstalledPatch(), 1); });
}

TEST_F(HostTest, AsksThePlayerWhenTheUpdateFails) {
    ServeUpdates();
    Settings::Set("device.language", "English");
    Tools::HttpServer* server = &servers->named;
    server->Answer("/r41/update.ini", {{.status = 500},
                                       {.status = 500},
                                       {.body = "a hotel's page"},
                                       {.status = 500},
                                       {.status = 500},
                                       {.body = server->Url("")}});
    Play(
        [&](Host& host) {
            EXPECT_EQ(Answer(host, "ButtonCenter"), "The network is unsteady. Please try again later (1).");
            Tools::ServeUpdates(*server, served);
        },
        [] { EXPECT_EQ(InstalledPatch(), 1); });
}

TEST_F(HostTest, LeadsToANewVersionOfTheApp) {
    Edit("version.ini", "AppVersion=1.0.0", "AppVersion=1.1");
    ServeUpdates();
    Settings::Set("device.language", "English");
    std::string opened;
    Engine::Application::urlOpener = [&](const std::string& url) { opened = url; };
    Host host(options);
    EXPECT_EQ(Answer(host, "ButtonRight"), "Version 1.1 is out. Please update the game first.");
    EXPECT_EQ(opened, "https://download1.brasko.example/r41/r41.apk");
    Answer(host, "ButtonLeft");
    EXPECT_TRUE(Engine::Application::QuitWanted());
    Engine::Application::urlOpener = nullptr;
}
