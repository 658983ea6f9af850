#pragma once

#include <string>
#include <string_view>

#include "engine/base/vector.h"
#include "kit/foundation/log/log.h"

namespace BKPublic {

enum class LoggerLevel { Error, Warn, Info, Debug };

// The log of one kit module. `PubLog("qlpush").Info("{0} left", 3)` gives the engine log the line
// "[14:03:07:25][qlpush]3 left". Each operation takes a message and its arguments, and may take a colour for
// the line before them. A message without arguments keeps its braces. A level below Error silences the log.
class PubLog {
public:
    explicit PubLog(std::string tag = "") : m_sLogger(std::move(tag)) {}

    BKPublic::LoggerLevel LoggerLevel = BKPublic::LoggerLevel::Info;

    void Debug(const auto&... line) const {
        if (LoggerLevel >= BKPublic::LoggerLevel::Debug) Engine::Log::Info(Line(line...));
    }
    void Info(const auto&... line) const {
        if (LoggerLevel >= BKPublic::LoggerLevel::Info) Engine::Log::Info(Line(line...));
    }
    void Warning(const auto&... line) const {
        if (LoggerLevel >= BKPublic::LoggerLevel::Warn) Engine::Log::Warning(Line(line...));
    }
    void Error(const auto&... line) const {
        if (LoggerLevel >= BKPublic::LoggerLevel::Error) Engine::Log::Error(Line(line...));
    }
    void Exception(const std::exception& error) const {
        if (LoggerLevel >= BKPublic::LoggerLevel::Error) Engine::Log::Exception(error);
    }
    void Assert(bool condition, std::string_view assertString = {}) const {
        if (!condition && LoggerLevel >= BKPublic::LoggerLevel::Error)
            Engine::Log::Error("assert failed! " + std::string(assertString));
    }

    static std::string SetLogColor(std::string_view message, const Engine::Color& color);
    static std::string PrintStackTrace();  // The calls that led to the caller.

private:
    std::string Line(std::string_view msg, const auto&... args) const {
        return Stamp() + LogText(msg, args...);
    }
    std::string Line(const Engine::Color& color, std::string_view msg, const auto&... args) const {
        return SetLogColor(Line(msg, args...), color);
    }
    std::string Stamp() const;

    std::string m_sLogger;
};

}  // namespace BKPublic
