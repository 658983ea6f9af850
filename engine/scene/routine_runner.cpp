#include "engine/scene/routine_runner.h"

#include "engine/base/log.h"
#include "engine/scene/component.h"
#include "engine/scene/world.h"

namespace Engine {

RoutineSignal RoutineSignal::last;

void RoutineRunner::Row::Add(const Slot& slot) {
    slot.task->slot_ = slots.size();
    slot.task->listed_ = true;
    slots.push_back(slot);
}

void RoutineRunner::Row::Remove(RoutineTask& task) {
    slots[task.slot_] = {};
    task.listed_ = false;
    ++empty;
}

void RoutineRunner::Row::Tidy() {
    if (empty * 2 <= slots.size()) return;
    std::erase_if(slots, [](const Slot& slot) { return !slot.leaf; });
    for (std::size_t i = 0; i < slots.size(); ++i) slots[i].task->slot_ = i;
    empty = 0;
}

RoutineHandle RoutineRunner::Start(Routine routine, Component& owner) {
    auto root = std::exchange(routine.handle_, {});
    auto* task = new RoutineTask(root);
    RoutineHandle handle{Ref<RoutineTask>(task)};
    task->owner_ = &owner;
    task->next_ = owner.routines_;
    if (task->next_) task->next_->previous_ = task;
    owner.routines_ = task;

    // This may happen while another routine runs, whose signal must not be lost.
    RoutineTask* outer = std::exchange(current_, task);
    RoutineSignal outerSignal = std::exchange(RoutineSignal::last, {});
    if (outer) ++outer->resumed_;
    root.resume();
    Settle({root, nullptr, task});
    if (outer) --outer->resumed_;
    current_ = outer;
    RoutineSignal::last = outerSignal;
    if (outer && outer->stopped_) RoutineSignal::last.kind = RoutineSignal::Stopped;
    return handle;
}

void RoutineRunner::BeginFrame() {
    for (Fresh& fresh : std::exchange(fresh_, {}))
        if (fresh.task) RowOf(*fresh.task).Add(fresh.slot);
    for (Row& row : rows_) row.Tidy();
}

void RoutineRunner::Run(RoutinePhase phase) {
    Row& row = rows_[static_cast<int>(phase)];
    const std::size_t end = row.slots.size();
    for (std::size_t from = 0; from < end;) {
        try {
            RunRow(row, phase, from, end);
            break;
        } catch (...) {  // Only a wait's own test throws here.
            Log::Exception(std::current_exception());
            from = current_->slot_ + 1;
            Finish(*current_);
        }
    }
    current_ = nullptr;
}

// Kept lean: thousands of routines wait for the next frame, and this is all that each of them costs.
void RoutineRunner::RunRow(Row& row, RoutinePhase phase, std::size_t from, std::size_t end) {
    const bool everySilenceCounts = phase != RoutinePhase::Frame;  // Silence means: the next frame.
    for (std::size_t at = from; at < end; ++at) {
        const Slot& slot = row.slots[at];
        const Routine::Handle leaf = slot.leaf;
        if (!leaf) continue;
        current_ = slot.task;
        if (slot.wait && !WaitIsOver(row, at)) continue;
        leaf.resume();
        if (RoutineSignal::last.kind != RoutineSignal::None || everySilenceCounts) Settle(row.slots[at]);
    }
}

[[gnu::noinline]] bool RoutineRunner::WaitIsOver(Row& row, std::size_t at) {
    bool done = row.slots[at].wait->Done();
    if (current_->stopped_) {  // The test itself stopped it.
        Settle(row.slots[at]);
        return false;
    }
    if (done) row.slots[at].wait = nullptr;
    return done;
}

// Carries on through nested routines that begin or end, until the task waits or is over.
void RoutineRunner::Settle(Slot slot) {
    RoutineTask& task = *slot.task;
    for (;;) {
        RoutineSignal signal = std::exchange(RoutineSignal::last, {});
        if (task.stopped_) return Finish(task);
        if (signal.kind == RoutineSignal::Finished) {
            auto& done = slot.leaf.promise();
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
                RowOf(task).slots[task.slot_] = slot;
                return;
            }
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
    task.EmptyReferences();
    delete &task;
}

void RoutineRunner::Stop(RoutineTask& task) {
    RoutineRunner& runner = World::Current().routines_;
    if (&task != runner.current_ && !task.resumed_) return runner.Finish(task);
    // It runs right now and ends at its next co_await.
    task.stopped_ = true;
    if (&task == runner.current_) RoutineSignal::last.kind = RoutineSignal::Stopped;
}

void RoutineRunner::StopAll(Component& owner) {
    for (RoutineTask* task = owner.routines_; task;) {
        RoutineTask* next = task->next_;
        Stop(*task);
        task = next;
    }
}

RoutineHandle::RoutineHandle(Ref<RoutineTask> task) : task_(std::move(task)) {}

void RoutineHandle::Stop() {
    if (task_) RoutineRunner::Stop(*task_);
}

Seconds::Seconds(float seconds) : until_(World::Current().time.sinceStart + seconds) {}
bool Seconds::Done() { return World::Current().time.sinceStart >= until_; }
RealSeconds::RealSeconds(float seconds) : until_(World::Current().time.unscaledSinceStart + seconds) {}
bool RealSeconds::Done() { return World::Current().time.unscaledSinceStart >= until_; }

}  // namespace Engine
