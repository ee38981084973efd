/*
 * Tests the finger with which tests work the windows, first on a small stage of buttons and then
 * in a whole game. Touches must respect what covers a button, and holding and dragging must match
 * the given time and distance.
 */
#include "tests/engine/ui/Stage.h"

#include "client/core/UIFlag.h"
#include "engine/draw/Renderer.h"
#include "engine/io/Files.h"
#include "engine/scene/Clock.h"
#include "tests/InGame.h"

TEST_CASE("the finger does not touch through a cover, and names it")
{
    Stage stage;
    SceneObject& panel = stage.Panel(0).Object();
    stage.Button("below", panel, {0, 0}, 100, 100);
    SceneObject& cover = stage.Button("cover", panel, {0, 0}, 200, 200, 1);
    World::Finger finger;
    // The cover has the same centre, is larger and lies above, so the touch would reach it first.
    CHECK_THROWS_WITH(finger.Touch("below"), "waited in vain for 'below': the touch would go to root/panel/cover");
    cover.SetActive(false);
    finger.Touch("panel/#1");
    CHECK(stage.Record() == "below ");
}

TEST_CASE("the finger holds for the time and drags by the distance that it is given")
{
    Stage stage;
    SceneObject& panel = stage.Panel(0).Object();
    UIEventListener& knob = UIEventListener::Get(stage.Button("knob", panel, {0, 0}, 100, 100));
    stage.Button("goal", panel, {300, 100}, 100, 100);
    double held = 0;
    Vec2 dragged(0);
    // On press it keeps the time, on release the difference: 5 at first, then 7 - 5 = 2.
    knob.m_onPress.Add(stage.m_owner.GetLife()([&](SceneObject*, bool isDown) { held = Clock::Time() - (isDown ? 0 : held); }));
    knob.m_onDrag.Add(stage.m_owner.GetLife()([&](SceneObject*, const Vec2& pixels) { dragged += pixels; }));
    World::Finger finger;
    finger.Hold("knob", 2);
    CHECK(held == doctest::Approx(2).epsilon(0.03));
    finger.DragTo("knob", "goal");
    CHECK(glm::distance(dragged, Vec2(300, 100)) < 1);
}

TEST_CASE("a test draws nothing until it asks for a picture, and can go on afterwards")
{
    InGame game;
    game.Open(UIFlag::ui_change_line);
    game.Wait(1);
    CHECK(!Renderer::Current());
    game.SavePicture(game.Folder() + "/lines.png");
    const Shared<Texture> picture = DecodePicture(Files::Read(game.Folder() + "/lines.png").value_or(""));
    REQUIRE(picture);
    // Counts values between nearly black and full white, so an empty picture does not pass.
    CHECK(std::ranges::count_if(picture->Pixels(), [](u8 value) { return value > 20 && value < 255; }) > 100'000);
    game.TouchText("OK");
}
