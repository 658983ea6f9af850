/*
 * Answers the game's calls to the Android activity, its view, the system version and the screen
 * brightness. Registering stores only functions; the values are worked out at the time of a call,
 * from the phone's profile, the screen and the application's folders.
 */
#include "engine/device/application.h"
#include "engine/device/device_facts.h"
#include "engine/device/screen.h"
#include "native/bridge/java.h"
#include "native/device/phone_profile.h"

namespace Java {

void RegisterActivity() {
    using Engine::Application;
    // The keyboard takes its height from the view below it.
    Register("android.graphics.Rect",
             {{"new", [] {
                   // The height is computed here, which is why getWindowVisibleDisplayFrame below
                   // can leave the rect it is given untouched. With a screen of 2000 and a
                   // keyboard of 800 it is 1200.
                   return Object("android.graphics.Rect",
                                 {{"height", [] { return Engine::Screen::Height() - phone->keyboard; }}});
               }}});
    Register("android.app.Activity",
             {
                 {"getExternalFilesDir",
                  [](const std::string& kind) {
                      std::string path = (Application::PersistentFolder() / kind).lexically_normal().string();
                      // An empty kind makes the joined path end in a slash, as "/data" and "" give
                      // "/data/"; callers get the folder without it.
                      if (path.ends_with('/')) path.pop_back();
                      return Object("java.io.File", {{"getAbsolutePath", [=] { return path; }}});
                  }},
                 {"getGameView",
                  [] {
                      return Object("android.view.View",
                                    {{"getWindowVisibleDisplayFrame", [](const Object& /*rect*/) {}}});
                  }},
                 {"getContentResolver", [] { return Object("android.content.ContentResolver", {}); }},
             });
    Register("android.os.Build$VERSION",
             {{"SDK_INT", [] { return Engine::DeviceFacts::Read().systemLevel; }}});
    Register("android.provider.Settings$System", {{"getInt", [](const Object&, const std::string& name) {
                                                       // Brightness is the one setting known here; another
                                                       // name throws instead of getting a made-up number.
                                                       if (name != "screen_brightness")
                                                           throw Engine::ArgumentError("no setting " + name);
                                                       return phone->brightness;
                                                   }}});
}

}  // namespace Java
