/*
 * Play fixes the final rectangle for touches, while ShowHole hands the shader the moving one.
 */
#include "presentation/effects/guide/rect_area_guide_mask.h"

using Engine::Lerp;

namespace Guide {

void RectAreaGuideMask::Play(float centerX, float centerY, float fromRadiusX, float toRadiusX,
                             float fromRadiusY, float toRadiusY, float duration) {
    // Told from its corner: centre 0, 0 with radii 10 and 4 gives -10, -4, 20, 8.
    m_FilterRect = {centerX - toRadiusX, centerY - toRadiusY, 2 * toRadiusX, 2 * toRadiusY};
    m_Center = {centerX, centerY};
    m_FromRadius = {fromRadiusX, fromRadiusY};
    m_ToRadius = {toRadiusX, toRadiusY};
    // Comes last, since Begin calls ShowHole at once, which reads the fields above.
    Begin(duration);
}

void RectAreaGuideMask::ShowHole(float progress) {
    m_Material->SetVector("_Rect", {m_Center.x, m_Center.y, Lerp(m_FromRadius.x, m_ToRadius.x, progress),
                                    Lerp(m_FromRadius.y, m_ToRadius.y, progress)});
}

void RectAreaGuideMask::OnDestroyed() {
    ClosingGuideMask::OnDestroyed();
    if (m_Material) m_Material->Unload();
}

}  // namespace Guide
