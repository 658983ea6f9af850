#pragma once

#include "engine/ui/scroll_rect.h"
#include "kit/ui/gamepad/gamepad_list.h"

namespace BKPublic::UI {

// The kit's scroll rect. A gamepad moves the selection among the children of its content, which lie in a line
// or in a grid with a fixed number of columns, and the content moves along.
class PubScrollRect : public GamepadList<Engine::ScrollRect> {
public:
    Engine::Ref<Engine::SceneObject> defaultSelectedUI;  // Selected first; else the first one that can be.

    void Fields(auto& io) {
        GamepadList::Fields(io);
        io("defaultSelectedUI", defaultSelectedUI);
    }

protected:
    int ItemsPerRow() override;
    bool TryMoveItem(int offset, int dir) override;
    void Begin() override;

private:
    void KeepInViewPort();
};

}  // namespace BKPublic::UI
