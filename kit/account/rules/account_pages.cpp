#include "engine/base/text.h"
#include "engine/device/application.h"
#include "kit/account/ql_config.h"
#include "kit/account/quillon_logger.h"
#include "kit/account/rules/account_settings.h"
#include "kit/account/rules/utilities.h"
#include "kit/foundation/pub_interface.h"

namespace BKPublic::DaDed::Vessel {
namespace {

std::string GameGate() { return PubInterfaceMgr::Instance()->GetPubInterface()->GetGameGate(); }

// Each group of publishers has its own agreement. The settings tell which games are whose.
struct PublisherPages {
    const char *group, *terms, *privacy;
};
constexpr PublisherPages publisherPages[] = {
    {"XB_BRASKO", "/html/service-agreement.html", "/html/privacy.html"},
    {"GD_ORMUND", "/html/ormund-service-agreement.html", "/html/ormund-privacy.html"},
    {"VW_ORMUND", "/html/vwormund-service-agreement.html", "/html/vwormund-privacy.html"},
    {"NEW_BRASKO", "/html/newbrasko-service-agreement.html", "/html/newbrasko-privacy.html"},
};

std::optional<std::string> FindPage(const char* PublisherPages::* page, const char* warning) {
    const std::string gate = GameGate();
    for (const auto& pages : publisherPages)
        if (auto games = accountSettings->games.find(pages.group);
            games != accountSettings->games.end() && std::ranges::count(games->second, gate))
            return accountSettings->site + pages.*page;
    QuillonLogger.Warning(warning);
    return std::nullopt;
}

std::string GamePage(const char* path) { return accountSettings->site + path + "?gateSrc=" + GameGate(); }

void Open(const char* setting, const std::string& chosen, const char* overseaPath,
          std::optional<std::string> (*usual)()) {
    if (!chosen.empty()) {
        QuillonLogger.Info("OpenURL " + std::string(setting) + ':' + chosen);
        Engine::Application::OpenUrl(chosen);
    } else if (QLConfig::IsOverseaVersion) {
        Engine::Application::OpenUrl(accountSettings->overseaSite + overseaPath);
    } else if (auto page = usual()) {
        Engine::Application::OpenUrl(*page);
    }
}

}  // namespace

std::string Utilities::FIND_PASSWORD_URL() { return GamePage("/ql/html/find-password-sdk.html"); }
std::string Utilities::ACCOUNT_REGISTER_URL() { return GamePage("/ql/html/acct-register-sdk.html"); }
std::string Utilities::BIND_PHONE_URL() { return GamePage("/ql/html/bind-phone.html"); }

std::string Utilities::CancellationUrl() {
    auto game = PubInterfaceMgr::Instance()->GetPubInterface();
    bool test = game->IsInnerNet() || game->IsMiddleNet() || game->IsOutTest();
    return (test ? accountSettings->testSite : accountSettings->site) + "/bkt/cancel-cancellation.html";
}

std::optional<std::string> Utilities::GetServerTermsUrl() {
    return FindPage(&PublisherPages::terms, "获得服务政策失败");
}
std::optional<std::string> Utilities::GetPrivacyUrl() {
    return FindPage(&PublisherPages::privacy, "获得隐私政策失败");
}

std::optional<std::string> Utilities::GetMailLoginUrl(const std::string& mail) {
    auto parts = Engine::Split(mail, "@");
    const auto& pages = accountSettings->mailPages;
    auto page = pages.find(parts.size() > 1 ? Engine::ToLower(parts[1]) : "");
    return page == pages.end() ? std::nullopt : std::optional(page->second);
}

void Utilities::OpenServerPermissionCN() {
    Open("ServerPermissionUrl", QLConfig::ServerPermissionUrl, "/tarn/xieyi.html", &GetServerTermsUrl);
}
void Utilities::OpenPrivacyCN() {
    Open("PrivacyUrl", QLConfig::PrivacyUrl, "/tarn/privacy.html", &GetPrivacyUrl);
}

}  // namespace BKPublic::DaDed::Vessel
