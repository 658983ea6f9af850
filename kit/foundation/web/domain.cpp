#include "kit/foundation/web/domain.h"

#include <algorithm>

#include "engine/base/error.h"
#include "engine/base/settings.h"

namespace BKPublic::DataCenter::Domain {
namespace {

std::vector<std::string> Read(std::string_view environment, const char* kind, const std::string& scheme) {
    std::vector<std::string> urls;
    std::string name = "accountCentre." + std::string(environment) + '.' + kind;
    for (const auto& host : Engine::Settings::Get(name).Items()) urls.push_back(scheme + host.ToText());
    if (urls.empty()) throw Engine::Error("the setting " + name + " is missing");
    return urls;
}

std::vector<std::string> Complete(std::vector<std::string> urls, const std::string& query) {
    for (auto& url : urls) url += (query.empty() || query.starts_with('/') ? "" : "/") + query;
    return urls;
}

}  // namespace

std::vector<std::string> Domain::Hosts(std::string_view environment) {
    return Read(environment, "hosts", "https://");
}

std::vector<std::string> Domain::Addresses(std::string_view environment) {
    return Read(environment, "addresses", "http://");
}

std::vector<std::string> Product_CN_Oversea::BackupUrls() const {
    auto urls = Addresses("productCN");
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

}  // namespace BKPublic::DataCenter::Domain
