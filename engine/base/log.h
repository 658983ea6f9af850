#pragma once

#include <exception>
#include <string>
#include <string_view>

#include "engine/base/delegate.h"

namespace Engine {

enum class LogKind { Error, Assert, Warning, Info, Exception };

struct LogLine {
    LogKind kind;
    std::string text;
    std::string stack;  // Where it came from: a script's call stack, or empty.
};

using LogListener = Delegate<void(const LogLine&)>;

// The one log of the whole host. Any thread may write. A listener may log itself; its lines reach the console
// but no listener, so nothing goes round in circles.
class Log {
public:
    static void Info(std::string_view text);
    static void Warning(std::string_view text);
    static void Error(std::string_view text);
    static void Exception(const std::exception& error);
    static void Exception(std::exception_ptr error);
    static void Write(const LogLine& line);

    // Runs on the thread that logged.
    static void AddListener(const LogListener& listener);
    static void RemoveListener(const LogListener& listener);

    // Tests that provoke errors keep the terminal quiet.
    static void ShowOnConsole(bool show);
};

}  // namespace Engine
