/*
 * Checks the life of singletons: creation on first use, also from two threads at once or after a
 * failed constructor, installation of an existing object, and the order of destruction. A shared
 * counter tells how often constructors ran, and the destruction case outlives its Game to look at
 * what happened.
 */
#include <doctest/doctest.h>

#include "tests/Game.h"

#include <atomic>
#include <thread>

#include "client/core/Core.h"
#include "client/core/Singleton.h"

namespace {

// Atomic because the constructor may run on either thread; each part of the test sets it back to
// 0.
std::atomic<int> s_made;

struct Slow : CSingleton<Slow> {
    Slow()
    {
        // Keeps the constructor busy long enough for the other thread to arrive in the middle of
        // it.
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
        ++s_made;
    }
};

struct FailsOnce : CSingleton<FailsOnce> {
    FailsOnce()
    {
        // Counts before it throws, so a failed and a successful attempt make 2.
        if (++s_made == 1)
            throw std::runtime_error("not yet");
    }
};

} // namespace

TEST_CASE("a module is made once, whichever thread comes first, and again after a failure")
{
    Game game;
    s_made = 0;
    Slow* seen[2]{};
    std::thread other([&] { seen[0] = &Slow::Singleton(); });
    seen[1] = &Slow::Singleton();
    other.join();
    CHECK(seen[0] == seen[1]);
    CHECK(s_made == 1);

    s_made = 0;
    CHECK_THROWS(FailsOnce::Singleton());
    CHECK_NOTHROW(FailsOnce::Singleton());
    CHECK(s_made == 2);
}

TEST_CASE("an installed singleton is none before its installation")
{
    Game game;
    struct Core : CSingletonBase<Core> {
    } core;
    CHECK(Core::Singleton() == nullptr);
    Core::SetSingleton(&core);
    CHECK(Core::Singleton() == &core);
}

TEST_CASE("a module's work ends while the whole module still stands")
{
    struct Member {
        ~Member() { *m_isThere = false; }
        bool* m_isThere;
    };
    // Members are destroyed before base classes, so work ended only by the Owner base would find
    // m_member gone. Its life must therefore end earlier.
    struct Module : CSingleton<Module>, Owner {
        Member m_member{};
    };
    bool isThere = true, wasWhole = false;
    {
        Game game;
        Module::Singleton().m_member.m_isThere = &isThere;
        Module::Singleton().GetLife().AtEnd([&] { wasWhole = isThere; });
    }
    CHECK(wasWhole);
    CHECK_FALSE(isThere);
}
