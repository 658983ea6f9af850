#pragma once

#include "engine/ui/graphic.h"
#include "engine/ui/pointer_event.h"

namespace Gui {

// Lies unseen over the whole screen and takes presses, wheel and typing from the game, where the overlay
// covers it. All else goes through.
class Shield : public Engine::Graphic,
               public Engine::HitFilter,
               public Engine::PressHandler,
               public Engine::WheelHandler,
               public Engine::SelectHandler,
               public Engine::KeyHandler {
public:
    static Shield& Below(Engine::SceneObject& owner);

    Engine::Rect covered;  // In pixels of the screen.
    bool takesText = false;

    bool HasKeys() const { return hasKeys_; }  // The player touched the overlay last.

    void FillMesh(Engine::Mesh&) override {}
    bool IsHit(Engine::Vector2 point) override { return covered.Contains(point); }
    void OnWheel(Engine::PointerEvent&) override {}
    void OnSelect() override { hasKeys_ = true; }
    void OnDeselect() override { hasKeys_ = false; }
    void OnKey(const Engine::KeyPress&) override {}
    bool TakesText() const override { return takesText; }

private:
    bool hasKeys_ = false;
};

}  // namespace Gui
