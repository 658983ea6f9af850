#pragma once

#include "engine/ui/layout_rect.h"
#include "kit/ui/gamepad/stopwatch.h"
#include "kit/ui/gamepad/ui_control.h"

namespace BKPublic::UI {

// Makes each screen operable by gamepad, also those that name no groups of their own. Whatever a finger could
// touch just now can be reached: the stick and the d-pad move the selection to the nearest control on that
// side, A taps it, and a frame shows where it is. The group that holds the selection hears the keys first.
class ScreenNavigation : public Engine::Component {
public:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnLateFrame(float step) override;
    void Fields(auto& io) { io("frame", frame_); }

private:
    using Touched = Engine::Ref<Engine::SceneObject>;

    bool SelectSomething(int layer);
    bool SelectFirst();
    bool IsCovered();
    bool Hear(std::string_view key, int layer, PressEvent type);
    bool Use(std::string_view key, PressEvent type);
    void Move(Dir dir);
    // All that can be touched. With `beside`, also what would have to be scrolled to in the lists around
    // that.
    static std::vector<Touched> Touchable(const Touched& beside = nullptr);
    void ShowFrame(bool show);

    Touched selected_;              // In the last frame.
    std::vector<Touched> covered_;  // What was selected when a dialog opened above it, the last one last.
    Engine::Ref<Engine::LayoutRect> frame_;  // Around the selection.
    bool byTouch_ = false;  // The player took to the screen; the frame would only be in the way.
    Stopwatch sinceMove_;
};

}  // namespace BKPublic::UI
