#pragma once

#include <string>
#include <string_view>

namespace NativeLog {

enum class Compress { No, Yes };

// A log file is a row of blocks. Each stands for itself, so that a torn or damaged one costs only its own
// lines. An empty key leaves the text readable.
std::string PackBlock(std::string_view text, Compress compress, std::string_view key);

struct LogText {
    std::string text;
    std::size_t damagedBytes = 0;  // What could not be read; all of it with a wrong key.
};
LogText ReadBlocks(std::string_view file, std::string_view key);

}  // namespace NativeLog
