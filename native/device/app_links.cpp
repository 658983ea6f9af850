#include "engine/device/application.h"
#include "native/bridge/java.h"
#include "native/device/phone_profile.h"

namespace Java {
namespace {

constexpr auto facebook = "com.facebook", store = "com.googleplay";

bool HasApp(const std::string& package) { return std::ranges::count(phone->apps, package) > 0; }

// An app that is there shows the page in the desktop's browser.
bool OpenIn(const std::string& package, const std::string& url) {
    if (HasApp(package)) Engine::Application::OpenUrl(url);
    return HasApp(package);
}

}  // namespace

void RegisterAppLinks() {
    Register("com.brasko.facebookdiscussgroup.FacebookDiscussGroupHelper",
             {{"HasInstalledFacebook", [] { return HasApp(facebook); }},
              {"OpenUrlByFacebook", [](const std::string& url) { return OpenIn(facebook, url); }},
              {"HasInstalledApplication", &HasApp},
              {"OpenURLByApplication",
               [](const std::string& url, const std::string& package) { return OpenIn(package, url); }}});
    Register("com.brasko.googleplayevaluation.GoogleplayEvaluationHelper",
             {{"HasInstalledGoogleplay", [] { return HasApp(store); }},
              {"OpenUrlByGoogleplay", [](const std::string& url) { return OpenIn(store, url); }}});
}

}  // namespace Java
