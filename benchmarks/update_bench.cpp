#include <cstdlib>
#include <random>
#include <thread>

#include "benchmarks/ratio.h"
#include "frame/update/asset_package_handler.h"
#include "frame/update/decompressor.h"
#include "frame/update/http_downloader.h"
#include "native/device/device_classes.h"
#include "tests/support/make_zip.h"
#include "tests/support/update_stage.h"

namespace {

// Bytes that pack to about half, as pictures and scripts in a bundle do.
std::string Content(std::size_t size, unsigned seed) {
    std::minstd_rand random(seed);
    std::string bytes(size, 0);
    for (char& byte : bytes) byte = static_cast<char>(random() & 15);
    return bytes;
}

void Unpacking(const TempFolder& folder) {
    std::vector<std::pair<std::string, std::string>> entries;
    for (unsigned i = 0; i < 5000; ++i)
        entries.emplace_back("abs" + std::to_string(i % 16) + "/" + std::to_string(i), Content(40'000, i));
    std::string archive = MakeZip(folder / "r41.zip", entries);
    std::string unzip = "unzip -qo " + archive + " -d " + (folder / "theirs").string();
    Bench::Ratio(
        "unpacking a package of 5,000 files", "the unzip command", 0.12,
        [&] {
            DAvevorizi::Decompressor decompressor(archive, folder / "ours");
            decompressor.Start();
            while (!decompressor.Complete()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
        },
        [&] {
            if (std::system(unzip.c_str()) != 0) throw std::runtime_error("unzip failed");
        },
        5);
}

void Downloading(const TempFolder& folder) {
    Tools::HttpServer server;
    server.Answer("/r41.zip", std::string(256 << 20, 'c'));
    std::string url = server.Url("/r41.zip");
    std::string curl = "curl -s -o " + (folder / "theirs").string() + ' ' + url;
    Bench::Ratio(
        "downloading 256 MB without a digest", "the curl command", 1 / 0.8,
        [&] {
            DAvevorizi::HttpDownloader downloader(
                std::make_shared<DAvevorizi::PackageInfo>("r41.zip", url, folder / "ours", ""));
            downloader.Start();
            while (!downloader.Complete()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
            if (!downloader.Error().empty()) throw std::runtime_error(downloader.Error());
        },
        [&] {
            if (std::system(curl.c_str()) != 0) throw std::runtime_error("curl failed");
        },
        10);
}

// In frames, of which there are 60 a second.
void Updating(const TempFolder& folder) {
    UpdateStage stage;
    UpdateStage::Files files;
    for (unsigned i = 0; i < 2000; ++i) files.emplace_back(std::to_string(i), Content(2000, i));
    Tools::CertificateAuthority authority;
    const std::string own = folder.Write("authority.pem", authority.Own());
    Tools::HttpServer server(authority.Issue(std::vector<std::string>{"127.0.0.1", "patch.example"}));
    std::string list;
    for (const auto& [name, bytes] : files) {
        server.Answer("/p/" + name, bytes);
        list += "url=" + server.Url("/p/" + name) + "\noutput=" + (folder / "theirs").string() + '\n';
    }
    server.Answer("/p/patch.txt", stage.PatchList(files));
    stage.server.Answer("/update.ini", Engine::ReplaceAll(stage.Ini("1.0.0", 4), "http://p", "https://p"));
    stage.Lead("patch.example:443", server);
    Engine::Settings::Set("net.authority", own);
    const std::string curl = "curl -s --cacert " + own + " -K " + folder.Write("list", list).string();
    Bench::Ratio(
        "an update of 2,000 files of 2 KB", "the curl command", 3,
        [&] {
            std::filesystem::remove(DAvevorizi::BKUpdateIni::updateIniPath());
            auto& updater = Engine::SceneObject::Create("Updater").Add<DAvevorizi::UpdaterHelper>();
            updater.ConfirmUpdate();
            bool complete = false;
            updater.OnComplete.Add([&] { complete = true; });
            updater.StartUpdater();
            auto frame = std::chrono::steady_clock::now();
            while (!complete) {
                stage.world.Step(1 / 60.f);
                std::this_thread::sleep_until(frame += std::chrono::microseconds(16'667));
            }
        },
        [&] {
            if (std::system(curl.c_str()) != 0) throw std::runtime_error("curl failed");
        },
        2);
}

// Of an installation and a patch, in milliseconds.
double LongestFrame() {
    UpdateStage stage;
    Java::RegisterDeviceClasses();
    std::vector<std::pair<std::string, std::string>> files{{"large", Content(64 << 20, 1)}};
    std::string digests = "\n[MD5]\n";
    for (unsigned i = 0; i < 5000; ++i) {
        files.emplace_back(std::to_string(i), Content(2000, i));
        digests += files.back().first + '=' + Engine::Md5::HexOf(files.back().second) + '\n';
    }
    files.emplace_back("update.ini", stage.Ini("1.0.0", 3, digests));
    MakeZip(stage.WritePackaged("r41.zip", ""), files);
    stage.server.Answer("/update.ini", stage.Ini("1.0.0", 4));
    stage.AnswerPatch({{"large", Content(64 << 20, 2)}, {"1", "patched"}});

    double longest = 0;
    bool complete = false;
    auto run = [&](auto done) {
        while (!done()) {
            longest = std::max(longest, Bench::SecondsOf([&] { stage.world.Step(0.016f); }));
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    };
    auto& updater = Engine::SceneObject::Create("Updater").Add<DAvevorizi::UpdaterHelper>();
    updater.ConfirmUpdate();
    updater.OnComplete.Add([&] { complete = true; });
    DAvevorizi::AssetPackageHandler packages;
    auto installing = updater.StartRoutine(packages.Handle(nullptr, nullptr));
    run([&] { return !installing.Running(); });
    if (!packages.IsSucceed()) throw std::runtime_error("the installation failed");
    updater.StartUpdater();
    run([&] { return complete; });
    return longest * 1000;
}

}  // namespace

int main() {
    setenv("TZ", "UTC", 0);  // Otherwise the archive library asks for the zone's file with every entry.
    Unpacking(TempFolder());
    Downloading(TempFolder());
    Updating(TempFolder());
    // A busy machine lengthens some frame of every run, but not always by much.
    double longest = std::min({LongestFrame(), LongestFrame(), LongestFrame()});
    std::printf("%6.2f ms: the longest frame of an update (wanted: at most 16)%s\n", longest,
                longest > 16 ? "  MISSED" : "");
}
