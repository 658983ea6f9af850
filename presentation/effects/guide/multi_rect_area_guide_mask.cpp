/*
 * Draw feeds only the shader and SetInteractiveArea only the touches, so a hole that shows and
 * works needs both calls.
 */
#include "presentation/effects/guide/multi_rect_area_guide_mask.h"

#include <algorithm>

namespace Guide {

void MultiRectAreaGuideMask::Draw(const std::vector<Engine::Vector4>& rects) {
    m_Material->SetInt("_RectCount", static_cast<int>(rects.size()));
    m_Material->SetVectorArray("_Rects", rects);
}

// False for an empty list: until areas are set, the mask lets no touch through.
bool MultiRectAreaGuideMask::IsHole(Engine::Vector2 place) const {
    return std::ranges::any_of(m_InteractiveRects,
                               [place](const Engine::Rect& rect) { return rect.Contains(place); });
}

}  // namespace Guide
