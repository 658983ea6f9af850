#pragma once

#include <deque>
#include <map>
#include <string>

#include "engine/base/delegate.h"
#include "kit/foundation/mono_singleton.h"

namespace BKPublic {

// Spreads work over frames: one task at a time, as soon as frames are short, and now and then when they stay
// long, also in a paused game. Tasks carry a flag, so that one can hear when the last of them has run; no
// flag means "default".
class TaskManager : public MonoSingleton<TaskManager> {
public:
    using FrameTask = Engine::Delegate<void(), struct FrameTaskName>;
    using TaskCallBack = Engine::Delegate<void(), struct TaskCallBackName>;

    // The pace is in seconds and holds for everything that waits: a task may run every `fps`, when a frame
    // takes at most half of `idleValue`, or after `idleValue` times `ratio` without such a frame.
    void PushTask(const FrameTask& taskFunc, const std::string& flag, float idleValue, float ratio,
                  float fps);
    void SetCallBack(const TaskCallBack& pFunc, const std::string& flag);
    void ClearTask(const std::string& flag);

    void OnFrame(float) override;

private:
    struct Task {
        std::string flag;
        FrameTask run;
    };
    void RunFirst();

    std::deque<Task> taskList;
    std::map<std::string, TaskCallBack> taskCallBackDict;
    float idleTime = 0, busyTime = 0, fpsTime = 0;
    float busyTimeCount = 0, fpsTimeCount = 0;
};

}  // namespace BKPublic
