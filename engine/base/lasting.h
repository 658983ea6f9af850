#pragma once

namespace Engine {

// The one object of a class lives until the world ends. Whoever makes it tells how it ends, and the world
// ends them all, newest first, while its scene objects are still there. So each run of the game, and each
// test, starts afresh.
class Lasting {
public:
    static void Add(void (*end)());
    static void EndAll();
};

}  // namespace Engine
