#pragma once

#include "engine/base/json.h"

// Lets the scripts show the login queue in a form of theirs.
class QueueManager {
public:
    static void Init();
    static inline bool bInit = false;  // Whether the form was opened; from then on it is updated.

    static void GetQueueInfoCB(Engine::Json info);
    static void GS2CLeaveQueueCB(Engine::Json info);
    static void C2GSCancelQueue();
};
