/*
 * Keeps a locked stack of end functions. EndAll runs each one after the lock is released, so an
 * end function may itself call Add.
 */
#include "engine/base/lasting.h"

#include <mutex>
#include <vector>

namespace Engine {
namespace {

std::mutex endsLock;
std::vector<void (*)()> ends;

void (*TakeNewest())() {
    std::lock_guard guard(endsLock);
    if (ends.empty()) return nullptr;
    auto newest = ends.back();
    ends.pop_back();
    return newest;
}

}  // namespace

void Lasting::Add(void (*end)()) {
    std::lock_guard guard(endsLock);
    ends.push_back(end);
}

void Lasting::EndAll() {
    while (auto end = TakeNewest()) end();
}

}  // namespace Engine
