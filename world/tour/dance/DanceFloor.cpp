/*
 * These steps prepare a dance room, start a round, dance it and check how it was judged. Requests
 * go out through the client's own modules, while the state of the round is read from the world's
 * room, so a check can compare the two sides. Functions that hold an AutoPlayer dance for as long
 * as they wait, because it acts after each frame. Team or boss settings come before StartRound,
 * and the waits and checks need the round that it starts.
 */
#include "world/tour/dance/DanceFloor.h"

#include "client/core/app/AppInterface.h"
#include "client/dance/hud/panels/UI_DancerHeadInfo.h"
#include "client/dance/riding/RidingDance.h"
#include "client/dance/round/BaseDance.h"
#include "client/dance/round/DanceModule.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/waiting/WantedDrops.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/UILabel.h"
#include "world/tour/dance/AutoPlayer.h"
#include "world/tour/dance/Race.h"
#include "world/tour/harness/RealTime.h"
#include "world/tour/places/RoomModel.h"
#include "world/tour/places/WaitingRoom.h"

namespace World {

namespace {

constexpr double kLongestRound = 180;

std::string MyScoreOnScreen()
{
    if (const SceneObject* window = Tour::Seek("ui_dance"))
        for (const auto* head : window->AllBelow<Modules::UI::UI_DancerHeadInfo>())
            if (head->IsSelf)
                return head->Object().FindBelow("lbl_Score")->Need<UILabel>().Text();
    // An empty text equals no score, so a missing window or head makes the comparison in
    // ExpectMostly fail.
    return {};
}

} // namespace

void DanceAsCouples(Tour& tour)
{
    // The message carries the dance and the team type together, so the present dance is sent along
    // unchanged.
    ClientRoom::Singleton().SendMsgChangeMusic(MyDanceRoom(tour).m_dance, ERoomTeamType::ERoomTeamType_Couple);
    tour.AwaitAnswer();
}

void DanceAgainstBoss(Tour& tour, u8 starSign)
{
    ClientRoom& client = ClientRoom::Singleton();
    // The type is set on the client's model and in the world's room alike, before the messages
    // that depend on a boss room are sent.
    RoomModel().roomType = MyDanceRoom(tour).m_type = ERoomType::StarSignRoom;
    client.SendMsgChangeRoomStarSignBossID(starSign);
    WantedDrops::SendMsgChangeRoomApointSetting(); // Only in a boss room the player wants a boss's treasure.
    tour.AwaitAnswer();
}

void WatchFromAudience(Tour& tour)
{
    // She hands over the room first and becomes a spectator afterwards, so the host is never
    // somebody who only watches.
    ClientRoom::Singleton().SendMsgChangeRoomHost(1);
    ClientRoom::Singleton().SendMsgChangeRoomRoleType(false);
    tour.Frames(3);
}

void StartRound(Tour& tour, eDanceGameMode mode, u32 song, u8 level, u8 reverseKeys)
{
    constexpr i32 kRooftop = 20001;
    ClientRoom& client = ClientRoom::Singleton();
    // The team type is taken from the room, so an earlier DanceAsCouples stays in force.
    client.SendMsgChangeMusic({kRooftop, level, static_cast<u8>(mode), song, reverseKeys}, MyDanceRoom(tour).m_teamType);
    tour.AwaitAnswer();
    tour.Until("ready dancers", [&] { // A visitor may just have come in.
        // The host has no need to be ready, as it is the host who starts the round.
        return std::ranges::all_of(MyDanceRoom(tour).Dancers(),
            [](const RoomMember* dancer) { return dancer->m_isHost || dancer->m_state == ERoomRoleState::ERoomRoleState_Ready; });
    });
    client.SendMsgStartGame();
    UntilRound(tour);
}

void UntilRound(Tour& tour)
{
    tour.Until(
        "the round", [&] { return MyDanceRoom(tour).m_isDancing; }, 5);
    tour.AwaitAnswer();
}

void UntilSongTime(Tour& tour, float seconds)
{
    const auto isReached = [seconds] {
        // A race has its own clock and is asked first. In both cases the dancing must have begun,
        // so a clock that runs earlier does not count, and without a round the answer is no.
        if (const Quovella::RidingDance* race = RunningRace())
            return race->IsBeginDancing() && race->DanceMusicTime() >= seconds;
        const auto* round = dynamic_cast<const Dance::BaseDance*>(AppInterface::GetDanceModule().DanceLogic());
        return round && round->IsBeginDancing() && round->DanceMusicTime() >= seconds;
    };
    tour.Until(Format("second {0} of the song", seconds), isReached, kLongestRound);
}

void UntilSettlement(Tour& tour)
{
    tour.Until(
        "the settlement", [] { return Modules::UI::UIManager::IsUIShowing(UIFlag::ui_settlement); }, kLongestRound);
    tour.Find("ui_settlement/m_GoBackBtn");
    tour.Wait(1);
}

void LeaveSettlement(Tour& tour)
{
    tour.Touch("ui_settlement/m_GoBackBtn");
    UntilInRoom(tour);
}

GameRoom& MyDanceRoom(Tour& tour) { return tour.GetWorld().Get<Rooms>().Require(tour.Me(), kNotPossible); }
DanceRound& RoundOf(Tour& tour) { return MyDanceRoom(tour).State<DanceRound>(); }

RoundDancer& MyDancing(Tour& tour)
{
    RoundDancer* dancer = RoundOf(tour).Find(tour.Me());
    if (!dancer)
        throw std::runtime_error("the player does not dance in the room's round");
    return *dancer;
}

void DanceUntil(Tour& tour, float seconds)
{
    // The player ends with this function, so from the given second on nobody presses keys until
    // another player is made.
    const AutoPlayer player(tour);
    UntilSongTime(tour, seconds);
}

void DanceUntilGone(Tour& tour, const std::string& path)
{
    const AutoPlayer player(tour);
    tour.UntilGone(path);
}

void DanceUntilSeen(Tour& tour, const std::string& path, double seconds)
{
    const AutoPlayer player(tour);
    tour.Until(
        path, [&] { return Tour::Sees(path); }, 120);
    // The player is still alive here, so she goes on dancing during this wait.
    tour.Wait(seconds);
}

/// Waits for the results, and fails when more than so many judgements are of another level.
static void ExpectMostly(Tour& tour, eNoteJudgeLevel level, std::size_t others)
{
    tour.Until(
        "the results", [&] { return RoundOf(tour).m_phase == DanceRound::Phase::None; }, 180);
    tour.AwaitAnswer();
    const RoundDancer& me = MyDancing(tour);
    const std::size_t count = me.m_counts.at(static_cast<std::size_t>(level));
    const std::size_t groups = RoundOf(tour).m_plan.m_steps.size();
    // With 40 steps and 3 others allowed, 37 of the wanted level pass and 36 fail. All 40 must
    // have been judged in either case, so a step left out is not forgiven.
    if (count + others < groups || me.m_judged != groups)
        throw std::runtime_error(Format("wanted {0} times {1}, found it {2} times", groups, NameOf(level), count));
    if (const std::string shown = MyScoreOnScreen(); shown != ToText(me.m_score))
        throw std::runtime_error(Format("the world has the score {0}, but the screen shows {1}", me.m_score, shown));
}

void ExpectOnly(Tour& tour, eNoteJudgeLevel level)
{
    // The release of a held bubble has wider windows than a press, so a late player does better there.
    const bool isLate = level != eNoteJudgeLevel::Perfect && level != eNoteJudgeLevel::Miss;
    const auto holds = std::ranges::count(RoundOf(tour).m_plan.m_steps, true, &Dance::MusicTool::ScoreStep::m_isPress);
    // Of 50 steps with 6 holds, a late player needs 44 of the level, while Perfect and Miss need
    // all 50.
    ExpectMostly(tour, level, isLate ? static_cast<std::size_t>(holds) : 0);
}

std::string DanceInRealTime(Tour& tour)
{
    constexpr double kMostDrift = 0.25;
    const AutoPlayer player(tour);
    tour.Until("the song's panel", [] { return Tour::Sees("ui_dress_select/m_goSongInfoNode"); });
    const RealTime time(tour);
    // The two clocks start at different moments, so only the change of this difference tells
    // something. From -3.0 at second 1 to -2.9 at the last step it is a drift of 0.1, within the
    // limit of 0.25 plus the stalled time.
    const auto lead = [&] { return AppInterface::GetDanceModule().DanceMusicTime() - time.Seconds(); };
    UntilSongTime(tour, 1);
    const double firstLead = lead();
    UntilSongTime(tour, RoundOf(tour).m_plan.m_steps.back().m_time);
    const double drift = std::abs(lead() - firstLead);
    if (drift > kMostDrift + time.StalledSeconds())
        throw std::runtime_error(Format("the music clock has drifted from the wall clock by {0} seconds", drift));
    tour.Wait(1);
    // A late frame can spoil a press, so one judgement of another level is allowed for each.
    ExpectMostly(tour, eNoteJudgeLevel::Perfect, static_cast<std::size_t>(time.LateFrames()));
    const RoundDancer& me = MyDancing(tour);
    // The last counter is reported as Perfect, so this relies on Perfect being the last level.
    return Format("{0} of {1} Perfect, {2} late frames, {3} ms of drift", me.m_counts.back(), me.m_judged, time.LateFrames(),
        std::lround(drift * 1000));
}

void DanceToTheEnd(Tour& tour)
{
    const AutoPlayer player(tour);
    ExpectOnly(tour, eNoteJudgeLevel::Perfect);
}

} // namespace World
