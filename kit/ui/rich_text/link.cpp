#include "kit/ui/rich_text/link.h"

#include "kit/ui/rich_text/rich_text.h"

namespace Pemba::UI {

void Link::ModifyMesh(Engine::Mesh& mesh) {
    m_AreaList.clear();
    TextEffect::ModifyMesh(mesh);
}

// As high as the line, so that a finger meets a flat character, too.
void Link::ProcessCharactersAtLine(Engine::Mesh& mesh, const Run& run) {
    float left = mesh.vertices[static_cast<std::size_t>(run.first * 4 + 3)].position.x;
    float right = mesh.vertices[static_cast<std::size_t>(run.last * 4 + 2)].position.x;
    m_AreaList.push_back({left, run.lineTop - run.lineHeight, right - left, run.lineHeight});
}

void Link::OnPointerClick(Engine::PointerEvent& event) {
    if (event.IsUsed()) return;
    Engine::Vector2 point = Text().Frame().FromScreen(event.position);
    for (const Engine::Rect& area : m_AreaList) {
        if (!area.Contains(point)) continue;
        event.Use();
        return Text().onLink(std::string(Parameter()));
    }
}

}  // namespace Pemba::UI
