#pragma once

#include "engine/ui/size_fitter.h"

// A rectangle that takes over a size.
struct FitableContent {
    Engine::Ref<Engine::LayoutRect> rectTransform;
    float offset = 0;  // How much larger it is.

    void Fields(auto& io) {
        io("rectTransform", rectTransform);
        io("offset", offset);
    }
};

// Gives the size that its own content wants to other rectangles as well.
class MultiContentsSizeFitter : public Engine::SizeFitter {
public:
    void ApplyLayout(Engine::Axis axis) override;

    void Fields(auto& io) {
        SizeFitter::Fields(io);
        io("m_Contents", m_Contents);
    }

private:
    void HandleFittingAlongAxis(Engine::Axis axis);

    std::vector<FitableContent> m_Contents;
};
