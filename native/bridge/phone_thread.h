#pragma once

#include "engine/base/delegate.h"

namespace Java {

// The thread on which the phone's classes answer what they can't tell at once. It runs one task after the
// other, each when its time has come; one that fails is logged.
class PhoneThread {
public:
    static void Run(Engine::Delegate<void()> task, float secondsLater = 0);
    static void Finish();  // Returns when nothing is left to do.
};

}  // namespace Java
