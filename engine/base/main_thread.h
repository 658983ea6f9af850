#pragma once

#include "engine/base/delegate.h"

namespace Engine {

using MainThreadTask = Delegate<void()>;

// The one road from other threads to the game's state. Tasks run in the order posted, at the start of a
// frame; one that fails is logged and the next one runs. What a task posts itself runs in the next frame.
class MainThread {
public:
    static void Post(MainThreadTask task);
    static void RunPosted();  // The frame calls this.
    static void Discard();    // Forgets what nobody will run any more.
};

}  // namespace Engine
