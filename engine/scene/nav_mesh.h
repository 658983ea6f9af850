#pragma once

#include <optional>
#include <vector>

#include "engine/scene/component.h"

namespace Engine {

// Ground that characters walk on: triangles in the world's space, which join where they share two corners.
class NavMesh : public Component {
public:
    std::vector<Vector3> corners;
    std::vector<int> triangles;  // Three numbers of corners for each.

    void Fields(auto& io) {
        io("corners", corners);
        io("triangles", triangles);
    }

    struct Place {
        Ref<NavMesh> ground;
        int triangle;
        Vector3 point;
    };
    // The nearest point on any ground, if it is that near.
    static std::optional<Place> Sample(Vector3 point, float within);
    // The way's turns, with both ends. Where no way leads there, it ends as near as it can.
    static std::vector<Vector3> FindPath(const Place& from, const Place& to);

private:
    struct Portal {
        Vector3 left, right;
    };

    Vector3 Corner(int triangle, int which) const { return corners.at(triangles.at(3 * triangle + which)); }
    Vector3 Nearest(int triangle, Vector3 point) const;
    std::vector<int> Route(int from, int to, Vector3 target) const;  // Triangles, one beside the other.
    Portal Between(int triangle, int next) const;
};

}  // namespace Engine
