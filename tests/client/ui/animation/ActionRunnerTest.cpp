/*
 * Checks how an ActionRunner walks its graph of entries: blocks side by side, followers, loops,
 * pauses and the ways a run can be cut short. RunnerGame builds one small graph from a template
 * and counts the finish events, and tests step it by tenths of a second and read the x positions
 * of the moved objects. The later tests build or break graphs by hand to check the container that
 * holds the entries.
 */
#include <doctest/doctest.h>

#include "client/ui/animation/ActionRunner.h"
#include "client/ui/animation/CallbackAction.h"
#include "client/ui/animation/TransformTweens.h"
#include "engine/scene/Template.h"
#include "tests/Game.h"

using namespace UIAnimation::Actions;

namespace {

/// a and b move side by side, each for its time; then c moves.
struct RunnerGame : Game {
    // In time: a moves from 0 to 0.5 s, b waits and moves from 0.5 to 1.5 s, and c follows the
    // block from 1.5 to 2 s. Each goes from 0 to 10 evenly, so a position can be worked out from
    // the time.
    SceneObject& m_object = Instantiate(*Template::Parse(R"({"name": "runner",
        "components": [{"kind": "ActionRunner", "entries": [
            {"id": 0, "entryType": "ParallelBlock", "childEntryIds": [1, 2], "nextId": 3},
            {"id": 1, "actionPath": "a"}, {"id": 2, "actionPath": "b"}, {"id": 3, "actionPath": "c"}]}],
        "children": [
            {"name": "a", "components": [{"kind": "TweenTransformMoveTo", "toPosition": [10, 0, 0], "durationSeconds": 0.5}]},
            {"name": "b", "components": [{"kind": "TweenTransformMoveTo", "toPosition": [10, 0, 0], "durationSeconds": 1,
                                          "delaySeconds": 0.5}]},
            {"name": "c", "components": [{"kind": "TweenTransformMoveTo", "toPosition": [10, 0, 0], "durationSeconds": 0.5}]}]})"));
    // Initialised from m_object, so it has to stay declared after it.
    ActionRunner& m_runner = *m_object.Get<ActionRunner>();
    Owner m_owner;
    int m_ends = 0;

    RunnerGame()
    {
        m_runner.OnFinishedAllActionsEvent.Add(m_owner.GetLife()([this] { ++m_ends; }));
    }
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
    CHECK(game.m_runner.Run()); // it runs already
    game.Tenths(4);
    CHECK(game.X("a") > 5);
    CHECK(game.X("b") == 0);
    // Now at 1.3 s: a is done, b is 0.8 s into its way, and c still waits for the whole block and
    // not just for a.
    game.Tenths(9);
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
    // Stop takes the objects back to where they began and does not count as an end, unlike
    // FastForward below, which leaves the three at 10 each, 30 in all, and sends the event.
    game.m_runner.Stop();
    CHECK(game.X("a") == 0);
    game.Tenths(3);
    CHECK(game.X("a") == 0);
    CHECK(game.m_ends == 0);
    game.m_runner.FastForward();
    CHECK(game.X("a") + game.X("b") + game.X("c") == 30);
    CHECK(game.m_ends == 1);
    game.m_object.SetActive(false);
    // An inactive object cannot run, and Run says so by returning false.
    CHECK_FALSE(game.m_runner.Run());
}

TEST_CASE("a looping part of a runner never doubles, however often the runner is started")
{
    RunnerGame game;
    game.m_runner.entryContainer.RootEntry()->entryWrapMode = ActionEntry::ActionEntryWrapMode::Loop;
    // Run is called again while the loop is still going. If a call started a second round beside
    // the first, a would be moved twice per frame.
    for (int i = 0; i < 3; ++i) {
        game.m_runner.Run();
        game.Tenths(40);
    }
    game.m_runner.Stop();
    game.m_runner.Run();
    game.Tenths(2);
    CHECK(game.X("a") == doctest::Approx(4)); // 0.2 s of 0.5
}

TEST_CASE("what follows a looping block and outlasts it keeps its own speed, round after round")
{
    RunnerGame game;
    game.m_runner.entryContainer.RootEntry()->entryWrapMode = ActionEntry::ActionEntryWrapMode::Loop;
    // At ten seconds for 10 units c makes 0.1 per tenth, and it far outlasts the block's round of
    // 1.5 s.
    game.m_object.Child("c")->Get<TweenActionBase>()->durationSeconds = 10;
    game.m_runner.Run();
    float longestStep = 0;
    for (int i = 0; i < 200; ++i) {
        const float before = game.X("c");
        game.Tenths(1);
        // Takes the longest step forward of c. A jump back gives a negative difference and is
        // ignored, while a second copy of c running along would show as a longer step.
        longestStep = std::max(longestStep, game.X("c") - before);
    }
    CHECK(longestStep == doctest::Approx(0.1f).epsilon(0.001));
}

TEST_CASE("a runner that is cut off: aborted, disabled, or stopped by its own end")
{
    RunnerGame game;
    // Doctest runs this test anew for each subcase, so each one starts with a fresh runner whose a
    // has come 0.3 s, or 6 units.
    game.m_runner.Run();
    game.Tenths(3);
    const float reached = game.X("a");
    SUBCASE("aborted, it leaves everything and counts as finished")
    {
        game.m_runner.Abort();
        // Aborting a second time must not send the finish event again.
        game.m_runner.Abort();
        game.Tenths(5);
        CHECK(game.X("a") == reached);
        CHECK(game.m_ends == 1);
    }
    SUBCASE("disabled, it counts as playing until it is stopped")
    {
        game.m_object.SetActive(false);
        game.m_object.SetActive(true);
        // Run answers true because the run still counts as playing, yet it does not set a moving
        // again. Stop has to come first.
        CHECK(game.m_runner.Run());
        game.Tenths(5);
        CHECK(game.X("a") == reached);
    }
    SUBCASE("or it goes to its end, when it is set to")
    {
        game.m_runner.fastforwardOnDisable = true;
        game.m_object.SetActive(false);
        CHECK(game.X("a") + game.X("b") + game.X("c") == 30);
        CHECK(game.m_ends == 1);
    }
    SUBCASE("stopped by its end, all go back but the last")
    {
        // Stops the runner from within its own finish event. This puts a and b back, while c, the
        // last to move, keeps its place.
        game.m_runner.OnFinishedAllActionsEvent.Add({&game.m_runner, &ActionRunner::Stop});
        game.Tenths(40);
        CHECK(game.X("a") + game.X("b") == 0);
        CHECK(game.X("c") == 10);
    }
}

TEST_CASE("a run may end, or be stopped, within its first step")
{
    Game game;
    SceneObject& object = SceneObject::Create("runner");
    ActionRunner& runner = object.Add<ActionRunner>();
    // A runner without entries has nothing to start.
    CHECK_FALSE(runner.Run());
    ActionEntryContainer& graph = runner.entryContainer;
    ActionEntry& block = graph.AddEntry({.entryType = ActionEntryType::ParallelBlock});
    CallbackAction &first = object.Add<CallbackAction>(), &second = object.Add<CallbackAction>();
    graph.InsertChildEntryTo({}, block).SetPrimaryAction(&first);
    graph.InsertChildEntryTo({}, block).SetPrimaryAction(&second);
    // The graph was built by hand after the component was added, so the runner has to take it in
    // before it can run.
    runner.ReInitialize();
    int calls = 0;
    second.callback.Add(object.GetLife()([&] { ++calls; }));

    // Callback actions take no time, so the run is over before Run returns, without a frame
    // between. The runner must be ready for the next Run at once.
    runner.Run();
    CHECK(runner.Status() == ActionRunner::RunnerStatus::Stop);
    runner.Run();
    CHECK(calls == 2);

    // The first child now stops the run before the second has had its turn. The count must stay at
    // 2, also over the next frames.
    first.callback.Add({&runner, &ActionRunner::Stop});
    runner.Run();
    game.Frames(3);
    CHECK(calls == 2);
}

TEST_CASE("entries are added to a graph and taken out of it")
{
    Game game;
    using Ids = std::vector<int>;
    ActionEntryContainer graph;
    // The references taken here are used after further entries are added, so the container must
    // not move its entries when it grows.
    ActionEntry& block = graph.AddEntry({.entryType = ActionEntryType::ParallelBlock});
    ActionEntry& head = graph.InsertChildEntryTo({}, block);
    ActionEntry& middle = graph.AppendEntryTo({}, head);
    graph.AppendEntryTo({}, middle);
    graph.InsertChildEntryTo({}, block);
    ActionEntry& after = graph.AppendEntryTo({}, block);
    // The ids follow the order of adding: block 0, head 1, middle 2, its follower 3, the second
    // child 4 and after 5.
    CHECK(graph.Reachable(0) == Ids{0, 1, 2, 3, 4, 5});
    CHECK_THROWS_WITH(graph.InsertChildEntryTo({}, head), "Trying to insert child entry into non-ParallelBlock parent entry");
    CHECK_THROWS_WITH(block.SetPrimaryAction(nullptr), "Trying to set PrimaryAction to non-Executable entry");

    // Taking out an entry in a chain joins its neighbours, so entry 3 now follows head.
    graph.RemoveEntry(middle);
    CHECK(graph.Reachable(0) == Ids{0, 1, 3, 4, 5});
    // Head was a child of the block, so its follower 3 takes over as a child. It goes to the end
    // of the list, after 4, and has no predecessor any more.
    graph.RemoveEntry(head);
    CHECK(block.childEntryIds == Ids{4, 3});
    CHECK((graph.GetEntry(3)->parentId == 0 && !graph.GetEntry(3)->HasPrev()));
    // A block takes its children with it, here 4 and 3. Its follower remains and becomes the root.
    graph.RemoveEntry(block);
    CHECK(graph.EntryDict().size() == 1);
    CHECK(graph.RootEntry() == &after);
    graph.RemoveEntry(after);
    // In an emptied graph the next entry added becomes the root.
    const ActionEntry& fresh = graph.AddEntry({});
    CHECK(graph.RootEntry() == &fresh);
}

TEST_CASE("a template whose entries lead in a circle does not hang its runner")
{
    Game game;
    const SceneObject& object = Instantiate(*Template::Parse(R"({"name": "runner", "components": [{"kind": "ActionRunner",
        "entries": [{"id": 0, "nextId": 1}, {"id": 1, "entryType": "ParallelBlock", "childEntryIds": [1], "nextId": 0}]}]})"));
    // Two links lead back: entry 1 names itself as its child, and its nextId returns to 0. Each is
    // reported once.
    CHECK(game.LogCount("has its place already") == 2);
    CHECK(object.Get<ActionRunner>()->Run());
    // There is nothing to check afterwards: with a circle left in the graph this call would not
    // return.
    object.Get<ActionRunner>()->FastForward();
}
