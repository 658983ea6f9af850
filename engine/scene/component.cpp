/*
 * Carries a component through its life and runs its callbacks and routines. Refresh compares what
 * the switches say with what was last told, and calls only what changed. Starting and destroying
 * are merely queued here, in lists of the World.
 */
#include "engine/scene/component.h"

#include "engine/base/log.h"
#include "engine/scene/world.h"

namespace Engine {

template <class... Args>
void Component::Call(void (Component::*callback)(Args...), Args... args) {
    try {
        (this->*callback)(args...);
    } catch (...) {
        Log::Exception(std::current_exception());
    }
}
// The template's body is only in this file, so the forms needed elsewhere are made here.
template void Component::Call(void (Component::*)());
template void Component::Call(void (Component::*)(bool), bool);

Component::~Component() = default;

Transform& Component::Place() const { return owner_->transform; }

void Component::SetEnabled(bool enabled) {
    enabled_ = enabled;
    Refresh();
}

void Component::Refresh() {
    if (gone_ || !owner_->scene_) return;
    if (owner_->active_ && !created_) {
        // Set before the call, so that a Refresh from inside OnCreated doesn't create again.
        // Whether it runs is worked out afterwards, as OnCreated may have changed the switches.
        created_ = true;
        Call(&Component::OnCreated);
    }
    bool running = enabled_ && owner_->active_ && !gone_;
    if (running != running_) {
        running_ = running;
        World::Current().SwitchSteps(*this, running);
        // A component switched off and on before its start must not be queued twice.
        if (running && !started_ && !waitsForStart_) {
            waitsForStart_ = true;
            World::Current().waitForStart_.push_back(this);
        }
        Call(running ? &Component::OnEnabled : &Component::OnDisabled);
    }
    // Disabling just the component leaves its routines running; only an inactive object ends them.
    if (!owner_->active_) StopAllRoutines();
}

RoutineHandle Component::StartRoutine(Routine routine) {
    if (!owner_ || !owner_->active_ || gone_)
        throw Error("a routine needs an active object: " + (owner_ ? owner_->Name() : ""));
    return World::Current().routines_.Start(std::move(routine), *this);
}

void Component::StopAllRoutines() { RoutineRunner::StopAll(*this); }

RoutineHandle Component::Repeat(float first, float every, Delegate<void()> callback) {
    // The lambda captures nothing and takes its values as parameters, which a coroutine copies
    // into its own frame, so they outlive this call. With first 2 and every 5 it calls back after
    // about 2, 7 and 12 seconds.
    static constexpr auto run = [](float first, float every, Delegate<void()> callback) -> Routine {
        for (float pause = first;; pause = every) {
            co_await Seconds(pause);
            callback();
        }
    };
    return StartRoutine(run(first, every, std::move(callback)));
}

void Component::Destroy() {
    if (std::exchange(doomed_, true)) return;
    World::Current().doomedComponents_.emplace_back(this);
}

}  // namespace Engine
