/*
 * Drives timers frame by frame and reads from a string of letters which of them rang and in what
 * order. Tick moves the game's time and then runs the timers' pass; a timer needs both to ring.
 * The cases cover repetition, changes to the timers from within their own actions, errors, and the
 * end of an owner's life.
 */
#include <doctest/doctest.h>

#include "tests/Game.h"

#include "client/core/time/TimerManager.h"

namespace {

struct Sleeper : Owner {
    std::string m_rung;
    void RingA() { m_rung += 'a'; }
    void RingB() { m_rung += 'b'; }
    void Restart()
    {
        m_rung += 'r';
        // Begins anew with no delay from within its own call, which could keep a careless pass
        // busy for ever.
        TimerManager::AddTimer(0, {this, &Sleeper::Restart});
    }
};

void Tick(Game& game, double seconds)
{
    game.Frame(seconds);
    TimerManager::Update();
}

} // namespace

TEST_CASE("a timer rings after its time, starts again from 0 and ends after its last call")
{
    Game game;
    auto sleeper = New<Sleeper>();
    TimerManager::AddTimer(0.5f, {sleeper.get(), &Sleeper::RingA}, 2);
    // A count of 0 means without end, while the 2 above means two calls.
    const Shared<Timer> endless = TimerManager::AddTimerReturn(0, {sleeper.get(), &Sleeper::RingB}, 0);
    for (int i = 0; i < 7; ++i)
        Tick(game, 0.2); // 0.6 is the first time beyond 0.5, then again 0.6
    // The endless timer rings in each of the 7 frames. The other joins in the third and sixth, and
    // comes first there because it was added first.
    CHECK(sleeper->m_rung == "bbabbbabb");
    TimerManager::Remove(endless);
    // Removing a timer that is already gone does nothing.
    TimerManager::Remove(endless);
    Tick(game, 0.2);
    CHECK(sleeper->m_rung == "bbabbbabb");
}

TEST_CASE("actions may add and remove timers, their own included")
{
    Game game;
    auto sleeper = New<Sleeper>();
    auto other = New<Sleeper>();
    Shared<Timer> own, next;
    own = TimerManager::AddTimerReturn(0, sleeper->GetLife()([&] {
        TimerManager::Remove(own);
        TimerManager::Remove(next);
        // Drops the test's own reference while the timer's action is still running.
        own = nullptr;
        TimerManager::AddTimer(0, {sleeper.get(), &Sleeper::RingB});
    }));
    next = TimerManager::AddTimerReturn(0, {sleeper.get(), &Sleeper::RingA});
    TimerManager::AddTimer(0, {other.get(), &Sleeper::RingA});
    TimerManager::AddTimer(0.1f, sleeper->GetLife()([] { throw std::runtime_error("no bell"); }));
    Tick(game, 0.2);
    CHECK(sleeper->m_rung == "b"); // the removed one was not called, the new one was
    CHECK(other->m_rung == "a");
    // The error ends up in the log instead of leaving the update.
    CHECK(game.Logged("no bell"));

    // Clears all timers during the pass, so the one added next never gets its turn.
    TimerManager::AddTimer(0, sleeper->GetLife()([] { TimerManager::Clear(); }));
    TimerManager::AddTimer(0, {sleeper.get(), &Sleeper::RingA});
    Tick(game, 0.2);
    CHECK(sleeper->m_rung == "b");
}

TEST_CASE("a timer that begins itself anew does not hold up the frame, and none outlives its owner")
{
    Game game;
    auto sleeper = New<Sleeper>();
    TimerManager::AddTimer(0, {sleeper.get(), &Sleeper::Restart});
    Tick(game, 0.2);
    // How often it rings within one frame is left open; it must ring at least once and carry on in
    // the next.
    const std::size_t perFrame = sleeper->m_rung.size();
    CHECK(perFrame >= 1);
    Tick(game, 0.2);
    CHECK(sleeper->m_rung.size() > perFrame);

    // Ending the life does not destroy the object, so its text can still be read through this
    // pointer.
    std::string* const rung = &sleeper->m_rung;
    sleeper->GetLife().End();
    const std::string before = *rung;
    Tick(game, 0.2);
    CHECK(*rung == before);
}

TEST_CASE("a timer that a click adds before the frame's pass waits for the next frame")
{
    Game game;
    Sleeper sleeper;
    // The time of this frame has passed before the timer exists, so it must not count towards it.
    game.Frame(0.1);
    TimerManager::AddTimer(0, {&sleeper, &Sleeper::RingA});
    TimerManager::Update();
    CHECK(sleeper.m_rung == "");
    Tick(game, 0.1);
    CHECK(sleeper.m_rung == "a");
}
