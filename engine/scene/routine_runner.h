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
    // What a resume needs lies side by side, so that thousands of idle routines cost next to nothing.
    struct Slot {
        Routine::Handle leaf;  // The innermost routine that runs; none in an empty slot.
        Wait* wait = nullptr;
        RoutineTask* task = nullptr;
    };
    struct Row {
        std::vector<Slot> slots;
        std::size_t empty = 0;
        void Add(const Slot& slot);
        void Remove(RoutineTask& task);
        void Tidy();
    };
    struct Fresh {
        Ref<RoutineTask> task;
        Slot slot;
    };

    void RunRow(Row& row, RoutinePhase phase, std::size_t from, std::size_t end);
    bool WaitIsOver(Row& row, std::size_t at);
    void Settle(Slot slot);
    void Finish(RoutineTask& task);
    Row& RowOf(const RoutineTask& task) { return rows_[static_cast<int>(task.phase_)]; }

    Row rows_[3];
    std::vector<Fresh> fresh_;
    static inline RoutineTask* current_ = nullptr;  // The one that runs right now.
};

}  // namespace Engine
