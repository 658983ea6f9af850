#pragma once

#include "presentation/effects/guide/closing_guide_mask.h"

namespace Guide {

// With a rectangular hole. A radius is half of its width or height.
class RectAreaGuideMask : public ClosingGuideMask {
public:
    void Play(float centerX, float centerY, float fromRadiusX, float toRadiusX, float fromRadiusY,
              float toRadiusY, float duration);
    void OnDestroyed() override;

private:
    bool IsHole(Engine::Vector2 place) const override { return m_FilterRect.Contains(place); }
    void ShowHole(float progress) override;

    Engine::Rect m_FilterRect;
    Engine::Vector2 m_Center, m_FromRadius, m_ToRadius;
};

}  // namespace Guide
