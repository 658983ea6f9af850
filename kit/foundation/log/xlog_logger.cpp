#include "kit/foundation/log/xlog_logger.h"

#include <atomic>

#include "engine/base/log.h"
#include "engine/device/application.h"
#include "native/log/xlog.h"

namespace BKPublic::XLog {
namespace {

using Engine::Application;
using Engine::LogKind;

// Marks what an editor's console shows of our own lines, so that they aren't written a second time.
constexpr std::string_view echoMark = "[XLOG]";

std::atomic<bool> initialized = false;
bool listening = false;

std::string DefaultFolder() {
    using enum Engine::Platform;
    auto platform = Application::Platform();
    if (platform == WindowsPlayer || platform == WindowsEditor || platform == MacOS) return "./logfile";
    return Application::PersistentFolder().string() + "/logfile/";
}

LogLevel LevelOf(LogKind kind) {
    switch (kind) {
        case LogKind::Error:
        case LogKind::Assert:
        case LogKind::Exception:
            return LogLevel::LevelError;
        case LogKind::Warning:
            return LogLevel::LevelWarn;
        case LogKind::Info:
            break;
    }
    return LogLevel::LevelInfo;
}

void Write(LogLevel level, const std::string& text) { XLog_Write(static_cast<int>(level), text.c_str()); }

void OnEngineLog(const Engine::LogLine& line) {
    if (line.text.starts_with(echoMark) && Application::IsEditor()) return;
    Write(LevelOf(line.kind), line.text + '\n' + line.stack + (line.stack.empty() ? "" : "\n"));
}

void ShowInEditor(LogLevel level, const std::string& text) {
    if (level == LogLevel::LevelNone) return;
    auto kind = level >= LogLevel::LevelError  ? LogKind::Error
                : level == LogLevel::LevelWarn ? LogKind::Warning
                                               : LogKind::Info;
    Engine::Log::Write({kind, std::string(echoMark) + text, {}});
}

}  // namespace

void Logger::Initialize(bool isCrypt, const std::string& namePrefix,
                        const std::optional<std::string>& savePath, bool asyncMode,
                        CreateXlogCallback onCreateXlog) {
    if (initialized.exchange(true)) return;
    CallbackPump::Initialize();
    CallbackPump::RegisterCreateXlogCallback(std::move(onCreateXlog));
    ListenVesselDebug(true);
    auto start = asyncMode ? XLog_initialization : XLog_initialization_sync;
    start((savePath ? *savePath : DefaultFolder()).c_str(), namePrefix.c_str(), isCrypt, isCrypt);
}

void Logger::Log(LogLevel level, const std::optional<std::string>& text) {
    if (!initialized) return;
    std::string shown = text.value_or("Null");
    if (Application::IsEditor()) ShowInEditor(level, shown);
    Write(level, shown + '\n');
}

void Logger::SetLevel(LogLevel level) { XLog_SetLevel(static_cast<int>(level)); }

void Logger::Flush() {
    if (initialized) XLog_appender_flush_sync();
}

void Logger::ListenVesselDebug(bool listen) {
    if (!initialized || listen == listening) return;
    listening = listen;
    if (listen)
        Engine::Log::AddListener(&OnEngineLog);
    else
        Engine::Log::RemoveListener(&OnEngineLog);
}

}  // namespace BKPublic::XLog
