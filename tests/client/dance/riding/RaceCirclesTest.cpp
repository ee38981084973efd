/*
 * Checks the race's notes from the chart to the world's count: how fast the circles move, how
 * presses and releases are judged, what is drawn during a hold, and how a stall is made up for.
 * Most cases write their own notes into the chart through InRace::Start, because the circles'
 * speed follows from the gaps between notes. Touches are timed by the track's own timer, and the
 * outcome is read from the reports sent to the server.
 */
#include "client/protocol/room/RoomRoundMessages.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/scene/Loop.h"
#include "tests/client/dance/riding/InRace.h"

namespace {

using Quovella::RidingTrack;

/// A thumb that comes or goes, so many seconds after the note's beat.
struct RaceTouch {
    float m_time;
    char m_what; // L and R press a button; l and r release it.
};

struct RaceCase {
    const char* m_name;
    eTrackChannelType m_channel;
    // Must be in order of time, because the test waits for one after the other. A touch listed
    // behind a later one would be made too late.
    std::vector<RaceTouch> m_touches;
    eNoteJudgeLevel m_level;
};

} // namespace

TEST_CASE("the race's circles move so fast that the closest two notes stand ten units apart")
{
    Game game;
    using enum eTrackChannelType;
    // A slot is a quarter of a beat: slot 13 becomes beat 3, index 1.
    const auto note = [](i32 slot, eTrackChannelType channel = Single, i32 duration = 0) {
        return TrackNote{.Beat = slot / 4, .NoteIndex = slot % 4, .Duration = duration, .Channel = channel};
    };
    const std::pair<std::vector<TrackNote>, float> cases[] = {
        {{note(4), note(12), note(13)}, 80},
        {{note(4), note(4), note(8)}, 20}, // Two notes in one place do not count.
        {{note(4, LongSingle, 6), note(12)}, 40}, // The gap begins where the hold ends.
        {{note(4), note(36)}, 3},
        {{}, 3},
    };
    // With slots of 0.125 seconds, the notes at 12 and 13 are 0.125 seconds apart, and 10 / 0.125
    // gives 80. The notes at 4 and 36 are 4 seconds apart, which would give 2.5, but the speed
    // does not fall below 3. An empty chart gets 3 as well.
    for (const auto& [notes, speed] : cases)
        CHECK(RidingTrack::CircleSpeedOf(notes, 0.125f) == doctest::Approx(speed));
}

TEST_CASE("the race judges each kind of note by the two buttons, and reports it once")
{
    using enum eTrackChannelType;
    using enum eNoteJudgeLevel;
    // All notes are left ones, and holds last a second. At five units a second each level's band lasts 0.165 seconds.
    const std::vector<RaceCase> cases = {
        {"on the beat", Single, {{0, 'L'}, {0.1f, 'l'}}, Perfect},
        {"too early to count, then late", Single, {{-0.8f, 'L'}, {-0.3f, 'l'}, {0.4f, 'L'}, {0.5f, 'l'}}, Cool},
        {"the other button", Single, {{0, 'R'}, {0.1f, 'r'}}, Miss},
        {"untouched", Single, {}, Miss},
        {"as early as can be", Single, {{-0.67f, 'L'}, {-0.3f, 'l'}}, Bad},
        {"the second press counts", Both, {{0.08f, 'L'}, {0.22f, 'R'}, {0.3f, 'l'}, {0.3f, 'r'}}, Great},
        {"too far apart", Both, {{-0.15f, 'L'}, {0.12f, 'R'}, {0.3f, 'l'}, {0.3f, 'r'}}, Miss},
        {"one thumb twice", Slider, {{-0.1f, 'L'}, {-0.07f, 'l'}, {-0.03f, 'L'}, {0.03f, 'R'}, {0.2f, 'l'}, {0.2f, 'r'}},
            Perfect},
        {"the other release is ignored", LongSingle, {{0, 'L'}, {0.3f, 'R'}, {0.4f, 'r'}, {1.25f, 'l'}}, Great},
        {"released badly", LongSingle, {{0, 'L'}, {0.42f, 'l'}}, Cool},
        {"released at once", LongSingle, {{0, 'L'}, {0.1f, 'l'}}, Miss},
        {"never released", LongSingle, {{0, 'L'}, {1.9f, 'l'}}, Miss},
        {"held with both", LongBoth, {{0, 'R'}, {0.05f, 'L'}, {1, 'l'}, {1.05f, 'r'}}, Perfect},
        {"one thumb stays", LongBoth, {{0, 'R'}, {0, 'L'}, {0.9f, 'l'}, {1.3f, 'r'}}, Miss},
    };
    InRace game(0);
    game.Start([&](Dance::MusicTool::MusicData& chart) {
        chart.Duration = 60;
        chart.FirstBeatTime += 17; // Half a frame: so the earliest press comes in a frame that ends before the window opens.
        chart.EasyTrackNotes.clear();
        for (i32 slot = 12; const RaceCase& one : cases) {
            TrackNote& note =
                chart.EasyTrackNotes.emplace_back(TrackNote{slot / 4, slot % 4, 0, eTrackDirection::Left, one.m_channel});
            note.Duration = note.IsLong() ? 6 : 0;
            // Leaves twelve free slots after each note or hold. Six slots last a second here, so
            // the gap is two seconds and the speed 10 / 2 = 5, which the touch times above rely
            // on.
            slot += note.Duration + 12;
        }
        // A channel that the track does not know must be logged and get no circle. It stands at
        // beat 80, behind all the cases, so it does not change the smallest gap.
        chart.EasyTrackNotes.push_back({.Beat = 80, .Channel = static_cast<eTrackChannelType>(6)});
    });
    game.UntilRunning();
    const RidingTrack& track = *game.Rider().Track;
    REQUIRE(track.CircleMoveSpeed() == doctest::Approx(5));
    REQUIRE(track.Circles().size() == cases.size());
    CHECK(game.Logged("Unexpected channel"));

    for (std::size_t i = 0; i < cases.size(); ++i) {
        INFO(cases[i].m_name);
        const Quovella::RidingTrackCircle& circle = *track.Circles()[i];
        // The distance to the note divided by the speed is the moment, on the track's timer, at
        // which the circle reaches the rider.
        const float beat = track.GetTrackLength(circle.Note) / track.CircleMoveSpeed();
        for (const RaceTouch& touch : cases[i].m_touches) {
            game.Until("the touch's moment", [&] { return track.MovingTimer() >= beat + touch.m_time; });
            World::PressRaceButton(std::tolower(touch.m_what) == 'l', std::isupper(touch.m_what));
        }
        game.Until("the judgement", [&] { return circle.IsJudged; });
        // The extra frames give a second report of the same note the time to appear; the exact
        // count below would then fail.
        game.Frames(3);
        const std::vector<GameMsg_C2S_SyncRoundMark> marks = game.Sent<GameMsg_C2S_SyncRoundMark>();
        REQUIRE(marks.size() == i + 1);
        CHECK(marks[i].m_nRound == i + 1);
        CHECK(marks[i].m_lstRoundRank.at(0).m_nRank == static_cast<int>(cases[i].m_level) + 1);
        CHECK((marks[i].m_nMark == 0) == (cases[i].m_level == Miss));
        // Perfect, Cool and Miss come first in the table, so the result so far drops from AP to AC
        // and then to Finish.
        if (i < 3)
            CHECK(game.Race().mineDanceResult == std::array{eDanceResult::AP, eDanceResult::AC, eDanceResult::Finish}[i]);
    }
}

TEST_CASE("a held note of the race shrinks its route and keeps the rider aside, and only the player's notes are drawn")
{
    InRace game(1);
    game.Start([](Dance::MusicTool::MusicData& chart) {
        chart.EasyTrackNotes = {{4, 0, 12, eTrackDirection::Left, eTrackChannelType::LongSingle},
            {9, 0, 4, eTrackDirection::Left, eTrackChannelType::LongSingle}};
    });
    game.UntilRunning();
    const auto repetitionsOf = [&](std::size_t index) {
        const SceneObject& route = *game.Rider().Track->Circles().at(index)->Object().Child("Route");
        return route.Get<MeshRenderer>()->SharedMaterial()->m_textureScale.x;
    };
    // The holds are 12 and 4 slots long, so the longer route must repeat its texture three times
    // as often instead of stretching it.
    CHECK(repetitionsOf(0) == doctest::Approx(3 * repetitionsOf(1)));
    CHECK(game.Riders().at(1)->Track->TransRoute()->AllBelow<MeshRenderer>(Inactive::Include).empty());
    const Quovella::RidingTrackCircle& circle = *game.Rider().Track->Circles().at(0);
    CHECK(circle.Object().AllBelow<MeshRenderer>().size() == 3);
    const SceneObject &route = *circle.Object().Child("Route"), &body = game.Rider().Object().ChildAt(0);

    game.Until("the note", [&] { return circle.Distance2Player <= 0; });
    World::PressRaceButton(true, true);
    game.Wait(1);
    CHECK(route.LocalScale().z == doctest::Approx(0.5).epsilon(0.02));
    CHECK(body.LocalPosition().x == -1.3f);
    // In all 2.3 seconds have passed, and the route was half gone after one. The hold's end is
    // therefore behind, but the note stays unjudged while the button is down, and the length must
    // stop at 0.
    game.Wait(1.3);
    REQUIRE(!circle.IsJudged);
    CHECK(route.LocalScale().z == 0); // It does not turn over.
    World::PressRaceButton(true, false);
    game.Wait(0.4);
    CHECK(body.LocalPosition().x == 0);
}

TEST_CASE("the race's notes fall on the song's beats, and a player who hits them all earns the world's best score")
{
    InRace game(0);
    game.Start();
    World::DanceToTheEnd(game);
    CHECK(World::MyDancing(game).m_score == World::RoundOf(game).m_plan.m_bestScore);
    CHECK(game.Sent<GameMsg_C2S_WaitToEnd>().size() == 1);
}

TEST_CASE("the race counts a stall in full, as the song does, and misses the notes that fell into it")
{
    InRace game(0);
    game.Start();
    World::UntilSongTime(game, 4.2f);
    const RidingTrack& track = *game.Rider().Track;
    const float before = track.MovingTimer();
    // The single step leads from about 4.2 to 7.2 seconds and passes all three notes. If the
    // track's timer cut long frames short, its notes would lag behind the song from then on.
    Single<Loop>().Step(3); // Three notes lie between seconds 5.5 and 7.
    CHECK(track.MovingTimer() - before == doctest::Approx(3));
    game.Frames(2);
    // The first of the five counts is that of misses. The two frames before it let the reports
    // reach the world.
    CHECK(World::MyDancing(game).m_counts == std::array<u16, 5>{3, 0, 0, 0, 0});
}
