#pragma once

#include <chrono>
#include <future>

#include "engine/scene/routine.h"

namespace DAvevorizi {

// Work that would hold up a frame, on a thread of its own while a routine waits for it:
//
//     BackgroundWork save([&] { Engine::ReplaceFile(file, bytes); });
//     co_await save;
//     save.Check();
//
// Whoever lets it go waits for its end, so that it may use the routine's own variables.
class BackgroundWork : public Engine::Wait {
public:
    template <class Work>
    explicit BackgroundWork(Work work) : result_(std::async(std::launch::async, std::move(work))) {}

    bool Done() override { return result_.wait_for(std::chrono::seconds(0)) == std::future_status::ready; }
    void Check() { result_.get(); }  // Throws what the work threw.

private:
    std::future<void> result_;
};

}  // namespace DAvevorizi
