#pragma once

#include <atomic>
#include <cstdint>
#include <memory>

namespace Engine {

// Numbers questions of which each takes the place of the one before. A late answer to an earlier one would
// find somebody who has moved on, so it is dropped:
//
//     Ask(zone.Only([](const Zone& answer) { Enter(answer); }));
class LastQuestion {
public:
    using Number = std::intptr_t;

    LastQuestion() = default;
    LastQuestion(const LastQuestion&) = delete;

    Number Ask() { return ++*last_; }
    bool Is(Number number) const { return number == *last_; }  // From any thread.

    auto Only(auto callback) {
        return [callback = std::move(callback), last = last_, number = Ask()](auto&&... answer) {
            if (number == *last) callback(std::forward<decltype(answer)>(answer)...);
        };
    }

private:
    std::shared_ptr<std::atomic<Number>> last_ = std::make_shared<std::atomic<Number>>(0);
};

}  // namespace Engine
