// The game server that the trial kills: money_trial_shop LEDGER RECORDS PORT
// It needs a while for each order, and cuts all connections when it gets the signal SIGUSR1, whatever is on
// its way.
#include <signal.h>

#include <cstdio>
#include <cstdlib>
#include <thread>

#include "engine/base/settings.h"
#include "tools/game_server/game_server.h"

int main(int, char** arguments) try {
    sigset_t cut;
    sigemptyset(&cut);
    sigaddset(&cut, SIGUSR1);
    sigprocmask(SIG_BLOCK, &cut, nullptr);

    Engine::Settings::Load("settings/host");
    Engine::Settings::Set("purchase.ledger", arguments[1]);
    Tools::GameServer server(arguments[2], static_cast<std::uint16_t>(std::atoi(arguments[3])));
    server.Obey("orders 0 150");
    server.AddAccount("cat", {.password = "meow", .roles = {{7, "Mimi"}}});
    server.AddAccount("dog", {.password = "woof", .roles = {{8, "Rex"}}});
    std::puts("open");
    std::fflush(stdout);
    for (int signal = 0;;) {
        sigwait(&cut, &signal);
        server.SetTrouble({.cutAt = 0});
        server.DropClients();
        std::this_thread::sleep_for(std::chrono::milliseconds(30));
        server.SetTrouble({});
    }
} catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
