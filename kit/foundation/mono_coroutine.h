#pragma once

#include "kit/foundation/mono_singleton.h"

namespace BKPublic {

// Runs routines for code that isn't a component itself: `MonoCoroutine::Instance()->StartRoutine(...)`.
class MonoCoroutine : public MonoSingleton<MonoCoroutine> {};

}  // namespace BKPublic
