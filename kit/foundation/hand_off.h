#pragma once

#include <deque>
#include <mutex>
#include <optional>

namespace BKPublic {

// What other threads leave for the main thread, which takes one item a frame.
template <class T>
class HandOff {
public:
    void Add(T item) {
        std::lock_guard guard(lock_);
        items_.push_back(std::move(item));
    }
    std::optional<T> Take() {
        std::lock_guard guard(lock_);
        if (items_.empty()) return std::nullopt;
        std::optional<T> first = std::move(items_.front());
        items_.pop_front();
        return first;
    }

private:
    std::mutex lock_;
    std::deque<T> items_;
};

}  // namespace BKPublic
