/*
 * Adds a centre and two radii to the closing mask; Play fills them and then starts the movement.
 */
#pragma once

#include "presentation/effects/guide/closing_guide_mask.h"

namespace Guide {

// With a round hole.
class CircleAreaGuideMask : public ClosingGuideMask {
public:
    void Play(float centerX, float centerY, float fromRadius, float toRadius, float duration);

private:
    bool IsHole(Engine::Vector2 place) const override;
    void ShowHole(float progress) override;

    Engine::Vector2 m_Center;
    // Only the second counts for touches.
    float m_FromRadius = 0, m_ToRadius = 0;
};

}  // namespace Guide
