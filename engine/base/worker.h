#pragma once

#include <functional>
#include <memory>

namespace Engine {

// A thread for work that would hold up a frame. Jobs run one after the other and touch nothing that belongs
// to the game; each hands over its result through MainThread::Post.
class Worker {
public:
    Worker();   // For jobs that may take long, such as talking to a server; they'd keep others waiting.
    ~Worker();  // Waits for the job that runs. What comes after it is left undone.

    void Add(std::function<void()> job);

    static void Run(std::function<void()> job);  // On the one that all share.

private:
    class Queue;
    std::unique_ptr<Queue> queue_;
};

}  // namespace Engine
