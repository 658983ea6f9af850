#include <malloc.h>
#include <sys/file.h>

#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <memory>

#include "app/host.h"
#include "engine/base/log.h"
#include "engine/base/settings.h"
#include "engine/device/application.h"
#include "engine/draw/window.h"

namespace {

// Ctrl-C, `kill` and a closed terminal let the game end in good order. The second one ends it at once, even
// while a script never returns.
void OnInterrupt(int) {
    static volatile std::sig_atomic_t asked = 0;
    if (asked) std::_Exit(130);
    asked = 1;
    Engine::Application::Quit();
}

// Two games would spoil each other's files. The lock goes with the process.
void Lock(const Engine::Path& storage) {
    std::filesystem::create_directories(storage);
    int file = open((storage / ".lock").c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0644);
    if (file >= 0 && flock(file, LOCK_EX | LOCK_NB) != 0)
        throw Engine::Error("another game runs on the phone " + storage.string() +
                            "; give this one a --storage of its own");
}

// Whatever keeps the game from starting, a new installation brings. Its own texts may be damaged, too.
std::unique_ptr<Host> Start(const Options& options) try {
    return std::make_unique<Host>(options);
} catch (const std::exception& error) {
    constexpr const char* installAnew =
        "The game is damaged. Please install it anew.\n"
        "游戏文件已损坏，请重新安装。\n"
        "遊戲檔案已損壞，請重新安裝。\n"
        "ゲームのファイルが壊れています。インストールし直してください。\n\n";
    if (!options.headless)
        Engine::Window::Tell(Engine::Application::ProductName(), std::string(installAnew) + error.what());
    throw;
}

}  // namespace

int main(int count, char** arguments) {
    if (count == 2 &&
        (std::string_view(arguments[1]) == "--help" || std::string_view(arguments[1]) == "-h")) {
        std::fputs(Options::Help(), stdout);
        return 0;
    }
    auto options = Options::Read({arguments + 1, arguments + count});
    if (!options) {
        std::fprintf(stderr, "%s\n\n%s", options.error().c_str(), Options::Help());
        return 2;
    }
    // Large blocks go back to the system. Otherwise the first one that is freed raises the limit, and what
    // comes and goes tears holes into the memory until nothing fits.
    mallopt(M_MMAP_THRESHOLD, 1 << 17);
    setenv("TZ", ":/etc/localtime", 0);  // Without it every time conversion reads that file again.
    try {
        Engine::Settings::Load(SETTINGS_FOLDER);
        for (const auto& file : options->settings) Engine::Settings::Load(file);
        if (!options->package) options->package = PACKAGE_FOLDER;
        if (!options->storage) options->storage = STORAGE_FOLDER;
        if (options->editor == "") options->editor = SAMPLE_PROJECT;
        Lock(*options->storage);
        for (int signal : {SIGINT, SIGTERM, SIGHUP}) std::signal(signal, &OnInterrupt);
        do Start(*options)->Run();
        while (Engine::Application::RestartWanted());
        return 0;
    } catch (const std::exception& error) {
        Engine::Log::Exception(error);
        return 1;
    }
}
