/*
 * Checks that presses late by a fixed part of a beat get one and the same grade in the track and
 * lane modes, and that a round without presses is all Miss. In each chapter the first station
 * stops in the middle of the song, the second plays the rest with the same lateness and checks the
 * results, and the third starts over without pressing.
 */
#include "client/dance/charts/Notes.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "world/tour/Chapter.h"
#include "world/tour/dance/AutoPlayer.h"
#include "world/tour/dance/DanceFloor.h"
#include "world/tour/places/WaitingRoom.h"

namespace World {

namespace {

constexpr float kLateIntoGreat = 0.16f, kLateIntoCool = 0.25f; // In beats.

void DanceLate(Tour& tour, float beats, float untilSecond)
{
    // The presses stop when this function returns, so the station that follows has to make a
    // player of its own for the rest of the song.
    const AutoPlayer player(tour, beats);
    UntilSongTime(tour, untilSecond);
}

/// The pieces of a lane's hold have windows of their own, so only the taps, pairs and slides must have the level.
void ExpectOnlyBesideHolds(Tour& tour, eNoteJudgeLevel level)
{
    tour.Until(
        "the results", [&] { return RoundOf(tour).m_phase == DanceRound::Phase::None; }, 180);
    // The round can be over in the world while messages are still under way, so the reports are
    // read only after this.
    tour.AwaitAnswer();
    // A set keeps each level once, so a clean round leaves a single entry. The rank in a mark is
    // one above the level, hence the subtraction: rank 3 stands for level 2.
    std::set<int> levels;
    for (const GameMsg_C2S_SyncRoundMark& report : tour.Sent<GameMsg_C2S_SyncRoundMark>())
        for (const RankMark& mark : report.m_lstRoundRank)
            if (mark.m_nNodeType != static_cast<u8>(eNoteChannel::Long))
                levels.insert(mark.m_nRank - 1);
    // An empty set fails as well, so a song made up of holds alone would not pass.
    if (levels != std::set{static_cast<int>(level)})
        throw std::runtime_error(Format("not every note beside the holds was {0}", NameOf(level)));
    if (const std::string shown = Tour::TextOf("ui_dance/roleHeads0/lbl_Score"); shown != ToText(MyDancing(tour).m_score))
        throw std::runtime_error(Format("the world has the score {0}, but the screen shows {1}", MyDancing(tour).m_score, shown));
}

void DanceIdly(Tour& tour, eDanceGameMode mode)
{
    // The round before has ended but its settlement may still be on its way, so it is awaited and
    // left before a new round can start from the room.
    UntilSettlement(tour);
    LeaveSettlement(tour);
    StartRound(tour, mode);
    ExpectOnly(tour, eNoteJudgeLevel::Miss);
    UntilSettlement(tour);
}

const std::vector<Station> kTrackGradeStations = {
    {"late", "she presses a little late",
        [](Tour& tour) {
            tour.GetWorld().SetResidentsActive(false);
            HostRoom(tour);
            StartRound(tour, eDanceGameMode::Track, kShortSong, 2);
            DanceLate(tour, kLateIntoGreat, 11.1f);
        },
        true, 0},
    {"all great", "every note was Great, and the screen shows the world's sum",
        [](Tour& tour) {
            // The lateness has to be the one used in the first station, because the check covers
            // the notes of both halves of the song.
            const AutoPlayer player(tour, kLateIntoGreat);
            ExpectOnly(tour, eNoteJudgeLevel::Great);
        }},
    {"idle", "she presses nothing, so every note is a Miss", [](Tour& tour) { DanceIdly(tour, eDanceGameMode::Track); }},
};
const Chapter kTrackGradeChapter("track_grades", "rich", kTrackGradeStations);

const std::vector<Station> kLaneGradeStations = {
    {"late", "she presses late",
        [](Tour& tour) {
            tour.GetWorld().SetResidentsActive(false);
            HostRoom(tour);
            StartRound(tour, eDanceGameMode::VOS, kShortSong, 2);
            DanceLate(tour, kLateIntoCool, 11.2f);
        },
        true, 0},
    {"all cool", "every note beside the holds was Cool, and the screen shows the world's sum",
        [](Tour& tour) {
            // Holds hit with this lateness may get other grades, which is why the check beside the
            // holds is used here and not ExpectOnly.
            const AutoPlayer player(tour, kLateIntoCool);
            ExpectOnlyBesideHolds(tour, eNoteJudgeLevel::Cool);
        }},
    {"idle", "she presses nothing, so every note is a Miss", [](Tour& tour) { DanceIdly(tour, eDanceGameMode::VOS); }},
};
const Chapter kLaneGradeChapter("lane_grades", "rich", kLaneGradeStations);

} // namespace

} // namespace World
