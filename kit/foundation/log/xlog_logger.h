#pragma once

#include <optional>
#include <string>

#include "kit/foundation/log/xlog_callback_pump.h"

namespace BKPublic::XLog {

enum class LogLevel { LevelAll, LevelDebug, LevelInfo, LevelWarn, LevelError, LevelFatal, LevelNone };

// Sends every line of the engine's log to the native log files, and lines of its own.
class Logger {
public:
    // Only the first call counts. Without a path the files go to the folder "logfile".
    static void Initialize(bool isCrypt, const std::string& namePrefix,
                           const std::optional<std::string>& savePath, bool asyncMode,
                           CreateXlogCallback onCreateXlog);

    // From any thread; nothing before Initialize. A missing text reads "Null".
    static void Log(LogLevel level, const std::optional<std::string>& text);
    static void LogW(const std::optional<std::string>& text) { Log(LogLevel::LevelWarn, text); }

    static void SetLevel(LogLevel level);
    static void Flush();
    static void ListenVesselDebug(bool listen);
};

}  // namespace BKPublic::XLog
