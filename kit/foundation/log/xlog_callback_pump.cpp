#include "kit/foundation/log/xlog_callback_pump.h"

#include "engine/base/files.h"
#include "engine/scene/scene_object.h"
#include "kit/foundation/hand_off.h"
#include "kit/foundation/log/xlog_logger.h"
#include "native/log/xlog.h"

namespace BKPublic::XLog {
namespace {

constexpr const char* objectName = "PublicXLog";

HandOff<std::string> debugTexts, createdFiles;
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
    if (auto text = debugTexts.Take(); text && onDebugText) onDebugText(*text);
    if (auto path = createdFiles.Take(); path && onCreated)
        onCreated(Engine::Path(*path).filename().string());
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
