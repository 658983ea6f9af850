/*
 * Gathers tasks from other threads under a lock and runs them batch by batch.
 */
#include "engine/base/main_thread.h"

#include <mutex>
#include <vector>

#include "engine/base/log.h"

namespace Engine {
namespace {

std::mutex postedLock;
std::vector<MainThreadTask> posted;

std::vector<MainThreadTask> TakePosted() {
    std::lock_guard guard(postedLock);
    // The whole list is swapped for an empty one, so tasks run without the lock and may post
    // without disturbing the loop.
    return std::exchange(posted, {});
}

}  // namespace

void MainThread::Post(MainThreadTask task) {
    std::lock_guard guard(postedLock);
    posted.push_back(std::move(task));
}

void MainThread::RunPosted() {
    for (const auto& task : TakePosted()) {
        try {
            task();
        } catch (...) {
            Log::Exception(std::current_exception());
        }
    }
}

void MainThread::Discard() { TakePosted(); }

}  // namespace Engine
