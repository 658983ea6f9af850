// Plays the update servers for the host on this machine: update_server LEAD CONTENT
// Adds to the settings file LEAD what leads the host here, prints its own address and serves until it is
// ended.
#include <unistd.h>

#include <cstdio>

#include "tools/http_server/lead_host.h"
#include "tools/update_server/update_server.h"

int main(int count, char** arguments) try {
    if (count != 3) {
        std::fputs("usage: update_server LEAD CONTENT\n", stderr);
        return 2;
    }
    // The addresses that the content names.
    const std::vector<std::string> hosts{"update.brasko.example", "download1.brasko.example",
                                         "region.brasko.example"};
    Tools::CertificateAuthority authority;
    Tools::HttpServer server(authority.Issue(hosts));
    Tools::ServeUpdates(server, arguments[2]);
    Tools::LeadHost(arguments[1],
                    {{hosts[0] + ":443", server.Address()},
                     {hosts[1] + ":443", server.Address()},
                     {hosts[2] + ":8301", server.Address()}},
                    authority);
    std::printf("%s\n", server.Address().c_str());
    std::fflush(stdout);
    for (;;) pause();
} catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
