#pragma once

#include <optional>

#include "editor/level/coord.h"
#include "engine/ui/pointer_event.h"
#include "engine/ui/widget.h"

namespace LevelEditor {

// Lies over all cells and turns what the mouse does there into a selection of cells.
class BoardSurface : public Engine::Widget, public Engine::PressHandler, public Engine::DragHandler {
public:
    void OnPointerDown(Engine::PointerEvent& event) override;
    void OnPointerUp(Engine::PointerEvent& event) override;
    void OnDrag(Engine::PointerEvent& event) override;

private:
    std::optional<Coord> CellAt(Engine::Vector2 screenPoint) const;
    static bool Takes(const Engine::PointerEvent& event);
};

}  // namespace LevelEditor
