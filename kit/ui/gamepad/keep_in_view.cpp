/*
 * Measures the item's lower left and upper right corners in the viewport's own coordinates and
 * shifts the content by what sticks out.
 */
#include "kit/ui/gamepad/keep_in_view.h"

namespace BKPublic::UI {

void KeepInView(Engine::LayoutRect& content, const Engine::LayoutRect& viewport,
                const Engine::LayoutRect& item) {
    auto corners = item.Corners();
    Engine::Vector2 low = viewport.FromScreen({corners[0].x, corners[0].y});
    Engine::Vector2 high = viewport.FromScreen({corners[2].x, corners[2].y});
    Engine::Rect view = viewport.Area();
    Engine::Vector2 missing;
    if (low.x < view.x) missing.x = view.x - low.x;
    // In a view from 0 to 100, an item from 90 to 120 gives -20, replacing any shift for the left
    // edge.
    if (high.x > view.Right()) missing.x = view.Right() - high.x;
    if (high.y > view.Top()) missing.y = view.Top() - high.y;
    if (low.y < view.y) missing.y = view.y - low.y;
    if (missing != Engine::Vector2{}) content.SetPosition(content.Position() + missing);
}

}  // namespace BKPublic::UI
