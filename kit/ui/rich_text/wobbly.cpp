#include "kit/ui/rich_text/wobbly.h"

#include "engine/scene/world.h"
#include "kit/ui/rich_text/rich_text.h"

namespace Pemba::UI {

void Wobbly::OnFrame(float) { Text().MarkVertices(); }

void Wobbly::OnParameterRebuild() {
    auto values = Values();
    m_Speed = ParseFloat(values, 0, 3);
    m_Density = ParseFloat(values, 1, 1);
    m_Magnitude = ParseFloat(values, 2, 2);
}

void Wobbly::ProcessCharactersAtLine(Engine::Mesh& mesh, const Run& run) {
    const auto& time = Engine::World::Current().time;
    const double seconds = time.sinceStart - time.atSceneLoad;
    for (int i = run.first; i <= run.last; ++i) {
        const auto wave = static_cast<float>(std::sin(seconds * m_Speed + static_cast<float>(i) * m_Density));
        for (int corner = 0; corner < 4; ++corner)
            mesh.vertices[static_cast<std::size_t>(i * 4 + corner)].position.y += m_Magnitude * wave;
    }
}

}  // namespace Pemba::UI
