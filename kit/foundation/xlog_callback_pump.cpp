#include "kit/foundation/xlog_callback_pump.h"

#include <deque>
#include <mutex>

#include "engine/base/files.h"
#include "engine/scene/scene_object.h"
#include "kit/foundation/xlog_logger.h"
#include "native/log/xlog.h"

namespace BKPublic::XLog {
namespace {

constexpr const char* objectName = "PublicXLog";

class TextQueue {
public:
    void Add(const char* text) {
        std::lock_guard guard(lock_);
        texts_.emplace_back(text);
    }
    std::string Take() {  // Empty when there is none.
        std::lock_guard guard(lock_);
        if (texts_.empty()) return "";
        std::string first = std::move(texts_.front());
        texts_.pop_front();
        return first;
    }

private:
    std::mutex lock_;
    std::deque<std::string> texts_;
};

TextQueue debugTexts, createdFiles;
VesselDebugLogCallback onDebugText;
CreateXlogCallback onCreated;

}  // namespace

void CallbackPump::Initialize() {
    if (Engine::SceneObject::Find(objectName)) return;
    auto& object = Engine::SceneObject::Create(objectName);
    object.Add<CallbackPump>();
    object.KeepAcrossScenes();
}

void CallbackPump::SetVesselDebugLogToNativeHandler(VesselDebugLogCallback handler) {
    onDebugText = std::move(handler);
    RegisterDebugCallback([](const char* text) { debugTexts.Add(text); });
}

void CallbackPump::RegisterCreateXlogCallback(CreateXlogCallback callback) {
    onCreated = std::move(callback);
    ::RegisterCreateXlogCallback([](const char* path) { createdFiles.Add(path); });
}

void CallbackPump::OnFrame(float) {
    if (auto text = debugTexts.Take(); !text.empty() && onDebugText) onDebugText(text);
    if (auto path = createdFiles.Take(); !path.empty() && onCreated)
        onCreated(Engine::Path(path).filename().string());
}

void CallbackPump::OnPause(bool paused) {
    if (paused) Logger::Flush();
}
void CallbackPump::OnFocus(bool focused) {
    if (!focused) Logger::Flush();
}
void CallbackPump::OnQuit() { XLog_release(); }
void CallbackPump::OnDestroyed() { XLog_release(); }

}  // namespace BKPublic::XLog
