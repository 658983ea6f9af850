#pragma once

#include <string>

struct SDL_Window;

namespace Engine {

// OpenGL ES 3, through the one context that a process has. It starts with the first window or the first
// picture that is painted, needs neither a screen nor a GPU, and stays for good. Only the main thread may use
// it.
class GraphicsDevice {
public:
    static bool Ready();  // Starts it if need be. False where there is no OpenGL ES 3.
    static void Need();   // The same, but throws a sentence that says so.
    static bool Started();

    // Counts the contexts: what an earlier one held is gone.
    static int Life();
    // In place of a context that was lost, as happens to a phone's app in the background.
    static void Renew();

    // Something of that context which nobody needs any more, told on any thread. It is removed before the
    // next painting, or with the process.
    static void Discard(int life, unsigned name, void (*remove)(unsigned name));
    static void RemoveDiscarded();

    // The window that it draws into; nobody sees it until it is shown.
    static SDL_Window* Surface();
};

}  // namespace Engine
