/*
 * Runs the components that move, turn and scale objects for a known number of frames and compares
 * where things end up. Most expected values can be worked out by hand from a speed or duration and
 * the time that has passed. Frame takes the length of a step in seconds, while Frames runs steps
 * of a thirtieth. Since components act only when a frame runs, a test sets the fields first, lets
 * frames pass and then looks.
 */
#include <doctest/doctest.h>

#include <nlohmann/json.hpp>

#include "tests/Game.h"

#include "client/ui/animation/BackAndForthWindow.h"
#include "client/ui/widgets/UICheckBox.h"
#include "client/ui/widgets/motion/Movers.h"
#include "client/ui/widgets/motion/PlatformMover.h"
#include "client/ui/widgets/motion/RoundAction.h"
#include "engine/base/Json.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Template.h"

namespace {

// Leaves room for rounding in rotations and for small errors that add up over several frames.
bool IsAt(const Vec3& place, const Vec3& expected) { return glm::distance(place, expected) < 0.02f; }

struct Platform : Game {
    SceneObject& m_target = SceneObject::Create("target");
    SceneObject& m_object = SceneObject::Create("platform");
    PlatformMover* m_mover = nullptr;

    /// From 0 to 10 in a second; it rests for half a second.
    explicit Platform(const char* details)
    {
        m_target.SetPosition({10, 0, 0});
        // Inactive while it is being set up, so that the mover starts with its target and details
        // already in place.
        m_object.SetActive(false);
        m_mover = &m_object.Add<PlatformMover>();
        m_mover->targetTransform = &m_target;
        m_mover->details.start.waitTime = m_mover->details.target.waitTime = 0.5f;
        m_mover->details.start.easingToNextTarget = m_mover->details.target.easingToNextTarget = MoverDetailsEasingType::Linear;
        // Read last, so that a test's JSON changes only the values it names and the ones set above
        // stay for the rest.
        FromJson(ParseJson(details), m_mover->details);
        m_object.SetActive(true);
    }
    /// Where it is after each of so many tenths, in whole units.
    std::string Way(int tenths)
    {
        std::string way;
        while (tenths-- > 0) {
            // Noted before the frame runs, so the first number is the place where the platform
            // stands when Way is called.
            way += std::to_string(std::lround(m_object.Position().x)) + " ";
            Frame(0.1);
        }
        return way;
    }
};

} // namespace

TEST_CASE("a platform goes to and fro, rests at its ends, or waits there until it is let go")
{
    CHECK(Platform("{}").Way(30).starts_with("0 "));
    Platform platform("{}");
    // A full round takes 0.5 + 1 + 0.5 + 1 = 3 seconds, so 32 tenths hold both ways. The checks
    // search for a stretch of the text, so they do not depend on the exact frame in which a rest
    // ends.
    const std::string way = platform.Way(32);
    CHECK(way.find("1 2 3 4 5 6 7 8 9 10 10 10 ") != std::string::npos);
    CHECK(way.find("10 9 8 7 6 5 4 3 2 1 0 0 0 ") != std::string::npos);

    Platform waiting(R"({"start": {"toggleOnly": true}, "target": {"toggleOnly": true}})");
    CHECK(waiting.Way(3) == "0 0 0 ");
    waiting.m_mover->Toggle();
    waiting.Way(5);
    waiting.m_mover->Toggle(); // on the way: it will not wait at the other end
    // Long enough to finish the way out, come straight back and stand at the start again. Had it
    // waited at the target, the next check would read 10.
    waiting.Way(25);
    CHECK(waiting.Way(2) == "0 0 ");

    Platform eased(R"({"start": {"easingToNextTarget": "EaseIn", "timeToNextTargetTime": 1}})");
    // The curve is the fifth power of the time: after 0.4 seconds it is at 10 * 0.4^5 = 0.10,
    // after 0.5 at 10 * 0.5^5 = 0.3125. The loop therefore stops at the half.
    while (eased.m_object.Position().x < 0.2f)
        eased.Frame(0.1);
    CHECK(eased.m_object.Position().x == doctest::Approx(0.3125f).epsilon(0.02)); // half the time, 3.1 % of the way
    // Switching the object off puts it back where it started.
    eased.m_object.SetActive(false);
    CHECK(eased.m_object.Position().x == 0);

    // With no travel time it arrives in the first frame, and the spin is complete then too: a
    // quarter turn about the vertical takes forward from z to x. The axis has the length 2 and
    // still gives exactly 90 degrees.
    Platform spinning(
        R"({"start": {"timeToNextTargetTime": 0}, "spin": {"isSpinToTarget": true, "spinRevolutions": 0.25, "spinAxis": [0, 2, 0]}})");
    spinning.Frame(0.1);
    CHECK(IsAt(spinning.m_object.Position(), {10, 0, 0}));
    CHECK(IsAt(spinning.m_object.Forward(), {1, 0, 0}));
}

TEST_CASE("objects follow, look and turn")
{
    Game game;
    SceneObject &target = SceneObject::Create("target"), &seen = SceneObject::Create("seen"),
                &object = SceneObject::Create("object");
    target.SetPosition({5, 6, 7});
    object.SetPosition({1, 1, 1});
    FollowPosition& follower = object.Add<FollowPosition>();
    follower.targetTrans = &target;
    // Only y is followed, so the height becomes 6 + 2 = 8 while x and z keep their 1.
    follower.offsetPos = {0, 2, 0};
    follower.y = true;
    game.Frames(1);
    CHECK(object.Position() == Vec3(1, 8, 1));
    seen.SetPosition({1, 8, -9});
    follower.lookAtTrans = &seen;
    game.Frames(1);
    CHECK(IsAt(object.Forward(), {0, 0, -1}));
    // Gone before the next part, or it would go on turning the object towards seen and disturb
    // what WYLookAt does.
    Destroy(&follower);

    WYLookAt& looker = object.Add<WYLookAt>();
    looker.SetLookTarget(&target);
    seen.SetPosition({1, 18, 1});
    target.SetPosition({11, 8, 1});
    game.Frames(1);
    // The target moves from the x side to the z side. Without SetLooking the object keeps the
    // direction it took in the frame before.
    target.SetPosition({1, 8, 11});
    game.Frames(1);
    CHECK(IsAt(object.Forward(), {1, 0, 0})); // it looked once
    looker.SetLooking(true);
    game.Frames(1);
    CHECK(IsAt(object.Forward(), {0, 0, 1}));

    SceneObject& child = SceneObject::Create("child", &object);
    // The parent faces along z by now, so a child that faces along x shows that the angle holds in
    // the world and not relative to the parent.
    child.Add<FixedRotation>().FixedAngle = {0, 90, 0};
    SceneObject& wheel = SceneObject::Create("wheel");
    AutoRotation& rotation = wheel.Add<AutoRotation>();
    rotation.rotationDir = {0, 1, 0};
    rotation.roundTime = 4;
    // The clock stands still, yet the wheel must turn: ten frames of 0.1 make one second of a four
    // second round, which is 90 degrees.
    Clock::SetScale(0);
    for (int i = 0; i < 10; ++i)
        game.Frame(0.1);
    CHECK(IsAt(wheel.Forward(), {1, 0, 0}));
    CHECK(IsAt(child.Forward(), {1, 0, 0}));
    Clock::SetScale(1);

    SceneObject& walker = SceneObject::Create("walker");
    // The planet is at {1, 8, 11} by now, so away from it is straight along x.
    walker.SetPosition({20, 8, 11});
    walker.Add<Gravity>().planet = &target;
    const GravityWalker& feet = walker.Add<GravityWalker>();
    game.Frames(1);
    CHECK(IsAt(walker.Up(), {1, 0, 0}));
    CHECK(IsAt(feet.Up(), {1, 0, 0}));

    Modules::UI::RoundAction& round = SceneObject::Create("round").Add<Modules::UI::RoundAction>();
    round.radius = 2;
    // Minus half pi in a second: after one second the angle is -90 degrees, and with the radius 2
    // that is the point {0, -2}.
    round.angleSpeed = -1.5707963f;
    for (int i = 0; i < 10; ++i)
        game.Frame(0.1);
    CHECK(IsAt(round.Object().LocalPosition(), {0, -2, 0}));
}

TEST_CASE("what was made for one shape of screen grows on others")
{
    // The larger of the two ratios to 1920 wins: 2340 / 1920 = 1.21875 for the wider screen, 1920
    // / 1440 = 1.3333 for the narrower one.
    for (const auto& [width, scale] : {std::pair(1920, 1.0f), std::pair(2340, 1.21875f), std::pair(1440, 1.3333334f)}) {
        Game game;
        Screen::SetSize(width, 1080);
        AutoScaleSize& scaled = SceneObject::Create("scaled").Add<AutoScaleSize>();
        game.Frames(1);
        CHECK(scaled.Object().LocalScale().y == doctest::Approx(scale));
        // It scales once and then switches itself off.
        CHECK_FALSE(scaled.IsEnabled());
    }
}

TEST_CASE("a panel slides in when it is enabled and out when told, and says when it is there")
{
    Game game;
    const SceneObject& object =
        Instantiate(*Template::Parse(R"({"name": "panel", "components": [{"kind": "BackAndForthWindow"}], "children": [
        {"name": "m_showAnim", "active": false, "components": [{"kind": "ActionRunner", "entries": [{"id": 0, "actionPath": "."}]},
            {"kind": "TweenTransformMoveTo", "toPosition": [100, 0, 0], "durationSeconds": 0.2}]},
        {"name": "m_hideAnim", "components": [{"kind": "ActionRunner", "entries": [{"id": 0, "actionPath": "."}]},
            {"kind": "TweenTransformMoveTo", "toPosition": [50, 0, 0], "durationSeconds": 0.2}]}]})"));
    BackAndForthWindow& panel = *object.Get<BackAndForthWindow>();
    std::string events;
    Owner owner;
    panel.SetOnShow(owner.GetLife()([&] { events += "in "; }));
    panel.SetOnHide(owner.GetLife()([&] { events += "out "; }));
    // Ten frames are a third of a second, longer than either tween of 0.2 seconds.
    game.Frames(10);
    CHECK(events.empty()); // it waits for its object
    object.Child("m_showAnim")->SetActive(true);
    game.Frames(10);
    CHECK(events == "in ");
    CHECK(object.Child("m_showAnim")->LocalPosition().x == 100);
    panel.Hide();
    game.Frames(10);
    CHECK(events == "in out ");
    // The shown part is back at its beginning after hiding, so that it can slide in again.
    CHECK(object.Child("m_showAnim")->LocalPosition().x == 0);
}

TEST_CASE("a check box plays its clip forwards and backwards, and turns round half way")
{
    Game game;
    const SceneObject& object =
        Instantiate(*Template::Parse(R"({"name": "box", "components": [{"kind": "UICheckBox", "animationPath": "."},
        {"kind": "Animation", "m_clips": [{"name": "on", "tracks": [
            {"property": "position", "between": "Linear", "keys": [[0, 0,0,0], [1, 10,0,0]]}]}]}]})"));
    // The clip covers 10 units in one second, so each frame is worth a third of a unit.
    const auto after = [&](int frames) {
        game.Frames(frames);
        return std::lround(object.LocalPosition().x);
    };
    CHECK(after(40) == 0);
    UICheckBox& box = *object.Get<UICheckBox>();
    box.SetValue(true);
    CHECK(after(15) == 5);
    // Half way at 5, six frames back take off 2 and leave 3. Had the clip jumped to its end before
    // running backwards, it would be at 8.
    box.SetValue(false);
    CHECK(after(6) == 3);
    box.SetValue(true);
    CHECK(after(40) == 10);
    box.instantTween = true;
    box.SetValue(false);
    // No frame runs here: with instantTween the box is in its final state as soon as SetValue
    // returns.
    CHECK(after(0) == 0);
}
