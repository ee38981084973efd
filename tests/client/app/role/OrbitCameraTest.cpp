/*
 * Checks where the orbit camera places itself around a target, and how a model light follows a
 * camera. The fixture puts the camera six units behind a target at the origin, so expected
 * positions read as distances along negative z. Tests change angles, distance or walls, let frames
 * run, and then read the transforms.
 */
#include <doctest/doctest.h>

#include "client/core/scene/LightFollowCamera.h"
#include "client/room/camera/QVCameraController.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/scene/BoxCollider.h"
#include "tests/client/app/role/RoleScene.h"

using Quovella::LightFollowCamera;
using Quovella::QVCameraController;

namespace {

/// It looks along z at the origin, from 6 behind it.
struct Orbit : Game {
    SceneObject& m_camera = SceneObject::Create("camera");
    QVCameraController& m_orbit = m_camera.Add<QVCameraController>();

    Orbit()
    {
        m_orbit.Target = &SceneObject::Create("target");
        m_orbit.SetMouseX(0);
        m_orbit.SetMouseY(0);
        m_orbit.SetOffset({0, 0});
        m_orbit.ClearSmoothData();
    }

    /// The place is the middle of the side that looks at the target.
    static SceneObject& AddWall(const Vec3& place, float height, int layer, float depth = 1)
    {
        SceneObject& wall = SceneObject::Create("wall");
        // The position is the middle of the box, so half the depth comes off: at z -4 with depth 1
        // the box is centred at -4.5 and reaches from -4 to -5.
        wall.SetPosition(place - Vec3(0, 0, depth / 2));
        wall.SetLayer(layer);
        wall.Add<BoxCollider>().m_size = {1, height, depth};
        return wall;
    }
};

} // namespace

TEST_CASE("the orbit camera keeps distance and pitch in bounds, and turns the short way")
{
    Orbit game;
    QVCameraController& orbit = game.m_orbit;
    // Whole turns come off only beyond 360, and the limit applies afterwards: 400 becomes 40 and
    // -370 becomes -10, while 360 itself is cut to 60, just as 75 is.
    for (const auto& [wanted, pitch] :
        {std::pair{400.0f, 40.0f}, {-370.0f, -10.0f}, {75.0f, 60.0f}, {360.0f, 60.0f}, {0.0f, 0.0f}}) {
        orbit.SetMouseY(wanted);
        CHECK(orbit.MouseY() == pitch);
    }
    orbit.SetDistance(0.5f);
    CHECK(orbit.Distance() == 1.3f);
    orbit.SetDistance(40);
    CHECK(orbit.Distance() == 16);
    CHECK(orbit.Offset().y == 1.6f);

    orbit.SetMouseX(350);
    // The short way from 0 to 350 is ten degrees back and keeps z negative; the long way would
    // pass the far side of the target, where z is positive.
    for (int frame = 0; frame < 60; ++frame) {
        game.Frames(1);
        REQUIRE(game.m_camera.Position().z < 0);
    }
    CHECK(game.m_camera.LocalAngles().y == doctest::Approx(350).epsilon(0.001));
}

TEST_CASE("the orbit camera stays before obstacles in its way or close beside it, and nearest where it would be behind them")
{
    struct Case {
        Vec3 m_wall;
        int m_layer;
        float m_distance;
        float m_depth = 1;
    };
    // The walls are one wide, so at x 0.8 the edge is 0.3 off the line of sight and still holds
    // the camera back, while at x 1 it is 0.5 off and does not. On layer 22 a wall in the way is
    // ignored.
    for (const Case& c :
        {Case{{0, 0, -4}, 20, 3.6f}, Case{{0.8f, 0, -4}, 20, 3.734f}, Case{{1, 0, -4}, 20, 6}, Case{{0, 0, -0.5f}, 0, 2.3f, 3},
            Case{{0, 0, -0.5f}, 0, 1.3f}, Case{{0, 0, -4}, 22, 6}, Case{{0, 0, -4}, 21, 3.7f}}) {
        CAPTURE(c.m_distance);
        Orbit game;
        game.AddWall(c.m_wall, 40, c.m_layer, c.m_depth);
        game.Frames(2);
        CHECK(IsNear(game.m_camera.Position(), {0, 0, -c.m_distance}));
    }
}

TEST_CASE("the orbit camera looks over a low obstacle that leaves it no room, and comes down again")
{
    Orbit game;
    SceneObject& wall = game.AddWall({0, 0, -1}, 1.4f, 20);
    game.Frames(40);
    CHECK(game.m_camera.Position().y > 1);
    CHECK(glm::length(game.m_camera.Position()) > 2);
    // The lift must not end up in the wanted pitch, or the camera would stay up once the wall is
    // gone.
    CHECK(game.m_orbit.MouseY() == 0);
    Destroy(&wall);
    game.Frames(60);
    CHECK(IsNear(game.m_camera.Position(), {0, 0, -6}));
}

TEST_CASE("the models' light shines from a little beside its camera, on models alone")
{
    Orbit game;
    game.m_orbit.SetMouseY(30);
    game.m_orbit.ClearSmoothData();
    SceneObject& lamp = SceneObject::Create("lamp");
    LightFollowCamera::InitUIModelLight(&lamp, &game.m_camera.Add<Camera>());
    CHECK(game.Logged("!light"));
    const Light& light = lamp.Add<Light>();
    LightFollowCamera::InitUIModelLight(&lamp, game.m_camera.Get<Camera>());
    game.Frames(1);
    CHECK(Light::For(10) == &light);
    CHECK(!Light::For(0));
    CHECK(lamp.LocalAngles().x == doctest::Approx(30));
    // The camera's yaw is 0, and 18 degrees less wraps to 342.
    CHECK(lamp.LocalAngles().y == doctest::Approx(342));
}
