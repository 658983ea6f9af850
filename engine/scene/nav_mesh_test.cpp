/*
 * Checks sampling, path finding and a walking agent on one small floor with a corner and a
 * separate island. The fixture puts the ground into a world of its own, where the static calls of
 * NavMesh find it without being handed it. The test points lie on, above or beside the floor, so
 * that the expected results follow from the drawing.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/scene/nav_agent.h"
#include "engine/scene/nav_mesh.h"
#include "engine/scene/world.h"

using namespace Engine;
using testing::ElementsAre;

namespace {

// A floor around a corner, and an island:
//
//     4 +--+--+
//       |     |
//     2 +--+  +     +--+
//          |  |     |  |
//     0    +--+     +--+
//       0  2  4     8 10
struct NavMeshTest : testing::Test {
    NavMeshTest() {
        ground.corners = {{0, 0, 2}, {2, 0, 2}, {4, 0, 2}, {0, 0, 4},  {2, 0, 4}, {4, 0, 4},
                          {2, 0, 0}, {4, 0, 0}, {8, 0, 0}, {10, 0, 0}, {8, 0, 2}, {10, 0, 2}};
        // Each quad is split along a-c: {0, 1, 4, 3} gives the triangles 0 1 4 and 0 4 3. Quads
        // join by naming the same corners, as the first two do with 1 and 4; the island shares
        // none.
        for (auto [a, b, c, d] : {std::array{0, 1, 4, 3}, {1, 2, 5, 4}, {6, 7, 2, 1}, {8, 9, 11, 10}})
            for (int corner : {a, b, c, a, c, d}) ground.triangles.push_back(corner);
    }
    static std::vector<Vector3> Path(Vector3 from, Vector3 to) {
        return NavMesh::FindPath(NavMesh::Sample(from, 0.1f).value(), NavMesh::Sample(to, 0.1f).value());
    }

    World world;
    NavMesh& ground = SceneObject::Create("ground").Add<NavMesh>();
};

}  // namespace

TEST_F(NavMeshTest, FindsTheNearestGround) {
    EXPECT_EQ(NavMesh::Sample({3, 0.05f, 3}, 0.1f)->point, (Vector3{3, 0, 3}));
    EXPECT_EQ(NavMesh::Sample({-0.5f, 0, 3}, 1)->point, (Vector3{0, 0, 3}));
    EXPECT_FALSE(NavMesh::Sample({1, 0, 1}, 0.1f));
    EXPECT_FALSE(NavMesh::Sample({3, 0.2f, 3}, 0.1f));
}

TEST_F(NavMeshTest, LeadsAroundCornersAndAsFarAsTheGroundGoes) {
    EXPECT_THAT(Path({0.5f, 0, 2.5f}, {3.5f, 0, 3}),
                ElementsAre(Vector3{0.5f, 0, 2.5f}, Vector3{3.5f, 0, 3}));
    // The straight line would cross the missing quarter, so the way bends at the inner corner.
    EXPECT_THAT(Path({0.5f, 0, 2.5f}, {2.5f, 0, 0.5f}),
                ElementsAre(Vector3{0.5f, 0, 2.5f}, Vector3{2, 0, 2}, Vector3{2.5f, 0, 0.5f}));
    EXPECT_EQ(Path({2.5f, 0, 0.5f}, {0.5f, 0, 2.5f}).size(), 3u);
    EXPECT_EQ(Path({0.5f, 0, 2.5f}, {9, 0, 1}).back(), (Vector3{4, 0, 1}));
}

TEST_F(NavMeshTest, AgentsWalkToWhereTheyAreSent) {
    auto& cat = SceneObject::Create("cat").Add<NavAgent>();
    cat.Place().SetPosition({0.5f, 0, 2.5f});
    cat.speed = 2;
    EXPECT_FALSE(cat.SetDestination({0, 0, 0}));
    EXPECT_TRUE(cat.SetDestination({2.5f, 0, 0.5f}));
    world.Step(0.1f);
    EXPECT_NEAR(cat.Velocity().Length(), 2, 1e-4f);
    // The way is about 3.16 long and a step covers 0.2, so 16 steps should do and 30 leave room.
    for (int frame = 0; frame < 30 && !cat.Arrived(); ++frame) world.Step(0.1f);
    EXPECT_EQ(cat.Place().Position(), (Vector3{2.5f, 0, 0.5f}));
    world.Step(0.1f);
    EXPECT_EQ(cat.Velocity(), Vector3());
}
