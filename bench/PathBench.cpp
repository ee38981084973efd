/*
 * Times one navigation query by averaging 500 of them over a ground slab with 64 turned boxes. The
 * surface is added once all boxes stand, so the single timed frame after it covers the building of
 * the mesh.
 */
#include "bench/Bench.h"

#include "engine/navigation/NavMesh.h"
#include "engine/scene/BoxCollider.h"
#include "tests/Game.h"

using namespace engine;

TEST_CASE("a path across a town of 64 houses")
{
    Game game;
    SceneObject& town = SceneObject::Create("town");
    const auto block = [&](const Vec3& center, const Vec3& size, float angle) {
        SceneObject& object = SceneObject::Create("block", &town);
        object.SetLayer(21);
        object.SetLocalPosition(center);
        object.SetLocalAngles({0, angle, 0});
        object.Add<BoxCollider>().m_size = size;
    };
    block({0, -0.5f, 0}, {80, 1, 80}, 0);
    // Eight columns by eight rows, 9 apart from -32 to 31: house 10 stands at x -14, z -23, with
    // its foot on the ground's top at y 0.
    for (int i = 0; i < 64; ++i)
        block(Vec3(i % 8 * 9 - 32, 2, i / 8 * 9 - 32), {5, 4, 4}, static_cast<float>(i * 37));
    town.Add<NavMeshSurface>();
    const double building = SecondsOf([&] { game.Frames(1); });

    constexpr int kPaths = 500;
    int complete = 0;
    const double seconds = SecondsOf([&] {
        // The first path runs from z -35 to z 35; after 70 the pairs repeat.
        for (int i = 0; i < kPaths; ++i)
            complete += NavMesh::FindPath(Vec3(-38, 0, i % 70 - 35), Vec3(38, 0, 35 - i % 70)).m_status == PathStatus::Complete;
    });
    std::printf("The town's mesh took %.0f ms.\n", building * 1e3);
    Report("a path across the town", 0.05, BesidePlainWork(seconds / kPaths));
    CHECK(complete == kPaths);
}
