/*
 * Places cameras by hand and compares their conversions between world and screen with numbers
 * worked out beforehand, then checks how cameras are listed and found.
 */
#include <doctest/doctest.h>

#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "tests/Game.h"

using namespace engine;

namespace {

void CheckNear(const Vec3& found, const Vec3& wanted)
{
    CAPTURE(found.x);
    CAPTURE(found.y);
    CAPTURE(found.z);
    CHECK(glm::length(found - wanted) < 0.01f);
}

Camera& MakeCamera(const char* name, float order = 0)
{
    Camera& camera = SceneObject::Create(name).Add<Camera>();
    camera.m_order = order;
    return camera;
}

} // namespace

TEST_CASE("a camera sees the world left-handed and y up, and finds back from the screen")
{
    Game game;
    Screen::SetSize(1600, 900);
    Camera& camera = MakeCamera("eye");
    camera.Object().SetPosition({10, 2, 0});
    camera.Object().SetLocalAngles({0, 90, 0}); // looks along x
    camera.m_fieldOfView = 90;

    // The point is 5 ahead, which becomes z. With a field of view of 90 degrees half the height at
    // distance 5 is also 5, so 5 units up make 450 pixels.
    CheckNear(camera.WorldToScreen({15, 2, 0}), {800, 450, 5});
    CheckNear(camera.WorldToScreen({15, 7, 0}), {800, 900, 5});
    CheckNear(camera.WorldToScreen({15, 2, -5}), {800 + 450, 450, 5}); // its right is -z
    CHECK(camera.WorldToScreen({5, 2, 0}).z == doctest::Approx(-5));
    const Vec3 point(17, 3.5f, -1);
    CheckNear(camera.ScreenToWorld(camera.WorldToScreen(point)), point);
    const Ray ray = camera.ScreenToRay(Vec2(camera.WorldToScreen(point)));
    // The cross product of two parallel unit vectors is zero, so the ray passes through the point.
    CHECK(glm::length(glm::cross(glm::normalize(point - ray.m_origin), ray.m_direction)) < 1e-4f);

    camera.m_isOrthographic = true;
    camera.m_size = 4.5f;
    camera.m_viewport = {0.5f, 0, 0.5f, 1};
    // Half the height is now 4.5 units for 450 pixels, thus 100 pixels a unit, and the middle of
    // the right half is x = 1200.
    CheckNear(camera.WorldToScreen({15, 6.5f, 0}), {1200, 900, 5});
    // 400 pixels to the right are 4 units towards -z, 450 down are 4.5 below 2, and depth 3 is x =
    // 13.
    CheckNear(camera.ScreenToWorld({1600, 0, 3}), {13, -2.5f, -4});
}

TEST_CASE("cameras draw by their order while they are active; the main one is found by its tag")
{
    Game game;
    Camera& last = MakeCamera("last", 2);
    Camera& first = MakeCamera("first", -1);
    last.Object().SetTag("MainCamera");
    CHECK(Camera::All() == std::vector<Camera*>{&first, &last});
    CHECK(Camera::Main() == &last);
    last.SetEnabled(false);
    CHECK(Camera::Main() == nullptr);
    Destroy(&first.Object());
    game.Frames(1);
    CHECK(Camera::All().empty());
}
