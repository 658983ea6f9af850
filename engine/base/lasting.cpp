#include "engine/base/lasting.h"

#include <mutex>
#include <vector>

namespace Engine {
namespace {

std::mutex lock;
std::vector<void (*)()> ends;

void (*TakeNewest())() {
    std::lock_guard guard(lock);
    if (ends.empty()) return nullptr;
    auto newest = ends.back();
    ends.pop_back();
    return newest;
}

}  // namespace

void Lasting::Add(void (*end)()) {
    std::lock_guard guard(lock);
    ends.push_back(end);
}

void Lasting::EndAll() {
    while (auto end = TakeNewest()) end();
}

}  // namespace Engine
