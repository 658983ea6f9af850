/*
 * Sends a log line to stderr, if the console is on, and then to the listeners, on the calling
 * thread. The calls for texts and exceptions build a LogLine and hand it to Write. The list of
 * listeners is shared under a lock, while a flag for each thread marks that a listener is running
 * there.
 */
#include "engine/base/log.h"

#include <atomic>
#include <cstdio>
#include <mutex>

namespace Engine {
namespace {

std::mutex listenersLock;
LogListener listeners;
std::atomic<bool> showOnConsole = true;
thread_local bool insideListener = false;

const char* Prefix(LogKind kind) {
    switch (kind) {
        case LogKind::Error:
            return "error: ";
        case LogKind::Assert:
            return "assert: ";
        case LogKind::Warning:
            return "warning: ";
        case LogKind::Exception:
            return "exception: ";
        case LogKind::Info:
            break;
    }
    return "";
}

// Consoles of the game's editor show colours by tags; here they would only be in the way.
std::string WithoutColours(std::string text) {
    for (const char* tag : {"<color=", "</color>"})
        for (std::size_t start = 0; (start = text.find(tag, start)) != std::string::npos;) {
            // The search goes on from where the tag was cut out, so "<color=red>hi</color>"
            // becomes "hi". A tag without its ">" stays in the text.
            std::size_t end = text.find('>', start);
            if (end == std::string::npos) break;
            text.erase(start, end + 1 - start);
        }
    return text;
}

}  // namespace

void Log::Exception(const std::exception& error) {
    // Only the engine's own errors carry a stack; for others it stays empty.
    auto* ours = dynamic_cast<const Engine::Error*>(&error);
    Write({LogKind::Exception, error.what(), ours ? ours->Stack() : ""});
}

void Log::Exception(std::exception_ptr error) {
    try {
        // An exception_ptr can't be looked into directly, so it is thrown again to learn its type.
        std::rethrow_exception(error);
    } catch (const std::exception& known) {
        Exception(known);
    } catch (...) {
        Write({LogKind::Exception, "unknown error", {}});
    }
}

void Log::Info(std::string_view text) { Write({LogKind::Info, std::string(text), {}}); }
void Log::Warning(std::string_view text) { Write({LogKind::Warning, std::string(text), {}}); }
void Log::Error(std::string_view text) { Write({LogKind::Error, std::string(text), {}}); }

void Log::Write(const LogLine& line) {
    if (showOnConsole) {
        std::string text = Prefix(line.kind) + WithoutColours(line.text) + '\n' + line.stack +
                           (line.stack.empty() ? "" : "\n");
        std::fwrite(text.data(), 1, text.size(), stderr);
    }
    if (insideListener) return;
    LogListener current;
    {
        std::lock_guard guard(listenersLock);
        // The call works on a copy made under the lock, so a listener may add or remove listeners
        // without a deadlock.
        current = listeners;
    }
    if (!current) return;
    insideListener = true;
    try {
        current(line);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "a log listener failed: %s\n", error.what());
    }
    insideListener = false;
}

void Log::AddListener(const LogListener& listener) {
    std::lock_guard guard(listenersLock);
    listeners += listener;
}

void Log::RemoveListener(const LogListener& listener) {
    std::lock_guard guard(listenersLock);
    listeners -= listener;
}

void Log::ShowOnConsole(bool show) { showOnConsole = show; }

}  // namespace Engine
