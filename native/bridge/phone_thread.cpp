#include "native/bridge/phone_thread.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

#include "engine/base/log.h"

namespace Java {
namespace {

class Worker {
public:
    void Add(Engine::Delegate<void()> task) {
        std::lock_guard guard(lock_);
        tasks_.push_back(std::move(task));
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
            auto task = tasks_.front();
            guard.unlock();
            try {
                task();
            } catch (const std::exception& error) {
                Engine::Log::Exception(error);
            }
            task = nullptr;
            guard.lock();
            tasks_.pop_front();
            changed_.notify_all();
        }
    }

    std::mutex lock_;
    std::condition_variable_any changed_;
    std::deque<Engine::Delegate<void()>> tasks_;  // The first one is running.
    std::jthread thread_{[this](std::stop_token stop) { Work(stop); }};
};

Worker& TheWorker() {
    static Worker worker;
    return worker;
}

}  // namespace

void PhoneThread::Run(Engine::Delegate<void()> task) { TheWorker().Add(std::move(task)); }
void PhoneThread::Finish() { TheWorker().Finish(); }

}  // namespace Java
