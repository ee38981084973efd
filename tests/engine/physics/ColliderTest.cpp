/*
 * Holds the collider kinds to the same answers by giving each a shape whose top is at the same
 * height. Solid builds such a shape on a stage away from the origin, and the tests query it
 * through Physics or let it move through a trigger while frames run. Expected numbers follow from
 * that top at 1 and from rays that start at 5. Queries see changes at once, whereas trigger
 * reports need frames.
 */
#include <doctest/doctest.h>

#include "engine/draw/MeshRenderer.h"
#include "engine/physics/Colliders.h"
#include "engine/physics/Physics.h"
#include "engine/physics/TriggerListener.h"
#include "tests/Game.h"

using namespace engine;

namespace {

constexpr u32 kEveryLayer = 0xFFFFFFFF;
constexpr Vec3 kFarStage{200, 0, 0};

/// A shape of this kind whose top lies 1 above the far stage's origin.
Collider& Solid(std::string_view kind)
{
    // The kind also serves as the object's name.
    SceneObject& object = SceneObject::Create(std::string(kind));
    object.SetPosition(kFarStage);
    // A turn about the vertical leaves the top where it is, but a query that ignored it would get
    // the sides wrong.
    object.SetLocalAngles({0, 30, 0});
    // Scale 2 makes a box of size 1 reach 1 up and down; the capsule reaches that far at scale 1.
    object.SetLocalScale(kind == "CapsuleCollider" ? Vec3(1) : Vec3(2));
    // Set before the collider is added, as this is the only mesh that the MeshCollider case is
    // given.
    object.Add<MeshRenderer>().SetMesh(Mesh::Shape(MeshShape::Box));
    // Casting to a reference throws if the kind is not a collider, so a wrong name cannot pass
    // unseen.
    auto& collider = dynamic_cast<Collider&>(*object.Add(kind));
    if (auto* box = dynamic_cast<BoxCollider*>(&collider))
        box->m_size = Vec3(1);
    return collider;
}

bool IsAt(const Vec3& point, const Vec3& onStage) { return glm::distance(point, kFarStage + onStage) < 1e-3f; }

} // namespace

TEST_CASE("every kind of collider answers rays, sweeps, overlaps and the closest point alike")
{
    for (const char* kind : {"BoxCollider", "SphereCollider", "CapsuleCollider", "MeshCollider"}) {
        CAPTURE(std::string(kind));
        Game game;
        Collider& collider = Solid(kind);
        // The direction has length 2 on purpose: distances must come out in world units, 4 from
        // height 5 to the top, not 2.
        const Ray down{kFarStage + Vec3(0, 5, 0), {0, -2, 0}};
        for (const float radius : {0.0f, 0.25f}) {
            const std::optional<RaycastHit> hit = Physics::SphereCast(down, radius, 10, kEveryLayer);
            REQUIRE(hit);
            CHECK(hit->m_collider == &collider);
            // The distance is how far the sphere's centre travels: 4 for radius 0, and 3.75 for
            // radius 0.25.
            CHECK(hit->m_distance == doctest::Approx(4 - radius).epsilon(1e-4));
            CHECK(IsAt(hit->m_point, {0, 1, 0}));
            CHECK(hit->m_normal.y == doctest::Approx(1));
            CHECK(!Physics::SphereCast(down, radius, 3.99f - radius, kEveryLayer));
            CHECK(!Physics::SphereCast({kFarStage, {0, 1, 0}}, radius, 10, kEveryLayer)); // from inside
            // The turned box reaches at most 1.37 along x, which with the radius of 0.25 still
            // stays below 2.
            CHECK(!Physics::SphereCast({kFarStage + Vec3(2, 5, 0), {0, -1, 0}}, radius, 10, kEveryLayer));
        }
        // The centre is 0.4 above the top, so radius 0.41 touches and 0.39 does not.
        CHECK(Physics::OverlapSphere(kFarStage + Vec3(0, 1.4f, 0), 0.41f, kEveryLayer).size() == 1);
        CHECK(Physics::OverlapSphere(kFarStage + Vec3(0, 1.4f, 0), 0.39f, kEveryLayer).empty());
        // 0.9 lies inside the shape and 30 far above it; both lead to the top, so an inner point
        // is moved out to the surface.
        for (const float height : {0.9f, 30.0f})
            CHECK(IsAt(Physics::ClosestPointOnSurface(collider, kFarStage + Vec3(0, height, 0)).value(), {0, 1, 0}));
        CHECK(collider.WorldBounds().Contains(kFarStage + Vec3(0, 0.99f, 0)));
        CHECK(!collider.WorldBounds().Contains(kFarStage + Vec3(0, 1.01f, 0)));

        // Changes count without a frame in between.
        collider.Object().SetPosition(kFarStage + Vec3(0, 1, 0));
        collider.Object().SetLayer(30);
        CHECK(!Physics::Raycast(down, 10, 1));
        // The top has risen to 2, which leaves 3 of the way down from 5.
        CHECK(Physics::Raycast(down, 10, 1u << 30).value().m_distance == doctest::Approx(3));
        collider.SetEnabled(false);
        CHECK(!Physics::Raycast(down, 10, kEveryLayer));
    }
}

TEST_CASE("a sphere that grazes an edge hits it there")
{
    for (const char* kind : {"BoxCollider", "MeshCollider"}) {
        Game game;
        // Without the turn the upper edge runs exactly at x = 1.
        Solid(kind).Object().SetLocalAngles({0, 0, 0});
        const RaycastHit hit = Physics::SphereCast({kFarStage + Vec3(1.3f, 5, 0), {0, -1, 0}}, 0.5f, 10, kEveryLayer).value();
        CHECK(IsAt(hit.m_point, {1, 1, 0}));
        // The centre passes 0.3 beside the edge, so it touches when it is 0.4 above it, since 0.3²
        // + 0.4² = 0.5². Divided by 0.5 that gives 0.6 and 0.8.
        CHECK(glm::distance(hit.m_normal, Vec3(0.6f, 0.8f, 0)) < 1e-3f);
    }
}

TEST_CASE("a trigger reports each contact once, and its handler may destroy either side")
{
    for (const char* kind : {"CapsuleCollider", "SphereCollider", "MeshCollider"}) {
        CAPTURE(std::string(kind));
        Game game;
        Collider& gate = Solid("BoxCollider");
        gate.m_isTrigger = true;
        TriggerListener& listener = gate.Object().Add<TriggerListener>();
        Collider& walker = Solid(kind);
        int entries = 0;
        listener.m_onEnter.Add(listener.GetLife()([&](Collider* other) { entries += other == &walker; }));
        // Gate and walker each reach 1 from their middle, so they touch below a height of 2. The
        // count rises at 1.95, holds at 0.5 where contact goes on, and rises again only after the
        // walker has left at 3.
        for (const auto& [height, count] : {std::pair(2.05f, 0), {1.95f, 1}, {0.5f, 1}, {3, 1}, {1.5f, 2}, {3, 2}}) {
            walker.Object().SetPosition(kFarStage + Vec3(0, height, 0));
            game.Frames(2);
            CHECK(entries == count);
        }

        listener.m_onEnter.Set(listener.GetLife()([&](Collider* other) {
            ++entries;
            Destroy(&other->Object());
            Destroy(&gate.Object());
        }));
        walker.Object().SetPosition(kFarStage + Vec3(0, 1, 0));
        Solid("SphereCollider");
        game.Frames(2);
        // Two colliders are in the gate now, but the first report destroys the gate, so the count
        // goes from 2 to 3 and not to 4.
        CHECK(entries == 3);
    }
}
