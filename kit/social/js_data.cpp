/*
 * Passes text from Put to the callback in OnFrame through one locked slot; an empty slot means
 * that nothing has come.
 */
#include "kit/social/js_data.h"

#include <utility>

void JsData::InitJsCallback(const Callback& callback) {
    onJsCallback = callback;
    waiting = true;
}

void JsData::Put(const std::string& msg) {
    std::lock_guard guard(lock);
    jsMsg = msg;
}

bool JsData::HasJsReturn() {
    std::lock_guard guard(lock);
    return !jsMsg.empty();
}

void JsData::OnFrame(float /*step*/) {
    if (!waiting || !HasJsReturn()) return;
    waiting = false;
    std::string message;
    {
        std::lock_guard guard(lock);
        message = std::exchange(jsMsg, "");
    }
    // The callback is taken out before it runs, so it may call InitJsCallback itself.
    if (auto callback = std::exchange(onJsCallback, nullptr)) callback(message == "null" ? "" : message);
}
