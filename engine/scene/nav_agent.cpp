/*
 * Moves an object along a path that NavMesh finds. SetDestination stores the path reversed, so
 * OnFrame can take finished corners off the end.
 */
#include "engine/scene/nav_agent.h"

#include <algorithm>

#include "engine/scene/nav_mesh.h"
#include "engine/scene/scene_object.h"

namespace Engine {

bool NavAgent::SetDestination(Vector3 target) {
    constexpr float reach = 1;  // An object seldom stands on the ground exactly.
    auto from = NavMesh::Sample(Place().Position(), reach), to = NavMesh::Sample(target, reach);
    // The old walk ends even when the new target can't be used.
    Stop();
    if (!from || !to) return false;
    path_ = NavMesh::FindPath(*from, *to);
    std::ranges::reverse(path_);
    return true;
}

void NavAgent::OnFrame(float step) {
    if (Arrived() || step <= 0) {
        velocity_ = {};
        return;
    }
    Vector3 start = Place().Position(), at = start;
    // Spends the frame's distance over as many corners as it reaches. With 0.35 to go and a corner
    // 0.2 away, 0.15 is left for the next stretch. A corner at distance 0 is taken off without
    // dividing by it.
    for (float left = speed * step; left > 0 && !path_.empty();) {
        Vector3 way = path_.back() - at;
        float length = way.Length();
        at = length > left ? at + way * (left / length) : path_.back();
        if (length <= left) path_.pop_back();
        left -= length;
    }
    Place().SetPosition(at);
    velocity_ = (at - start) / step;
}

}  // namespace Engine
