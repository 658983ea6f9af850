#pragma once

#include "kit/ui/rich_text/text_effect.h"

namespace Pemba::UI {

// Characters that bob up and down like a wave: "speed,density,magnitude".
class Wobbly : public TextEffect {
public:
    void OnFrame(float step) override;

protected:
    void OnParameterRebuild() override;
    void ProcessCharactersAtLine(Engine::Mesh& mesh, const Run& run) override;

private:
    float m_Speed = 3, m_Density = 1, m_Magnitude = 2;
};

}  // namespace Pemba::UI
