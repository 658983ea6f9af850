/*
 * Colours text by writing into the vertices of its mesh, four for each character, so character 3
 * begins at vertex 12. Both effects go through SetColors and differ in how they choose the
 * corners.
 */
#include "kit/ui/rich_text/colours.h"

namespace Pemba::UI {
namespace {

Engine::Color Between(const Engine::Color& from, const Engine::Color& to, float share) {
    auto mix = [share](float a, float b) { return a + (b - a) * share; };
    return {mix(from.r, to.r), mix(from.g, to.g), mix(from.b, to.b), mix(from.a, to.a)};
}

// Upper left, upper right, lower right, lower left.
void SetColors(Engine::Mesh& mesh, int character, const std::array<Engine::Color, 4>& corners) {
    auto vertex = mesh.vertices.begin() + character * 4;
    for (const Engine::Color& color : corners) (vertex++)->color = color;
}

}  // namespace

void Colour::ProcessCharactersAtLine(Engine::Mesh& mesh, const Run& run) {
    if (m_Colors.empty()) return;
    Engine::Color left = m_Colors.front();
    auto count = static_cast<float>(run.last - run.first + 1);
    for (int i = run.first; i <= run.last; ++i) {
        // The share belongs to the character's right edge. Four characters end at 0.25, 0.5, 0.75
        // and 1, and each begins with the colour the last one ended with, so no seam shows. A
        // single colour is mixed with itself and stays even.
        float share = static_cast<float>(i - run.first + 1) / count;
        Engine::Color right = Between(m_Colors.front(), m_Colors.back(), share);
        SetColors(mesh, i, {left, right, right, left});
        left = right;
    }
}

void Gradient::ProcessCharactersAtLine(Engine::Mesh& mesh, const Run& run) {
    // With fewer than two colours the mesh keeps its own. Two give a shade from left to right,
    // since the lower corners then repeat the upper ones.
    if (m_Colors.size() < 2) return;
    const Engine::Color &first = m_Colors[0], &second = m_Colors[1];
    for (int i = run.first; i <= run.last; ++i)
        SetColors(mesh, i,
                  {first, second, m_Colors.size() > 2 ? m_Colors[2] : second,
                   m_Colors.size() > 3 ? m_Colors[3] : first});
}

}  // namespace Pemba::UI
