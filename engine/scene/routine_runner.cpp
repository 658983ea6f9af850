/*
 * Drives coroutines by hand: each resume runs a task's innermost coroutine until it suspends, and
 * the shared RoutineSignal::last then tells why. Start runs a new routine at once and Run goes
 * through the row of one phase; Settle then follows nested routines in and out, or files the task
 * under the phase it waits for. A task new to a phase stays in fresh_ until BeginFrame, except at
 * the end of a frame, whose row it joins directly.
 */
#include "engine/scene/routine_runner.h"

#include "engine/base/log.h"
#include "engine/scene/component.h"
#include "engine/scene/world.h"

namespace Engine {

RoutineSignal RoutineSignal::last;

std::pmr::memory_resource& Routine::promise_type::Memory() {
#if __has_feature(address_sanitizer)  // Which sees misuse only in memory of its own.
    return *std::pmr::new_delete_resource();
#else
    // The pool takes no locks, so routines have to be made and destroyed on one thread.
    static std::pmr::unsynchronized_pool_resource memory;
    return memory;
#endif
}

void RoutineRunner::Row::Add(const Slot& slot) {
    slot.task->slot_ = leaves_.size();
    slot.task->listed_ = true;
    leaves_.emplace_back();
    rest_.emplace_back();
    Set(slot.task->slot_, slot);
}

// Overwrites the place instead of erasing it, so that the other tasks' slot numbers and a loop
// over this row stay right. Resuming the noop coroutine does nothing and leaves no signal.
void RoutineRunner::Row::Remove(RoutineTask& task) {
    static const auto nothing = reinterpret_cast<std::uintptr_t>(std::noop_coroutine().address());
    leaves_[task.slot_] = nothing;
    rest_[task.slot_] = {};
    task.listed_ = false;
    ++empty_;
}

RoutineRunner::Slot RoutineRunner::Row::Get(std::size_t at) const {
    // The lowest bit is free to mark a wait, since frames are allocated on 64-byte boundaries. It
    // must be cleared before the address is used.
    auto* leaf = reinterpret_cast<void*>(leaves_[at] & ~std::uintptr_t{1});
    return {Routine::Handle::from_address(leaf), rest_[at].wait, rest_[at].task};
}

void RoutineRunner::Row::Set(std::size_t at, const Slot& slot) {
    leaves_[at] = reinterpret_cast<std::uintptr_t>(slot.leaf.address()) | (slot.wait ? 1 : 0);
    rest_[at] = {slot.wait, slot.task};
}

void RoutineRunner::Row::Tidy() {
    // Of 10 places, 5 empty ones are tolerated and 6 are not. Closing the gaps renumbers the
    // tasks, so this must not happen while Run goes through the row.
    if (empty_ * 2 <= leaves_.size()) return;
    std::size_t kept = 0;
    for (std::size_t at = 0; at < leaves_.size(); ++at) {
        if (!rest_[at].task) continue;
        leaves_[kept] = leaves_[at];
        rest_[kept] = rest_[at];
        rest_[kept].task->slot_ = kept;
        ++kept;
    }
    leaves_.resize(kept);
    rest_.resize(kept);
    empty_ = 0;
}

RoutineHandle RoutineRunner::Start(Routine routine, Component& owner) {
    // The task owns the frame from here on, so the handle is taken out of the routine, whose
    // destructor would destroy it too.
    auto root = std::exchange(routine.handle_, {});
    auto* task = new RoutineTask(root);
    RoutineHandle handle{Ref<RoutineTask>(task)};
    task->owner_ = &owner;
    task->next_ = owner.routines_;
    if (task->next_) task->next_->previous_ = task;
    owner.routines_ = task;

    // This may happen while another routine runs, whose signal must not be lost.
    RoutineTask *outer = Current(), *outerStarting = std::exchange(starting_, task);
    RoutineSignal outerSignal = std::exchange(RoutineSignal::last, {});
    // The outer task is no longer Current now, though its code is still on the stack. This count
    // keeps Stop from destroying it.
    if (outer) ++outer->resumed_;
    root.resume();
    Settle({root, nullptr, task});
    if (outer) --outer->resumed_;
    starting_ = outerStarting;
    RoutineSignal::last = outerSignal;
    // Putting back the old signal would hide a stop that came during the start, so it is entered
    // again.
    if (outer && outer->stopped_) RoutineSignal::last.kind = RoutineSignal::Stopped;
    return handle;
}

void RoutineRunner::BeginFrame() {
    // A task that ended in the meantime has left an empty Ref and gets no place.
    for (Fresh& fresh : std::exchange(fresh_, {}))
        if (fresh.task) RowOf(*fresh.task).Add(fresh.slot);
    for (Row& row : rows_) row.Tidy();
}

void RoutineRunner::Run(RoutinePhase phase) {
    Row& row = rows_[static_cast<int>(phase)];
    running_ = &row;
    at_ = 0;
    // The end is fixed beforehand: what joins the row during the run has its turn in the next one.
    for (const std::size_t end = row.Size(); at_ < end;) {
        try {
            RunRow(row, phase, end);
        } catch (...) {  // Only a wait's own test throws here.
            Log::Exception(std::current_exception());
            Finish(*row.Task(at_));
            ++at_;
        }
    }
    running_ = nullptr;
}

// Kept lean: thousands of routines wait for the next frame, and this is all that each of them costs.
void RoutineRunner::RunRow(Row& row, RoutinePhase phase, std::size_t end) {
    const bool everySilenceCounts = phase != RoutinePhase::Frame;  // Silence means: the next frame.
    for (std::size_t at = at_; at < end; ++at) {
        // Set before anything is called, because Current looks here for the running task.
        at_ = at;
        std::uintptr_t leaf = row.Leaf(at);
        if (leaf & 1) [[unlikely]] {
            if (!WaitIsOver(row)) continue;
            // Read again, since WaitIsOver has cleared the mark in the row.
            leaf = row.Leaf(at);
        }
        std::coroutine_handle<>::from_address(reinterpret_cast<void*>(leaf)).resume();
        // A silent task in another phase has to move to the Frame row, so it is settled too. Empty
        // places are just as silent, but have no task.
        if (RoutineSignal::last.kind != RoutineSignal::None || (everySilenceCounts && row.Task(at)))
            Settle(row.Get(at));
    }
    at_ = end;
}

[[gnu::noinline]] bool RoutineRunner::WaitIsOver(Row& row) {
    Slot slot = row.Get(at_);
    bool done = slot.wait->Done();
    if (slot.task->stopped_) {  // The test itself stopped it.
        // Settle ends the task and also takes away the signal that Stop left, which would
        // otherwise be read as the next task's.
        Settle(slot);
        return false;
    }
    if (!done) return false;
    slot.wait = nullptr;
    row.Set(at_, slot);
    return true;
}

// Carries on through nested routines that begin or end, until the task waits or is over.
void RoutineRunner::Settle(Slot slot) {
    RoutineTask& task = *slot.task;
    for (;;) {
        RoutineSignal signal = std::exchange(RoutineSignal::last, {});
        if (task.stopped_) return Finish(task);
        if (signal.kind == RoutineSignal::Finished) {
            auto& done = slot.leaf.promise();
            // An error stays in the promise of a nested routine, and resuming the caller rethrows
            // it there. Only a root has no caller, so its error is logged.
            if (!done.caller) {
                if (done.error) Log::Exception(done.error);
                return Finish(task);
            }
            slot.leaf = done.caller;
        } else if (signal.kind == RoutineSignal::Nested) {
            slot.leaf = signal.nested;
        } else {
            slot.wait = signal.wait;
            if (task.listed_ && signal.phase == task.phase_) {
                RowOf(task).Set(task.slot_, slot);
                return;
            }
            // Must come before phase_ changes, since RowOf finds the row by it.
            if (task.listed_) RowOf(task).Remove(task);
            task.phase_ = signal.phase;
            if (task.phase_ == RoutinePhase::EndOfFrame)
                RowOf(task).Add(slot);  // Still in this frame.
            else
                fresh_.push_back({task, slot});
            return;
        }
        slot.leaf.resume();
    }
}

void RoutineRunner::Finish(RoutineTask& task) {
    if (task.listed_) RowOf(task).Remove(task);
    (task.previous_ ? task.previous_->next_ : task.owner_->routines_) = task.next_;
    if (task.next_) task.next_->previous_ = task.previous_;
    // The task is out of its row and its owner's list by now. Deleting it destroys the frame and
    // its locals, whose destructors may run code of their own.
    task.EmptyReferences();
    delete &task;
}

void RoutineRunner::Stop(RoutineTask& task) {
    RoutineRunner& runner = World::Current().routines_;
    // A suspended task ends within this call and releases its locals.
    if (&task != runner.Current() && !task.resumed_) return runner.Finish(task);
    // It runs right now and ends at its next co_await.
    task.stopped_ = true;
    // Waiting for the next frame sends no signal, so without this one RunRow would leave the
    // stopped task in its row.
    if (&task == runner.Current()) RoutineSignal::last.kind = RoutineSignal::Stopped;
}

void RoutineRunner::StopAll(Component& owner) {
    for (RoutineTask* task = owner.routines_; task;) {
        // Read first, since Stop may delete the task.
        RoutineTask* next = task->next_;
        Stop(*task);
        task = next;
    }
}

RoutineHandle::RoutineHandle(Ref<RoutineTask> task) : task_(std::move(task)) {}

void RoutineHandle::Stop() {
    if (task_) RoutineRunner::Stop(*task_);
}

// The end is fixed when the wait is made, not when it is first asked: made at 3, Seconds(1) is
// over from 4 on.
Seconds::Seconds(float seconds) : until_(World::Current().time.sinceStart + seconds) {}
bool Seconds::Done() { return World::Current().time.sinceStart >= until_; }
RealSeconds::RealSeconds(float seconds) : until_(World::Current().time.unscaledSinceStart + seconds) {}
bool RealSeconds::Done() { return World::Current().time.unscaledSinceStart >= until_; }

}  // namespace Engine
