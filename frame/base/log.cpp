/*
 * Passes the framework's messages to one shared helper, which decides where they go. Until
 * SetLogHelper has run, messages are dropped.
 */
#include "frame/base/log.h"

#include "engine/base/log.h"
#include "kit/foundation/log/xlog_logger.h"

namespace DAvevorizi {
namespace {

std::shared_ptr<Log::ILogHelper> s_LogHelper;

}  // namespace

void Log::SetLogHelper(std::shared_ptr<ILogHelper> logHelper) {
    using BKPublic::XLog::Logger;
    // The native log starts even when the helper is null.
    Logger::Initialize(true, "log", std::nullopt, true, nullptr);
    Logger::SetLevel(BKPublic::XLog::LogLevel::LevelInfo);
    s_LogHelper = std::move(logHelper);
}

void Log::Error(std::string_view format, const Engine::FormatArgument& argument) {
    // Without a helper the formatting is spared.
    if (s_LogHelper) Write(LogLevel::Error, Engine::Format(format, std::vector{argument}));
}

void Log::Write(LogLevel level, std::string_view message) {
    // The local copy keeps the helper alive through the call, even if it sets another one
    // meanwhile.
    if (auto helper = s_LogHelper) helper->Log(level, std::string(message));
}

void DefaultLogHelper::Log(LogLevel level, const std::string& message) {
    switch (level) {
        case LogLevel::Debug:
            // Debug goes out at the engine's info level, told apart by its grey colour.
            return Engine::Log::Info("<color=#888888>" + message + "</color>");
        case LogLevel::Info:
            return Engine::Log::Info(message);
        case LogLevel::Warning:
            return Engine::Log::Warning(message);
        case LogLevel::Error:
            return Engine::Log::Error(message);
        case LogLevel::Fatal:
            return;
    }
}

}  // namespace DAvevorizi
