/*
 * Checks path finding over a small yard and the agent that walks on it. The fixture builds floor,
 * house, pool and link under a stage set 200 along x, then adds the surface. Tests give places in
 * stage coordinates to Status, which turns them into world ones, but hand the agent world
 * coordinates, so x = 6 on the stage is 206 there. Walker reads the stage coordinates back after
 * frames have run.
 */
#include <doctest/doctest.h>

#include "engine/navigation/NavMeshAgent.h"
#include "engine/scene/BoxCollider.h"
#include "tests/Game.h"

using namespace engine;

namespace {

/// A floor from x = -10 to 10 with a house in its middle, and beyond x = 10 a pool that only a link leads to.
struct Yard : Game {
    // Declared first, since the link and the walker below are created as its children.
    SceneObject& m_stage = SceneObject::Create("stage");
    NavMeshLink& m_link = SceneObject::Create("link", &m_stage).Add<NavMeshLink>();
    NavMeshAgent& m_agent = SceneObject::Create("walker", &m_stage).Add<NavMeshAgent>();

    Yard()
    {
        m_stage.SetPosition({200, 0, 0});
        Block({0, -0.5f, 0}, {20, 1, 20});
        Block({0, 2, 0}, {4, 4, 4}).SetLayer(20);
        Block({14, -1.5f, 0}, {8, 1, 8});
        m_link.m_startPoint = {9.5f, 0, 0};
        m_link.m_endPoint = {11, -1, 0};
        // Comes after the blocks, because a block added later counts only once the surface has
        // been switched off and on again.
        m_stage.Add<NavMeshSurface>();
        m_agent.Object().SetLocalPosition({-6, 0, 0});
        m_agent.m_acceleration = 40;
    }
    SceneObject& Block(const Vec3& center, const Vec3& size)
    {
        SceneObject& block = SceneObject::Create("block", &m_stage);
        block.SetLayer(21);
        block.SetLocalPosition(center);
        block.Add<BoxCollider>().m_size = size;
        return block;
    }
    PathStatus Status(const Vec3& from, const Vec3& to, u32 areas = kAllAreas)
    {
        return NavMesh::FindPath(m_stage.ToWorld(from), m_stage.ToWorld(to), areas).m_status;
    }
    Vec3 Walker() const { return m_agent.Object().LocalPosition(); }
};

} // namespace

TEST_CASE("paths are complete, partial or none, by mesh, link and area")
{
    Yard yard;
    const Vec3 home(-6, 0, 0), pool(14, -1, 0);
    CHECK(yard.Status(home, home) == PathStatus::Complete);
    CHECK(yard.Status({0, 0, 0}, {0, 0, 0}) == PathStatus::Invalid); // inside the house
    CHECK(yard.Status(home, {0, 0, 30}) == PathStatus::Invalid);
    CHECK(yard.Status(home, {NAN, 0, 0}) == PathStatus::Invalid);
    CHECK(yard.Status(home, {0, 4, 0}) == PathStatus::Partial); // its roof
    // Runs from the pool to the floor, so the link also serves from its end to its start.
    CHECK(yard.Status(pool, home, 1) == PathStatus::Complete);
    // Mask 1 has just bit 0 set, so a link of area 1 falls outside it and the path stops at the
    // floor's edge.
    yard.m_link.SetArea(1);
    CHECK(yard.Status(home, pool, 1) == PathStatus::Partial);
    CHECK(yard.Status(home, pool) == PathStatus::Complete);

    yard.m_stage.SetPosition({-50, 3, 7});
    CHECK(yard.Status(home, pool) == PathStatus::Complete);

    // Covers z from -15 to 15 while the floor ends at 10, so no way round is left between x = -6
    // and the link.
    yard.Block({-4, 1, 0}, {1, 2, 30});
    yard.m_stage.Get<NavMeshSurface>()->SetEnabled(false);
    yard.m_stage.Get<NavMeshSurface>()->SetEnabled(true);
    CHECK(yard.Status(home, pool) == PathStatus::Partial);
}

TEST_CASE("an agent walks round an obstacle on the ground and drops its path on arrival")
{
    Yard yard;
    NavMeshAgent& agent = yard.m_agent;
    agent.m_baseOffset = 0.1f;
    REQUIRE(agent.SetDestination({206, 0, 0}));
    // The straight line is 12 long, so anything above 12.5 must bend round the house.
    CHECK(agent.RemainingDistance() > 12.5f);
    int frames = 0;
    for (; agent.HasPath() && frames < 200; ++frames) {
        yard.Frames(1);
        // The house reaches 2 from the middle along x and z; the larger of the two distances must
        // stay beyond that in each frame.
        CHECK(std::max(std::abs(yard.Walker().x), std::abs(yard.Walker().z)) > 2.05f);
        CHECK(yard.Walker().y == doctest::Approx(0.1));
    }
    // 13.3 / 3.5 * 30 is 114 frames, with a tolerance of about 6, so the limit of 200 in the loop
    // is not what ended it.
    CHECK(frames == doctest::Approx(13.3 / 3.5 * 30).epsilon(0.05));
    CHECK(glm::distance(yard.Walker(), Vec3(6, 0.1f, 0)) < 0.01f);
    CHECK(agent.Object().Forward() == Vec3(0, 0, 1));

    agent.m_stoppingDistance = 1;
    agent.SetDestination({206, 0, 5});
    agent.Stop();
    yard.Frames(10);
    CHECK(yard.Walker().z == doctest::Approx(0).epsilon(0.01));
    agent.SetStopped(false);
    yard.Frames(60);
    // The destination survived the stop: z = 5 less the stopping distance of 1 gives 4.
    CHECK(yard.Walker().z == doctest::Approx(4).epsilon(0.01));
}

TEST_CASE("an agent stops at a link, and goes on from wherever its object is put")
{
    Yard yard;
    NavMeshAgent& agent = yard.m_agent;
    agent.SetDestination({215, -1, 0});
    CHECK(glm::distance(agent.NextOffMeshLink().m_start, Vec3(209.5f, 0, 0)) < 0.2f);
    yard.Frames(200);
    REQUIRE(agent.IsOnOffMeshLink());
    const Vec3 waiting = yard.Walker(), end = agent.CurrentOffMeshLink().m_end;
    CHECK(glm::distance(end, Vec3(211, -1, 0)) < 0.2f);
    yard.Frames(5);
    CHECK(yard.Walker() == waiting);
    CHECK(agent.HasPath());

    // The agent waits at the link until someone else carries its object over. The object moves
    // while the agent is off, so that the agent starts from the new place when it is on again.
    agent.SetEnabled(false);
    agent.Object().SetPosition(end);
    agent.SetEnabled(true);
    agent.SetDestination({215, -1, 0});
    yard.Frames(60);
    CHECK(glm::distance(yard.Walker(), Vec3(15, -1, 0)) < 0.01f);

    agent.SetDestination({213, -1, 2});
    Destroy(yard.m_stage.Get<NavMeshSurface>());
    yard.Frames(1);
    CHECK(!agent.HasPath());
}

TEST_CASE("a path that begins at a link or within its reach leads over it, and not back to it first")
{
    Yard yard;
    // 11 is the link's end itself, and 10.4 lies between its two ends. An index of 0 means that
    // the link starts with the first point of the path, with no step back to x = 11 before it.
    for (const float x : {11.0f, 10.4f}) {
        const NavMeshPath path = NavMesh::FindPath(yard.m_stage.ToWorld({x, -1, 0}), yard.m_stage.ToWorld({9, 0, 0}));
        REQUIRE(path.m_linkStarts.size() == 1);
        CHECK(path.m_linkStarts[0] == 0);
    }
}
