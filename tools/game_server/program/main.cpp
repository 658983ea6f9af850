// Plays the game server and its gateway for the host on this machine.
#include <unistd.h>

#include <cstdio>
#include <iostream>

#include "engine/base/json.h"
#include "engine/base/settings.h"
#include "engine/base/text.h"
#include "tools/game_server/game_server.h"
#include "tools/game_server/gateway.h"
#include "tools/http_server/lead_host.h"

namespace {

constexpr auto usage = R"(usage: game_server LEAD SETTINGS [PLACE]
Takes its keys and goods from SETTINGS, adds to the settings file LEAD what leads the host here, and serves until it
is ended. What it knows lies in game_server.json beside that file, and what the stores took in payments.
With a PLACE, logins queue from there on, two seconds for each.
The account "cat" has the password "meow"; "error-14" is refused with code 14, and so on.

Meanwhile it takes these lines:
)";

// The addresses that content names.
constexpr auto gatewayHost = "gateway.brasko.example";
constexpr auto gameAddress = "game.brasko.example:9000";

void PrintCommands(const Tools::GameServer& server) {
    for (const auto& command : server.Commands())
        std::fprintf(stderr, "  %-8s %-18s  %s\n", command.name.c_str(), command.arguments.c_str(),
                     command.help.c_str());
}

void ObeyInput(Tools::GameServer& server) {
    for (std::string line; std::getline(std::cin, line);) try {
            if (!server.Obey(line) && !Engine::Trim(line).empty()) PrintCommands(server);
        } catch (const std::exception& error) {
            std::fprintf(stderr, "%s\n", error.what());
        }
}

// The host's stores and this server use one ledger.
void ShareLedger(const Engine::Path& lead) {
    std::string ledger = std::filesystem::absolute(lead).replace_filename("payments");
    Engine::Settings::Set("purchase.ledger", ledger);
    auto settings = Engine::Json::Parse(Engine::ReadFile(lead).value_or("")).value_or(Engine::Json());
    settings.Set("purchase", Engine::Json::Object{{"ledger", ledger}});
    Engine::ReplaceFile(lead, settings.WriteIndented());
}

}  // namespace

int main(int count, char** arguments) {
    if (count < 3 || arguments[1][0] == '-') {
        std::fputs(usage, stderr);
        PrintCommands(Tools::GameServer());
        return 2;
    }
    Engine::Settings::Load(arguments[2]);
    ShareLedger(arguments[1]);
    Tools::CertificateAuthority authority;
    Tools::GameServer server(Engine::Path(arguments[1]).replace_filename("game_server.json"));
    Tools::Gateway gateway(authority.Issue(gatewayHost), {{gameAddress, server.Port()}});
    std::string address = "127.0.0.1:" + std::to_string(server.Port());
    Tools::LeadHost(arguments[1],
                    {{std::string(gatewayHost) + ":443", gateway.Address()}, {gameAddress, address}},
                    authority);

    auto accountCentre = Engine::Json::Parse(Engine::ReadFile(arguments[1]).value_or("")).value_or(nullptr);
    server.SetAccountCentre(accountCentre["net"]["hosts"][Tools::accountCentreForServers].ToText());
    server.SetTokenCheck([&](const std::string& token) { return gateway.Gave(token); });
    server.SetComplained([](const std::string& why) {
        std::fprintf(stderr, "The game server ended a connection: %s\n", why.c_str());
    });
    if (count > 3) server.SetQueue(std::atoi(arguments[3]), std::chrono::seconds(2));
    server.AddAccount("cat", {.password = "meow"});
    for (int code = 1; code < 10'000; ++code)  // They never play, so they take no number from those who do.
        server.AddAccount("error-" + std::to_string(code),
                          {.password = "meow", .refusal = code, .id = -code});

    std::printf("%s\n%s\n", address.c_str(), gateway.Address().c_str());
    std::fflush(stdout);
    ObeyInput(server);
    for (;;) pause();
}
