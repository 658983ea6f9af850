#include "engine/device/application.h"
#include "engine/device/system_prompt.h"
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

// What the phone starts an app with; missing for one that isn't there.
Object LaunchIntent(const std::string& package) {
    return HasApp(package) ? Object("android.content.Intent", {{"getPackage", [=] { return package; }}})
                           : Object();
}

// The player sees which app has come to the front, and returns from it.
void StartActivity(const Object& intent) {
    Engine::SystemPrompt::Show({intent.Call<std::string>("getPackage"), "", {{"Back", nullptr}}});
}

}  // namespace

void RegisterAppLinks() {
    Register("android.app.Activity", {{"getPackageManager",
                                       [] {
                                           return Object("android.content.pm.PackageManager",
                                                         {{"getLaunchIntentForPackage", &LaunchIntent}});
                                       }},
                                      {"startActivity", &StartActivity}});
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
