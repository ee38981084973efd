/*
 * Drives UI animations by hand or by frames and compares the place, size, colour or text they
 * leave with worked values. Tests of single actions call Prepare, then OnStep with seconds, then
 * FinalizeAction or ResetStatus, without a runner. Tests of clips go through ClipGame, whose
 * object holds the action, its runner and the clips, and move on in frames of a quarter second.
 * The last test calls Apply on the toolkit's tweens with a fraction from 0 to 1.
 */
#include "tests/engine/ui/Stage.h"

#include "client/ui/animation/ActionRunner.h"
#include "client/ui/animation/CallbackAction.h"
#include "client/ui/animation/ClipActions.h"
#include "client/ui/animation/ToolkitTweens.h"
#include "client/ui/animation/TransformTweens.h"
#include "client/ui/animation/WidgetTweens.h"
#include "engine/scene/Template.h"

using namespace UIAnimation;
using Actions::IAction;

namespace {

std::string Text(const Vec3& value)
{
    // Two decimals are kept, so small float errors vanish and values can be compared as strings.
    const Vec3 rounded = glm::round(value * 100.0f) / 100.0f + 0.0f; // no -0
    return Format("{0} {1} {2}", rounded.x, rounded.y, rounded.z);
}

/// An object with one action, which takes a second.
SceneObject& Acting(const std::string& component, SceneObject* parent = nullptr)
{
    // The start values are part of the expected ones below: x 10 can move to 20, angle 350 lies
    // close to a full turn, and scale 2 differs from the usual 1.
    return Instantiate(*Template::Parse(R"({"name": "acting", "position": [10, 0, 3], "angles": [0, 0, 350], "scale": [2, 2, 2],
        "components": [)" + component + "]}"),
        parent);
}

/// An action beside two clips: "in" moves x from 0 to 1 in a second, "out" from 10 to 12 in two.
struct ClipGame : Game {
    // The action's JSON comes first in the component list and the runner's one entry finds it by
    // the path ".", which is the object itself.
    explicit ClipGame(const std::string& action)
        : m_object(Acting(action + R"(, {"kind": "ActionRunner", "entries": [{"actionPath": "."}]},
            {"kind": "Animation", "m_clips": [
                {"name": "in", "tracks": [{"property": "position", "between": "Linear", "keys": [[0, 0,0,0], [1, 1,0,0]]}]},
                {"name": "out", "tracks": [{"property": "position", "between": "Linear", "keys": [[0, 10,0,0], [2, 12,0,0]]}]}]})"))
    {
        // GetLife ties the callback to the object, and m_ends then counts how often a run has come
        // to its end.
        m_runner.OnFinishedAllActionsEvent.Add(m_object.GetLife()([this] { ++m_ends; }));
        Frame(0.25); // a run takes its first step at once, with this frame time
    }
    // Calls add up: After(2) followed by After(1) reads x three quarters of a second into the run.
    float After(int quarters)
    {
        while (quarters-- > 0)
            Frame(0.25);
        return m_object.LocalPosition().x;
    }

    // Members are initialised in the order of declaration, so m_object must stay above m_runner,
    // which is looked up on it.
    SceneObject& m_object;
    Actions::ActionRunner& m_runner = *m_object.Get<Actions::ActionRunner>();
    int m_ends = 0;
};

} // namespace

// Each case is run on two objects: one is finalized without a start, the other is stepped to the
// half, to the end and then reset. Both must reach the same end.
TEST_CASE("actions on an object's place: half way, at the end, and put back")
{
    using Value = Vec3 (*)(const SceneObject&);
    const Value kPlace = [](const SceneObject&object) { return object.LocalPosition(); },
                kAngles = [](const SceneObject&object) { return object.LocalAngles(); },
                kScale = [](const SceneObject&object) { return object.LocalScale(); };
    // The m_reset column tells the kinds apart: the "To" moves and the curves go back to their
    // start, while the "By" kinds stay where they ended. TweenRealLocalScaleTo resets x and y to 1
    // and leaves z at 2. The cubic curve's half has y = 3/8 * 8 + 3/8 * 8 = 6. Angles are mixed as
    // plain numbers, so 350 to 10 passes 180 and not 0, while 350 + 15 reads as 5.
    const struct {
        Value m_value;
        const char *m_action, *m_half, *m_end, *m_reset;
    } cases[] = {
        {kPlace, R"("TweenTransformMoveTo", "toPosition": [20, 0, 3])", "15 0 3", "20 0 3", "10 0 3"},
        {kPlace, R"("TweenTransformMoveBy", "deltaVec3": [10, 0, 0])", "15 0 3", "20 0 3", "20 0 3"},
        {kPlace,
            R"("TweenCubicBezier", "endPosition": [20, 0, 3], "controlPosition1": [10, 8, 3], "controlPosition2": [20, 8, 3])",
            "15 6 3", "20 0 3", "10 0 3"},
        {kPlace, R"("TweenQuadraticBezier", "endPosition": [20, 0, 3], "controlPosition": [15, 8, 3])", "15 4 0", "20 0 3",
            "10 0 3"},
        {kAngles, R"("TweenTransformRotationTo", "toRotation": [0, 0, 10])", "0 0 180", "0 0 10", "0 0 350"},
        {kAngles, R"("TweenTransformRotationBy", "deltaVec3": [0, 0, 30])", "0 0 5", "0 0 20", "0 0 20"},
        {kScale, R"("TweenTransformScaleTo", "toScaleX": 4, "toScaleY": 1)", "3 1.5 1.5", "4 1 1", "2 2 2"},
        {kScale, R"("TweenTransformScaleBy", "deltaScaleX": 4)", "4 2 2", "6 2 2", "6 2 2"},
        {kScale, R"("TweenRealLocalScaleTo", "toScaleX": 4, "toScaleY": 3)", "3 2.5 2", "4 3 2", "1 1 2"},
    };
    for (const auto& one : cases) {
        CAPTURE(one.m_action);
        Game game;
        const SceneObject& object = Acting(R"({"durationSeconds": 1, "kind": )" + std::string(one.m_action) + "}");
        IAction& action = *object.Get<IAction>();
        // There has been no Prepare here, so finalizing must take the start values itself: MoveBy
        // still has to get from 10 to 20.
        action.FinalizeAction(true); // to the end without having begun
        CHECK(Text(one.m_value(object)) == one.m_end);
        const SceneObject& other = Acting(R"({"durationSeconds": 1, "kind": )" + std::string(one.m_action) + "}");
        IAction& played = *other.Get<IAction>();
        played.Prepare();
        played.OnStep(0.5f, false);
        // A step with true as its second argument must not count. If it did, the action would be
        // done after this one and the half-way check would fail.
        played.OnStep(0.5f, true);
        played.OnStep(0.5f, false);
        CHECK(Text(one.m_value(other)) == one.m_half);
        CHECK_FALSE(played.IsDone());
        played.OnStep(0.5f, false);
        CHECK(played.IsDone());
        CHECK(Text(one.m_value(other)) == one.m_end);
        played.ResetStatus();
        CHECK(Text(one.m_value(other)) == one.m_reset);
    }
}

// The object moves x from 0 to 1 in one second, so x is also the fraction of the way that the
// action has reached.
TEST_CASE("an action's time: past its end it holds, begins anew or turns back")
{
    // PingPong at 1.25 has turned back by 0.25 and stands at 0.75; at 2.25 it goes forward again
    // and stands at 0.25. A delay of 0.5 leaves 0.25 of 0.75 seconds. Speed 0 stays at the start
    // even after 5 seconds, and a duration of 0 is at its end without any time passing.
    const struct {
        const char* m_settings;
        float m_elapsed, m_x;
    } cases[] = {
        {R"("wrapMode": "Loop")", 1.25f, 0.25f},
        {R"("wrapMode": "PingPong")", 1.25f, 0.75f},
        {R"("wrapMode": "PingPong")", 2.25f, 0.25f},
        {R"("speed": -2)", 0.25f, 0.5f},
        {R"("speed": 0)", 5, 0},
        {R"("durationSeconds": 0)", 0, 1},
        {R"("delaySeconds": 0.5)", 0.75f, 0.25f},
    };
    for (const auto& one : cases) {
        CAPTURE(one.m_settings);
        Game game;
        // The case's settings follow the common ones, so that a case can give durationSeconds
        // again and have its own value count.
        const SceneObject& object = Instantiate(*Template::Parse(R"({"name": "a", "components": [{"kind": "TweenTransformMoveTo",
            "toPosition": [1, 0, 0], "durationSeconds": 1, )" + std::string(one.m_settings) +
                                                                 "}]}"));
        IAction& action = *object.Get<IAction>();
        action.Prepare();
        // Quarters are exact in binary, so the sum hits m_elapsed without error: 1.25 takes five
        // steps.
        for (float time = 0; time < one.m_elapsed; time += 0.25f)
            action.OnStep(0.25f, false);
        // This step adds no time, but it makes sure that the action has been stepped at least
        // once, also where m_elapsed is 0.
        action.OnStep(0, false);
        CHECK(object.LocalPosition().x == doctest::Approx(one.m_x));
    }
}

// Each block adds one action by its name to a fresh sprite, plays it and compares the result with
// the sprite's start values: alpha 0.8, fill 0.2, size 40 by 30, and a child with alpha 0.4.
TEST_CASE("actions on widgets: they fade, fill and grow")
{
    Stage stage;
    SceneObject& parent = stage.Panel(1).Object();
    const auto add = [&](const char* action) -> std::pair<UISprite&, IAction&> {
        UISprite& sprite = stage.Widget(parent, {0, 0}, 40, 30);
        sprite.m_color = {1, 0, 0, 0.8f};
        sprite.m_fillAmount = 0.2f;
        stage.Widget(sprite.Object(), {0, 0}, 5, 5).m_color.a = 0.4f;
        // The cast is to a reference, so a name that yields something other than an action throws
        // here instead of leaving a null.
        IAction& made = dynamic_cast<IAction&>(*sprite.Object().Add(action));
        return {sprite, made};
    };
    const auto play = [](IAction& action) { // half way, then to the end
        // The duration is set before Prepare, so the action starts with it.
        dynamic_cast<Actions::TweenActionBase&>(action).durationSeconds = 1;
        action.Prepare();
        action.OnStep(0.5f, false);
        action.OnStep(0.5f, false);
    };
    const auto inner = [](const UISprite& sprite) { return sprite.Object().ChildAt(0).Get<UISprite>()->m_color.a; };

    auto [by, fadeBy] = add("TweenAlphaBy");
    dynamic_cast<Tween::TweenAlphaBy&>(fadeBy).deltaAlpha = 0.5f;
    play(fadeBy);
    // The target 0.8 + 0.5 is cut to 1 before the way is halved: (0.8 + 1) / 2 = 0.9. Cutting only
    // the result of 0.8 + 0.25 would give 1. The child has its own start and target, and (0.4 +
    // 0.9) / 2 = 0.65.
    CHECK(by.m_color.a == doctest::Approx(0.9f));
    CHECK(inner(by) == doctest::Approx(0.65f));
    fadeBy.FinalizeAction(true);
    CHECK(by.m_color.a == 1); // not 1.3
    CHECK(inner(by) == doctest::Approx(0.9f));
    fadeBy.ResetStatus();
    CHECK(by.m_color == Color{1, 0, 0, 0.8f});

    auto [to, fadeTo] = add("TweenAlphaTo");
    // The fade must also work on a widget without children.
    Destroy(&to.Object().ChildAt(0));
    play(fadeTo);
    CHECK(to.m_color.a == doctest::Approx(0.4f));

    auto [one, fadeOne] = add("TweenWidgetAlphaTo");
    play(fadeOne);
    CHECK(one.m_color.a == doctest::Approx(0.4f));
    // This kind changes the widget's own alpha and leaves the child's as it was, unlike
    // TweenAlphaBy above.
    CHECK(inner(one) == 0.4f);
    fadeOne.FinalizeAction(false);
    CHECK(one.m_color.a == 0);

    auto [filled, fill] = add("TweenUISpriteFillAmount");
    play(fill);
    // Half the way from 0.2 to 1.
    CHECK(filled.m_fillAmount == doctest::Approx(0.6f));
    fill.ResetStatus();
    CHECK(filled.m_fillAmount == 0.2f);

    auto [sized, size] = add("TweenSpriteSizeTo");
    dynamic_cast<Tween::TweenSpriteSizeTo&>(size).toWidthAndHeight = {15, 7};
    play(size);
    // The size grows from 0 and not from 40 by 30: half of 15 by 7 is 7.5 by 3.5.
    CHECK((sized.m_width == 7 && sized.m_height == 3)); // cut, not rounded
    size.ResetStatus();
    CHECK((sized.m_width == 40 && sized.m_height == 30));
}

// Entry 0 runs entries 1 and 2 side by side and then goes on to entry 3. Both tweens sit on the
// same object, so actionIndex 1 picks the second of them; the callback is found on the child by
// its name.
TEST_CASE("a runner plays several actions of one object, calls back in its turn, and counts each once")
{
    Game game;
    const SceneObject& object = Instantiate(*Template::Parse(R"({"name": "runner", "components": [
        {"kind": "ActionRunner", "entries": [{"id": 0, "entryType": "ParallelBlock", "childEntryIds": [1, 2], "nextId": 3},
            {"id": 1, "actionPath": "."}, {"id": 2, "actionPath": ".", "actionIndex": 1}, {"id": 3, "actionPath": "call"}]},
        {"kind": "TweenTransformMoveTo", "toPosition": [10, 0, 0], "durationSeconds": 0.3},
        {"kind": "TweenTransformScaleTo", "toScaleX": 5, "durationSeconds": 0.3}],
        "children": [{"name": "call", "components": [{"kind": "CallbackAction", "delaySeconds": 0.3}]}]})"));
    Actions::ActionRunner& runner = *object.Get<Actions::ActionRunner>();
    runner.ReInitialize();
    Owner owner;
    std::string events;
    object.Child("call")->Get<Actions::CallbackAction>()->callback.Add(owner.GetLife()([&] { events += "call "; }));
    runner.OnFinishedAllActionsEvent.Add(owner.GetLife()([&] { events += "end "; }));
    runner.Run();
    game.Frames(12);
    CHECK(object.LocalPosition().x == 10);
    CHECK(object.LocalScale().x == 5);
    // The tweens are at their ends and the callback's delay is all that is left. Twelve frames are
    // enough for it after the runner goes on, so twenty silent ones show that the delay stands
    // still in a pause.
    runner.Pause();
    game.Frames(20);
    CHECK(events.empty());
    runner.Run();
    game.Frames(12);
    // The callback comes before the end of the run, and neither is reported twice.
    CHECK(events == "call end ");
}

TEST_CASE("an action plays a clip, also backwards, and holds it while its runner is paused")
{
    // At speed -1 the clip starts from its last key, x = 1, and is at 0.75 after a quarter second.
    ClipGame game(R"({"kind": "LegacyAnimationAction", "clip": "in", "speed": -1})");
    game.m_runner.Run();
    CHECK(game.After(1) == doctest::Approx(0.75f));
    game.m_runner.Pause();
    CHECK(game.After(8) == doctest::Approx(0.75f));
    game.m_runner.Run();
    CHECK(game.After(3) == 0);
    // The pose has reached the clip's start, but the end of the run is reported a little later,
    // within the next three frames.
    CHECK(game.m_ends == 0);
    CHECK(game.After(3) == 0);
    CHECK(game.m_ends == 1);

    Destroy(game.m_object.Get<Animation>()); // without a player nobody waits
    game.m_runner.Run();
    // No frame has passed since Run, so the run has ended inside that call.
    CHECK(game.m_ends == 2);
}

TEST_CASE("an action fades from clip to clip and ends on the last one's last pose")
{
    ClipGame game(R"({"kind": "LegacyAnimationSequenceAction", "members": [
        {"clip": "in", "crossFadeLength": 0.5}, {"clip": "out", "playFor": 1}, {"clip": "in"}]})");
    // One second of "in", the one second that playFor allows of "out", and "in" again make 3; the
    // cross-fade does not shorten the sum.
    CHECK(game.m_object.Get<Actions::LegacyAnimationSequenceAction>()->TotalLength() == 3);
    game.m_runner.Run();
    CHECK(game.After(2) == doctest::Approx(0.5f));
    // "out" is a quarter second old and stands at 10.25. That is half of the 0.5 second fade, so
    // it is mixed evenly with the last pose of "in", which is 1.
    CHECK(game.After(2) == doctest::Approx((1 + 10.25f) / 2));
    CHECK(game.After(1) == doctest::Approx(10.5f));
    // "out" was left after one of its two seconds. It has no fade, so "in" shows its own 0.5
    // unmixed.
    CHECK(game.After(4) == doctest::Approx(0.5f));
    CHECK(game.m_ends == 0);
    CHECK(game.After(8) == 1);
    CHECK(game.m_ends == 1);
}

TEST_CASE("an action moves through a clip by its own time and holds it at the end")
{
    ClipGame game(R"({"kind": "TweenLegacyAnimation", "clip": "out", "durationSeconds": 1, "speed": -1})");
    game.m_runner.Run();
    // The two seconds of "out" are squeezed into the action's one and run from the end: 12 - 0.25
    // * 2 = 11.5.
    CHECK(game.After(1) == doctest::Approx(11.5f));
    CHECK(game.After(10) == 10);
    CHECK(game.m_ends == 1);
    CHECK(game.m_object.Get<Animation>()->IsPlaying("out"));
    game.m_runner.Stop();
    // After Stop the action no longer holds the clip at its start, and x is found at the last key.
    CHECK(game.After(2) == 12);
}

TEST_CASE("a clip that is brought to its end while its object goes away shows its last pose")
{
    ClipGame game(R"({"kind": "LegacyAnimationAction", "clip": "out"})");
    game.m_runner.fastforwardOnDisable = true;
    game.m_runner.Run();
    game.After(1);
    game.m_object.SetActive(false);
    // Without the fast forward x would still be near 10. The end is also counted, although the
    // object that owns the callback is inactive.
    CHECK(game.After(1) == 12);
    CHECK(game.m_ends == 1);
}

TEST_CASE("the toolkit's further tweens")
{
    Stage stage;
    SceneObject& object = stage.Widget<UILabel>(stage.m_root, {0, 0}, 100, 30).Object();
    TweenLabelInteger& count = TweenLabelInteger::Begin(object, 1, 5);
    // Halves go to the even neighbour: 2.5 shows 2 and 3.5 shows 4. The last pair shows that large
    // numbers neither overflow nor turn into exponents.
    for (const auto& [to, shown] : {std::pair(5, "2"), std::pair(7, "4"), std::pair(2000000001, "1000000000")}) {
        count.to = to;
        count.Apply(0.5f, false);
        CHECK(object.Get<UILabel>()->Text() == shown);
    }
    count.bold = true;
    // Begin takes up the tween that is already there, as its bold setting still holds. With a
    // duration of 0 it shows the end at once and switches itself off.
    TweenLabelInteger::Begin(object, 0, 9);
    CHECK(object.Get<UILabel>()->Text() == "[b]9[/b]");
    CHECK_FALSE(count.IsEnabled());

    UISprite& sprite = stage.Widget(stage.m_root, {0, 0}, 100, 30);
    sprite.SetFillAmount(0.5f);
    TweenSpritFill& fill = TweenSpritFill::Begin(sprite, 1, 2);
    fill.Apply(0.2f, false);
    // The start is the sprite's fill of 0.5: 0.5 + 0.2 * (2 - 0.5) = 0.8. At the end the fill
    // stops at 1, though the target is 2.
    CHECK(fill.value() == doctest::Approx(0.8f));
    fill.Apply(1, false);
    CHECK(fill.value() == 1);

    TweenDuration& duration = sprite.Object().Add<TweenDuration>();
    duration.mTween = &fill;
    duration.to = 3;
    duration.Apply(0.5f, false);
    // The other tween's duration goes from 1 to 3, so it is 2 half way. Without a tween to act on,
    // TweenDuration switches itself off and the 2 stays.
    CHECK(fill.m_duration == 2);
    duration.mTween = nullptr;
    duration.Apply(1, false);
    CHECK_FALSE(duration.IsEnabled());
    CHECK(fill.m_duration == 2);

    SceneObject& center = SceneObject::Create("center", &stage.m_root);
    center.SetLocalPosition({50, 80, 0});
    // The centre is the middle point of a quadratic curve: half way, y = 0.5 * 80 = 40.
    TweenPositionCurve& curve = TweenPositionCurve::Begin(sprite.Object(), 1, {100, 0, 0}, center);
    curve.Apply(0.5f, false);
    CHECK(Text(sprite.Object().LocalPosition()) == "50 40 0");

    SceneObject& child = SceneObject::Create("child", &center);
    child.SetLocalPosition({10, 0, 0});
    TweenCircleMove& circle = center.Add<TweenCircleMove>();
    circle.m_to = {0, 0, 90};
    circle.Apply(1, true);
    // A quarter turn takes the child from 10 to the right of the centre to 10 above it.
    CHECK(Text(stage.m_root.ToLocal(child.Position())) == "50 90 0");
    // The child itself stays upright while it circles. The sign of w is dropped because q and -q
    // are the same rotation.
    CHECK(std::abs(child.Rotation().w) == doctest::Approx(1));
}
