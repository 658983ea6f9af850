#pragma once

#include <chrono>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/files.h"
#include "tools/game_server/gateway.h"
#include "tools/kill_trial/process.h"
#include "tools/update_server/update_server.h"

namespace Tools {

// Lets two players without patience buy in every store on one phone, kills the real host, the game server or
// the connection on the way, and compares what the stores took with what the server delivered and the phone
// still keeps. Run it in the project's folder.
class MoneyTrial {
public:
    enum class Victim { Host, Server, Connection };

    explicit MoneyTrial(const Engine::Path& folder);  // An empty one.

    // So long after the next payment. What was killed is started again at once.
    void Kill(Victim victim, std::chrono::milliseconds later);

    // Buys nothing more and lets everything come to its end. Gives what isn't as it must be then.
    std::vector<std::string> Settle();
    std::size_t Payments() const;

private:
    void StartHost();
    void StartServer();
    void InstallBuyer(bool buying) const;
    bool Settled() const;

    Engine::Path folder_, phone_ = folder_ / "phone", ledger_ = folder_ / "payments",
                          records_ = folder_ / "records.json";
    std::uint16_t port_ = Socket::Listen().Port();  // Every game server takes this one.
    CertificateAuthority authority_;
    Gateway gateway_;
    UpdateServer updates_;
    std::unique_ptr<Process> host_, server_;
    bool childs_ = false;
};

}  // namespace Tools
