#pragma once

#include <mutex>
#include <string>

#include "engine/base/delegate.h"
#include "kit/foundation/mono_singleton.h"

// Brings a web page's message from the phone's thread to the main one. Each opening hears one message, the
// newest.
class JsData : public BKPublic::MonoSingleton<JsData> {
public:
    using Callback = Engine::Delegate<void(std::string msg)>;

    void InitJsCallback(const Callback& callback);
    static void Put(const std::string& msg);  // From any thread.
    static bool HasJsReturn();

    void OnFrame(float step) override;

private:
    static inline std::mutex lock;
    static inline std::string jsMsg;

    Callback onJsCallback;
    bool waiting = false;
};
