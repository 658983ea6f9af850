#pragma once

#include <atomic>
#include <string>

#include "engine/draw/painter.h"

struct SDL_Window;
union SDL_Event;

namespace Engine {

// The window in which people see the game. There is one at a time. Its events come from SDL's queue.
class Window {
public:
    Window(const std::string& title, int width, int height);  // Throws when nothing can be drawn here.
    ~Window();

    // All of it, as large as the screen; only when there is something new to see.
    void Show(const DrawList& list);
    bool InFront() const;  // The one that has the keys.
    Vector2 Size() const;  // Follows the person who drags its edges.

    // A dialog of the system's own, for when the game can't show any. Returns once it was closed.
    static void Tell(const std::string& title, const std::string& text);

private:
    static int Hear(void* window, SDL_Event* event);
    static void KeepAwake(bool awake);

    SDL_Window* window_;
    Painter painter_, fitted_;
    std::atomic<bool> covered_ = false, lost_ = false;
};

}  // namespace Engine
