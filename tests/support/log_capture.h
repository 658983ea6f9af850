/*
 * Listens to the engine's log from construction to destruction and stores each line under a lock.
 * Readers work on a copy, so lines may go on arriving while a test looks through them.
 */
#pragma once

#include <mutex>
#include <string>
#include <vector>

#include "engine/base/log.h"

// Collects what is logged while it lives and keeps the terminal quiet meanwhile.
class LogCapture {
public:
    LogCapture() : listener_(this, &LogCapture::Keep) {
        Engine::Log::ShowOnConsole(false);
        Engine::Log::AddListener(listener_);
    }
    ~LogCapture() {
        // Before the members go, since the listener calls Keep on this object.
        Engine::Log::RemoveListener(listener_);
        Engine::Log::ShowOnConsole(true);
    }

    std::vector<Engine::LogLine> Lines() const {
        std::lock_guard guard(lock_);
        return lines_;
    }
    std::vector<std::string> Texts() const {
        std::vector<std::string> texts;
        // Lines takes the lock itself; holding it here as well would lock the same mutex twice.
        for (const auto& line : Lines()) texts.push_back(line.text);
        return texts;
    }
    std::vector<std::string> Texts(Engine::LogKind kind) const {
        std::vector<std::string> texts;
        for (const auto& line : Lines())
            if (line.kind == kind) texts.push_back(line.text);
        return texts;
    }
    void Clear() {
        std::lock_guard guard(lock_);
        lines_.clear();
    }

private:
    void Keep(const Engine::LogLine& line) {
        std::lock_guard guard(lock_);
        lines_.push_back(line);
    }

    mutable std::mutex lock_;
    std::vector<Engine::LogLine> lines_;
    // Bound to this object, and declared last so that the lock and the list exist before it.
    Engine::LogListener listener_;
};
