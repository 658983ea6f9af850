#pragma once

#include <deque>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

#include "engine/base/clock.h"
#include "engine/base/log.h"

namespace DAvevorizi {

// A line of the log with the time at which it was written.
struct LogNode {
    Engine::Clock::Time LogTime = Engine::Clock::Now();
    Engine::LogKind LogType;  // An assert counts as an error.
    std::string LogMessage, StackTrack;

    explicit LogNode(const Engine::LogLine& line)
        : LogType(line.kind == Engine::LogKind::Assert ? Engine::LogKind::Error : line.kind),
          LogMessage(line.text),
          StackTrack(line.stack) {}
};

// Where lines of any thread wait for the main thread: the newest ones, in their order.
class ArrivedLines {
public:
    explicit ArrivedLines(std::size_t most) : most_(most) {}

    void Add(const Engine::LogLine& line) {
        LogNode node(line);
        std::lock_guard guard(access_);
        lines_.push_back(std::move(node));
        if (lines_.size() > most_) lines_.pop_front();
    }
    std::deque<LogNode> Take() {
        std::lock_guard guard(access_);
        return std::exchange(lines_, {});
    }

private:
    const std::size_t most_;
    std::mutex access_;
    std::deque<LogNode> lines_;
};

}  // namespace DAvevorizi
