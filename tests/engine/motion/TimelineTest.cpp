/*
 * Checks timelines, whose tracks drive cameras, activation and clips over time. The Set fixture
 * builds a scene with one real and two virtual cameras, and its Play decodes the tracks, binds the
 * two shots and starts the player. Tests then advance quarter seconds and read the x of an object,
 * since each camera or clip stands at an x of its own. The last test goes through loaded content
 * instead, where nothing is bound by hand.
 */
#include <doctest/doctest.h>

#include "client/ui/widgets/effects/TimedObjects.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Template.h"
#include "tests/Game.h"
#include "tests/engine/assets/Content.h"

using doctest::Approx;

namespace {

Shared<const Timeline> Parse(const std::string& json) { return Timeline::Decode(AssetSource("test", json)); }

// Wide runs from 0 to 2 and close from 1 to 3, so they blend between 1 and 2. No camera belongs to
// the third shot.
constexpr const char* kShots = R"({"name": "view", "kind": "Camera", "clips": [
    {"name": "wide", "start": 0, "length": 2}, {"name": "close", "start": 1, "length": 2}, {"name": "lost", "start": 3, "length": 1}]})";

/// A main camera at x = -1, and two virtual ones at 10 and 20.
struct Set : Game {
    SceneObject& m_root = Instantiate(*Template::Parse(R"({"name": "set", "children": [
        {"name": "eye", "tag": "MainCamera", "position": [-1, 0, 0], "components": [{"kind": "Camera"}, {"kind": "CameraBrain"}]},
        {"name": "VirtualCamera", "children": [
            {"name": "wide", "position": [10, 0, 0], "components": [{"kind": "VirtualCamera", "m_fieldOfView": 70}]},
            {"name": "close", "position": [20, 0, 0], "angles": [0, 90, 0], "components": [{"kind": "VirtualCamera", "m_fieldOfView": 30}]}]},
        {"name": "lamp"}, {"name": "dancer"}]})"));
    SceneObject& m_eye = *m_root.Child("eye");
    SceneObject& m_dancer = *m_root.Child("dancer");

    VirtualCamera* Rig(const char* name) const { return m_root.FindBelow(name)->Get<VirtualCamera>(); }
    TimelinePlayer& Play(const std::string& tracks, const char* wrap = "Once")
    {
        TimelinePlayer& player = m_root.Add<TimelinePlayer>();
        player.SetTimeline(Parse(Format(R"({"wrap": "{0}", "tracks": [{1}]})", wrap, tracks)));
        // The shots are bound before the player starts, so the first frame already has its
        // cameras.
        for (const char* name : {"wide", "close"})
            player.BindShot(name, Rig(name));
        player.Play();
        return player;
    }
    float After(int quarters, const SceneObject& object)
    {
        while (quarters-- > 0)
            Frame(0.25);
        return object.Position().x;
    }
};

} // namespace

TEST_CASE("the camera goes from shot to shot, blends where they overlap, and is free after the last")
{
    Set set;
    const TimelinePlayer& player = set.Play(kShots);
    CHECK(set.After(1, set.m_eye) == 10);
    // At 1.5 seconds the overlap is half over, so place, angle and field of view all lie midway:
    // 15, 45 and 50.
    CHECK(set.After(5, set.m_eye) == Approx(15));
    CHECK(set.m_eye.LocalAngles().y == Approx(45));
    CHECK(set.m_eye.Get<Camera>()->m_fieldOfView == Approx(50));
    CHECK(set.After(2, set.m_eye) == 20);

    // The solo camera wins over the timeline, which goes on counting time meanwhile.
    CameraBrain::SetSolo(set.Rig("wide"));
    CHECK(set.After(1, set.m_eye) == 10);
    CameraBrain::SetSolo(nullptr);
    CHECK(set.After(5, set.m_eye) == 20); // a shot without a camera moves nothing
    CHECK(player.Time() == 3.5);
    // Moved by hand to show that from here on neither the shot without a camera nor the end of the
    // timeline puts the eye back.
    set.m_eye.SetPosition({-1, 0, 0});
    CHECK(set.After(2, set.m_eye) == -1);
    CHECK_FALSE(player.IsPlaying());
}

TEST_CASE("a virtual camera keeps its place beside what it follows and looks at its target")
{
    Set set;
    set.Play(kShots);
    set.m_dancer.SetPosition({100, 0, 0});
    set.m_dancer.SetLocalAngles({0, 180, 0});
    set.Rig("wide")->m_follow = &set.m_dancer;
    set.Rig("wide")->m_lookAt = &set.m_dancer;
    // The camera's own place (10, 0, 0) serves as an offset in the space of the dancer. Turned by
    // 180 degrees it points to -x, and 100 - 10 = 90.
    CHECK(set.After(1, set.m_eye) == Approx(90));
    CHECK(set.m_eye.Forward().x == Approx(1));
    Destroy(&set.Rig("wide")->Object());
    // At 1.25 seconds both shots would blend, but one camera is gone, so the other one counts in
    // full.
    CHECK(set.After(4, set.m_eye) == 20); // what is left of a blend
}

TEST_CASE("an object is active during its clips, without a flicker between two that touch, round after round")
{
    Set set;
    // The first two clips touch at 0.75, where a frame lands exactly and the lamp must stay on.
    // The round lasts 2 seconds, so the eighth frame is at the start of the next one and sees the
    // lamp off, although the last clip reaches up to the end.
    TimelinePlayer& player = set.Play(R"({"kind": "Activation", "path": "lamp", "clips": [
        {"start": 0.3, "length": 0.45}, {"start": 0.75, "length": 0.35}, {"start": 1.7, "length": 0.3}]})",
        "Loop");
    std::string seen;
    for (int i = 0; i < 12; ++i) {
        set.Frame(0.25);
        seen += set.m_root.Child("lamp")->ActiveSelf() ? '1' : '0';
    }
    CHECK(seen == "011100100111");
    set.m_root.SetActive(false);
    // Switching off the object stops the player and rewinds it.
    CHECK((!player.IsPlaying() && player.Time() == 0));
}

TEST_CASE("clips of a timeline move whatever their track is bound to, blend, and arrive at their last pose")
{
    Set set;
    TimelinePlayer& player = set.Play(R"({"name": "star", "clips": [
        {"start": 0, "length": 1.1, "clip": {"tracks": [{"property": "position", "between": "Linear", "keys": [[0, 0,0,0], [1.1, 11,0,0]]}]}},
        {"start": 2, "length": 2, "clip": {"tracks": [{"property": "position", "keys": [[0, 20,0,0]]}]}},
        {"start": 3, "length": 2, "clip": {"tracks": [{"property": "position", "keys": [[0, 40,0,0]]}]}}]})");
    // Nothing is bound to the track yet, so the dancer stays put while time runs on; once bound,
    // it joins at 0.5 seconds with x = 5 and does not start over.
    CHECK(set.After(1, set.m_dancer) == 0);
    player.Bind("star", &set.m_dancer);
    CHECK(set.After(1, set.m_dancer) == Approx(5));
    // No frame falls on 1.1, where the first clip ends, yet its last pose at 11 is applied and
    // holds through the gap.
    CHECK(set.After(4, set.m_dancer) == Approx(11));
    // At 3.5 seconds the two later clips overlap by half, which gives 30.
    CHECK(set.After(8, set.m_dancer) == Approx(30));
    player.Bind("star", set.m_root.Child("lamp"));
    CHECK(set.After(8, *set.m_root.Child("lamp")) == 40);
    // The dancer keeps the pose it had when the track was bound to another object.
    CHECK(set.m_dancer.Position().x == Approx(30));
}

TEST_CASE("a timeline that is written wrongly is refused with the clip and the fault")
{
    // A missing start counts as 0. The second case runs from 0 to 5 and then from 1 to 2, so the
    // later clip ends first. In the third, all three clips cover the time from 2 to 3, and a blend
    // takes two at most.
    const std::pair<std::string, const char*> cases[] = {
        {R"({"start": 1})", "clip 0 of track 't' wants a start"},
        {R"({"length": 5}, {"start": 1, "length": 1})", "clip 1 of track 't' does not begin and end later"},
        {R"({"length": 3}, {"start": 1, "length": 3}, {"start": 2, "length": 3})", "overlaps two others"},
        {R"({"length": 1, "file": "../other.clip"})", "names no file"},
    };
    for (const auto& one : cases)
        CHECK_THROWS_WITH(Parse(R"({"tracks": [{"name": "t", "clips": [)" + one.first + "]}]}"), doctest::Contains(one.second));
}

TEST_CASE("a scene's timeline is loaded with its clips, finds its cameras by name and starts")
{
    Set set;
    Content content(set.Folder());
    content.Add("step", AssetKind::Data, "step.clip", R"({"tracks": [{"property": "position", "keys": [[0, 7,0,0]]}]})");
    // The path "." means the player's own object, and the clip's file is named as it lies beside
    // the timeline.
    content.Add("show", AssetKind::Data, "show.timeline",
        Format(R"({"tracks": [{0}, {"path": ".", "clips": [{"length": 1, "file": "step.clip"}]}]})", kShots));
    content.Load();
    // Unlike the fixture's Play, this binds no shots, so the cameras must be found by the names of
    // the clips.
    const auto run = [](const char* address) -> TimelinePlayer& {
        return *Instantiate(*Template::Parse(Format(R"({"name": "show", "components": [{"kind": "TimelineRun"},
            {"kind": "TimelinePlayer", "m_address": "{0}"}]})",
                                address)))
                    .Get<TimelinePlayer>();
    };
    const TimelinePlayer &player = run("show"), &missing = run("missing");
    REQUIRE(set.Until([&] { return player.IsPlaying(); }));
    // Both tracks have already been applied when the player first reports that it plays.
    CHECK(set.m_eye.Position().x == 10);
    CHECK(player.Object().Position().x == 7);
    CHECK(set.After(9, set.m_eye) == 20);
    // Nothing was added under this address, so the player has no timeline to start.
    CHECK_FALSE(missing.IsPlaying());
}
