/*
 * Translates pointer events over the board into calls of LevelEditorManager: a press goes to
 * PressCell, a drag to DragOverCell and a release to ReleaseCell. Presses and drags count just for
 * the left button and while the board accepts input. CellAt finds the cell under a screen point,
 * or none where another object is on top.
 */
#include "editor/panels/board/board_surface.h"

#include "editor/panels/board/level_editor_manager.h"
#include "engine/ui/event_system.h"

namespace LevelEditor {

using Engine::InputEvent;
using Engine::PointerEvent;

namespace {

// The press as it came in this frame, among the keys.
const InputEvent* FindPress(const PointerEvent& press) {
    // Pointer events are matched with the raw input by time and position, to learn whether control
    // was down at the press itself and not later in the frame.
    if (!Engine::Input::Exists()) return nullptr;
    for (const InputEvent& event : Engine::Input::Current().events)
        if (event.kind == InputEvent::Kind::Pressed && event.time == press.time &&
            event.position == press.position)
            return &event;
    return nullptr;
}

}  // namespace

std::optional<Coord> BoardSurface::CellAt(Engine::Vector2 screenPoint) const {
    auto touched = Engine::EventSystem::Current().ObjectAt(screenPoint);
    if (!touched || !touched->IsInside(Owner())) return {};  // A panel lies there.
    const float size = LevelEditorManager::instance->ItemSize;
    const Engine::Vector2 at =
        Frame().FromScreen(screenPoint) - Engine::Vector2{Frame().Area().x, Frame().Area().y};
    // Rounding down keeps points left of or below the board apart from its first cells: with size
    // 40, x = 95 gives 2 and x = -10 gives -1, where a plain cast would give 0. The result isn't
    // checked against the board's size.
    return Coord{static_cast<int>(std::floor(at.x / size)), static_cast<int>(std::floor(at.y / size))};
}

bool BoardSurface::Takes(const PointerEvent& event) {
    auto board = LevelEditorManager::instance;
    return board && !board->isBlockInput() && event.button == Engine::PointerButton::Left;
}

void BoardSurface::OnPointerDown(PointerEvent& event) {
    if (!Takes(event)) return;
    const InputEvent* press = FindPress(event);
    // Comes before PressCell, and also runs when no cell was hit or no press was found (null).
    LevelEditorManager::instance->ObeyKeys(press);
    if (auto cell = CellAt(event.position))
        LevelEditorManager::instance->PressCell(*cell, press && press->control);
}

// A quick hand passes several cells from one event to the next.
void BoardSurface::OnDrag(PointerEvent& event) {
    constexpr float stride = 8;  // Pixels, fewer than the smallest cell has.
    const int steps = 1 + static_cast<int>(event.delta.Length() / stride);
    // Goes from the oldest point to the newest. A move of 20 pixels makes 3 steps, at 2/3 and 1/3
    // of the way back and at the event's position. Takes is asked each time, as handling a cell
    // may block input.
    for (int left = steps - 1; left >= 0 && Takes(event); --left)
        if (auto cell =
                CellAt(event.position - event.delta * (static_cast<float>(left) / static_cast<float>(steps))))
            LevelEditorManager::instance->DragOverCell(*cell);
}

void BoardSurface::OnPointerUp(PointerEvent&) {
    // Takes isn't asked here, so a selection also ends when input was blocked in the meantime.
    if (LevelEditorManager::instance) LevelEditorManager::instance->ReleaseCell();
}

}  // namespace LevelEditor
