// Plays the update servers for the host on this machine: update_server LEAD CONTENT SETTINGS...
// Takes their names and numbers from SETTINGS, adds to the settings file LEAD what leads the host here
// instead, and prints its own address once it answers. It serves until it is ended.
#include <unistd.h>

#include <cstdio>

#include "engine/base/settings.h"
#include "tools/update_server/update_server.h"

int main(int count, char** arguments) try {
    if (count < 4) {
        std::fputs("usage: update_server LEAD CONTENT SETTINGS...\n", stderr);
        return 2;
    }
    for (int i = 3; i < count; ++i) Engine::Settings::Load(arguments[i]);
    Tools::UpdateServer server(arguments[1], arguments[2]);
    std::printf("%s\n", server.named.Address().c_str());
    std::fflush(stdout);
    for (;;) pause();
} catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
