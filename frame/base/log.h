#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/base/text.h"

namespace DAvevorizi {

enum class LogLevel { Debug, Info, Warning, Error, Fatal };

// The framework's log. Without a helper nothing is written.
class Log {
public:
    class ILogHelper {
    public:
        virtual ~ILogHelper() = default;
        virtual void Log(LogLevel level, const std::string& message) = 0;
    };

    // Starts the native log files as well.
    static void SetLogHelper(std::shared_ptr<ILogHelper> logHelper);

    static void Debug(std::string_view message) { Write(LogLevel::Debug, message); }
    static void Info(std::string_view message) { Write(LogLevel::Info, message); }
    static void Warning(std::string_view message) { Write(LogLevel::Warning, message); }
    static void Error(std::string_view message) { Write(LogLevel::Error, message); }
    static void Error(std::string_view format, const Engine::FormatArgument& argument);
    static void Fatal(std::string_view message) { Write(LogLevel::Fatal, message); }

private:
    static void Write(LogLevel level, std::string_view message);
};

// Writes to the engine's log; what is fatal is left to those who crash.
class DefaultLogHelper : public Log::ILogHelper {
public:
    void Log(LogLevel level, const std::string& message) override;
};

}  // namespace DAvevorizi
