#pragma once

#include "engine/scene/component.h"

namespace BKPublic::Share {

// Tells when the player takes a picture of the screen with the phone's own keys.
class ScreenshotNotify {
public:
    using SNCallback = Engine::Delegate<void()>;
    static void SetCallback(const SNCallback& callback);  // The first one stays.
    static void AddScreenshotNotify();                    // The phone begins to tell.
};

// The phone sends its messages to the object of this name.
class ScreenshotNofityAndroid : public Engine::Component {
public:
    ScreenshotNotify::SNCallback callback;

    static void Operations(auto& list) { list("OnScreenshot", &ScreenshotNofityAndroid::OnScreenshot); }

private:
    void OnScreenshot(const std::string& /*message*/);
};

}  // namespace BKPublic::Share
