#include "tools/kill_trial/kill_trial.h"

#include <algorithm>
#include <random>
#include <thread>

#include "engine/base/error.h"
#include "engine/base/settings.h"
#include "engine/base/text.h"
#include "engine/device/application.h"
#include "engine/device/preferences.h"
#include "frame/packs/bundle_name.h"
#include "tools/http_server/lead_host.h"
#include "tools/kill_trial/process.h"
#include "tools/pack/build_content.h"
#include "tools/update_server/update_server.h"

namespace Tools {

using Engine::Path;

namespace {

constexpr const char* scriptsRun = "the scripts run";

// Enough files that there is time to be killed.
void AddBallast(const Path& content, unsigned version) {
    std::mt19937 random(version);
    for (int number = 0; number < 60; ++number) {
        if (number % 6 && version > 1) continue;  // Few of them change with the version.
        std::string bytes(200'000, '\0');
        for (char& byte : bytes) byte = static_cast<char>(random());
        Engine::ReplaceFile(content / "bundles" / ("Ballast" + std::to_string(number)) / "data.bytes", bytes);
    }
}

}  // namespace

KillTrial::KillTrial(const Path& folder) : folder_(folder) {
    Path content = folder / "content";
    std::filesystem::copy("content", content, std::filesystem::copy_options::recursive);
    Engine::ReplaceFile(content / "bundles/lua/Main.lua", std::string("function OnLevelWasLoaded() end\n") +
                                                              "function OnApplicationPause() end\n" +
                                                              "function Main() Engine.Log.Info('" +
                                                              scriptsRun + "') end\n");
    Build(content, "1", old_);
    Build(content, "2", fresh_);

    const std::vector<std::string> hosts{"update.brasko.example", "download1.brasko.example"};
    server_ = std::make_unique<HttpServer>(authority_.Issue(hosts));
    ServeUpdates(*server_, folder / "2");
    LeadHost(folder / "lead.json",
             {{hosts[0] + ":443", server_->Address()}, {hosts[1] + ":443", server_->Address()}}, authority_);
}

void KillTrial::Build(const Path& content, const std::string& version, Files& files) {
    AddBallast(content, std::stoul(version));
    std::string settings = Engine::ReadFile(content / "version.ini").value();
    Engine::ReplaceFile(content / "version.ini",
                        Engine::ReplaceAll(settings, "PatchVersion=1", "PatchVersion=" + version));
    BuildContent(content, folder_ / version);
    for (const auto& file : std::filesystem::directory_iterator(folder_ / version / "abs"))
        files[file.path().filename()] = Engine::ReadFile(file.path()).value();
}

void KillTrial::TakeNewPhone() {
    std::filesystem::remove_all(phone_);
    Engine::Application::SetUp(phone_, {});
    Engine::Preferences::SetInt("#SplashOpenCount", 1);  // The splash of later starts is shorter.
    Engine::Preferences::Save();
}

void KillTrial::LoseLaunchPanel() {
    std::filesystem::remove(Engine::Application::PersistentFolder() / "abs" /
                            DAvevorizi::HashedBundleName("UI_Launch_Prefab"));
}

bool KillTrial::StartAndKill(const std::function<bool()>& moment) {
    Process host({HOST_PROGRAM, "--headless", "--storage", phone_, "--package", folder_ / "1/package",
                  "--settings", folder_ / "lead.json", "--seconds", "60"},
                 log_);
    for (;;) {
        if (moment()) return true;
        if (Logged(scriptsRun)) return false;
        if (host.Over()) throw Engine::Error("the game ended by itself:\n" + Engine::ReadFile(log_).value());
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
}

bool KillTrial::ReachesScripts() {
    return !StartAndKill([] { return false; });
}

bool KillTrial::Logged(const std::string& text) const {
    return Engine::ReadFile(log_).value_or("").contains(text);
}

std::size_t KillTrial::InstalledCount() const {
    std::error_code notYet;
    std::filesystem::directory_iterator files(Engine::Application::PersistentFolder() / "abs", notYet);
    return std::distance(begin(files), end(files));
}

bool KillTrial::HasAllFiles() const {
    return std::ranges::all_of(fresh_, [](const auto& file) {
        return exists(Engine::Application::PersistentFolder() / "abs" / file.first);
    });
}

std::vector<std::string> KillTrial::FilesBeside(const std::vector<const Files*>& versions) const {
    std::vector<std::string> beside;
    for (const auto& [name, bytes] : fresh_) {
        auto installed = Engine::ReadFile(Engine::Application::PersistentFolder() / "abs" / name);
        if (installed &&
            std::ranges::none_of(versions, [&](auto* files) { return files->at(name) == *installed; }))
            beside.push_back(name);
    }
    return beside;
}

}  // namespace Tools
