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

// More room or a new installation mends most of what keeps the game from starting. Room comes first, because
// a guest's game may go with the installation. Its own texts may be damaged, too.
std::unique_ptr<Host> Start(const Options& options) try {
    return std::make_unique<Host>(options);
} catch (const std::exception& error) {
    constexpr const char* advice =
        "The game can't start. Please make some room and try again. If that doesn't help, install it anew.\n"
        "游戏无法启动。请清理存储空间后重试；如果仍然不行，请重新安装。\n"
        "遊戲無法啟動。請清理儲存空間後再試；如果仍然不行，請重新安裝。\n"
        "ゲームを起動できません。空き容量を増やしてもう一度お試しください。だめな場合は、インストールし直して"
        "ください。\n\n";
    if (!options.headless)
        Engine::Window::Tell(Engine::Application::ProductName(), std::string(advice) + error.what());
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
