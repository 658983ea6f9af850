#include "editor/panels/board/board_surface.h"

#include "editor/panels/board/level_editor_manager.h"

namespace LevelEditor {

using Engine::PointerEvent;

std::optional<Coord> BoardSurface::CellAt(const PointerEvent& event) const {
    auto board = LevelEditorManager::instance;
    if (!board || board->isBlockInput() || event.button != Engine::PointerButton::Left) return {};
    if (!event.hovered || !event.hovered->IsInside(Owner())) return {};  // A panel lies there.
    const Engine::Vector2 at =
        Frame().FromScreen(event.position) - Engine::Vector2{Frame().Area().x, Frame().Area().y};
    return Coord{static_cast<int>(std::floor(at.x / board->ItemSize)),
                 static_cast<int>(std::floor(at.y / board->ItemSize))};
}

void BoardSurface::OnPointerDown(PointerEvent& event) {
    if (auto cell = CellAt(event)) LevelEditorManager::instance->PressCell(*cell);
}

void BoardSurface::OnDrag(PointerEvent& event) {
    if (auto cell = CellAt(event)) LevelEditorManager::instance->DragOverCell(*cell);
}

void BoardSurface::OnPointerUp(PointerEvent&) {
    if (LevelEditorManager::instance) LevelEditorManager::instance->ReleaseCell();
}

}  // namespace LevelEditor
