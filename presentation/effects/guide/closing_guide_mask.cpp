/*
 * Runs the movement by switching the component itself: Begin enables it, OnFrame counts the time
 * and disables it at the end.
 */
#include "presentation/effects/guide/closing_guide_mask.h"

namespace Guide {

void ClosingGuideMask::OnCreated() {
    AreaGuideMask::OnCreated();
    SetEnabled(false);
}

void ClosingGuideMask::SetMaskColor(Engine::Color color) {
    m_MaskColor = color;
    m_Image->SetColor(color);
}

void ClosingGuideMask::Begin(float duration) {
    m_Duration = duration;
    ShowHole(0);
    SetEnabled(true);
}

void ClosingGuideMask::OnFrame(float step) {
    m_PassDuration += step;
    // Summed frame steps can end a hair below the duration.
    bool over = m_PassDuration >= m_Duration * 0.99999f;
    ShowHole(over ? 1 : m_PassDuration / m_Duration);
    if (!over) return;
    SetEnabled(false);
    // Emptied before the call, so a listener set from inside it is kept.
    if (auto complete = std::exchange(onComplete, nullptr)) complete();
}

}  // namespace Guide
