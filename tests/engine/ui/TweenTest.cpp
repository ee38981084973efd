/*
 * Checks tweens by stepping the game with chosen frame times and comparing positions and scales
 * with values worked out by hand. Sample sets a state directly, while Begin and the play methods
 * start a run that the following frames advance. The last test looks at the very first frame of
 * objects created from a timer.
 */
#include "tests/engine/ui/Stage.h"

#include "engine/scene/Clock.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Scene.h"
#include "engine/ui/UIHug.h"
#include "engine/ui/UITweens.h"

TEST_CASE("every easing begins at the start and ends at the end")
{
    Stage stage;
    SceneObject& object = SceneObject::Create("o", &stage.m_root);
    TweenPosition& tween = object.Add<TweenPosition>();
    tween.m_from = {0, 0, 0};
    tween.m_to = {100, 0, 0};
    // Goes through the enum's table, so an easing added there is tested as well.
    for (const EnumTable::Entry& easing : TableOf<Easing>().Entries()) {
        CAPTURE(easing.m_name);
        tween.m_easing = static_cast<Easing>(easing.m_value);
        tween.Sample(0, false);
        CHECK(object.LocalPosition().x == doctest::Approx(0));
        float last = 0;
        for (float part = 0.01f; part < 1; part += 0.01f) { // and never leaps
            tween.Sample(part, false);
            // A step of one hundredth may move at most 8 of the 100 units, in either direction,
            // which leaves room for easings that overshoot.
            CHECK(std::abs(object.LocalPosition().x - last) < 8);
            last = object.LocalPosition().x;
        }
        tween.Sample(1, false);
        CHECK(object.LocalPosition().x == doctest::Approx(100));
    }
}

TEST_CASE("a tween plays both ways, tells its end, and stands still while it cannot be seen")
{
    Stage stage;
    SceneObject& object = SceneObject::Create("o", &stage.m_root);
    TweenScale& tween = TweenScale::Begin(object, 0.5f, Vec3(3));
    int ends = 0;
    tween.m_onFinished.Add(stage.m_owner.GetLife()([&] { ++ends; }));
    stage.Frame(0.25);
    // Half of the 0.5 seconds from scale 1 to 3 gives 2.
    CHECK(object.LocalScale().x == doctest::Approx(2));
    object.SetActive(false);
    // Were this time counted, the tween would be at its end and the scale 3.
    stage.Frame(0.25);
    object.SetActive(true);
    CHECK(object.LocalScale().x == doctest::Approx(2));
    // 0.25 + 0.3 is more than the duration; the value stops at 3 and the tween switches itself
    // off.
    stage.Frame(0.3);
    CHECK(object.LocalScale().x == doctest::Approx(3));
    CHECK(ends == 1);
    CHECK_FALSE(tween.IsEnabled());

    struct Closer : Component {
        // Counts how often the operation named in m_finishOperation arrives at a component of the
        // same object.
        int m_calls = 0;
        bool Receive(std::string_view operation, std::string_view) override { return operation == "OnClosed" && ++m_calls; }
    };
    Closer& closer = object.Add<Closer>();
    tween.m_finishOperation = "OnClosed";
    tween.PlayReverse();
    stage.Frame(0.3);
    stage.Frame(0.3);
    CHECK(object.LocalScale().x == doctest::Approx(1));
    CHECK(ends == 2);
    CHECK(closer.m_calls == 1);

    TweenScale::Begin(object, 0, Vec3(5)); // no time: at once
    CHECK(object.LocalScale().x == doctest::Approx(5));
    CHECK_FALSE(tween.IsEnabled());
    // Without a duration the end is not announced, so the count stays at 2.
    CHECK(ends == 2);
}

TEST_CASE("delay, loops and the game's own time")
{
    Stage stage;
    SceneObject& object = SceneObject::Create("o", &stage.m_root);
    TweenPosition& tween = TweenPosition::Begin(object, 1, {100, 0, 0});
    tween.m_delay = 0.3f;
    tween.m_style = TweenStyle::PingPong;
    const auto after = [&](double seconds) {
        stage.Frame(seconds);
        return object.LocalPosition().x;
    };
    CHECK(after(0.2) == doctest::Approx(0));
    // 0.5 seconds less the delay of 0.3 leave 0.2 of the way.
    CHECK(after(0.3) == doctest::Approx(20));
    for (int i = 0; i < 3; ++i)
        after(0.3);
    CHECK(object.LocalPosition().x == doctest::Approx(90)); // 1.1 of the way: on its way back
    tween.m_style = TweenStyle::Loop;
    tween.Play(true);
    tween.m_delay = 0;
    // Played forward from 0.9, another 0.3 gives 1.2, which the loop wraps to 0.2.
    CHECK(after(0.3) == doctest::Approx(20));
    tween.m_ignoresTimeScale = false;
    // With the game's time stopped, a tween that follows it keeps its value.
    Clock::SetScale(0);
    CHECK(after(0.3) == doctest::Approx(20));
}

TEST_CASE("what is shown after the start phase has its first size in its first frame already")
{
    Stage stage;
    UIPanel& panel = stage.Panel(1);
    Ref<UISprite> window, plate;
    // Creates the objects during the frame instead of before it; they still have to be sized
    // before that frame is over.
    After(0, stage.m_owner.GetLife()([&] {
        window = &stage.Widget(panel.Object(), {0, 0}, 200, 100);
        TweenScale& growth = window->Object().Add<TweenScale>();
        growth.m_from = Vec3(0.6f);
        plate = &stage.Widget(panel.Object(), {0, 0}, 200, 100);
        stage.Widget(plate->Object(), {0, 0}, 70, 20);
        plate->Object().Add<UIHug>().m_flow = {0};
    }));
    stage.Frames(1);
    // Proves that the timer has run; plate is set in the same callback.
    REQUIRE(window);
    CHECK(window->Object().LocalScale().x == doctest::Approx(0.6));
    // The plate shrinks from 200 to the width of its child.
    CHECK(plate->m_width == 70);
}
