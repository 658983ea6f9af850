#pragma once

#include <functional>
#include <string_view>

#include "debug/gui/glyphs.h"
#include "debug/gui/shield.h"

struct ImGuiContext;

namespace Gui {

enum class Fit { Content, Place };  // What a window is as large as.

// One window of immediate-mode controls over the running game. They are made anew in each frame, with what
// the player does; the last ones are seen until then. Sizes and places are units, counted from the screen's
// upper left. There is one surface at a time.
class Surface {
public:
    explicit Surface(Engine::SceneObject& owner);
    Surface(const Surface&) = delete;
    ~Surface();

    // Once a frame. The window stands at `place`, which follows the player who drags it by its title. An
    // error of the content is logged and ends only that.
    void Draw(const char* title, Engine::Rect& place, Fit fit, float scale,
              const std::function<void()>& content);

private:
    void Take(const Touch& touch) const;
    void Take(const Engine::KeyStroke& stroke);
    void DrawWindow(const char* title, Engine::Rect& place, Fit fit, const std::function<void()>& content);
    void AddTo(Engine::DrawList& list) const;
    Engine::Rect OnScreen(Engine::Vector2 upperLeft, Engine::Vector2 lowerRight) const;

    ImGuiContext* context_;
    Glyphs glyphs_;
    Engine::Ref<Shield> shield_;
    float scale_ = 1;
    Engine::Rect shownPlace_;
    std::string lastError_;
};

}  // namespace Gui
