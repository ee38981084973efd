/*
 * Checks the helpers that fit cameras, pictures and lights to the screen. Each case builds bare
 * scene objects, changes the screen's size or a camera's angle, and lets frames pass so that the
 * components can react. The screen's size is shared state, so the cases that change it put the old
 * one back at the end.
 */
#include "client/room/camera/CameraAids.h"

#include <doctest/doctest.h>

#include "client/core/scene/LightFollowCamera.h"
#include "client/ui/widgets/ScreenPicture.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/Screen.h"
#include "tests/Game.h"

TEST_CASE("a screen narrower than the design loses nothing at its sides")
{
    Game game;
    const Vec2 before = Screen::Size();
    Camera& stage = SceneObject::Create("stage").Add<Camera>();
    Camera& flat = SceneObject::Create("flat").Add<Camera>();
    flat.m_isOrthographic = true;
    flat.Object().Add<SceneAdjustCamera>().m_CameraMode = SceneAdjustCamera::ViewType::_2D;
    Camera& widgets = SceneObject::Create("widgets").Add<Camera>();
    widgets.Object().Add<UIAdjustCamera>();

    Screen::SetSize(1280, 720);
    // This point lies on the right edge of a 16:9 view, and serves as the mark that other shapes
    // must keep in sight.
    const Vec3 atEdge = stage.ViewportToWorld({1, 0.5f, 10});
    Screen::SetSize(800, 600);
    game.Frames(2);
    CHECK(glm::distance(stage.ViewportToWorld({1, 0.5f, 10}), atEdge) < 0.001f);
    CHECK(stage.WorldToScreen(atEdge).x == doctest::Approx(800));
    // The sizes grow by design shape over screen shape. For 4:3 the widgets get (16/9) / (4/3) =
    // 4/3, while 1.25 corresponds to a design of 5:3.
    CHECK(flat.m_size == doctest::Approx(1.25));
    CHECK(widgets.m_size == doctest::Approx(4 / 3.0));
    Screen::SetSize(2000, 900);
    game.Frames(1);
    // A wider screen adds view at the sides: 16:9 at a height of 900 is 1600 wide, so its right
    // edge lies at 1000 + 800.
    CHECK(stage.WorldToScreen(atEdge).x == doctest::Approx(1800));
    CHECK(flat.m_size == doctest::Approx(1));

    // A picture that is no whole screen has its own shape.
    stage.SetTarget(Texture::Target(300, 300));
    CHECK(stage.WorldToScreen(atEdge).x > 300);
    Screen::SetSize(before.x, before.y);
}

TEST_CASE("a stage that is shown all over the screen follows its size")
{
    Game game;
    const Vec2 before = Screen::Size();
    Camera& camera = SceneObject::Create("stage").Add<Camera>();
    UITexture& widget = SceneObject::Create("picture").Add<UITexture>();
    camera.Object().Add<ScreenPicture>().ShowOn(widget);
    // The second width shows that an existing picture is replaced, and that the widget is given
    // the new one.
    for (const int width : {1280, 1024}) {
        Screen::SetSize(width, 700);
        game.Frames(2);
        REQUIRE(camera.Target());
        CHECK(camera.Target()->Width() == width);
        CHECK(widget.MainTexture() == camera.Target());
    }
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
    // A forward x of 1 is a turn of 90 degrees, so the light stays 18 degrees behind the camera's
    // 108.
    CHECK(first.Object().Forward().x == doctest::Approx(1));
    CHECK(!second.Object().IsActive());
}
