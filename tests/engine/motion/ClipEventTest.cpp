/*
 * Checks that events written into a clip or added to a player reach the components of the object,
 * in order of time and once for each pass. A listener collects the texts of the events into a
 * string, so the expected string shows both order and count. The last test leaves events aside and
 * evaluates sampled keys directly.
 */
#include <doctest/doctest.h>

#include "tests/Game.h"

#include "engine/motion/Animation.h"

using namespace engine;

namespace {

struct EventListener : Component {
    std::string m_heard;
    bool Receive(std::string_view operation, std::string_view text) override
    {
        // The text is noted before the object is destroyed, so the fatal event itself is still
        // heard.
        m_heard += text;
        if (operation == "Destroy")
            Destroy(&Object());
        return true;
    }
};

struct EventPlayer {
    SceneObject& m_object = SceneObject::Create("player");
    EventListener& m_listener = m_object.Add<EventListener>();
    Animation& m_clips = m_object.Add<Animation>();
};

Shared<const AnimationClip> ClipWithEvents()
{
    // The events are out of order on purpose: played forwards they must be heard as "abcz".
    return AnimationClip::Parse("clip", R"({"length": 1, "events": [
        {"time": 1, "operation": "On", "text": "z"}, {"time": 0, "operation": "On", "text": "a"},
        {"time": 0.3, "operation": "On", "text": "b"}, {"time": 0.4, "operation": "On", "text": "c"}]})");
}

} // namespace

TEST_CASE("each event of a clip fires once a pass")
{
    // Eight frames make two seconds. A loop from 0 ends exactly on a seam, so the "a" of the third
    // pass is heard as well. At speed 4 each frame covers a whole pass and, from 0.35, hears
    // "czab". PingPong hears "z" once at the turn and not twice.
    const struct {
        WrapMode m_wrap;
        float m_start, m_speed;
        const char* m_heard;
    } kCases[] = {{WrapMode::Once, 0, 1, "abcz"}, {WrapMode::ClampForever, 0, 1, "abcz"}, {WrapMode::Once, 1, -1, "zcba"},
        {WrapMode::Loop, 0, 1, "abczabcza"}, {WrapMode::Loop, 0.35f, 4, "czabczabczabczabczabczabczabczab"},
        {WrapMode::PingPong, 0, 1, "abczcba"}};
    for (const auto& one : kCases) {
        Game game;
        EventPlayer player;
        AnimationState& state = player.m_clips.AddClip(ClipWithEvents());
        state.SetWrapMode(one.m_wrap);
        state.m_speed = one.m_speed;
        state.m_time = one.m_start;
        player.m_clips.Play();
        for (int frame = 0; frame < 8; ++frame)
            game.Frame(0.25);
        CHECK(player.m_listener.m_heard == one.m_heard);
    }
}

TEST_CASE("an added event belongs to its player, and its handler may destroy the object")
{
    Game game;
    const Shared<const AnimationClip> clip = ClipWithEvents();
    EventPlayer one, other;
    // The clip is shared, so the extra event must stay with this player's state and not reach the
    // other one.
    one.m_clips.AddClip(clip).AddEvent({0.35f, "Destroy", "!"});
    other.m_clips.AddClip(clip);
    one.m_clips.Play();
    other.m_clips.Play();
    std::string heard;
    // The text is copied when the listener ends, because it cannot be read from the listener
    // afterwards.
    one.m_listener.GetLife().AtEnd([&] { heard = one.m_listener.m_heard; });
    game.Frame(0.25);
    game.Frame(0.25);
    // The second frame covers 0.25 to 0.5. The event at 0.35 destroys the object, so "c" at 0.4 no
    // longer reaches it.
    CHECK(heard == "ab!");
    CHECK(other.m_listener.m_heard == "abc");
}

TEST_CASE("sampled keys are held, joined by lines, or follow their slopes")
{
    using Samples = AnimationClip::Samples;
    // The sloped keys are triples of incoming slope, value and outgoing slope. At the middle the
    // values give 4, and the slope 4 over a span of 2 adds an eighth of 8, together 5.
    const std::vector<Vec4> plain{Vec4(0), Vec4(8)}, sloped{Vec4(0), Vec4(0), Vec4(4), Vec4(0), Vec4(8), Vec4(0)};
    CHECK(Samples{Samples::Between::Step, {1, 3}, plain}.Evaluate(2, false).x == 0);
    CHECK(Samples{Samples::Between::Linear, {1, 3}, plain}.Evaluate(2, false).x == 4);
    CHECK(Samples{Samples::Between::Cubic, {1, 3}, sloped}.Evaluate(2, false).x == 5);
    CHECK(Samples{Samples::Between::Cubic, {1, 3}, sloped}.Evaluate(9, false).x == 8);
}
