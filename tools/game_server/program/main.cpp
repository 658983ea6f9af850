// Plays the game server and its gateway for the host on this machine.
#include <unistd.h>

#include <cstdio>
#include <functional>
#include <iostream>
#include <sstream>

#include "kit/net/feature_messages.h"
#include "kit/net/prompt_box_messages.h"
#include "tools/game_server/game_server.h"
#include "tools/game_server/gateway.h"
#include "tools/http_server/lead_host.h"

using namespace BKPublic::XB;

namespace {

constexpr auto usage = R"(usage: game_server LEAD [PLACE]
Adds to the settings file LEAD what leads the host here, and serves until it is ended.
With a PLACE, logins queue from there on, two seconds for each.
The account "cat" has the password "meow"; "error-14" is refused with code 14, and so on.

Meanwhile it takes these lines:
)";

// The addresses that content names.
constexpr auto gatewayHost = "gateway.brasko.example";
constexpr auto gameAddress = "game.brasko.example:9000";

struct Command {
    const char *name, *arguments;
    std::function<void(Tools::GameServer&, std::istream&)> run;
};

const Command commands[] = {
    {"prompt", "TEXT          shows a dialog",
     [](auto& server, std::istream& line) {
         std::string text;
         std::getline(line >> std::ws, text);
         server.Send(GS2C::PromptBox{.box = 1, .message = text});
     }},
    {"grey", "0|1             the screen in colour or grey",
     [](auto& server, std::istream& line) {
         GS2C::GreyScreen message;
         line >> message.status;
         server.Send(message);
     }},
    {"trouble", "PIECE DELAY  what it sends comes in pieces of so many bytes, so many milliseconds apart",
     [](auto& server, std::istream& line) {
         Tools::Trouble trouble;
         int delay = 0;
         line >> trouble.piece >> delay;
         trouble.delay = std::chrono::milliseconds(delay);
         server.SetTrouble(trouble);
     }},
    {"drop", "                ends all connections",
     [](auto& server, std::istream&) { server.DropClients(); }},
};

void ObeyInput(Tools::GameServer& server) {
    for (std::string text; std::getline(std::cin, text);) {
        std::istringstream line(text);
        std::string name;
        line >> name;
        for (const Command& command : commands)
            if (name == command.name) command.run(server, line);
    }
}

}  // namespace

int main(int count, char** arguments) {
    if (count < 2 || arguments[1][0] == '-') {
        std::fputs(usage, stderr);
        for (const Command& command : commands)
            std::fprintf(stderr, "  %s %s\n", command.name, command.arguments);
        return 2;
    }
    Tools::CertificateAuthority authority;
    Tools::GameServer server;
    Tools::Gateway gateway(authority.Issue(gatewayHost), {{gameAddress, server.Port()}});
    std::string address = "127.0.0.1:" + std::to_string(server.Port());
    Tools::LeadHost(arguments[1],
                    {{std::string(gatewayHost) + ":443", gateway.Address()}, {gameAddress, address}},
                    authority);

    server.SetTokenCheck([&](const std::string& token) { return gateway.Gave(token); });
    if (count > 2) server.SetQueue(std::atoi(arguments[2]), std::chrono::seconds(2));
    server.AddAccount("cat", {.password = "meow"});
    for (int code = 1; code < 10'000; ++code)
        server.AddAccount("error-" + std::to_string(code), {.password = "meow", .refusal = code});

    std::printf("%s\n%s\n", address.c_str(), gateway.Address().c_str());
    std::fflush(stdout);
    ObeyInput(server);
    for (;;) pause();
}
