#include "kit/foundation/time/task_manager.h"

#include <algorithm>

#include "kit/foundation/log/pub_log.h"

namespace BKPublic {
namespace {

const PubLog taskLog("baselogic");

std::string FlagOf(const std::string& flag) { return flag.empty() ? "default" : flag; }

}  // namespace

void TaskManager::PushTask(const FrameTask& taskFunc, const std::string& flag, float idleValue, float ratio,
                           float fps) {
    fpsTime = fps;
    idleTime = idleValue;
    busyTime = idleValue * ratio;
    taskList.push_back({FlagOf(flag), taskFunc});
}

void TaskManager::SetCallBack(const TaskCallBack& pFunc, const std::string& flag) {
    taskCallBackDict[FlagOf(flag)] = pFunc;
}

void TaskManager::ClearTask(const std::string& flag) {
    std::erase_if(taskList, [&](const Task& task) { return task.flag == FlagOf(flag); });
    taskCallBackDict.erase(FlagOf(flag));
}

void TaskManager::OnFrame(float) {
    if (taskList.empty()) return;
    const float step = Engine::World::Current().time.unscaledStep;
    fpsTimeCount += step;
    if (fpsTimeCount < fpsTime) return;
    fpsTimeCount = 0;
    if (2 * step <= idleTime) {
        busyTimeCount = 0;
        RunFirst();
    } else if (busyTimeCount >= busyTime) {
        RunFirst();  // And so does every later frame, until a short one comes.
    } else {
        busyTimeCount += fpsTime;
    }
}

void TaskManager::RunFirst() {
    Task task = std::move(taskList.front());
    taskList.pop_front();
    task.run();
    auto isSame = [&](const Task& other) { return other.flag == task.flag; };
    if (std::ranges::none_of(taskList, isSame))
        if (auto done = taskCallBackDict.extract(task.flag); done && done.mapped()) done.mapped()();
    if (taskList.empty()) taskLog.Info("本次分帧任务已完成");
}

}  // namespace BKPublic
