#pragma once

#include <memory>
#include <string>

#include "engine/draw/painter.h"

namespace Engine {

// A window of the desktop that shows what a painter painted, one to one. Its events come from SDL's queue.
class Window {
public:
    Window(const std::string& title, int width, int height);  // Throws when there is no screen.
    ~Window();

    void Show(const Painter& painter);
    bool InFront() const;  // The one that has the keys.
    Vector2 Size() const;  // Follows the person who drags its edges.

private:
    struct State;
    std::unique_ptr<State> state_;
};

}  // namespace Engine
