#include <cstdio>
#include <cstdlib>

#include "app/host.h"
#include "engine/base/log.h"
#include "engine/base/settings.h"

int main(int count, char** arguments) {
    if (count == 2 && std::string_view(arguments[1]) == "--help") {
        std::fputs(Options::Help(), stdout);
        return 0;
    }
    auto options = Options::Read({arguments + 1, arguments + count});
    if (!options) {
        std::fprintf(stderr, "%s\n\n%s", options.error().c_str(), Options::Help());
        return 2;
    }
    setenv("TZ", ":/etc/localtime", 0);  // Without it every time conversion reads that file again.
    try {
        Engine::Settings::Load(SETTINGS_FILE);
        for (const auto& file : options->settings) Engine::Settings::Load(file);
        if (!options->package) options->package = PACKAGE_FOLDER;
        if (!options->storage) options->storage = STORAGE_FOLDER;
        Host(*options).Run();
        return 0;
    } catch (const std::exception& error) {
        Engine::Log::Exception(error);
        return 1;
    }
}
