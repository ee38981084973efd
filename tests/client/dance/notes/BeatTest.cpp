/*
 * Measures judgements against the song's clock. An automatic player is given a known error, AimAt
 * shifts the frames so that the press falls at the wanted moment, and the reported ranks are read
 * back as letters. The second case replaces the exact timing with a stall.
 */
#include "client/config/SystemConfigTable.h"
#include "client/dance/riding/RidingDance.h"
#include "client/dance/riding/riders/RidingPlayer.h"
#include "client/dance/riding/track/RidingTrack.h"
#include "client/dance/riding/track/RidingTrackCircle.h"
#include "tests/client/dance/notes/NoteRound.h"
#include "world/tour/dance/Race.h"

namespace {

using Tuning = Config_t_system_config;
using JudgeRange = decltype(&Tuning::BubbleJudgeRange);

constexpr float kMargin = 0.005f;

/// Returns the first and the last moment of a Perfect, in seconds from the beat.
std::pair<float, float> PerfectWindow(JudgeRange bounds, float beatSeconds)
{
    // Ride has no table in beats: its window is a distance on the track divided by the circles'
    // speed, so faster circles leave less time. The race must already have its track when this is
    // called.
    if (!bounds) {
        const float reach =
            Quovella::RidingTrackCircle::CircleJudgeSize / 4 / World::TheRace().LocalRider()->Track->CircleMoveSpeed();
        return {-reach, reach};
    }
    const std::vector<float>& beats = (Tuning::Singleton().*bounds)();
    return {beats.at(3) * beatSeconds, beats.at(4) * beatSeconds};
}

} // namespace

TEST_CASE("each mode judges a press by the song's beat, to a hundredth of a second")
{
    using enum eDanceGameMode;
    for (const auto& [mode, bounds] :
        std::initializer_list<std::pair<eDanceGameMode, JudgeRange>>{{Bubble, &Tuning::BubbleJudgeRange},
            {Audition, &Tuning::AuJudgeRange}, {BurstAu, &Tuning::BurstAuJudgeRange}, {Dynamic, &Tuning::DynJudgeRange},
            {VOS, &Tuning::VOSJudgeRange}, {Track, &Tuning::TrackJudgeRange}, {Ride, nullptr}}) {
        INFO(NameOf(mode));
        NoteRound game;
        game.Load(mode);
        World::AutoPlayer player(game);
        World::UntilSongTime(game, 0);
        const World::SongPlan& plan = World::RoundOf(game).m_plan;
        const float beat = plan.m_chart->BeatSeconds();
        const auto [first, last] = PerfectWindow(bounds, beat);
        float before = 0;
        // The four presses lie 0.005 seconds outside and inside the early edge, then inside and
        // outside the late edge, which gives Great, Perfect, Perfect, Great.
        for (std::size_t step = 0; const float late : {first - kMargin, first + kMargin, last - kMargin, last + kMargin}) {
            const float moment = plan.m_steps.at(step++).m_time;
            // The error may change only after the previous note's press. With beats of 0.5 seconds
            // and notes at 10 and 12, the wait ends at 11; with notes at 10 and 20, at 18.25.
            World::UntilSongTime(game, std::max((moment + before) / 2, moment - 3.5f * beat)); // A group may take four beats.
            player.m_errorInBeats = late / beat;
            AimAt(game, moment + late);
            before = moment;
        }
        game.Until("the judgements", [&] { return game.Ranks().size() >= 4; });
        const std::string ranks = ToLower(game.Ranks()).substr(0, 4);
        CHECK(ranks == "gppg");
    }
}

TEST_CASE("notes that are on the screen during a stall still meet the song's beat")
{
    for (const eDanceGameMode mode : {eDanceGameMode::Bubble, eDanceGameMode::VOS}) {
        INFO(NameOf(mode));
        NoteRound game;
        game.Load(mode);
        const World::AutoPlayer player(game);
        World::UntilSongTime(game, World::RoundOf(game).m_plan.m_steps.front().m_time - 0.8f);
        // The stall begins 0.8 seconds before the first note and takes 0.6, so 0.2 seconds remain
        // for a press on the beat.
        Single<Loop>().Step(0.6f);
        game.Until("a judgement", [&] { return !game.Ranks().empty(); });
        CHECK(ToLower(game.Ranks()).front() == 'p');
    }
}
