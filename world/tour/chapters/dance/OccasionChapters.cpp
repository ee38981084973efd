/*
 * Plays whole rounds in special company or with unusual endings: as a couple, against a boss, from
 * the audience, given up at several stages, pressed late by a fixed amount, and in real time. Each
 * chapter is a list of stations that share one logged-in player and her room, so a station often
 * begins in the settlement or dialog that the previous one left open. The checks set what the
 * client displays or sends against the state the world holds.
 */
#include "client/core/UIFlag.h"
#include "client/core/app/AppInterface.h"
#include "client/dance/boss/StarBossController.h"
#include "client/dance/round/BaseDance.h"
#include "client/dance/round/DanceModule.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "client/role/room/ClientRoom.h"
#include "world/net/GameServer.h"
#include "world/tour/Chapter.h"
#include "world/tour/dance/AutoPlayer.h"
#include "world/tour/dance/DanceFloor.h"
#include "world/tour/places/WaitingRoom.h"

// Rounds by who dances them and how they end. The modes have chapters of their own.

namespace World {

namespace {

/// Takes the player into a new room that no further resident will join.
GameRoom& HostClosedRoom(Tour& tour, std::size_t residents = 0)
{
    // The residents are stopped before the room exists, so none of them can walk in while it is
    // being made. Those asked for by number are still seated by HostRoom.
    tour.GetWorld().SetResidentsActive(false);
    return HostRoom(tour, residents);
}

// ---- A duet

const std::vector<Station> kDuetStations = {
    {"loading", "a couple's round loads",
        [](Tour& tour) {
            HostClosedRoom(tour, 2);
            // Of the two residents hosted, the first leaves, so the partner is Resident(1). The
            // bubbles station relies on that index when it makes the partner ready.
            tour.GetWorld().Get<Rooms>().Leave(tour.Resident(0));
            DanceAsCouples(tour);
            StartRound(tour, eDanceGameMode::Audition, kSongWithShowTime, 2);
        },
        true, 3},
    {"parade", "the two present themselves",
        [](Tour& tour) {
            // The loading screen has to go first, or the second and a half would be spent on it
            // and not on the parade.
            tour.UntilGone(Tour::kLoadingScreen);
            tour.Wait(1.5);
        }},
    {"love", "their hits fill the heart", [](Tour& tour) { DanceUntil(tour, 44); }, false, 0},
    {"together", "they dance show time as a pair",
        [](Tour& tour) {
            DanceUntilGone(tour, "ui_dance_audition/hideRoot");
            tour.Wait(2.5);
        },
        false, 0},
    {"all perfect", "every group was Perfect, and the screen shows the world's sum", DanceToTheEnd},
    {"settlement", "the couple poses beside its love", UntilSettlement},
    {"bubbles", "in the bubble mode a long combo turns the bubbles into hearts",
        [](Tour& tour) {
            LeaveSettlement(tour);
            // The partner's ready state is set in the world itself, and before the start of the
            // next round, which needs it.
            tour.GetWorld().Get<Rooms>().SetState(
                MyDanceRoom(tour), *MyDanceRoom(tour).Find(tour.Resident(1).Id()), ERoomRoleState::ERoomRoleState_Ready);
            StartRound(tour, eDanceGameMode::Bubble, kSongWithShowTime, 3);
            DanceUntil(tour, 42.6f);
        },
        false, 0},
    {"back", "she has danced to the end, and is in the waiting room again",
        [](Tour& tour) {
            // The order matters: the song must end before the settlement can open, and the
            // settlement must be open before it can be left.
            DanceToTheEnd(tour);
            UntilSettlement(tour);
            LeaveSettlement(tour);
        }},
};
const Chapter kDuetChapter("duet", "rich", kDuetStations);

// ---- A star boss

void ExpectBossScoreOfWorld(Tour& tour)
{
    // The pause gives the last score time to reach the screen before the two are compared.
    tour.Wait(1);
    // The label must read exactly as ToText writes the world's number. The target is dereferenced
    // unchecked, so this may be called only in a round that has one, and before the round is
    // cleared away.
    if (const std::string shown = Tour::TextOf("ui_dance/m_bossScore"); shown != ToText(*RoundOf(tour).m_target))
        throw std::runtime_error(Format("the world's boss has {0}, but the screen shows {1}", *RoundOf(tour).m_target, shown));
}

const std::vector<Station> kBossStations = {
    {"room", "she opens a star sign room in the lobby",
        [](Tour& tour) {
            // The room is opened here through the lobby's own windows and not by HostClosedRoom,
            // so the residents have to be stopped separately.
            tour.GetWorld().SetResidentsActive(false);
            tour.Touch("ui_world/m_btnDancingHall");
            tour.Read("Bubble party");
            tour.TouchText("Star signs");
            tour.Touch("ui_select_room/m_CreateRoomBtn");
            tour.Touch("ui_create_room/m_MakeSureBtn");
            tour.Find("ui_waite_room/startGameSpr");
        },
        true},
    {"entrance", "the boss comes on as the song begins",
        [](Tour& tour) {
            StartRound(tour, eDanceGameMode::Bubble, kSongWithShowTime, 2);
            DanceUntil(tour, 1);
        },
        false, 0},
    {"skill", "the boss uses a skill",
        [](Tour& tour) {
            // The cast to a reference throws std::bad_cast if the running mode is not a BaseDance,
            // so the round must have been started by an earlier station.
            const auto& round = dynamic_cast<Dance::BaseDance&>(*Ref(AppInterface::GetDanceModule().DanceLogic()));
            // The moment comes from the boss's own list: a first skill released at second 20 is
            // looked at in second 20.8. An empty list throws at at(0).
            DanceUntil(tour, Ref(round.StarBoss())->ListSkillInfo.at(0).releasedTime + 0.8f);
        },
        false, 0},
    {"race", "the bar weighs her score against the boss's", [](Tour& tour) { DanceUntil(tour, 60); }, false, 0},
    {"beaten", "both scores on the screen are the world's",
        [](Tour& tour) {
            // The scores are compared after the last note but before the settlement, while the
            // dance screen with the boss's label is still there.
            DanceToTheEnd(tour);
            ExpectBossScoreOfWorld(tour);
        }},
    {"settlement", "she has beaten the boss", UntilSettlement},
    {"lost", "she presses nothing, and the boss wins",
        [](Tour& tour) {
            LeaveSettlement(tour);
            StartRound(tour, eDanceGameMode::Audition);
            // No AutoPlayer is made in this station, so nothing is pressed and each note has to
            // run out as a Miss.
            ExpectOnly(tour, eNoteJudgeLevel::Miss);
            ExpectBossScoreOfWorld(tour);
            UntilSettlement(tour);
        }},
    {"back", "she is in the waiting room again", LeaveSettlement},
};
const Chapter kBossChapter("boss", "rich", kBossStations);

// ---- An audience seat

void WatchRound(Tour& tour, eDanceGameMode mode)
{
    GameRoom& room = MyDanceRoom(tour);
    // The settings must be in the room before Begin, which is handed nothing but the room.
    room.m_dance = {GameRoom::kRandomStage, 2, static_cast<u8>(mode), kShortSong, 1};
    // She has given the room away and has no start button, so the round is begun in the world
    // directly.
    tour.GetWorld().Get<DanceRounds>().Begin(room);
    // This waits for the song's time without dancing, since a spectator has no notes to press.
    UntilSongTime(tour, 20);
}

const std::vector<Station> kAudienceStations = {
    {"seat", "she hands the room over and takes a seat in the audience",
        [](Tour& tour) {
            GameRoom& room = HostClosedRoom(tour, 3);
            // She gives up the room while she still holds it, and moves to the audience
            // afterwards.
            ClientRoom::Singleton().SendMsgChangeRoomHost(1);
            tour.TouchText("Audience");
            tour.Touch("ui_waite_room/btnJoin");
            // She and three residents make four dancers, so a count of three shows that her place
            // on the floor is empty.
            tour.Until("her seat in the audience", [&] { return room.Dancers().size() == 3; });
        },
        true},
    {"watching", "three residents dance, and she has no notes", [](Tour& tour) { WatchRound(tour, eDanceGameMode::Bubble); }},
    {"settlement", "she sees their results, and has reported nothing",
        [](Tour& tour) {
            // Waiting for the settlement first means that a report sent as late as the song's last
            // note would still be found below.
            UntilSettlement(tour);
            if (!tour.Sent<GameMsg_C2S_SyncRoundMark>().empty())
                throw std::runtime_error("the spectator has reported marks");
        }},
    {"arrows", "she watches an arrow mode",
        [](Tour& tour) {
            LeaveSettlement(tour);
            WatchRound(tour, eDanceGameMode::Audition);
        }},
    {"left", "she leaves in the middle of the song, which takes her out of the room",
        [](Tour& tour) {
            // The button only raises a question. The OK in the message box is what takes her out.
            tour.Touch("ui_dance/m_btnBack");
            tour.Touch("UI_MessageBox/m_BtnOK");
            tour.UntilShown(UIFlag::ui_select_room);
        }},
};
const Chapter kAudienceChapter("audience", "rich", kAudienceStations);

// ---- Quitting

/// The screen has no button for it before the song, so the round is given up as that button does it.
void QuitAndStartAgain(Tour& tour)
{
    // The world is told first, then the client ends its own round. The next start has to wait
    // until the world's room has stopped dancing, or it would meet a round still in progress.
    ClientRoom::SendMsgQuitHalfway();
    AppInterface::GetDanceModule().FinishDance();
    // The room is looked up afresh at each poll, so no reference is held across the wait.
    tour.Until("the end of the round", [&] { return !MyDanceRoom(tour).m_isDancing; });
    StartRound(tour, eDanceGameMode::Bubble);
}

// The stations give up or replace a round at ever later stages: loading, opening show, song,
// results and settlement. Each leaves a new round or dialog for the next to interrupt, so their
// order cannot be changed.
const std::vector<Station> kQuittingStations = {
    {"loading", "she gives up a round that is loading, and the next reaches its opening show",
        [](Tour& tour) {
            HostClosedRoom(tour);
            StartRound(tour, eDanceGameMode::Dynamic);
            QuitAndStartAgain(tour);
            tour.UntilShown(UIFlag::ui_dress_select);
        },
        true},
    {"opening", "she gives up the opening show, and the next round reaches its song",
        [](Tour& tour) {
            QuitAndStartAgain(tour);
            DanceUntil(tour, 12);
        },
        false, 0},
    {"question", "the back button asks whether she wants to quit", [](Tour& tour) { tour.Touch("ui_dance/m_btnBack"); }},
    {"song", "she quits the song, and the start button begins the next, which is all Perfect",
        [](Tour& tour) {
            // This answers the question that the station before left on the screen.
            tour.Touch("UI_MessageBox/m_BtnOK");
            tour.Touch("ui_waite_room/startGameSpr");
            UntilRound(tour);
            DanceToTheEnd(tour);
        },
        false, 0},
    {"results", "the next song begins before the settlement has opened",
        [](Tour& tour) {
            // The last station stopped at the song's end without waiting for the settlement, so
            // this start comes in before it.
            StartRound(tour, eDanceGameMode::Audition);
            DanceUntil(tour, 12);
        },
        false, 0},
    {"settlement", "the next song takes the place of the settlement",
        [](Tour& tour) {
            DanceToTheEnd(tour);
            // Here the settlement is awaited but not left, so that the start that follows has to
            // replace an open one.
            UntilSettlement(tour);
            StartRound(tour, eDanceGameMode::BurstAu);
            DanceUntil(tour, 12);
        },
        false, 0},
    {"lost link", "the link breaks in the middle of the song",
        [](Tour& tour) {
            // The session is closed from the server's side, so the client has to notice the loss
            // by itself. back() needs at least one open session.
            tour.GetWorld().Game().Sessions().back()->Close();
            tour.Find("UI_MessageBox/m_BtnOK");
        }},
    {"city", "she is logged in again, and stands in the city",
        [](Tour& tour) {
            tour.Touch("UI_MessageBox/m_BtnOK");
            tour.Until("the main city", Tour::IsInCity);
        }},
    {"again", "a new round runs as usual",
        [](Tour& tour) {
            // The new login has put her in the city without a room, so one has to be hosted again.
            HostClosedRoom(tour);
            StartRound(tour, eDanceGameMode::Dynamic);
            DanceToTheEnd(tour);
        }},
};
const Chapter kQuittingChapter("quitting", "rich", kQuittingStations);

// ---- Timing

/// She dances alone, and every press is so many beats late. The picture shows the song's results.
template <eDanceGameMode Mode, int HundredthsLate, eNoteJudgeLevel Level>
void DanceLate(Tour& tour)
{
    // Whichever timing station finds her in the city makes the room. The others start the next
    // song straight from the settlement that the previous one left open.
    if (Tour::IsInCity())
        HostClosedRoom(tour);
    StartRound(tour, Mode);
    // The lateness is a template argument in whole hundredths so that each variant is a plain
    // function for the station list: 16 becomes 0.16 beats. The player must stay in scope until
    // ExpectOnly has seen the whole song.
    const AutoPlayer player(tour, HundredthsLate / 100.0f);
    ExpectOnly(tour, Level);
    UntilSettlement(tour);
    tour.Touch("ui_settlement/m_Toggle");
}

// Divided by 100 this is 1,000 beats. At 120 beats a minute that would be 500 seconds late, so the
// stations using it expect nothing but Misses.
constexpr int kNever = 100'000;

// The list is built by a lambda called on the spot, which keeps the bare names of both enums, such
// as Great or Bubble, out of the rest of the namespace.
const std::vector<Station> kTimingStations = [] {
    using enum eDanceGameMode;
    using enum eNoteJudgeLevel;
    return std::vector<Station>{
        {"audition great", "a little late is Great", DanceLate<Audition, 16, Great>, true},
        {"audition bad", "very late is Bad", DanceLate<Audition, 42, Bad>, true},
        {"burst cool", "clearly late is Cool", DanceLate<BurstAu, 28, Cool>, true},
        {"burst idle", "no press is a Miss", DanceLate<BurstAu, kNever, Miss>, true},
        {"dynamic great", "a little late is Great", DanceLate<Dynamic, 16, Great>, true},
        {"dynamic idle", "no press is a Miss", DanceLate<Dynamic, kNever, Miss>, true},
        {"bubble great", "a little late is Great", DanceLate<Bubble, 16, Great>, true},
        {"bubble idle", "no press is a Miss", DanceLate<Bubble, kNever, Miss>, true},
    };
}();
const Chapter kTimingChapter("timing", "rich", kTimingStations);

const std::vector<Station> kRealTimeStations = {
    {"song", "four dance a hard song by the wall clock against the running mixer, and she is Perfect",
        [](Tour& tour) {
            // Three residents and she make the four dancers.
            HostRoom(tour, 3);
            StartRound(tour, eDanceGameMode::Bubble, kShortSong, 3);
            Log::Info("In real time: {0}", DanceInRealTime(tour));
        },
        true},
    {"settlement", "the rows show the judgements",
        [](Tour& tour) {
            UntilSettlement(tour);
            tour.Touch("ui_settlement/m_Toggle");
        }},
};
const Chapter kRealTimeChapter("real_time", "rich", kRealTimeStations, Chapter::kInRealTime);

} // namespace

} // namespace World
