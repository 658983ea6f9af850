/*
 * Plays the device for the game: identity, platform and network come from settings, folders from
 * SetUp. The paths to the app's own files all go through StorageFolder, so SetUp has to run before
 * they are asked for. Opening an address first checks its scheme, then goes to urlOpener or the
 * desktop. Quit and Restart merely set flags, which the code that drives the frames has to look
 * at.
 */
#include "engine/device/application.h"

#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <cctype>
#include <cstring>
#include <map>
#include <thread>

#include "engine/base/log.h"
#include "engine/base/settings.h"
#include "engine/base/text.h"

namespace Engine {
namespace {

struct Network {
    Reachability reach = Reachability::Local;
};

}  // namespace

template <>
struct FieldValue<Network> {
    static void Read(const Json& from, Network& to) {
        // In the order of the enum, because the index found is cast to it: "carrier" is 1,
        // Reachability::Carrier. A name that isn't listed must not get past the check, or the cast
        // would give 3.
        constexpr std::string_view names[] = {"none", "carrier", "local"};
        auto name = std::ranges::find(names, from.ToText());
        Detail::Expect(name != std::end(names), "\"none\", \"carrier\" or \"local\"");
        to.reach = static_cast<Reachability>(name - names);
    }
};

namespace {

struct App {
    std::string id = "com.brasko.r41", name = "r41", version = "1.0.0";
    int versionCode = 1;
    bool development = false;

    void Fields(auto& io) {
        io("id", id);
        io("name", name);
        io("version", version);
        io("versionCode", versionCode);
        io("development", development);
    }
};
const SettingsGroup<App> app("app");

struct Surroundings {
    Platform platform = Platform::Android;
    Network network;
    std::map<std::string, std::string> pages;

    void Fields(auto& io) {
        io("platform", platform);
        io("network", network);
        io("pages", pages);
    }
};
const SettingsGroup<Surroundings> surroundings("device", Gaps::Allowed);

Path storageFolder, packageFolder, projectFolder;
// Atomic, so that other threads may ask for the end as well.
std::atomic<bool> quitWanted = false, restartWanted = false;

Path AppFolder() { return Application::StorageFolder() / "Android/data" / Application::Identifier(); }

// Addresses come from servers and scripts. Others could start any program of this machine.
bool MayBeOpened(std::string_view url) {
    // Without a colon, substr takes the whole text. The scheme is then as long as the address, and
    // the comparison of sizes below refuses it.
    std::string scheme = ToLower(url.substr(0, url.find(':')));
    return scheme.size() < url.size() &&
           (scheme == "https" || scheme == "http" || scheme == "market" || scheme == "android-app");
}

// The browser knows nothing of servers that are played on this machine. "device.pages" tells it where they
// are: "https://forum.example" to "http://127.0.0.1:4711".
std::string WhereBrowsersFind(const std::string& url) {
    for (const auto& [told, real] : surroundings->pages)
        if (url.starts_with(told) && (url.size() == told.size() || std::strchr("/?#", url[told.size()])))
            return real + url.substr(told.size());
    return url;
}

void OpenOnDesktop(const std::string& url) {
    // The address is passed on as one argument with no shell in between, so a ; or $( in it isn't
    // run as a command here.
    const char* arguments[] = {"xdg-open", url.c_str(), nullptr};
    pid_t opener;
    if (posix_spawnp(&opener, arguments[0], nullptr, nullptr, const_cast<char**>(arguments), environ) != 0)
        return Log::Warning("this system has no handler for addresses");
    // A child that has ended stays a zombie until somebody waits for it. The extra thread does so
    // without holding up the frame.
    std::thread([opener] { waitpid(opener, nullptr, 0); }).detach();
}

}  // namespace

// May be called again to move to another storage, as after a restart; the flags are cleared so
// that the new run doesn't end at once. The storage folder is set first, because the two folders
// made at the end are derived from it.
void Application::SetUp(const Path& storage, const Path& package) {
    storageFolder = std::filesystem::absolute(storage);
    packageFolder = package.empty() ? Path() : std::filesystem::absolute(package);
    projectFolder.clear();
    quitWanted = restartWanted = false;
    std::filesystem::create_directories(PersistentFolder());
    std::filesystem::create_directories(TemporaryFolder());
}

std::string Application::Identifier() { return app->id; }
std::string Application::ProductName() { return app->name; }
std::string Application::Version() { return app->version; }
int Application::VersionCode() { return app->versionCode; }
bool Application::IsDevelopmentBuild() { return app->development; }

Platform Application::Platform() { return surroundings->platform; }
// Inside the class, Platform alone names the method, so the enum needs its namespace.
bool Application::IsEditor() { return Platform() == Engine::Platform::WindowsEditor; }

Path Application::DataFolder() { return projectFolder.empty() ? Path() : projectFolder / "Assets"; }
void Application::OpenProject(const Path& folder) { projectFolder = std::filesystem::absolute(folder); }

Path Application::StorageFolder() {
    // An empty path would make the app's folders relative to wherever the process was started.
    if (storageFolder.empty()) throw Error("the device has no storage folder yet");
    return storageFolder;
}
Path Application::PersistentFolder() { return AppFolder() / "files"; }
Path Application::TemporaryFolder() { return AppFolder() / "cache"; }
std::string Application::PackagedLocation() { return "jar:file://" + packageFolder.string() + "!/assets"; }

std::optional<Path> Application::FileOf(std::string_view address) {
    constexpr std::string_view packaged = "jar:file://", plain = "file://";
    if (address.starts_with(packaged)) {
        address.remove_prefix(packaged.size());
        auto end = address.find("!/");
        if (end == address.npos || end == 0) return std::nullopt;
        return PathInside(address.substr(0, end), address.substr(end + 2));
    }
    if (address.starts_with(plain)) return Path(address.substr(plain.size()));
    if (address.empty() || address.find("://") != address.npos) return std::nullopt;
    return Path(address);
}

Reachability Application::Network() { return surroundings->network.reach; }

void Application::OpenUrl(const std::string& url) {
    if (!MayBeOpened(url)) return Log::Warning("no address to open: " + url);
    // An opener that has been set gets the address unchanged; "device.pages" counts only for the
    // desktop.
    if (urlOpener)
        urlOpener(url);
    else
        OpenOnDesktop(WhereBrowsersFind(url));
}

void Application::Close() {
    if (!heldOpen || !heldOpen()) Quit();
}
void Application::Quit() {
    // Takes back an earlier Restart, and does so first: whoever sees quitWanted must not find the
    // old wish beside it. Restart likewise sets its own flag before quitWanted.
    restartWanted = false;
    quitWanted = true;
}
void Application::Restart() { quitWanted = restartWanted = true; }
bool Application::QuitWanted() { return quitWanted; }
bool Application::RestartWanted() { return restartWanted; }

}  // namespace Engine
