/*
 * Runs jobs in order on a thread of its own: Add puts them in a queue under the lock, and Work
 * takes them out and runs them unlocked, so a job may add others.
 */
#include "engine/base/worker.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

namespace Engine {

class Worker::Queue {
public:
    ~Queue() {
        thread_.request_stop();
        thread_.join();
    }

    void Add(std::function<void()> job) {
        std::lock_guard guard(lock_);
        jobs_.push_back(std::move(job));
        added_.notify_one();
    }

private:
    void Work(const std::stop_token& stop) {
        std::unique_lock guard(lock_);
        // On a stop the wait still returns true if jobs are left, hence the second test.
        while (added_.wait(guard, stop, [&] { return !jobs_.empty(); }) && !stop.stop_requested()) {
            auto job = std::move(jobs_.front());
            jobs_.pop_front();
            guard.unlock();
            job();
            // Destroys what the job captured before the lock is taken again; a destructor there
            // might call Add.
            job = nullptr;
            guard.lock();
        }
    }

    std::mutex lock_;
    std::condition_variable_any added_;
    std::deque<std::function<void()>> jobs_;
    // Declared last, since the thread uses the members above as soon as it starts.
    std::jthread thread_{[this](const std::stop_token& stop) { Work(stop); }};
};

Worker::Worker() : queue_(std::make_unique<Queue>()) {}
Worker::~Worker() = default;
void Worker::Add(std::function<void()> job) { queue_->Add(std::move(job)); }

void Worker::Run(std::function<void()> job) {
    static Worker shared;
    shared.Add(std::move(job));
}

}  // namespace Engine
