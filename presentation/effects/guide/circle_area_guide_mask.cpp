/*
 * Keeps the circle in two forms: the shader draws the moving radius, while touches are tested
 * against the final one.
 */
#include "presentation/effects/guide/circle_area_guide_mask.h"

namespace Guide {

void CircleAreaGuideMask::Play(float centerX, float centerY, float fromRadius, float toRadius,
                               float duration) {
    m_Center = {centerX, centerY};
    m_FromRadius = fromRadius;
    m_ToRadius = toRadius;
    m_Material->SetVector("_Center", {centerX, centerY, 0, 0});
    Begin(duration);
}

bool CircleAreaGuideMask::IsHole(Engine::Vector2 place) const {
    Engine::Vector2 away = place - m_Center;
    // Squares spare the root: with radius 6, a distance of 5 gives 25 < 36 and is inside, 6 gives
    // 36 and isn't.
    return away.x * away.x + away.y * away.y < m_ToRadius * m_ToRadius;
}

void CircleAreaGuideMask::ShowHole(float progress) {
    m_Material->SetFloat("_Radius", Engine::Lerp(m_FromRadius, m_ToRadius, progress));
}

}  // namespace Guide
