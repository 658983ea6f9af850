#pragma once

#include <vector>

#include "engine/scene/routine.h"

namespace Engine {

class Component;

// A routine that a component started.
class RoutineTask : public Object {
private:
    friend class RoutineRunner;

    explicit RoutineTask(Routine::Handle root) : root_(root) {}
    ~RoutineTask() override { root_.destroy(); }

    Routine::Handle root_;
    Component* owner_ = nullptr;
    RoutineTask *previous_ = nullptr, *next_ = nullptr;  // The owner's other routines.
    RoutinePhase phase_ = RoutinePhase::Frame;
    std::size_t slot_ = 0;
    bool listed_ = false, stopped_ = false;
    int resumed_ = 0;  // How many routines it is starting right now, each inside the last.
};

// Resumes the routines of all components, phase by phase.
class RoutineRunner {
public:
    RoutineHandle Start(Routine routine, Component& owner);
    static void Stop(RoutineTask& task);
    static void StopAll(Component& owner);

    // What waits for "the next frame" since the last call may run from now on.
    void BeginFrame();
    void Run(RoutinePhase phase);

private:
    struct Slot {
        Routine::Handle leaf;  // The innermost routine that runs.
        Wait* wait = nullptr;
        RoutineTask* task = nullptr;
    };
    // Tasks in the order in which they came. A removed one leaves an empty place until the next frame.
    class Row {
    public:
        void Add(const Slot& slot);
        void Remove(RoutineTask& task);
        void Tidy();
        std::size_t Size() const { return leaves_.size(); }

        // All that a routine costs that only waits for its turn, so this lies side by side: its address, odd
        // while it waits for something else. An empty place has a routine that does nothing.
        std::uintptr_t Leaf(std::size_t at) const { return leaves_[at]; }
        Slot Get(std::size_t at) const;
        void Set(std::size_t at, const Slot& slot);
        RoutineTask* Task(std::size_t at) const { return rest_[at].task; }

    private:
        struct Rest {
            Wait* wait;
            RoutineTask* task;
        };
        std::vector<std::uintptr_t> leaves_;
        std::vector<Rest> rest_;
        std::size_t empty_ = 0;
    };
    struct Fresh {
        Ref<RoutineTask> task;
        Slot slot;
    };

    void RunRow(Row& row, RoutinePhase phase, std::size_t end);
    bool WaitIsOver(Row& row);
    void Settle(Slot slot);
    void Finish(RoutineTask& task);
    Row& RowOf(const RoutineTask& task) { return rows_[static_cast<int>(task.phase_)]; }
    RoutineTask* Current() const { return starting_ ? starting_ : running_ ? running_->Task(at_) : nullptr; }

    Row rows_[3];
    std::vector<Fresh> fresh_;

    // The task that runs right now: one that just starts, or the one at that place of a row.
    RoutineTask* starting_ = nullptr;
    Row* running_ = nullptr;
    std::size_t at_ = 0;
};

}  // namespace Engine
