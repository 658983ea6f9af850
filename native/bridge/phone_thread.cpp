/*
 * Runs tasks on one background thread, out of a map sorted by the time each is due. Add puts a
 * task in and wakes the thread, which waits for the earliest, runs it without the lock and then
 * erases it. Finish waits on the same condition until the map is empty, delayed tasks included, so
 * a task must not call it.
 */
#include "native/bridge/phone_thread.h"

#include <chrono>
#include <condition_variable>
#include <map>
#include <mutex>
#include <thread>

#include "engine/base/log.h"

namespace Java {
namespace {

using std::chrono::steady_clock;

class Worker {
public:
    void Add(Engine::Delegate<void()> task, float secondsLater) {
        auto delay =
            std::chrono::duration_cast<steady_clock::duration>(std::chrono::duration<float>(secondsLater));
        std::lock_guard guard(lock_);
        // Tasks due at the same moment stay in the order they came.
        tasks_.emplace(steady_clock::now() + delay, std::move(task));
        changed_.notify_all();
    }
    void Finish() {
        std::unique_lock guard(lock_);
        changed_.wait(guard, [this] { return tasks_.empty(); });
    }

private:
    void Work(std::stop_token stop) {
        std::unique_lock guard(lock_);
        while (changed_.wait(guard, stop, [this] { return !tasks_.empty(); })) {
            auto next = tasks_.begin();
            // True when an earlier task has come in: while one due in 5 seconds is awaited, one
            // due in 1 second takes the front, and the loop starts over with it.
            bool sooner =
                changed_.wait_until(guard, stop, next->first, [&] { return tasks_.begin() != next; });
            if (stop.stop_requested()) return;
            if (sooner) continue;
            auto task = next->second;
            guard.unlock();
            try {
                task();
            } catch (const std::exception& error) {
                Engine::Log::Exception(error);
            }
            task = nullptr;
            guard.lock();
            // Erased only now, so that Finish can't return while the task still runs. Tasks added
            // meanwhile leave the iterator valid.
            tasks_.erase(next);
            changed_.notify_all();
        }
    }

    std::mutex lock_;
    std::condition_variable_any changed_;
    std::multimap<steady_clock::time_point, Engine::Delegate<void()>> tasks_;
    // Declared last: it starts when the other members exist, and is stopped and joined before they
    // go.
    std::jthread thread_{[this](std::stop_token stop) { Work(stop); }};
};

Worker& TheWorker() {
    static Worker worker;
    return worker;
}

}  // namespace

void PhoneThread::Run(Engine::Delegate<void()> task, float secondsLater) {
    TheWorker().Add(std::move(task), secondsLater);
}
void PhoneThread::Finish() { TheWorker().Finish(); }

}  // namespace Java
