#pragma once

#include "kit/ui/rich_text/text_effect.h"

namespace Pemba::UI {

// A line along the characters: in their own colours, in the one that is told, or shaded between two.
class Line : public TextEffect {
protected:
    void OnParameterRebuild() override { m_Colors = ParseColors(2); }
    void Draw(Engine::Mesh& mesh, const Run& run, float bottom, float thickness);

private:
    std::vector<Engine::Color> m_Colors;
};

// Lies over coloured characters and takes their colours, so it comes late.
class Underline : public Line {
public:
    void SetPriority(int priority) override { Line::SetPriority(priority + 10000); }

protected:
    void ProcessCharactersAtLine(Engine::Mesh& mesh, const Run& run) override {
        Draw(mesh, run, run.lineTop - run.lineHeight + 1, 2);
    }
};

class Strike : public Line {
protected:
    void ProcessCharactersAtLine(Engine::Mesh& mesh, const Run& run) override {
        Draw(mesh, run, run.lineTop - 0.6f * run.lineHeight, 4);
    }
};

}  // namespace Pemba::UI
