/*
 * Checks how the widget root sizes itself to the screen, how points turn into widget units, and
 * how small helpers move panels and fill labels. Each case builds its own Game before it touches a
 * singleton, changes the screen, a table or a component, and reads the result back. The root has
 * units of its own: in these cases it is never narrower than 1280 nor lower than 720, whatever the
 * pixels.
 */
#include <doctest/doctest.h>

#include "tests/Game.h"

#include "client/config/app/StartupTables.h"
#include "client/core/scene/CameraLayer.h"
#include "client/ui/helpers/PanelHelpers.h"
#include "client/ui/helpers/WidgetUtil.h"
#include "client/ui/windows/QVUIRoot.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Template.h"
#include "engine/ui/UILabel.h"

TEST_CASE("the interface is never cut, whatever shape the window is given while it is open")
{
    Game game;
    Screen::SetSize(1280, 720);
    UIRoot& root = Quovella::QVUIRoot::Singleton().WidgetRoot();
    CHECK(root.Size() == Vec2(1280, 720));
    Screen::SetSize(1024, 768);
    game.Frames(1);
    // 1024 x 768 is narrower than 16:9, so the width stays 1280 and the height grows to 1280 * 768
    // / 1024 = 960.
    CHECK(root.Size() == Vec2(1280, 960));
    Screen::SetSize(2560, 1080);
    game.Frames(1);
    // This shape is wider than 16:9, so the height stays at 720 and the width takes up the
    // difference.
    CHECK(root.Size().y == 720);
}

TEST_CASE("the interface's camera sees what features put on the widget layer")
{
    Game game;
    CHECK(Quovella::QVUIRoot::Singleton().UICamera()->m_layers == Common::LayerMask({Common::CameraLayer::Widget}));
}

TEST_CASE("points of the screen become widget units around its centre")
{
    Game game;
    Screen::SetSize(2400, 1080);
    Quovella::QVUIRoot& root = Quovella::QVUIRoot::Singleton();
    CHECK(glm::distance(root.WidgetSize(), Vec2(1600, 720)) < 0.01f);
    // x is 2400 * 1600 / 2400 - 800 = 800, y is 270 * 720 / 1080 - 360 = -180, and the depth of 9
    // is dropped.
    CHECK(glm::distance(root.TransformScreenPosToWidgetPos({2400, 270, 9}), Vec3(800, -180, 0)) < 0.01f);
    Screen::SetSize(1024, 768);
    // View points run from 0 to 1: (0 - 0.5) * 1280 = -640 and (1 - 0.5) * 960 = 480. No frame has
    // run since the new size was set, so the conversion must not depend on one.
    CHECK(glm::distance(root.TransformViewPointToWidgetPos({0, 1, 9}), Vec3(-640, 480, 0)) < 0.01f);
}

TEST_CASE("the frame rate is shown while the start-up table asks for it")
{
    Game game;
    Config_t_qv_game_config::Singleton().IsShowFPS = true;
    Quovella::QVUIRoot& root = Quovella::QVUIRoot::Singleton();
    // Ten frames of a quarter second last 2.5 seconds, at a rate of four a second.
    for (int frame = 0; frame < 10; ++frame)
        game.Frame(0.25);
    CHECK(root.Object().Child("FPS/Label")->Get<UILabel>()->Text() == "FPS: 4");
    Config_t_qv_game_config::Singleton().IsShowFPS = false;
    root.ResetFPS();
    game.Frames(1);
    CHECK_FALSE(root.Object().Child("FPS"));
}

TEST_CASE("a template's helpers fit its root and its camera, and move its panel there and back")
{
    Game game;
    Screen::SetSize(1024, 768);
    SceneObject& object = Instantiate(*Template::Parse(R"({ "name": "root", "components": [
        { "kind": "UIRoot" }, { "kind": "UIRootAutoScale" }, { "kind": "UIDescription", "description": "a note" },
        { "kind": "GUIPanelHelper" }, { "kind": "CUIPanelResetHelper", "initPanelClipOffset": [1, 2], "initPanelLocalPos": [3, 4, 5] }],
        "children": [{ "name": "panel", "position": [9, 9, 0], "components": [{ "kind": "UIPanel" }] },
                     { "name": "eye", "components": [{ "kind": "Camera" }, { "kind": "ForceAspectRatio", "vertical": 8 }] }] })"));
    game.Frames(1);
    CHECK(object.Get<UIRoot>()->Size() == Vec2(1280, 960));
    CHECK(object.Child("eye")->Get<Camera>()->Aspect() == 2);

    const UIPanel& panel = *object.Child("panel")->Get<UIPanel>();
    const auto isAt = [&](Vec3 place, Vec2 offset) {
        return panel.Object().LocalPosition() == place && panel.m_clipOffset == offset;
    };
    object.Get<GUIPanelHelper>()->RefreshPosition({0, 30}, {0, -30});
    CHECK(isAt({0, 30, 0}, {0, -30}));
    object.Get<GUIPanelHelper>()->ResetPosition();
    // The reset goes to zero, not back to the (9, 9) that the template gave the panel.
    CHECK(isAt({0, 0, 0}, {0, 0}));
    object.Get<CUIPanelResetHelper>()->SetPanelClipOff({70, 6});
    // Only x is mirrored into the position; the 6 reaches the clip offset alone.
    CHECK(isAt({-70, 0, 0}, {70, 6}));
    object.Get<CUIPanelResetHelper>()->ResetScroll();
    // These are the two init values from the template, which the earlier moves must not have
    // overwritten.
    CHECK(isAt({3, 4, 5}, {1, 2}));
}

TEST_CASE("a label is made bold by markup, and keeps its text when it is given none")
{
    Game game;
    UILabel& label = SceneObject::Create("label").Add<UILabel>();
    WidgetUtil::SetLblText(&label, "Ann", true);
    WidgetUtil::SetLblText(&label, std::nullopt);
    WidgetUtil::SetLblText(nullptr, "nobody");
    CHECK(label.Text() == "[b]Ann[-]");
}
