/*
 * Measures what a flood of chat lines costs a frame and what it leaves on the heap. A quiet
 * stretch gives the base, ten seconds of flood warm the chat up, and twelve steps of five seconds
 * make up the measured minute.
 */
#include <malloc.h>

#include "bench/Bench.h"
#include "client/protocol/social/ChatMessages.h"
#include "client/social/chat/ChatCommonDef.h"
#include "client/social/chat/windows/UI_ChatWnd.h"
#include "engine/scene/Clock.h"
#include "tests/InGame.h"

TEST_CASE("a hundred chat lines a second for a minute")
{
    InGame game;
    Modules::UI::UI_ChatWnd::Create();
    game.Wait(1);
    GameMsg_S2C_Chat line;
    line.m_nChannel = static_cast<u8>(eChatChannel::Current);
    std::size_t lines = 0;
    const auto flood = [&](double seconds, int linesPerSecond) {
        const double begin = Clock::Time();
        const std::size_t before = lines;
        int frames = 0;
        double spent = 0;
        for (; Clock::Time() < begin + seconds; ++frames) {
            // Sends what is due by the game's clock: at 100 lines a second, 25 lines after 0.25 s,
            // and none at a rate of 0. The sending itself is not timed.
            for (; static_cast<double>(lines - before) < (Clock::Time() - begin) * linesPerSecond; ++lines) {
                line.m_playerSender = game.Resident(lines % 12).Info();
                line.m_strText = Format("Who wants to dance in room {0}? #11#", lines);
                game.Me().SendMessage(line);
            }
            spent += SecondsOf([&] { game.Frames(1); });
        }
        return spent / frames;
    };
    const double quiet = flood(5, 0);
    flood(10, 100);
    // The heap jumps when the background music changes, so the middle one of the steps tells what the lines leave behind.
    constexpr int kSteps = 12;
    double flooded = 0;
    std::vector<double> growth;
    for (int step = 0; step < kSteps; ++step) {
        const auto heap = static_cast<double>(mallinfo2().uordblks);
        flooded += flood(5, 100) / kSteps;
        growth.push_back(static_cast<double>(mallinfo2().uordblks) - heap);
    }
    std::ranges::sort(growth);
    Report("what the lines add to a frame", 1, BesidePlainWork(flooded - quiet));
    // A step brings 500 lines, so this allows about 8 bytes a line.
    CHECK(growth[kSteps / 2] < 4096);
}
