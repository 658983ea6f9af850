#pragma once

#include <string>
#include <string_view>

#include "engine/base/log.h"
#include "engine/base/text.h"

namespace BKPublic {

// A message as it is or, with arguments, the text of the format "{0} of {1}".
std::string LogText(std::string_view msg, const auto&... args) {
    if constexpr (sizeof...(args) > 0)
        if (!msg.empty()) return Engine::Format(msg, args...);
    return std::string(msg);
}

enum class LogLevel { Error, Warning, Info };

// Bare lines for the engine log, without time and tag. A level below Error silences it.
class Log {
public:
    static inline LogLevel logLevel = LogLevel::Info;

    static void Info(std::string_view msg, const auto&... args) {
        if (logLevel >= LogLevel::Info) Engine::Log::Info(LogText(msg, args...));
    }
    static void Warning(std::string_view msg, const auto&... args) {
        if (logLevel >= LogLevel::Warning) Engine::Log::Warning(LogText(msg, args...));
    }
    static void Error(std::string_view msg, const auto&... args) {
        if (logLevel >= LogLevel::Error) Engine::Log::Error(LogText(msg, args...));
    }
    static void Exception(const std::exception& error) {
        if (logLevel >= LogLevel::Error) Engine::Log::Exception(error);
    }
    static void Assert(bool condition, std::string_view assertString = {}) {
        if (!condition) Error("assert failed! " + std::string(assertString));
    }
};

}  // namespace BKPublic
