/*
 * Checks which box a ray finds and where. Box places a cube of size 2, and Hit turns the answer
 * into the object's name, or an empty text for no hit, so that cases compare as plain words. No
 * frame runs between a change and the next ray, so each change has to count at once.
 */
#include <doctest/doctest.h>

#include "engine/physics/Physics.h"
#include "engine/scene/BoxCollider.h"
#include "tests/Game.h"

using namespace engine;

namespace {

constexpr u32 kAll = 0xFFFFFFFF;

// A cube reaches 1 from its centre in each direction, so one at z = 5 fills 4 to 6.
SceneObject& Box(std::string name, const Vec3& position, int layer = 0)
{
    SceneObject& object = SceneObject::Create(std::move(name));
    object.SetPosition(position);
    object.SetLayer(layer);
    object.Add<BoxCollider>().m_size = Vec3(2);
    return object;
}

std::string Hit(const Ray& ray, float distance = 100, u32 layers = kAll)
{
    const std::optional<RaycastHit> hit = Physics::Raycast(ray, distance, layers);
    return hit ? hit->m_object->Name() : "";
}

} // namespace

TEST_CASE("a ray hits the nearest box that it enters on its layers, within its distance")
{
    Game game;
    Box("far", {0, 0, 10}, 22);
    Box("near", {0, 0, 5});
    struct Case {
        const char* m_what;
        Ray m_ray;
        float m_distance;
        u32 m_layers;
        std::string m_hit;
    };
    // The near box begins at 4, so 4.01 reaches it and 3.99 does not, whether the direction has
    // length 0.1 or 10. The slanted ray is at x = 1.2 when it comes to z = 4, just past the side
    // at 1. A ray that starts inside the near box finds the far one, and a direction of zero finds
    // nothing.
    for (const Case& c : std::vector<Case>{
             {"ahead", {{0, 0, 0}, {0, 0, 1}}, 100, kAll, "near"},
             {"from the other side", {{0, 0, 20}, {0, 0, -1}}, 100, kAll, "far"},
             {"through another layer", {{0, 0, 0}, {0, 0, 1}}, 100, 1u << 22, "far"},
             {"just in reach", {{0, 0, 0}, {0, 0, 0.1f}}, 4.01f, kAll, "near"},
             {"just out of reach", {{0, 0, 0}, {0, 0, 10}}, 3.99f, kAll, ""},
             {"out of a box", {{0, 0, 5}, {0, 0, 1}}, 100, kAll, "far"},
             {"away", {{0, 0, 0}, {0, 0, -1}}, 100, kAll, ""},
             {"alongside", {{1.1f, 0, 0}, {0, 0, 1}}, 100, kAll, ""},
             {"past a corner", {{0, 0, 0}, {0.3f, 0, 1}}, 100, kAll, ""},
             {"nowhere", {{0, 0, 0}, {0, 0, 0}}, 100, kAll, ""},
         }) {
        CAPTURE(c.m_what);
        CHECK(Hit(c.m_ray, c.m_distance, c.m_layers) == c.m_hit);
    }
}

TEST_CASE("a box is hit where its object's place, turn and scale put it, and only while it is there")
{
    Game game;
    SceneObject& box = Box("box", {0, 0, 10});
    // Along its own x the box now runs from 0 to 2, which the scale of 3 stretches to 0 to 6.
    box.Get<BoxCollider>()->m_center = {1, 0, 0};
    box.SetLocalScale({3, 1, 1});
    box.SetLocalAngles({0, 90, 0}); // its x runs towards the origin: it reaches from 10 to 4
    const Ray ray{{0.5f, 0, 0}, {0, 0, 2}};
    const std::optional<RaycastHit> hit = Physics::Raycast(ray, 100, kAll);
    REQUIRE(hit);
    // The direction has length 2, yet the distance is the 4 units from z = 0 to the box's near
    // end.
    CHECK(hit->m_distance == doctest::Approx(4));
    CHECK(glm::distance(hit->m_point, Vec3(0.5f, 0, 4)) < 0.001f);

    // A scale of 0 leaves the box no extent along x, and so nothing to hit.
    box.SetLocalScale({0, 1, 1});
    CHECK(Hit(ray) == "");
    box.SetLocalScale(Vec3(1));
    box.SetActive(false);
    CHECK(Hit(ray) == "");
    box.SetActive(true);
    CHECK(Hit(ray) == "box");
    Destroy(&box);
    // Destroy takes the box out of the queries before the next frame.
    CHECK(Hit(ray) == "");
}
