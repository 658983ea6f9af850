/*
 * Starts the game host against a local update server, watches its log and lets go of it at a
 * chosen moment, to see what an update leaves installed. The constructor builds content versions 1
 * and 2 and remembers their files in old_ and fresh_; the host gets the package of 1 while the
 * server offers 2. Between starts, other methods damage installed files or change the server's
 * answers, and the queries compare what is installed with the remembered versions. Run does every
 * start, and the log is its only sign of progress.
 */
#include "tools/kill_trial/kill_trial.h"

#include <algorithm>
#include <random>
#include <thread>

#include "engine/base/error.h"
#include "engine/base/text.h"
#include "engine/device/application.h"
#include "engine/device/preferences.h"
#include "frame/packs/aes_fast.h"
#include "frame/packs/bundle_name.h"
#include "kit/foundation/files/ini_file.h"
#include "tools/http_server/lead_host.h"
#include "tools/kill_trial/process.h"
#include "tools/pack/build_content.h"

namespace Tools {

using Engine::Path;

namespace {

// The constructor puts these words into Main.lua and Run looks for them in the log, so both must
// use the same text.
constexpr const char* scriptsRun = "the scripts run";

// Enough files that there is time to be killed.
void AddBallast(const Path& content, unsigned version) {
    // Seeded with the version, so each version's bytes come out the same in every trial.
    std::mt19937 random(version);
    for (int number = 0; number < 60; ++number) {
        // Version 1 writes all 60 files, 12 MB in total. Version 2 rewrites only numbers 0, 6, up
        // to 54, which is 10 files, and the other 50 stay as they were.
        if (number % 6 && version > 1) continue;  // Few of them change with the version.
        std::string bytes(200'000, '\0');
        for (char& byte : bytes) byte = static_cast<char>(random());
        Engine::ReplaceFile(content / "bundles" / ("Ballast" + std::to_string(number)) / "data.bytes", bytes);
    }
}

}  // namespace

KillTrial::KillTrial(const Path& folder) : folder_(folder) {
    Path content = folder / "content";
    // Works on a copy, since the builds rewrite scripts, ballast and version.ini.
    std::filesystem::copy("content", content, std::filesystem::copy_options::recursive);
    Engine::ReplaceFile(content / "bundles/lua/Main.lua", std::string("function OnLevelWasLoaded() end\n") +
                                                              "function OnApplicationPause() end\n" +
                                                              "function Main() Engine.Log.Info('" +
                                                              scriptsRun + "') end\n");
    // Version 1 has to come first: version 2 keeps most of its ballast and looks for
    // "PatchVersion=1" in version.ini.
    Build(content, "1", old_);
    Build(content, "2", fresh_);

    server_ = std::make_unique<UpdateServer>(folder / "lead.json", folder / "2");
}

// Changes the content folder in place, builds it into a folder named after the version and notes
// each file of "abs" with its bytes.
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

Path KillTrial::Installed(const std::string& bundle) const {
    return Engine::Application::PersistentFolder() / "abs" / DAvevorizi::HashedBundleName(bundle);
}

void KillTrial::LoseLaunchPanel() { std::filesystem::remove(Installed("UI_Launch_Prefab")); }

// Takes the archive out of the package that Run hands to every start.
void KillTrial::LosePackage() { std::filesystem::remove(folder_ / "1/package/assets/r41.zip"); }

void KillTrial::CutShort(const std::string& bundle) {
    std::filesystem::resize_file(Installed(bundle), std::filesystem::file_size(Installed(bundle)) / 2);
}

// Flips the lowest bit of each byte from EcptedSize on. The size stays the same, so only a look at
// the content can tell; a file no longer than EcptedSize doesn't change.
void KillTrial::Spoil(const std::string& bundle) {
    std::string bytes = Engine::ReadFile(Installed(bundle)).value();
    for (std::size_t at = DAvevorizi::AesFast::EcptedSize; at < bytes.size(); ++at) bytes[at] ^= 1;
    Engine::ReplaceFile(Installed(bundle), bytes);
}

// Each request for update.ini gets the next wrong address, with all else as in the honest file.
// The honest one stands last and so stays for all later requests.
void KillTrial::LetServerLie(const std::vector<std::string>& addresses) {
    const std::string path = "/r41/update.ini",
                      honest = Engine::ReadFile(folder_ / "2/package/assets/update.ini").value();
    BKPublic::IniFile ini;
    ini.LoadText(honest);
    std::vector<HttpAnswer> answers;
    for (const std::string& address : addresses) {
        BKPublic::IniFile lie = ini;
        lie["Setting"].Set("UpdateInfoUrl", address);
        answers.push_back({.body = lie.ToText()});
    }
    answers.push_back({.body = honest});
    server_->named.Answer(path, answers);
}

// The first request for the scripts and the first for patch.txt get the bad build, later ones
// version 2. Each path counts its own requests. The bad script stays in the content folder.
void KillTrial::LetServerSendBadScripts() {
    Engine::ReplaceFile(folder_ / "content/bundles/lua/Main.lua", "error('a bad script')");
    BuildContent(folder_ / "content", folder_ / "bad");
    std::string scripts = DAvevorizi::HashedBundleName("lua");
    auto answer = [&](const std::string& file, auto read) {
        server_->named.Answer("/r41/" + file,
                              {{.body = read(folder_ / "bad")}, {.body = read(folder_ / "2")}});
    };
    answer(scripts, [&](const Path& content) { return Engine::ReadFile(content / "abs" / scripts).value(); });
    answer("patch.txt", [](const Path& content) {
        return Engine::ReadFile(content / "package/assets/update.ini").value();
    });
}

// True when the log tells of the lack of room, false when the scripts run all the same, and
// nothing when this system doesn't allow the small disk.
std::optional<bool> KillTrial::TellsOfFullDisk(int megabytes) {
    // sh takes the first argument after its script as $0, here the folder to mount on, and the
    // rest as $@, the host's command that Run appends. The mount is seen only inside the new
    // namespace.
    const std::vector<std::string> onSmallDisk{
        "/usr/bin/unshare",
        "--map-root-user",
        "--mount",
        "/bin/sh",
        "-c",
        "mount -t tmpfs -o size=" + std::to_string(megabytes) + "m none \"$0\" && exec \"$@\"",
        phone_};
    // The folder must be there before something can be mounted on it.
    std::filesystem::create_directories(phone_);
    try {
        return Run(onSmallDisk, [this] { return Logged("the start ended with launch_no_room"); });
    } catch (const Engine::Error&) {
        // unshare and mount write their complaints to the same log, which tells their failure from
        // one of the game.
        if (Logged("unshare: ") || Logged("mount: ")) return std::nullopt;
        throw;
    }
}

bool KillTrial::StartAndKill(const std::function<bool()>& moment) { return Run({}, moment); }

// Puts the host's command after before and the options at its end. Gives true once moment holds
// and false once the scripts run; a host that ends before either throws with its log.
bool KillTrial::Run(std::vector<std::string> before, const std::function<bool()>& moment,
                    const std::vector<std::string>& options) {
    for (const std::string& part : std::initializer_list<std::string>{
             HOST_PROGRAM, "--headless", "--storage", phone_, "--package", folder_ / "1/package",
             "--settings", folder_ / "lead.json", "--seconds", "60"})
        before.push_back(part);
    before.insert(before.end(), options.begin(), options.end());
    Process host(before, log_);
    for (;;) {
        // Asked first, so the moment wins if the scripts have started by then too.
        if (moment()) return true;
        if (Logged(scriptsRun)) return false;
        if (host.Over()) throw Engine::Error("the game ended by itself:\n" + Engine::ReadFile(log_).value());
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
}

// The moment never comes, so this gives true or throws.
bool KillTrial::ReachesScripts() {
    return !StartAndKill([] { return false; });
}

// 2 when the installed files match the new version, 1 when they match the old one, 0 for a mixture
// or damaged files. Missing files don't count against either.
int KillTrial::PlaysOffline() {
    Run({}, [] { return false; }, {"--offline"});
    return FilesBeside({&fresh_}).empty() ? 2 : FilesBeside({&old_}).empty() ? 1 : 0;
}

// Reads the log anew each time, as the host is still writing it; no log yet counts as an empty
// one.
bool KillTrial::Logged(const std::string& text) const {
    return Engine::ReadFile(log_).value_or("").contains(text);
}

std::size_t KillTrial::InstalledCount() const {
    // Without the folder the iterator is at its end at once, which gives 0 where the other
    // constructor would throw.
    std::error_code notYet;
    std::filesystem::directory_iterator files(Engine::Application::PersistentFolder() / "abs", notYet);
    return std::distance(begin(files), end(files));
}

// Looks at names alone, so a damaged file counts as present.
bool KillTrial::HasAllFiles() const {
    return std::ranges::all_of(fresh_, [](const auto& file) {
        return exists(Engine::Application::PersistentFolder() / "abs" / file.first);
    });
}

// Names the installed files whose bytes match none of the versions given. Files not installed are
// passed over, so use HasAllFiles for those. A version that lacks the name of an installed file
// makes at() throw.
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
