#pragma once

#include "engine/ui/layout_rect.h"

namespace BKPublic::UI {

// Moves the content so far that the item in it lies inside the viewport. Of one that is larger, the right and
// the lower end count.
void KeepInView(Engine::LayoutRect& content, const Engine::LayoutRect& viewport,
                const Engine::LayoutRect& item);

}  // namespace BKPublic::UI
