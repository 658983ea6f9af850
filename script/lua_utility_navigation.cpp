/*
 * Answers scripts about walkable ground by first moving points onto the navigation mesh. Path
 * serves both path queries and reports failure by an empty list, which they turn into nothing or
 * -1. Random places are drawn first and then sampled; failure logs a warning and gives the zero
 * point.
 */
#include "engine/scene/nav_mesh.h"
#include "frame/base/log.h"
#include "script/lua_utility.h"

namespace DAvevorizi {
namespace {

using Engine::Format;
using Engine::NavMesh;
using Engine::Vector3;

// How far a point may lie from the mesh, and how far sampling may shift a random point's height.
constexpr float onGround = 0.1f;

// Empty when no way leads near the target.
std::vector<Vector3> Path(const std::optional<NavMesh::Place>& source, Vector3 target) {
    auto end = NavMesh::Sample(target, onGround);
    if (!source || !end) return {};
    auto corners = NavMesh::FindPath(*source, *end);
    // A way can end short of a target that can't be reached, so the last corner is measured
    // against the target as it was asked for.
    if ((corners.back() - target).Length() >= 0.5f) corners.clear();
    return corners;
}

}  // namespace

void LuaUtility::SetAnimatorSpeedByAgentVelocity(Animator& animator, const Engine::NavAgent& agent) {
    animator.speed = agent.Velocity().Length();
}

bool LuaUtility::PointInNavMesh(Vector3 point) { return NavMesh::Sample(point, onGround).has_value(); }

bool LuaUtility::RandomNavMeshPosition(Vector3 start, float range, bool isIgnorHeight, Vector3& point) {
    for (int attempt = 0; attempt < (isIgnorHeight ? 20 : 1); ++attempt) {
        Vector3 wish = RandomPosition(start, range, isIgnorHeight);
        auto place = NavMesh::Sample(wish, onGround);
        if (!place) break;
        // The sampled place lies on another height than the drawn one, so another is drawn.
        if (isIgnorHeight && std::abs(place->point.y - wish.y) >= onGround) continue;
        point = place->point;
        return true;
    }
    point = {};
    std::string from = Format("({0:F1}, {1:F1}, {2:F1})", start.x, start.y, start.z);
    Log::Warning(
        Format("随机位置错误！！！起点：{0}  范围：{1}  是否忽略高度：{2}", from, range, isIgnorHeight));
    return false;
}
bool LuaUtility::RandomNavMeshPosition(const Transform& start, float range, bool isIgnorHeight,
                                       Vector3& point) {
    return RandomNavMeshPosition(start.Position(), range, isIgnorHeight, point);
}

std::optional<std::vector<Vector3>> LuaUtility::CalculatePath(Vector3 source, Vector3 target) {
    auto start = NavMesh::Sample(source, onGround);
    // A start up to 1 away is accepted here but not in CalculatePathDistance: from 0.5 above the
    // ground this finds a path while that gives -1.
    auto corners = Path(start ? start : NavMesh::Sample(source, 1), target);
    return corners.empty() ? std::nullopt : std::optional(corners);
}
std::optional<std::vector<Vector3>> LuaUtility::CalculatePath(const Transform& source, Vector3 target) {
    return CalculatePath(source.Position(), target);
}

float LuaUtility::CalculatePathDistance(Vector3 source, Vector3 target) {
    auto corners = Path(NavMesh::Sample(source, onGround), target);
    if (corners.empty()) return -1;
    float distance = 0;
    // A single corner sums to 0, which stays apart from the -1 for no way.
    for (std::size_t i = 1; i < corners.size(); ++i) distance += (corners[i] - corners[i - 1]).Length();
    return distance;
}
float LuaUtility::CalculatePathDistance(const Transform& source, Vector3 target) {
    return CalculatePathDistance(source.Position(), target);
}

}  // namespace DAvevorizi
