/*
 * Checks curves, the parsing and evaluation of clips, and the component that plays them on scene
 * objects. Most playback tests use a Player, whose clips slide an object along x, so that one
 * coordinate tells which time or mix of clips was applied. Time passes in frames of a quarter
 * second, which makes the expected numbers easy to work out by hand. The last two tests build
 * their objects from templates instead, one with clips written inline and one with clips loaded by
 * address.
 */
#include <doctest/doctest.h>

#include "engine/base/Format.h"
#include "engine/draw/Camera.h"
#include "engine/motion/Animation.h"
#include "engine/scene/Template.h"
#include "tests/Game.h"
#include "tests/engine/assets/Content.h"

using namespace engine;
using doctest::Approx;

namespace {

/// A clip of one second that moves the object at the path along x.
std::string Slide(float from, float to, const char* path = "", const char* wrap = "Once")
{
    // Only braces around a number are placeholders here; those of the JSON stay as they are.
    // Linear keys make x proportional to time: Slide(0, 8) is at 2 after a quarter second.
    return Format(R"({"wrap": "{3}", "tracks": [{"path": "{2}", "property": "position", "between": "Linear",
                      "keys": [[0, {0}, 0, 0], [1, {1}, 0, 0]]}]})",
        from, to, path, wrap);
}

// Members are initialised in this order, so the body exists before the arm is hung below it. The
// arm's name is the path that clips use to reach it.
struct Player : Game {
    SceneObject& m_object = SceneObject::Create("body");
    SceneObject& m_arm = SceneObject::Create("arm", &m_object);
    Animation& m_animation = m_object.Add<Animation>();

    AnimationState& Add(const char* name, const std::string& clip)
    {
        return m_animation.AddClip(AnimationClip::Parse(name, clip));
    }
    float After(int quarters)
    {
        // With 0 no frame runs, and the call just reads where the object stands.
        while (quarters-- > 0)
            Frame(0.25);
        return m_object.LocalPosition().x;
    }
};

} // namespace

TEST_CASE("a curve goes through its points with their slopes")
{
    // Each key holds time, value and two slopes. With flat slopes, time 0.5 is a quarter of the
    // way, and 3 * 0.25² - 2 * 0.25³ = 0.15625. Outside the keys the end values hold.
    const Curve curve{{{0, 0, 0, 0}, {2, 1, 0, 0}}};
    const Vec2 points[] = {{-1, 0}, {0.5f, 0.15625f}, {1, 0.5f}, {2, 1}, {5, 1}};
    for (const Vec2& point : points)
        CHECK(curve.Evaluate(point.x) == Approx(point.y));
    // A curve without keys hands its input back.
    CHECK(Curve().Evaluate(0.3f) == 0.3f);
}

TEST_CASE("between the keys of a clip")
{
    // In the looping case the slope at time 0 comes from both sides of the seam and is 1, which
    // gives about 0.0098 + 0.0003 = 0.0101; a halt there would leave only 0.0003. In the case with
    // its own slopes, 4 and -4 each add an eighth of 4 at the middle, so 0.5 + 0.5 = 1.
    const struct {
        const char *m_wrap, *m_track;
        float m_time, m_value;
    } cases[] = {
        {"Once", R"("keys": [[0, 0], [2, 1]])", 0.5f, 0.15625f}, // from rest
        {"Once", R"("keys": [[0, 0], [1, 1], [2, 2], [3, 3]])", 1.25f, 1.25f}, // through keys without a halt
        {"Once", R"("keys": [[0, 0], [1, 9], [2, 9]])", 1.3f, 9}, // no overshoot
        {"Loop", R"("keys": [[0, 0], [1, 1], [3, -1], [4, 0]])", 0.01f, 0.0101f}, // nor a halt where a loop closes
        {"Once", R"("between": "Linear", "keys": [[0, 0], [1, 4], [2, 0]])", 1.25f, 3},
        {"Once", R"("between": "Step", "keys": [[0, 2], [1, 4]])", 0.99f, 2},
        {"Once", R"("keys": [[0, 0, 0, 4], [1, 0, -4, 0]])", 0.5f, 1}, // slopes of its own
        {"Loop", R"("keys": [[0, 7]])", 3, 7},
    };
    for (const auto& one : cases) {
        CAPTURE(one.m_track);
        const auto clip = AnimationClip::Parse(
            "c", Format(R"({"wrap": "{0}", "tracks": [{"property": "alpha", {1} }]})", one.m_wrap, one.m_track));
        CHECK(clip->Tracks().at(0).Evaluate(one.m_time).x == Approx(one.m_value));
    }
}

TEST_CASE("a clip that is written wrongly is refused with the track and the fault")
{
    // A scale key wants 4 numbers because the time comes before the three values. Two keys at the
    // same time are refused too, and so is a number beyond the range of a float.
    const std::pair<std::string, const char*> cases[] = {
        {R"("property": "colour", "keys": [[0, 1]])", "clip 'c', colour of 'arm': there is no such property"},
        {R"("property": "scale")", "it has no keys"},
        {R"("property": "scale", "keys": [[0, 1]])", "key 0 wants 4 numbers"},
        {R"("property": "alpha", "keys": [[1, 1], [1, 0]])", "key 1 is not later"},
        {R"("property": "alpha", "keys": [[0, 1e300]])", "too large"},
    };
    for (const auto& one : cases)
        CHECK_THROWS_WITH(
            AnimationClip::Parse("c", R"({"tracks": [{"path": "arm", )" + one.first + "}]}"), doctest::Contains(one.second));
}

TEST_CASE("past its end a clip stops, begins anew, turns back or holds")
{
    // Five frames make 1.25 seconds of a clip that lasts one. Loop at speed 1 stands at 0.25, so x
    // is 2; backwards it stands at 0.75, so x is 6. PingPong at 1.25 has turned back to 0.75,
    // again 6, and at speed 2 it reaches 2.5, which is 0.5 on the third leg, so 4. At speed 0 a
    // Once clip never reaches an end and goes on playing.
    const struct {
        const char* m_wrap;
        float m_speed, m_start, m_x;
        bool m_isPlaying;
    } cases[] = {
        {"Once", 1, 0, 8, false},
        {"Once", -1, 1, 0, false},
        {"Once", 0.5f, 0, 5, true},
        {"Once", 0, 1, 8, true},
        {"Loop", 1, 0, 2, true},
        {"Loop", -1, 0, 6, true},
        {"PingPong", 1, 0, 6, true},
        {"PingPong", 2, 0, 4, true},
        {"ClampForever", 1, 0, 8, true},
    };
    for (const auto& one : cases) {
        CAPTURE(one.m_wrap);
        CAPTURE(one.m_speed);
        Player player;
        AnimationState& state = player.Add("slide", Slide(0, 8, "", one.m_wrap));
        state.m_speed = one.m_speed;
        // Set before Play, which must start from this time and not rewind; the backward cases rely
        // on it.
        state.SetNormalizedTime(one.m_start);
        player.m_animation.Play("slide");
        CHECK(player.After(5) == Approx(one.m_x));
        CHECK(player.m_animation.IsPlaying("slide") == one.m_isPlaying);
        // A clip that has stopped is rewound to 0 although the object keeps its last pose. One
        // that still plays reports the time as it ran on, not folded back into the clip: 1.25 for
        // a loop, not 0.25.
        CHECK(state.NormalizedTime() == (one.m_isPlaying ? one.m_start + 1.25f * one.m_speed : 0));
    }
}

TEST_CASE("playing goes on where the clip is; stopping rewinds; unknown names change nothing")
{
    Player player;
    Animation& animation = player.m_animation;
    // This reference does not keep the state alive, so it can show below that removing the clip
    // ends the state.
    const Ref<AnimationState> state = &player.Add("a", Slide(0, 8));
    player.Add("b", Slide(100, 100));
    animation.Play("a");
    player.After(1);
    // Playing the running clip again neither restarts it nor fails, and the unknown names below do
    // not disturb it: two frames in all bring x to 4.
    CHECK(animation.Play("a"));
    CHECK_FALSE(animation.CrossFade("missing"));
    CHECK_FALSE(animation.State("missing"));
    CHECK(player.After(1) == Approx(4));

    animation.SetEnabled(false);
    // Two seconds pass while the component is off, but the clip's time stands still, so the next
    // frame goes on from 4 to 6.
    CHECK(player.After(8) == Approx(4));
    animation.SetEnabled(true);
    CHECK(player.After(1) == Approx(6));

    animation.Play("b");
    // Applies the pose at once; no frame runs before x is read.
    animation.Sample();
    CHECK(player.After(0) == 100);
    CHECK_FALSE(animation.IsPlaying("a"));
    animation.Play("a");
    // Playing "b" stopped "a" and so rewound it: one frame from the start gives 2, where going on
    // from 0.75 would have given 8.
    CHECK(player.After(1) == Approx(2));
    animation.RemoveClip("a");
    CHECK_FALSE(state);
    CHECK_FALSE(animation.IsPlaying());
    // Removing the clip leaves the object where the clip last put it.
    CHECK(player.After(1) == Approx(2));
}

TEST_CASE("a cross-fade mixes the poses without a jump")
{
    // The test case runs anew for each subcase, so each starts with "a" at 0.75 seconds.
    Player player;
    Animation& animation = player.m_animation;
    player.Add("a", Slide(0, 0));
    player.Add("b", Slide(8, 8, "", "Loop"));
    player.Add("c", Slide(100, 100, "", "Loop"));
    player.Add("wave", Slide(8, 8, "arm"));
    animation.Play("a");
    player.After(3);

    SUBCASE("the old clip ends meanwhile, and the new one is asked for in every frame")
    {
        // Clip "a" ends after the first of these frames, yet its pose keeps its share of the mix.
        // Asking again must not restart the fade, or x would never get past 2.
        for (const float x : {2, 4, 6, 8}) {
            animation.CrossFade("b", 1);
            CHECK(player.After(1) == Approx(x));
        }
        CHECK_FALSE(animation.IsPlaying("a"));
    }
    SUBCASE("a third clip cuts in")
    {
        animation.CrossFade("b", 1);
        player.After(2);
        animation.CrossFade("c", 1);
        // The new fade starts from the mix reached so far, halfway between 0 and 8, and not from
        // either clip alone.
        CHECK(player.After(1) == Approx(4 * 0.75f + 100 * 0.25f));
        CHECK(player.After(3) == 100);
    }
    SUBCASE("what no clip moved before comes from where it stands, and arrives although the clip is shorter than the fade")
    {
        // No clip has moved the arm yet, so the fade starts from this place: a quarter of the way
        // from 16 to 8 is 14. The clip lasts one second and the fade two, so its end pose has to
        // hold until the fade is done.
        player.m_arm.SetLocalPosition({16, 0, 0});
        animation.CrossFade("wave", 2);
        player.After(2);
        CHECK(player.m_arm.LocalPosition().x == Approx(14));
        player.After(6);
        CHECK(player.m_arm.LocalPosition().x == Approx(8));
        CHECK_FALSE(animation.IsPlaying());
    }
    SUBCASE("rotations take the short way round")
    {
        // From -100 to 140 degrees the short way is 120 back, so halfway lies -160, the same as
        // 200. The long way would pass 20, whose sine has the opposite sign.
        for (const auto& [name, degrees] : {std::pair("left", -100), std::pair("right", 140)})
            player.Add(
                name, Format(R"({"wrap": "Loop", "tracks": [{"property": "rotation", "keys": [[0, {0}, 0, 0]]}]})", degrees));
        animation.Play("left");
        animation.CrossFade("right", 1);
        player.After(2);
        CHECK(player.m_object.Up().z == Approx(std::sin(glm::radians(200.0f))));
    }
}

TEST_CASE("a template's clip moves what lies below, from the first picture on, and anew whenever the object comes back")
{
    Game game;
    // The broken clip is logged and left out, while the other one of the same component still
    // plays.
    SceneObject& original = Instantiate(*Template::Parse(R"({"name": "rig", "components": [
        {"kind": "Animation", "m_playsAutomatically": true, "m_defaultClip": "fly", "m_clips": [
            {"name": "broken", "tracks": [{"property": "nothing"}]},
            {"name": "fly", "tracks": [
                {"path": "eye", "property": "fieldOfView", "keys": [[0, 20], [1, 40]]},
                {"path": "eye/lamp", "property": "active", "keys": [[0, 0], [0.75, 1]]},
                {"path": "late", "property": "scale", "keys": [[0, 3, 3, 3]]}]}]}],
        "children": [{"name": "eye", "components": [{"kind": "Camera"}], "children": [{"name": "lamp"}]}]})"));
    CHECK(game.Logged("clip 'broken'"));
    SceneObject& rig = Instantiate(original);
    const Camera& camera = *rig.GetBelow<Camera>();
    // Read before any frame has run: the first pose is already applied when the copy is made.
    CHECK(camera.m_fieldOfView == 20);
    // Added after the clip has started, so its path must be found later than the others.
    const SceneObject& late = SceneObject::Create("late", &rig);
    game.Frame(0.25);
    game.Frame(0.25);
    CHECK(camera.m_fieldOfView == Approx(30));
    CHECK(late.LocalScale().x == 3);
    // At 0.5 seconds the second key of the lamp is not reached yet; the next frame lands on it
    // exactly.
    CHECK_FALSE(rig.Child("eye/lamp")->ActiveSelf());
    game.Frame(0.25);
    CHECK(rig.Child("eye/lamp")->ActiveSelf());
    rig.SetActive(false);
    rig.SetActive(true);
    // Switching the object on starts the clip again and applies its first pose without waiting for
    // a frame.
    CHECK(camera.m_fieldOfView == 20);
}

TEST_CASE("a clip that is loaded by its address waits where it shall begin; one that fails leaves nobody waiting")
{
    Game game;
    Content content(game.Folder());
    content.Add("animation@slide", AssetKind::Data, "slide.clip", Slide(5, 6));
    content.Load();
    const SceneObject& object = Instantiate(*Template::Parse(R"({"name": "body", "components": [{"kind": "Animation",
        "m_clips": [{"name": "slide", "address": "animation@slide"}, {"name": "lost", "address": "animation@lost"}]}]})"));
    Animation& animation = *object.Get<Animation>();
    // Speed and time are set while the clip may still be loading, and must hold once it arrives.
    // Play accepts a clip in this condition too.
    animation.State("slide")->m_speed = -3;
    animation.State("slide")->SetNormalizedTime(1);
    CHECK(animation.Play("slide"));
    REQUIRE(game.Until([&] { return animation.State("slide")->Clip() != nullptr; }));
    // A tenth of the clip has run backwards from its end at x = 6, which at speed -3 is a
    // thirtieth of a second. The time spent loading does not count.
    CHECK(object.LocalPosition().x == Approx(5.9f));
    // The address "animation@lost" was never added, so its load fails; it still counts as
    // finished, and only playing it is refused.
    CHECK(game.Until([&] { return animation.IsLoaded(); }));
    CHECK_FALSE(animation.Play("lost"));
}
