/*
 * Puts a game server and a gateway in one process for a client to log in to, and lets whoever runs
 * it steer the game server by lines on standard input. main creates both, applies the options,
 * adds the accounts and prints the addresses; then ObeyInput looks up the first word of a line in
 * `commands`. The end of the input ends the program, and both servers with it.
 */
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <functional>
#include <iostream>
#include <sstream>

#include "engine/base/json.h"
#include "kit/net/feature_messages.h"
#include "kit/net/prompt_box_messages.h"
#include "tools/game_server/game_server.h"
#include "tools/game_server/gateway.h"

using Engine::Json;
using namespace BKPublic::XB;

namespace {

constexpr auto usage = R"(Usage: serve_game [--settings FILE] [--queue PLACE]
Runs a game server and a gateway on free ports of this machine until its input ends.
The account "cat" has the password "meow"; "error-14" is refused with code 14, and so on.

--settings FILE  writes the settings that lead the host to both
--queue PLACE    lets logins wait from this place on, two seconds for each

While it runs it takes these lines:
)";

// The address that the gateway library's configuration names.
constexpr auto gatewayHost = "gateway.brasko.example";

// The usage prints the same entries that ObeyInput runs, so a new command needs only a new entry
// in the table.
struct Command {
    const char *name, *arguments;
    std::function<void(Tools::GameServer&, std::istream&)> run;
};

const Command commands[] = {
    {"prompt", "TEXT          shows a dialog",
     [](auto& server, std::istream& line) {
         std::string text;
         // Takes the rest of the line, spaces included: `prompt Hello all` shows "Hello all".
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
         // `trouble 10 50` sets pieces of 10 bytes, 50 ms apart; without the 50 the delay stays 0.
         int delay = 0;
         line >> trouble.piece >> delay;
         trouble.delay = std::chrono::milliseconds(delay);
         server.SetTrouble(trouble);
     }},
    {"drop", "                ends all connections",
     [](auto& server, std::istream&) { server.DropClients(); }},
};

void WriteSettings(const std::filesystem::path& file, const Tools::Gateway& gateway,
                   const std::string& authority) {
    // Absolute, so that the host finds it from whatever folder it runs in: `a/lead.json` gets
    // `lead.pem` beside it.
    auto certificate = std::filesystem::absolute(file).replace_extension(".pem");
    std::ofstream(certificate) << authority;
    Json::Object hosts{{std::string(gatewayHost) + ":443", gateway.Address()}};
    std::ofstream(file) << Json(Json::Object{{"net", Json::Object{{"hosts", std::move(hosts)},
                                                                  {"authority", certificate.string()}}}})
                               .WriteIndented();
}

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
    Tools::CertificateAuthority authority;
    // The certificate bears the name that the client asks for, not the local address it is led to.
    Tools::Gateway gateway(authority.Issue(gatewayHost));
    Tools::GameServer server;
    for (int i = 1; i < count; ++i) {
        std::string option = arguments[i];
        if (option == "--settings" && i + 1 < count) {
            WriteSettings(arguments[++i], gateway, authority.Own());
        } else if (option == "--queue" && i + 1 < count) {
            server.SetQueue(std::atoi(arguments[++i]), std::chrono::seconds(2));
        } else {
            std::fputs(usage, stderr);
            for (const Command& command : commands)
                std::fprintf(stderr, "  %s %s\n", command.name, command.arguments);
            return 2;
        }
    }
    // Ties the two together: the check asks whether this gateway gave the token. `gateway` is
    // declared before `server` and so outlives it.
    server.SetTokenCheck([&](const std::string& token) { return gateway.Gave(token); });
    server.AddAccount("cat", {.password = "meow"});
    for (int code = 1; code < 10'000; ++code)
        server.AddAccount("error-" + std::to_string(code), {.password = "meow", .refusal = code});

    std::printf("game server 127.0.0.1:%d\ngateway %s\n", server.Port(), gateway.Address().c_str());
    // Into a pipe the addresses would otherwise wait in the buffer while ObeyInput blocks.
    std::fflush(stdout);
    ObeyInput(server);
}
