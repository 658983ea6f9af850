#pragma once

#include <variant>
#include <vector>

#include "engine/ui/graphic.h"
#include "engine/ui/pointer_event.h"

namespace Gui {

// How the pointer is after the player moved it, pressed or let go, and how far the wheel was turned.
struct Touch {
    Engine::Vector2 position;
    Engine::PointerButton button = Engine::PointerButton::Left;
    bool down = false;
    Engine::Vector2 wheel;
};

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

    // What the player did to the overlay, in order. Whoever shows it takes them away.
    std::vector<std::variant<Touch, Engine::KeyStroke>> deeds;

    bool HasKeys() const { return hasKeys_; }  // The player touched the overlay last.

    void FillMesh(Engine::Mesh&) override {}
    bool IsHit(Engine::Vector2 point) override { return covered.Contains(point); }
    void OnPointerDown(Engine::PointerEvent& event) override { Add(event, true); }
    void OnPointerUp(Engine::PointerEvent& event) override {
        Add(event, true);  // A quick drag first comes to its end.
        Add(event, false);
    }
    void OnWheel(Engine::PointerEvent& event) override { Add(event, event.pressed.Get() == &Owner()); }
    void OnSelect() override { hasKeys_ = true; }
    void OnDeselect() override { hasKeys_ = false; }
    void OnKey(const Engine::KeyPress& press) override {
        if (press.key <= Engine::Key::Z && !press.control) return;  // A letter alone comes as a text.
        deeds.emplace_back(Engine::KeyStroke{"", press.key, press.shift, press.control});
        deeds.emplace_back(Engine::KeyStroke{});  // Let go, or the same key twice would count as held.
    }
    void OnTextTyped(const std::string& text) override { deeds.emplace_back(Engine::KeyStroke{text}); }
    bool TakesText() const override { return takesText; }

private:
    void Add(const Engine::PointerEvent& event, bool down) {
        deeds.emplace_back(Touch{event.position, event.button, down, event.wheel});
    }

    bool hasKeys_ = false;
};

}  // namespace Gui
