/*
 * Asks the phone's Java helpers to open an address in a particular app, and falls back to the
 * system's way as soon as one of them answers false.
 */
#include "kit/social/links/app_links.h"

#include "engine/device/application.h"
#include "kit/foundation/pub_core.h"
#include "kit/social/links/link_settings.h"
#include "native/bridge/java.h"

namespace BKPublic {

const Engine::SettingsGroup<Links> links("links");

namespace {

constexpr auto groupHelper = "com.brasko.facebookdiscussgroup.FacebookDiscussGroupHelper";
constexpr auto storeHelper = "com.brasko.googleplayevaluation.GoogleplayEvaluationHelper";

// Off Android the answer is false without a call into Java, which sends each opener to its
// fallback.
bool OnPhone(const char* helper, const char* question, const auto&... values) {
    return PubCore::Instance()->IsAndroid() && Java::CallStatic<bool>(helper, question, values...);
}

}  // namespace

bool AppLinks::HasFacebook() { return OnPhone(groupHelper, "HasInstalledFacebook"); }

void AppLinks::OpenWithFacebook(Text url) {
    if (!HasFacebook() || !OnPhone(groupHelper, "OpenUrlByFacebook", url)) Engine::Application::OpenUrl(url);
}
void AppLinks::OpenWithStore(Text url) {
    if (!OnPhone(storeHelper, "HasInstalledGoogleplay") || !OnPhone(storeHelper, "OpenUrlByGoogleplay", url))
        Engine::Application::OpenUrl(url);
}
void AppLinks::OpenWithApplication(Text url, Text package) {
    if (!OnPhone(groupHelper, "HasInstalledApplication", package) ||
        !OnPhone(groupHelper, "OpenURLByApplication", url, package))
        Engine::Application::OpenUrl(url);
}

// The setting must hold no query of its own, since "?id=" is appended to it.
std::string AppLinks::StorePage() { return links->storePage + "?id=" + Engine::Application::Identifier(); }

}  // namespace BKPublic
