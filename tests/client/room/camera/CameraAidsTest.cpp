#include "client/room/camera/CameraAids.h"

#include <doctest/doctest.h>

#include "client/room/camera/LightFollowCamera.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/Screen.h"
#include "tests/Game.h"

TEST_CASE("a narrow screen widens the cameras, and a wide one leaves them alone")
{
    Game game;
    const Vec2 before = Screen::Size();
    Camera& scene = SceneObject::Create("scene").Add<Camera>();
    scene.Object().Add<SceneAdjustCamera>();
    Camera& widgets = SceneObject::Create("widgets").Add<Camera>();
    widgets.Object().Add<UIAdjustCamera>();

    Screen::SetSize(800, 600);
    game.Frames(2);
    CHECK(scene.m_fieldOfView == doctest::Approx(75));
    CHECK(widgets.m_size == doctest::Approx(4 / 3.0));
    Screen::SetSize(2000, 900);
    game.Frames(1);
    CHECK(scene.m_fieldOfView == doctest::Approx(60));
    Screen::SetSize(before.x, before.y);
}

TEST_CASE("a stage keeps its first light, which then follows the camera")
{
    Game game;
    SceneObject& stage = SceneObject::Create("stage");
    Camera& camera = SceneObject::Create("camera").Add<Camera>();
    CHECK(!Quovella::LightFollowCamera::InitStageLight(&stage, &camera));

    Light& first = SceneObject::Create("first", &stage).Add<Light>();
    Light& second = SceneObject::Create("second", &stage).Add<Light>();
    CHECK(Quovella::LightFollowCamera::InitStageLight(&stage, &camera) == &first.Object());
    camera.Object().SetLocalAngles({0, 108, 0});
    game.Frames(2);
    CHECK(first.Object().Forward().x == doctest::Approx(1));
    CHECK(!second.Object().IsActive());
}
