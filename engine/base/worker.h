#pragma once

#include <functional>

namespace Engine {

// A thread for work that would hold up a frame. Jobs run one after the other and touch nothing that belongs
// to the game; each hands over its result through MainThread::Post.
class Worker {
public:
    static void Run(std::function<void()> job);
};

}  // namespace Engine
