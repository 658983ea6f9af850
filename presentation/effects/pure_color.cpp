/*
 * Writes its colour settings into the sprite's material each frame, so a change shows without
 * further calls. The material is fetched once and then kept.
 */
#include "presentation/effects/pure_color.h"

#include "engine/base/log.h"

void PureColor::OnFrame(float) {
    // Tried again each frame, with a warning each time, until there is a material.
    if (!m_pureColorMat)
        if (auto renderer = Owner().Get<Engine::SpriteRenderer>()) m_pureColorMat = renderer->Material();
    if (!m_pureColorMat) {
        Engine::Log::Warning("material is null!!");
        return;
    }
    auto& material = *m_pureColorMat;
    material.SetColor("_RendererColor", m_color);
    // The keywords are written when off too, or a mode once enabled would stay on; a mode's values
    // are sent only while it is on.
    material.SetKeyword("_ENABLE_PURE_COLOR", enablePureColor);
    material.SetKeyword("_ENABLE_LERP_COLOR", enableLerpColor);
    if (enableLerpColor) {
        material.SetColor("_ColorA", m_colorA);
        material.SetColor("_ColorB", m_colorB);
        material.SetVector("_PosA", {m_posA.x, m_posA.y, 0, 0});
        material.SetVector("_PosB", {m_posB.x, m_posB.y, 0, 0});
    }
    material.SetKeyword("_ENABLE_RADIUS_COLOR", enableRadiusColor);
    if (enableRadiusColor) {
        material.SetColor("_ColorInner", m_colorInner);
        material.SetColor("_ColorOutter", m_colorOutter);
        material.SetVector("_CircleCenter", {m_pos.x, m_pos.y, 0, 0});
        material.SetFloat("_Radius", m_radius);
    }
}
