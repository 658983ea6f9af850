#pragma once

#include "presentation/effects/guide/area_guide_mask.h"

namespace Guide {

// A mask whose hole closes in on what it shows. Touches go through the final hole from the beginning on. The
// movement runs once: played again, the hole has its final size at once.
class ClosingGuideMask : public AreaGuideMask {
public:
    Engine::Delegate<void()> onComplete;  // Called once, when the hole has its final size.

    Engine::Color MaskColor() const { return m_MaskColor; }
    void SetMaskColor(Engine::Color color);

    void OnCreated() override;
    void OnFrame(float step) override;
    void OnDestroyed() override { onComplete = nullptr; }

protected:
    void Begin(float duration);
    virtual void ShowHole(float progress) = 0;

private:
    Engine::Color m_MaskColor;
    float m_PassDuration = 0, m_Duration = 0;
};

}  // namespace Guide
