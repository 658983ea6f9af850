/*
 * Finds walking paths over ground made of triangles. Sample ties a point to the nearest triangle,
 * Route searches for a chain of triangles from there towards the target, and FindPath turns that
 * chain into corners. Between supplies the edges the path must cross, sorted into left and right.
 * Where the target can't be reached, the path ends at the nearest point that can.
 */
#include "engine/scene/nav_mesh.h"

#include <limits>
#include <map>
#include <queue>

#include "engine/scene/world.h"

namespace Engine {
namespace {

constexpr float farAway = std::numeric_limits<float>::max();

// Twice the area of a triangle seen from above; above 0 when b lies to the left of c.
float Turn(Vector3 a, Vector3 b, Vector3 c) { return (c.x - a.x) * (b.z - a.z) - (b.x - a.x) * (c.z - a.z); }

Vector3 NearestOnEdge(Vector3 a, Vector3 b, Vector3 point) {
    Vector3 edge = b - a;
    float length = edge.Dot(edge);
    // length is the squared length, so the quotient is the share of the edge passed, held between
    // its ends. An edge without length would divide by 0.
    return length > 0 ? a + edge * std::clamp((point - a).Dot(edge) / length, 0.0f, 1.0f) : a;
}

}  // namespace

Vector3 NavMesh::Nearest(int triangle, Vector3 point) const {
    Vector3 a = Corner(triangle, 0), b = Corner(triangle, 1), c = Corner(triangle, 2);
    Vector3 up = (b - a).Cross(c - a).Normalized();
    Vector3 below = point - up * (point - a).Dot(up);
    // With a zero normal the tests below would all pass, so such a triangle counts as outside and
    // its edges decide.
    bool inside = up != Vector3();
    for (auto [from, to] : {std::pair{a, b}, {b, c}, {c, a}})
        inside = inside && (to - from).Cross(below - from).Dot(up) >= 0;
    if (inside) return below;
    Vector3 nearest = a;
    for (auto [from, to] : {std::pair{a, b}, {b, c}, {c, a}})
        if (Vector3 found = NearestOnEdge(from, to, point);
            (found - point).Length() < (nearest - point).Length())
            nearest = found;
    return nearest;
}

std::optional<NavMesh::Place> NavMesh::Sample(Vector3 point, float within) {
    std::optional<Place> nearest;
    for (const auto& ground : World::Current().FindAll<NavMesh>()) {
        for (int triangle = 0; triangle < static_cast<int>(ground->triangles.size() / 3); ++triangle) {
            Vector3 found = ground->Nearest(triangle, point);
            float distance = (found - point).Length();
            // within shrinks to the best distance so far, so what remains at the end is the
            // nearest. Written this way round, the test also skips a distance that is not a
            // number.
            if (!(distance <= within)) continue;
            within = distance;
            nearest = {ground, triangle, found};
        }
    }
    return nearest;
}

// A shortest-path search that measures from middle to middle of neighbouring triangles. With -1
// for to it visits whatever can be reached and ends at the triangle nearest to the target.
std::vector<int> NavMesh::Route(int from, int to, Vector3 target) const {
    int count = static_cast<int>(triangles.size() / 3);
    std::map<std::pair<int, int>, std::vector<int>> beside;  // By the corners of an edge.
    auto edge = [this](int triangle, int side) {
        // Sorted, so that both neighbours give the same key whichever way they list the edge. They
        // must share corner numbers; corners merely at the same position don't connect.
        return std::minmax({triangles[3 * triangle + side], triangles[3 * triangle + (side + 1) % 3]});
    };
    for (int triangle = 0; triangle < count; ++triangle)
        for (int side = 0; side < 3; ++side) beside[edge(triangle, side)].push_back(triangle);

    std::vector<float> length(count, farAway);
    std::vector<int> before(count, -1);
    auto middle = [this](int i) { return (Corner(i, 0) + Corner(i, 1) + Corner(i, 2)) / 3; };
    using Step = std::pair<float, int>;
    std::priority_queue<Step, std::vector<Step>, std::greater<>> open;
    open.emplace(length[from] = 0, from);
    int end = from;
    float missed = farAway;
    while (!open.empty() && end != to) {
        auto [walked, triangle] = open.top();
        open.pop();
        // A triangle is queued again when a shorter way to it turns up, and this drops the
        // outdated entries.
        if (walked > length[triangle]) continue;
        if (float miss = (Nearest(triangle, target) - target).Length(); triangle == to || miss < missed)
            end = triangle, missed = miss;
        for (int side = 0; side < 3; ++side) {
            for (int next : beside[edge(triangle, side)]) {
                float further = walked + (middle(next) - middle(triangle)).Length();
                // Also skips the triangle itself, which is listed beside its own edges.
                if (further >= length[next]) continue;
                before[next] = triangle;
                open.emplace(length[next] = further, next);
            }
        }
    }
    std::vector<int> route;
    // The first triangle keeps -1 in before, which ends the walk back.
    for (int triangle = end; triangle >= 0; triangle = before[triangle])
        route.insert(route.begin(), triangle);
    return route;
}

NavMesh::Portal NavMesh::Between(int triangle, int next) const {
    auto shared = [&](int corner) {
        return std::ranges::count(triangles.begin() + 3 * next, triangles.begin() + 3 * next + 3, corner) > 0;
    };
    // For corners 4, 7, 9 and a neighbour 7, 9, 12 the 4 is apart, and the edge runs from 7 to 9.
    // If the first two are shared it must be the third, so that isn't tested.
    int apart = 0;  // The corner that the two don't share.
    while (apart < 2 && shared(triangles[3 * triangle + apart])) ++apart;
    Vector3 from = Corner(triangle, apart), a = Corner(triangle, (apart + 1) % 3),
            b = Corner(triangle, (apart + 2) % 3);
    return Turn(from, a, b) > 0 ? Portal{a, b} : Portal{b, a};
}

// Pulls a string tight through the edges between the route's triangles.
std::vector<Vector3> NavMesh::FindPath(const Place& from, const Place& to) {
    const NavMesh& ground = *from.ground;
    int last = from.ground == to.ground ? to.triangle : -1;
    auto route = ground.Route(from.triangle, last, to.point);
    Vector3 end = route.back() == last ? to.point : ground.Nearest(route.back(), to.point);
    std::vector<Portal> portals;
    for (std::size_t i = 1; i < route.size(); ++i) portals.push_back(ground.Between(route[i - 1], route[i]));
    // The end is a last portal without width, so the string is pulled tight up to it, and
    // portals[0] exists even when the route is a single triangle.
    portals.push_back({end, end});

    std::vector<Vector3> path{from.point};
    Vector3 left = portals[0].left, right = portals[0].right;
    std::size_t leftAt = 0, rightAt = 0;
    for (std::size_t i = 1; i < portals.size(); ++i) {
        Vector3 at = path.back();
        auto turnRoundAt = [&](Vector3 corner, std::size_t place) {
            if (corner != at) path.push_back(corner);
            // Starts over from the new corner with the portal after it; the loop's own increment
            // then goes on to the one after that. The corner may belong to the last portal, hence
            // the check.
            i = leftAt = rightAt = place + 1;
            if (i < portals.size()) left = portals[i].left, right = portals[i].right;
        };
        // The new right side narrows the funnel, seen from the last corner; a side that would
        // widen it is ignored. If it has even crossed the left side, the string bends round the
        // left corner. The left side below mirrors this.
        if (Turn(at, right, portals[i].right) <= 0) {
            // A side that still lies on the last corner gives no direction to compare with, so it
            // is simply replaced.
            if (at != right && Turn(at, left, portals[i].right) <= 0) {
                turnRoundAt(left, leftAt);
                continue;
            }
            right = portals[i].right, rightAt = i;
        }
        if (Turn(at, left, portals[i].left) >= 0) {
            if (at != left && Turn(at, right, portals[i].left) >= 0) {
                turnRoundAt(right, rightAt);
                continue;
            }
            left = portals[i].left, leftAt = i;
        }
    }
    // The loop may already have added the end as a corner.
    if (path.back() != end) path.push_back(end);
    return path;
}

}  // namespace Engine
