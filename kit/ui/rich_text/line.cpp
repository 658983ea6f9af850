#include "kit/ui/rich_text/line.h"

#include "kit/ui/rich_text/rich_text.h"

namespace Pemba::UI {

void Line::Draw(Engine::Mesh& mesh, const Run& run, float bottom, float thickness) {
    // From the middle of a line that the font has, for its ends are soft.
    const Engine::Vector2 solid = Text().Font()->Draw('_', 64).area.Center();
    const float top = bottom + thickness;
    auto add = [&](float left, float right, Engine::Color from, Engine::Color to) {
        mesh.AddQuad({{{{left, top}, from, solid},
                       {{right, top}, to, solid},
                       {{right, bottom}, to, solid},
                       {{left, bottom}, from, solid}}});
    };
    auto corner = [&](int character, int which) {
        return mesh.vertices[static_cast<std::size_t>(character * 4 + which)];
    };
    constexpr int lowerRight = 2, lowerLeft = 3;

    float end = corner(run.first, lowerLeft).position.x;
    if (!m_Colors.empty())
        return add(end, corner(run.last, lowerRight).position.x, m_Colors.front(), m_Colors.back());

    Engine::Color before;
    bool blank = false;
    for (int i = run.first; i <= run.last; ++i) {
        auto left = corner(i, lowerLeft), right = corner(i, lowerRight);
        if (left.position.x == right.position.x) {  // A tag takes no room, a blank does.
            blank = blank || Text().Characters().Characters()[static_cast<std::size_t>(i)].width > 0;
            continue;
        }
        if (std::exchange(blank, false))
            add(std::exchange(end, left.position.x), left.position.x, before, before);
        add(end, right.position.x, left.color, right.color);
        end = right.position.x;
        before = right.color;
    }
}

}  // namespace Pemba::UI
