#include "kit/foundation/web/domain.h"

#include <algorithm>
#include <random>

#include "engine/base/error.h"

namespace BKPublic::DataCenter::Domain {
namespace {

std::vector<std::string> WithScheme(const std::string& scheme, std::vector<std::string> servers) {
    if (servers.empty()) throw Engine::Error("the settings name no such server of the account centre");
    for (auto& server : servers) server.insert(0, scheme);
    return servers;
}

std::vector<std::string> Complete(std::vector<std::string> urls, const std::string& query) {
    for (auto& url : urls) url += (query.empty() || query.starts_with('/') ? "" : "/") + query;
    return urls;
}

Engine::ServerAddress Proven(const std::string& backup, const std::string& main) {
    constexpr std::string_view plain = "http://", secure = "https://";
    if (!main.starts_with(secure) || !backup.starts_with(plain)) return {backup};
    std::string host = main.substr(secure.size());
    return {std::string(secure) + backup.substr(plain.size()), host.substr(0, host.find_first_of(":/"))};
}

}  // namespace

std::vector<std::string> Domain::Hosts(const Environment& environment) {
    return WithScheme("https://", environment.hosts);
}

std::vector<std::string> Domain::Addresses(const Environment& environment) {
    return WithScheme("http://", environment.addresses);
}

std::vector<std::string> Product_CN_Oversea::BackupUrls() const {
    auto urls = Addresses(accountCentre->productCN);
    std::ranges::rotate(urls, urls.begin() + std::min<std::ptrdiff_t>(3, std::ssize(urls)));
    return urls;
}

std::vector<std::string> DomainManager::GetUrls(const std::string& query) const {
    return Complete(Current().Urls(), query);
}

std::vector<std::string> DomainManager::GetBackupUrls(const std::string& query) const {
    return Complete(Current().BackupUrls(), query);
}

const Domain& DomainManager::Current() const {
    if (!currentDomain) throw Engine::Error("Did you call SetDomain first?");
    return *currentDomain;
}

std::vector<Engine::ServerAddress> Turns(const std::vector<std::string>& urls,
                                         const std::vector<std::string>& backupUrls) {
    constexpr std::size_t mainTurns = 3, leastTurns = 6;
    const auto& backups = backupUrls.empty() ? urls : backupUrls;
    std::vector<Engine::ServerAddress> turns;
    while (turns.size() < mainTurns) turns.push_back({urls[turns.size() % urls.size()]});
    // The game's chance isn't for this: how the network does would change the game.
    for (std::size_t backup = std::random_device()() % backups.size();
         turns.size() < std::max(leastTurns, mainTurns + backups.size()); ++backup)
        turns.push_back(Proven(backups[backup % backups.size()], urls.front()));
    return turns;
}

}  // namespace BKPublic::DataCenter::Domain
