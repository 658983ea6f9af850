#pragma once

#include "kit/ui/rich_text/text_effect.h"

namespace Pemba::UI {

// "red" or, shaded over the line, "red,#0000ff".
class Colour : public TextEffect {
protected:
    void OnParameterRebuild() override { m_Colors = ParseColors(2); }
    void ProcessCharactersAtLine(Engine::Mesh& mesh, const Run& run) override;

private:
    std::vector<Engine::Color> m_Colors;
};

// Two to four colours for the corners of each character, from the upper left one clockwise.
class Gradient : public TextEffect {
protected:
    void OnParameterRebuild() override { m_Colors = ParseColors(4); }
    void ProcessCharactersAtLine(Engine::Mesh& mesh, const Run& run) override;

private:
    std::vector<Engine::Color> m_Colors;
};

}  // namespace Pemba::UI
