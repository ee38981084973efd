/*
 * Checks what happens to callbacks, coroutine tasks and owned objects when their owner ends.
 * Listener records what reaches it, the coroutines wait for frames or seconds, and a Game runs
 * frames by hand, so the state after each frame is known exactly. Callbacks and tasks both hang on
 * the same life of the owner, and ending that life silences the one and frees the other.
 */
#include <doctest/doctest.h>

#include "tests/Game.h"

#include "engine/base/Task.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Scene.h"

using namespace engine;

namespace {

struct Listener : Owner {
    int m_calls = 0;
    int m_last = 0;
    void Count() { ++m_calls; }
    void Take(int value) { m_last = value; }
};

struct Guard {
    int* m_ended;
    ~Guard() { ++*m_ended; }
};

Task<int> AfterTwoFrames()
{
    co_await NextFrame();
    co_await NextFrame();
    co_return 7;
}

Task<> Adds(int* sum, int* ended)
{
    // Lives in the coroutine's frame, so it counts when that frame is destroyed, even if the body
    // is still suspended at the wait.
    const Guard guard{ended};
    *sum += co_await AfterTwoFrames();
    // Far longer than the few frames that the tests run, so the task is still waiting here when
    // its owner ends. A sum of -1 would show that it was resumed after all.
    const Seconds wait(100);
    co_await wait;
    *sum = -1;
}

Task<> Fails()
{
    co_await NextFrame();
    throw std::runtime_error("broken");
}

Task<> StopsItself(Listener* owner, bool* wentOn)
{
    // The life ends while this very coroutine runs, so its frame has to last until the next wait.
    owner->GetLife().End();
    *wentOn = true;
    co_await NextFrame();
    owner->Count();
}

} // namespace

TEST_CASE("a callback falls silent with its owner and is equal to another of the same operation")
{
    Game game;
    auto listener = New<Listener>();
    Callback<int> take{listener.get(), &Listener::Take};
    Callback<int> count{listener.get(), &Listener::Count};
    take(4);
    count(9);
    CHECK(listener->m_last == 4);
    CHECK(listener->m_calls == 1);
    CHECK(take == Callback<int>{listener.get(), &Listener::Take});
    CHECK_FALSE(take == count);

    int called = 0;
    Callback<> lambda = listener->GetLife()([&called] { ++called; });
    lambda();
    listener->GetLife().End();
    lambda();
    take(5);
    CHECK(called == 1);
    CHECK(listener->m_last == 4);
    CHECK_FALSE(take);
    CHECK(Callback<int>{listener.get(), &Listener::Take}); // the same lifetime can be used again

    // The reference outlives its object; a callback made from what it then gives is empty, and
    // calling it does nothing.
    const Ref<Listener> reference(listener.get());
    listener.reset();
    const Callback<int> late{reference.Get(), &Listener::Take};
    CHECK_FALSE(late);
    late(6);
}

TEST_CASE("an inner task's end lets the outer one go on in the same step; the owner's end frees both")
{
    Game game;
    auto owner = New<Listener>();
    int sum = 0, ended = 0;
    owner->GetLife().Run(Adds(&sum, &ended));
    game.Frames(1);
    // The inner task waits twice: after one frame it is at its second wait, after two it returns 7
    // and the outer one adds it without a third frame.
    CHECK(sum == 0);
    game.Frames(1);
    CHECK(sum == 7);
    owner->GetLife().End();
    CHECK(ended == 1);
    game.Frames(3);
    CHECK(sum == 7);
}

TEST_CASE("a task that ends its own owner runs on to its next wait and no further")
{
    Game game;
    auto owner = New<Listener>();
    bool wentOn = false;
    owner->GetLife().Run(StopsItself(owner.get(), &wentOn));
    game.Frames(3);
    CHECK(wentOn);
    CHECK(owner->m_calls == 0);
}

TEST_CASE("an error ends only its task and is logged")
{
    Game game;
    auto owner = New<Listener>();
    const TaskHandle failing = owner->GetLife().Run(Fails());
    int sum = 0, ended = 0;
    owner->GetLife().Run(Adds(&sum, &ended));
    game.Frames(2);
    CHECK_FALSE(failing.IsRunning());
    CHECK(game.Logged("broken"));
    CHECK(sum == 7);
}

TEST_CASE("a retired owner is gone for others at once and freed at the end of the frame")
{
    Game game;
    Own<Listener> owner = New<Listener>();
    Listener* raw = owner.get();
    const Ref<Listener> reference(raw);
    CHECK(reference);
    Retire(std::move(owner));
    CHECK_FALSE(reference);
    // The reference already tests false, yet the object still exists until the frame ends, so a
    // call through it works. After the frame the same call throws Gone.
    CHECK_NOTHROW(reference->Count());
    game.Frames(1);
    CHECK_THROWS_AS(reference->Count(), Gone);
}
