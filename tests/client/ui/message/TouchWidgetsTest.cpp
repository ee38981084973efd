/*
 * Drives small touch widgets of the interface through a simulated game or stage and checks where
 * their objects end up. Input comes in as direct calls such as OnDrag, as presses and releases, or
 * as Messenger broadcasts, and frames are run where a widget needs time to move. The results are
 * read from positions, sizes, activity and recorded signals.
 */
#include <doctest/doctest.h>

#include "client/core/events/MessengerEventDef.h"
#include "client/figures/preview/UICharacterTextureCtrl.h"
#include "client/figures/preview/UI_JoyStick_DragPerson.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/hud/UI_HideCtrl.h"
#include "client/ui/message/touch/SlideInPage.h"
#include "client/ui/message/touch/UI_TouchEff.h"
#include "client/ui/widgets/UITextureFullScreenCtrl.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/scene/Template.h"
#include "engine/ui/UITweens.h"
#include "tests/client/ui/DemoInterface.h"
#include "tests/engine/ui/Stage.h"

TEST_CASE("the stick stays in its ring, turns the avatar's view and springs back")
{
    Game game;
    SceneObject& object = Instantiate(*Template::Parse(R"({"name": "stick",
        "components": [{"kind": "UI_JoyStick_DragPerson"}], "children": [
        {"name": "m_transSprite"}, {"name": "m_cha", "components": [{"kind": "UICharacterTextureCtrl"}]}]})"));
    UI_JoyStick_DragPerson& stick = *object.Get<UI_JoyStick_DragPerson>();
    const Vec3 before = object.GetBelow<UICharacterTextureCtrl>()->Weight();
    // The drag of 50 is cut to 30 for the knob, while the view turns by the full way: 50 * 0.005 =
    // 0.25, and -10 becomes +0.05 because the sign of y is turned round.
    stick.OnDrag({50, -10});
    CHECK(object.Child("m_transSprite")->LocalPosition() == Vec3(30, -10, 0));
    CHECK(glm::distance(object.GetBelow<UICharacterTextureCtrl>()->Weight() - before, Vec3(0.25f, 0.05f, 0)) < 1e-5f);
    stick.OnPress(false);
    CHECK(object.Child("m_transSprite")->LocalPosition() == Vec3(0));
}

TEST_CASE("a swipe counts from its length on, in the direction that the window wants")
{
    Stage stage;
    stage.Widget(stage.Panel(1).Object(), {0, 0}, 600, 600).Object().Add<SlideInPage>();
    engine::UIEventListener::Get(*stage.m_root.FindBelow("widget"));
    const std::pair<Signal<>&, const char*> signals[] = {{SlideInPage::EvSlideUp(), "up"}, {SlideInPage::EvSlideDown(), "down"},
        {SlideInPage::EvSlideLeft(), "left"}, {SlideInPage::EvSlideRight(), "right"}};
    // The lambdas refer to the local stage, but the signals are reached without an instance.
    // Binding them to the life of the stage's owner keeps them from outliving it.
    for (const auto& [signal, name] : signals)
        signal.Add(stage.m_owner.GetLife()([&stage, name = name] { stage.m_record += name; }));
    // The finger goes from {0, 0} to m_way. Just the wanted axis counts, and it has to exceed 30:
    // {30, 100} is silent in a horizontal window although it went 100 upwards, while {31, 100} is
    // heard as a swipe to the right.
    const struct {
        eSlideInPage m_direction;
        Vec2 m_way;
        const char* m_heard;
    } cases[] = {
        {eSlideInPage::None, {100, 0}, ""},
        {eSlideInPage::Horizontal, {30, 100}, ""},
        {eSlideInPage::Horizontal, {31, 100}, "right"},
        {eSlideInPage::Horizontal, {-40, 0}, "left"},
        {eSlideInPage::Vertical, {100, 31}, "up"},
        {eSlideInPage::Vertical, {0, -31}, "down"},
    };
    for (const auto& one : cases) {
        CAPTURE(one.m_way.x);
        // The direction belongs to the class and not to the page, so it carries over from case to
        // case and has to be set before the press.
        SlideInPage::slideDir() = one.m_direction;
        stage.Press({0, 0});
        stage.Release(one.m_way);
        CHECK(stage.Record() == one.m_heard);
    }
}

TEST_CASE("hidden parts of the interface slide away and come back; some are not there in the air")
{
    Game game;
    SceneObject& object = SceneObject::Create("bar");
    // Inactive while it is set up, so that activation finds the place, the direction and the
    // flight flag already filled in.
    object.SetActive(false);
    object.SetLocalPosition({0, 200, 0});
    UI_HideCtrl& hider = object.Add<UI_HideCtrl>();
    hider.hideDirection = eHideDirection::Down;
    hider.IsByFlightControl = true;
    object.SetActive(true);
    Messenger::Broadcast(MessengerEventDef::OnChangeUIDisplayState, false);
    // The way leads from 200 down to -800. After three frames it must be under way, below 0 but
    // short of the end; after eight it stands exactly at the end.
    game.Frames(3);
    CHECK(object.LocalPosition().y < 0);
    CHECK(object.LocalPosition().y > -800);
    game.Frames(5);
    CHECK(object.LocalPosition().y == -800);
    hider.IsImmediately = true;
    Messenger::Broadcast(MessengerEventDef::OnChangeUIDisplayState, true);
    // No frame runs between the broadcast and this check: with IsImmediately the move happens
    // inside the broadcast.
    CHECK(object.LocalPosition().y == 200);
    Messenger::Broadcast(ClientRoom::str_ChangeFlightStateUI, true);
    CHECK_FALSE(object.ActiveSelf());
    // The object is inactive here and must still hear the message, so its subscription may not
    // depend on being active.
    Messenger::Broadcast(ClientRoom::str_ChangeFlightStateUI, false);
    CHECK(object.ActiveSelf());
}

TEST_CASE("a spark shows where the screen was tapped last, from its start each time")
{
    DemoInterface game;
    const SceneObject& touch = game.Find("UI_MessageTips/Touch");
    // The spark may turn up some frames after the start, and ChildAt(0) needs it to be there.
    REQUIRE(game.Until([&] { return touch.ChildCount() == 1; }));
    const SceneObject& spark = touch.ChildAt(0);
    const ParticleSystem& ring = *spark.Child("Ring")->Get<ParticleSystem>();
    // The shift binds tighter than &, so this picks the bit of the ring's layer from the camera's
    // mask. Without that bit the spark would be active but not drawn.
    CHECK((Single<UISystem>().InterfaceCamera()->m_layers >> ring.Object().Layer() & 1) == 1);
    CHECK_FALSE(spark.ActiveSelf());
    // Touches count from the corner and the spark from the middle of a 1280 x 720 screen: {940,
    // 560} becomes {300, 200}. At the second tap the ring is older than 0.3 seconds, so an age
    // below 0.1 afterwards shows that it began anew.
    for (const Vec2 place : {Vec2(640, 360), Vec2(940, 560)}) {
        UITouches::Press(-1, place);
        UITouches::Release(-1, place);
        game.Frames(1);
        CHECK(spark.ActiveSelf());
        CHECK(spark.LocalPosition().x == doctest::Approx(place.x - 640));
        CHECK(spark.LocalPosition().y == doctest::Approx(place.y - 360));
        CHECK(ring.Particles().at(0).m_age < 0.1f);
        game.Frames(10);
        CHECK(ring.Particles().at(0).m_age > 0.3f);
    }
    Modules::UI::UI_TouchEff::Ins()->HideTouchEff();
    CHECK_FALSE(spark.ActiveSelf());
}

TEST_CASE("a full-screen picture that is tied to another widget covers that one")
{
    Stage stage;
    SceneObject& frame = stage.Widget(stage.Panel(1).Object(), {100, 0}, 320, 180).Object();
    UIWidget& picture = stage.Widget(frame, {0, 0}, 16, 9);
    picture.m_aspect = 16.0f / 9;
    // Ties the left edge to the parent, so that the picture is measured by the frame of 320 x 180
    // and not by the screen.
    picture.m_left.m_target = "..";
    picture.Object().Add<UITextureFullScreenCtrl>();
    stage.Frames(2);
    // Four units more than the frame's 320: the picture reaches slightly beyond what it covers.
    CHECK(picture.m_width == 324);
}

TEST_CASE("a full-screen picture covers screens of every shape and keeps its own")
{
    Stage stage;
    UIWidget& picture = stage.Widget(stage.Panel(1).Object(), {0, 0}, 160, 90);
    picture.m_aspect = 16.0f / 9;
    picture.Object().Add<UITextureFullScreenCtrl>();
    CHECK(picture.m_width >= static_cast<int>(Screen::Size().x)); // already when it is drawn for the first time
    // With 16 : 9 kept, height decides on the narrow screen (720 high makes 1280 wide, more than
    // 960) and width on the wide one (1680 wide makes 945 high, more than 720).
    for (const Vec2 screen : {Vec2(1280, 720), Vec2(960, 720), Vec2(1680, 720)}) {
        CAPTURE(screen.x);
        Screen::SetSize(static_cast<int>(screen.x), static_cast<int>(screen.y));
        stage.Frames(3);
        CHECK(picture.m_width >= static_cast<int>(screen.x));
        CHECK(picture.m_height >= static_cast<int>(screen.y));
        CHECK(picture.m_width / static_cast<float>(picture.m_height) == doctest::Approx(16.0 / 9).epsilon(0.01));
        CHECK(glm::length(Vec2(picture.Object().LocalPosition())) < 1);
    }
}
