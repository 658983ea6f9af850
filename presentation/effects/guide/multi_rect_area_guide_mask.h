#pragma once

#include "presentation/effects/guide/area_guide_mask.h"

namespace Guide {

// With several rectangular holes. What shows through and what lets touches through are told apart.
class MultiRectAreaGuideMask : public AreaGuideMask {
public:
    // Each is its centre and half of its width and height. The shader takes 32.
    void Draw(const std::vector<Engine::Vector4>& rects);
    void SetInteractiveArea(std::vector<Engine::Rect> blocks) { m_InteractiveRects = std::move(blocks); }

private:
    bool IsHole(Engine::Vector2 place) const override;

    std::vector<Engine::Rect> m_InteractiveRects;
};

}  // namespace Guide
