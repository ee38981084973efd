#include "bench/Bench.h"
#include "client/core/app/GameApp.h"
#include "tests/InGame.h"
#include "world/tour/windows/Newcomer.h"

TEST_CASE("from the login's click to a usable city")
{
    using namespace World;
    InGame game("rich");
    Quovella::GameApp::Singleton().BackToLogin();
    game.Until("the login", Newcomer::IsAtLogin);
    // The first login has left the content in the cache. Frames follow each other at once here, so the clock on the wall
    // counts the work of all threads and none of the game's own pauses.
    const double begin = TimeOf(CLOCK_MONOTONIC);
    int frames = 0;
    game.m_afterFrame = [&] { ++frames; };
    game.EnterGame("rich"); // It starts the same attempt as the login's button.
    game.Until("a usable city", [] { return Tour::IsInCity() && Tour::Reaches("ui_world/m_btnBag"); });
    game.m_afterFrame = {};
    Report("from the login's click to the city", 1000, BesidePlainWork(TimeOf(CLOCK_MONOTONIC) - begin));
    std::printf("It took %d frames, which are %.2f s at the game's pace.\n", frames, frames * Finger::kFrameSeconds);
}
