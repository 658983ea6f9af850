#pragma once

#include <chrono>
#include <future>

#include "engine/scene/routine.h"

namespace DAvevorizi {

// Runs what would hold up a frame on a thread of its own while a routine waits for it. Its error arrives at
// the co_await:
//
//     co_await InBackground([&] { Engine::ReplaceFile(file, bytes); });
//
// Abandoning the routine waits for the work's end, so that it may use the routine's own variables.
template <class Work>
Engine::Routine InBackground(Work work) {
    auto result = std::async(std::launch::async, std::move(work));
    co_await Engine::Until(
        [&] { return result.wait_for(std::chrono::seconds(0)) == std::future_status::ready; });
    result.get();
}

}  // namespace DAvevorizi
