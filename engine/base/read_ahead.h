#pragma once

#include <condition_variable>
#include <deque>
#include <mutex>
#include <optional>
#include <thread>
#include <vector>

#include "engine/base/log.h"

namespace Engine {

// Makes one piece after the other on a thread of its own, a few ahead of who takes them.
template <class Piece>
class ReadAhead {
public:
    // `next` fills the piece that it gets, and answers false once there are no more.
    ReadAhead(std::size_t ahead, auto next)
        : thread_([this, ahead, next = std::move(next)](const std::stop_token& stop) mutable {
              try {
                  for (Piece piece; !stop.stop_requested() && next(piece); piece = Used())
                      Add(std::move(piece), ahead, stop);
              } catch (...) {
                  Log::Exception(std::current_exception());
              }
              std::lock_guard guard(lock_);
              read_ = true;
              changed_.notify_all();
          }) {}

    bool Ready() const {  // A piece is there, or none will come any more.
        std::lock_guard guard(lock_);
        return !pieces_.empty() || read_;
    }
    void WaitUntilReady() {
        std::unique_lock guard(lock_);
        changed_.wait(guard, [this] { return !pieces_.empty() || read_; });
    }
    bool Over() const {  // All pieces were taken.
        std::lock_guard guard(lock_);
        return read_ && pieces_.empty();
    }

    // The next one, when it is there and wanted.
    std::optional<Piece> Take(auto wanted) {
        std::lock_guard guard(lock_);
        if (pieces_.empty() || !wanted(pieces_.front())) return std::nullopt;
        std::optional<Piece> piece = std::move(pieces_.front());
        pieces_.pop_front();
        changed_.notify_all();
        return piece;
    }
    std::optional<Piece> Take() {
        return Take([](const Piece&) { return true; });
    }
    // One that is done with, to be filled again: fresh memory for a large piece costs more than its content.
    void GiveBack(Piece piece) {
        std::lock_guard guard(lock_);
        used_.push_back(std::move(piece));
    }

private:
    Piece Used() {
        std::lock_guard guard(lock_);
        if (used_.empty()) return {};
        Piece piece = std::move(used_.back());
        used_.pop_back();
        return piece;
    }
    void Add(Piece piece, std::size_t ahead, const std::stop_token& stop) {
        std::unique_lock guard(lock_);
        changed_.wait(guard, stop, [&] { return pieces_.size() < ahead; });
        pieces_.push_back(std::move(piece));
        changed_.notify_all();
    }

    mutable std::mutex lock_;
    std::condition_variable_any changed_;
    std::deque<Piece> pieces_;
    std::vector<Piece> used_;
    bool read_ = false;
    std::jthread thread_;  // The last member, so that it ends before the others.
};

}  // namespace Engine
