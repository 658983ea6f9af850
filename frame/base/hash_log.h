#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/text.h"
#include "kit/foundation/log/xlog_logger.h"

namespace HashLog {

// Short records in the native log: a number that stands for a text, and its parameters.
class Logger {
public:
    static void WriteXlog(BKPublic::XLog::LogLevel level, std::uint16_t hashCode,
                          const std::vector<Engine::FormatArgument>& params);
    static std::string Record(std::uint16_t hashCode, const std::vector<Engine::FormatArgument>& params);

    // Appends the records of a readable log file to the file of that name with ".log" behind it.
    static void ReadXlog(const std::string& path);
};

}  // namespace HashLog
