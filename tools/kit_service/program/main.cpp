// Plays the kit's web services for the host on this machine: kit_service LEAD SETTINGS...
// Takes their keys and addresses from SETTINGS, adds to the settings file LEAD what leads the host here
// instead, and prints its own address once it answers. It serves until it is ended.
#include <unistd.h>

#include <cstdio>

#include "engine/base/settings.h"
#include "tools/kit_service/kit_service.h"

int main(int count, char** arguments) try {
    if (count < 3) {
        std::fputs("usage: kit_service LEAD SETTINGS...\n", stderr);
        return 2;
    }
    for (int i = 2; i < count; ++i) Engine::Settings::Load(arguments[i]);
    Tools::KitService service(arguments[1]);
    std::printf("%s\n", service.Address().c_str());
    std::fflush(stdout);
    for (;;) pause();
} catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
