/*
 * Plays a small tree of move tweens through a runner and reads the x positions to tell which tween
 * has run and how far. RunnerGame parses the runner and its three children from one template and
 * counts the end events. The tests start, pause or stop the runner, let time pass in frames of 0.1
 * s, and compare positions between 0 and 10. Nothing moves unless frames are played, except
 * through Stop and FastForward.
 */
#include <doctest/doctest.h>

#include "client/ui/animation/ActionRunner.h"
#include "client/ui/animation/TransformTweens.h"
#include "engine/scene/Template.h"
#include "tests/Game.h"

using UIAnimation::Actions::ActionRunner;

namespace {

/// a and b move side by side, each for its time; then c moves.
struct RunnerGame : Game {
    SceneObject& m_object = Instantiate(*Template::Parse(R"({"name": "runner",
        "components": [{"kind": "ActionRunner", "entries": [
            {"id": 0, "entryType": "ParallelBlock", "childEntryIds": [1, 2], "nextId": 3},
            {"id": 1, "actionPath": "a"}, {"id": 2, "actionPath": "b"}, {"id": 3, "actionPath": "c"}]}],
        "children": [
            {"name": "a", "components": [{"kind": "TweenTransformMoveTo", "toPosition": [10, 0, 0], "durationSeconds": 0.5}]},
            {"name": "b", "components": [{"kind": "TweenTransformMoveTo", "toPosition": [10, 0, 0], "durationSeconds": 1,
                                          "delaySeconds": 0.5}]},
            {"name": "c", "components": [{"kind": "TweenTransformMoveTo", "toPosition": [10, 0, 0], "durationSeconds": 0.5}]}]})"));
    ActionRunner& m_runner = *m_object.Get<ActionRunner>();
    Owner m_owner;
    int m_ends = 0;

    RunnerGame() { m_runner.OnFinishedAllActionsEvent.Add({m_owner.GetLife(), [this] { ++m_ends; }}); }
    float X(const char* name) const { return m_object.Child(name)->LocalPosition().x; }
    void Tenths(int count)
    {
        while (count-- > 0)
            Frame(0.1);
    }
};

} // namespace

TEST_CASE("a runner plays what stands side by side together and the rest after it, and tells its end once")
{
    RunnerGame game;
    CHECK(game.m_runner.Run());
    CHECK(game.m_runner.Run());                                // it runs already
    game.Tenths(4);
    CHECK(game.X("a") > 5);
    CHECK(game.X("b") == 0);
    game.Tenths(9);
    // After 1.3 s b has had 0.8 s of its one second, since its delay took the first 0.5. The block
    // ends with its longest child at 1.5 s, so c has not begun.
    CHECK(game.X("a") == 10);
    CHECK(game.X("b") > 5);
    CHECK(game.X("c") == 0);
    game.Tenths(20);
    CHECK(game.X("c") == 10);
    CHECK(game.m_ends == 1);
    CHECK(game.m_runner.Status() == ActionRunner::RunnerStatus::Stop);
}

TEST_CASE("a runner stands still while paused, goes back when stopped, and runs to its end at once when asked")
{
    RunnerGame game;
    game.m_runner.Run();
    game.Tenths(3);
    game.m_runner.Pause();
    const float held = game.X("a");
    game.Tenths(5);
    CHECK(game.X("a") == held);
    game.m_runner.Run();
    game.Tenths(1);
    CHECK(game.X("a") > held);
    game.m_runner.Stop();
    CHECK(game.X("a") == 0);
    game.Tenths(3);
    CHECK(game.X("a") == 0);
    CHECK(game.m_ends == 0);
    game.m_runner.FastForward();
    // Each part ends at x = 10, so the sum is 30 only when all three have arrived. No frame is
    // played in between.
    CHECK(game.X("a") + game.X("b") + game.X("c") == 30);
    CHECK(game.m_ends == 1);
    game.m_object.SetActive(false);
    CHECK_FALSE(game.m_runner.Run());
}

TEST_CASE("a looping part of a runner never doubles, however often the runner is started")
{
    RunnerGame game;
    // Entry 0 is the parallel block, which lasts 1.5 s. The 4 s after each start therefore hold
    // more than two rounds.
    game.m_runner.entries[0].entryWrapMode = UIAnimation::Actions::ActionEntry::ActionEntryWrapMode::Loop;
    for (int i = 0; i < 3; ++i) {
        game.m_runner.Run();
        game.Tenths(40);
    }
    game.m_runner.Stop();
    game.m_runner.Run();
    game.Tenths(2);
    CHECK(game.X("a") == doctest::Approx(4));                  // 0.2 s of 0.5
}
