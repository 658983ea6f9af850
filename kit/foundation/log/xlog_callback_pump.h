#pragma once

#include <string>

#include "engine/scene/component.h"

namespace BKPublic::XLog {

using CreateXlogCallback = Engine::Delegate<void(const std::string& fileName), struct CreateXlogCallbackName>;
using VesselDebugLogCallback =
    Engine::Delegate<void(const std::string& text), struct VesselDebugLogCallbackName>;

// Brings what the native log tells from its own threads to the main thread, one text of each kind a frame,
// and writes out or closes the log when the app pauses or ends.
class CallbackPump : public Engine::Component {
public:
    static void Initialize();

    // What the native log has to say of its own work.
    static void SetVesselDebugLogToNativeHandler(VesselDebugLogCallback handler);
    // The name of each file it creates, without folders. Nothing may be given.
    static void RegisterCreateXlogCallback(CreateXlogCallback callback);

    void OnFrame(float step) override;
    void OnPause(bool paused) override;
    void OnFocus(bool focused) override;
    void OnQuit() override;
    void OnDestroyed() override;
};

}  // namespace BKPublic::XLog
