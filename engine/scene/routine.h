#pragma once

#include <coroutine>
#include <exception>
#include <memory_resource>
#include <utility>

#include "engine/base/object.h"

namespace Engine {

// Anything that a routine can wait for: `co_await request;`. It is asked once a frame.
class Wait {
public:
    virtual ~Wait() = default;
    virtual bool Done() = 0;
};

enum class RoutinePhase { Frame, FixedStep, EndOfFrame };

// Long work that reads from top to bottom and pauses at every co_await. A component starts it and thereby
// owns it: the routine ends with the component, and abandoning it destroys its locals.
//
// Parameters are taken by value, and what may be destroyed meanwhile is held by Ref.
class [[nodiscard]] Routine {
public:
    struct promise_type;
    using Handle = std::coroutine_handle<promise_type>;

    Routine(Routine&& other) noexcept : handle_(std::exchange(other.handle_, {})) {}
    Routine& operator=(Routine&&) = delete;
    ~Routine() {
        if (handle_) handle_.destroy();
    }

    // Waiting for a nested routine runs it at once, and its error arrives at the co_await.
    bool await_ready() const { return false; }
    void await_suspend(Handle caller);
    void await_resume() const;

private:
    friend class RoutineRunner;
    explicit Routine(Handle handle) : handle_(handle) {}

    Handle handle_;
};

// What a routine tells the one who resumed it. Saying nothing means: until the next frame.
struct RoutineSignal {
    enum Kind : unsigned char { None, Finished, Nested, Waiting, Stopped };
    Kind kind = None;
    RoutinePhase phase = RoutinePhase::Frame;
    Wait* wait = nullptr;
    Routine::Handle nested;

    static RoutineSignal last;
};

struct Routine::promise_type {
    Handle caller;
    std::exception_ptr error;

    // Side by side, so that thousands of idle routines come quickly to hand.
    void* operator new(std::size_t size) { return Memory().allocate(size, 64); }
    void operator delete(void* frame, std::size_t size) { Memory().deallocate(frame, size, 64); }
    static std::pmr::memory_resource& Memory();

    Routine get_return_object() { return Routine(Handle::from_promise(*this)); }
    std::suspend_always initial_suspend() noexcept { return {}; }
    std::suspend_always final_suspend() noexcept {
        RoutineSignal::last.kind = RoutineSignal::Finished;
        return {};
    }
    void return_void() {}
    void unhandled_exception() { error = std::current_exception(); }
};

inline void Routine::await_suspend(Handle caller) {
    handle_.promise().caller = caller;
    RoutineSignal::last = {.kind = RoutineSignal::Nested, .nested = handle_};
}
inline void Routine::await_resume() const {
    if (handle_.promise().error) std::rethrow_exception(handle_.promise().error);
}

struct WaitAwaiter {
    Wait* wait;
    RoutinePhase phase = RoutinePhase::Frame;
    bool await_ready() const { return false; }
    void await_suspend(Routine::Handle) {
        RoutineSignal::last = {.kind = RoutineSignal::Waiting, .phase = phase, .wait = wait};
    }
    void await_resume() const {}
};
inline WaitAwaiter operator co_await(Wait& wait) { return {&wait}; }
inline WaitAwaiter operator co_await(Wait&& wait) { return {&wait}; }

struct NextFrame {
    bool await_ready() const { return false; }
    void await_suspend(Routine::Handle) const {}
    void await_resume() const {}
};
inline WaitAwaiter EndOfFrame() { return {nullptr, RoutinePhase::EndOfFrame}; }
inline WaitAwaiter FixedStep() { return {nullptr, RoutinePhase::FixedStep}; }

// Game time, which follows the time scale.
class Seconds : public Wait {
public:
    explicit Seconds(float seconds);
    bool Done() override;

private:
    double until_;
};

class RealSeconds : public Wait {
public:
    explicit RealSeconds(float seconds);
    bool Done() override;

private:
    double until_;
};

template <class Test>
class Until : public Wait {
public:
    explicit Until(Test test) : test_(std::move(test)) {}
    bool Done() override { return test_(); }

private:
    Test test_;
};

class RoutineTask;

// A started routine, for those who want to stop it or wait for its end.
class RoutineHandle : public Wait {
public:
    RoutineHandle() = default;
    explicit RoutineHandle(Ref<RoutineTask> task);
    bool Running() const { return static_cast<bool>(task_); }
    void Stop();
    bool Done() override { return !Running(); }

private:
    Ref<RoutineTask> task_;
};

}  // namespace Engine
