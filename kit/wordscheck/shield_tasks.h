#pragma once

#include "kit/foundation/time/task_manager.h"

namespace BKPublic::WordsCheck {

// All work of the words check is spread over frames under one flag, so it runs in order and can be dropped at
// once.
inline constexpr auto taskFlag = "Shield";

inline void PushShieldTask(const TaskManager::FrameTask& task, float interval) {
    TaskManager::Instance()->PushTask(task, taskFlag, interval, 2, interval);
}

}  // namespace BKPublic::WordsCheck
