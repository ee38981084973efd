/*
 * Plays one RoundCase from the city and back, and collects what the client shows differently from
 * the world. Trial gathers residents in a room, begins a round, lets the event of the case happen
 * at its moment, checks scores, poses and settlement, and then begins a second round to see that
 * nothing is left over. Server state is read through Room() and Round(), client state through the
 * dance module and the windows. The room can close or lose her on the way, so the steps ask IsIn,
 * IsOver and IsRunning before they go on.
 */
#include "world/pairs/Rounds.h"

#include "client/config/items/ItemTables.h"
#include "client/config/player/LevelTables.h"
#include "client/core/app/AppInterface.h"
#include "client/dance/riding/RidingDance.h"
#include "client/dance/round/BaseDance.h"
#include "client/dance/round/DanceModule.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/pets/babies/ClientBaby.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/protocol/room/RoomLobbyMessages.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "client/protocol/room/RoomSettingsMessages.h"
#include "client/role/babies/OwnBabies.h"
#include "client/role/room/ClientRoom.h"
#include "client/sound/SongProgress.h"
#include "engine/scene/Loop.h"
#include "world/pairs/RoundChecks.h"
#include "world/tour/dance/AutoPlayer.h"
#include "world/tour/dance/DanceFloor.h"
#include "world/tour/dance/Race.h"
#include "world/tour/places/WaitingRoom.h"

namespace World {

namespace {

using Phase = DanceRound::Phase;

// One run of one case. The findings gather in m_wrong and leave with Run, so a Trial serves for a
// single run.
class Trial {
public:
    Trial(const RoundCase& round, Tour& tour, std::string folder)
        : m_case(round), m_tour(tour), m_rooms(tour.GetWorld().Get<Rooms>()), m_folder(std::move(folder))
    {
        // The results come by this message. They stay in m_results until Begin clears them, and an
        // empty list means that none have come.
        Messenger::AddListener(
            ClientRoom::str_NotifyEndDancing, m_life([this](const std::vector<DancingResult>& results) { m_results = results; }));
    }

    std::vector<std::string> Run()
    {
        Gather();
        Begin();
        DanceToTheEnd();
        // After a reconnect there is no second round. In the other cases she may have lost her
        // place in the room, and then there is nothing to dance in.
        if (IsIn() && m_case.Event() != RoundEvent::Reconnect)
            DanceAgain();
        if (IsIn())
            m_rooms.Leave(m_tour.Me());
        m_tour.Until("the city", Finger::IsInCity);
        return std::move(m_wrong);
    }

private:
    // ---- The room

    GameRoom* Room() { return m_rooms.Find(m_roomId); }
    // Needs an open room, as it does not check what Room() returns.
    DanceRound& Round() { return Room()->State<DanceRound>(); }
    bool IsIn() { return Room() && Room()->Find(m_tour.Me().Id()); }
    bool IsWatching() const { return m_case.Seat() == RoundSeat::Audience; }
    bool IsForTwo() const { return m_case.Room() == RoundRoom::ForTwo; }

    void Gather()
    {
        GameRoom& room = IsForTwo()                           ? EnterRoomOf(ERoomType::Meet)
                         : m_case.Room() == RoundRoom::Notice ? EnterRoomOf(ERoomType::IdolNoticeRoom)
                                                              : EnterNewRoom(m_tour);
        m_roomId = room.m_id;
        // Counts her among the dancers unless she watches. Even residents count as girls and odd
        // ones as boys: three dancers, all girls, with her as host, take the residents 0 and 2.
        for (std::size_t index = 0; m_others.size() + (IsWatching() ? 0 : 1) < m_case.Dancers(); ++index) {
            const bool isGirl = index % 2 == 0;
            if (m_case.Sexes() == (isGirl ? RoundSexes::Boys : RoundSexes::Girls) && !IsForTwo())
                continue;
            Player& resident = m_tour.Resident(index);
            m_others.push_back(&resident);
            // Resident 0 may already be here, since EnterRoomOf lets him in first when she is not
            // the host.
            if (room.Find(resident.Id()))
                continue;
            m_rooms.Leave(resident);
            m_rooms.Join(room, resident);
        }
        m_tour.AwaitAnswer();
        m_tour.Frames(1); // The old scene stays until the directors have changed.
        UntilInRoom(m_tour);
        if (m_case.Room() == RoundRoom::Boss)
            DanceAgainstBoss(m_tour, static_cast<u8>(1 + m_case.Dice() % 6));
        if (m_case.Room() == RoundRoom::Couples)
            DanceAsCouples(m_tour);
        TakeSeat(room);
        if (m_case.Event() == RoundEvent::ChildsView)
            CarryChild();
        // Sent with false as well, so a child's view from an earlier case does not last into this
        // one.
        ClientRoom::Singleton().SendMsgChangeCarriedBabyView(m_case.Event() == RoundEvent::ChildsView);
        m_tour.AwaitAnswer();
        // Only residents are made ready here, and the host is left out.
        for (RoomMember* dancer : room.Dancers())
            if (dancer->m_player->IsResident() && !dancer->m_isHost)
                m_rooms.SetState(room, *dancer, ERoomRoleState::ERoomRoleState_Ready);
        m_tour.Frames(3);
        const Shared<RoomPlayerData> self = ClientRoom::Singleton().GetSelfRoomData();
        Expect(self && (self->roleRoomType == RoleRoomType::Audience) == IsWatching(), "the client does not know her seat");
    }

    /// Two who have met by chance have a room of their own, and so have idols. Its host comes first.
    GameRoom& EnterRoomOf(ERoomType type)
    {
        constexpr i32 kLounge = 10001;
        GameRoom& room = m_rooms.Open(type, kLounge, "Our own room");
        if (type == ERoomType::IdolNoticeRoom)
            room.m_extend = m_tour.GetWorld().Table<Config_t_notice>().Array.front().f_NoticeId;
        // Whoever joins first is the host. Resident 0 goes in before her unless she is to be the
        // host herself.
        if (m_case.Seat() != RoundSeat::Host) {
            m_rooms.Leave(m_tour.Resident(0));
            m_rooms.Join(room, m_tour.Resident(0));
        }
        // She enters by the client's own message and not by Rooms, so the client takes its usual
        // way into a room.
        m_rooms.Leave(m_tour.Me(), ERoomQuitType::ERoomQuitType_SwitchRoom);
        ClientRoom::Singleton().SendMsgEnterRoom(room.m_id, {});
        m_tour.Until("a seat in their room", [&] { return room.Find(m_tour.Me().Id()) != nullptr; });
        return room;
    }

    void TakeSeat(GameRoom& room)
    {
        if (m_case.Seat() == RoundSeat::Host)
            return;
        // In a room of her own she is the host and has to hand that on first. There is somebody to
        // take it: IsPossible allows no guest without others, and an audience has at least one
        // dancer to watch.
        if (room.IsHost(m_tour.Me())) {
            ClientRoom::Singleton().SendMsgChangeRoomHost(room.Find(m_others.front()->Id())->m_seat);
            m_tour.AwaitAnswer();
        }
        if (!IsWatching())
            return;
        m_tour.TouchText("Audience");
        m_tour.Touch("ui_waite_room/btnJoin");
        m_tour.Until("her seat in the audience", [&] { return !room.Find(m_tour.Me().Id())->m_isDancer; });
        for (std::size_t index = 0; index < m_others.size(); ++index) { // Somebody may have found no place before.
            GMClient::GameMsg_C2S_ChangeRoomRoleType toDance;
            toDance.m_bDancer = true;
            m_others[index]->Ask(toDance);
            GMClient::GameMsg_C2S_ChangeRoomTeamColor toTeam;
            // The first half is red, rounded down: of four dancers 0 and 1 are red, of three only
            // 0.
            toTeam.m_nNewColor =
                index < m_case.Dancers() / 2 ? ERoomTeamColor::ERoomTeamColor_Red : ERoomTeamColor::ERoomTeamColor_Blue;
            m_others[index]->Ask(toTeam);
        }
    }

    void CarryChild()
    {
        ClientBaby& family = ClientBaby::Singleton();
        // The babies are asked for only if the client has none yet. At least one must be there
        // after the answer.
        if (OwnBabies::All().empty())
            family.GetBabies();
        m_tour.AwaitAnswer();
        family.Carry(OwnBabies::All().at(0)->m_nID, true);
        m_tour.AwaitAnswer();
    }

    void Begin()
    {
        // Begin serves both rounds. Without this the second could be taken for finished with the
        // results of the first.
        m_results.clear();
        Room()->m_dance = {
            GameRoom::kRandomStage, static_cast<u8>(1 + m_case.Dice() % 3), static_cast<u8>(m_case.Mode()), kShortSong, 1};
        m_tour.GetWorld().Get<DanceRounds>().Begin(*Room());
        m_tour.AwaitAnswer();
        // A round that the world has already ended also stops the waiting, or a client that never
        // starts to dance would hold it up.
        m_tour.Until("the client's round", [this] { return IsOver() || IsRunning(); });
        if (const Row<Item_t_notice> notice = NoticeOf(*Room())) // She knows its target from the list.
            ClientIdol::Singleton().SetTargetScore(TargetOf(*notice, Round()));
    }

    // ---- What happens

    void Leave(Player& player)
    {
        // Half of the cases quit by message and half leave the room directly. As 31 is odd, the
        // dice are even exactly when the sum of the seven values is even, so a case goes the same
        // way each time.
        if (m_case.Dice() % 2 == 0)
            player.Ask(GMClient::GameMsg_C2S_QuitHalfway());
        else
            m_rooms.Leave(player);
    }

    /// One of the guests leaves, or the host if there is none.
    void OneLeavesAt(RoundEvent moment)
    {
        // Called at each moment of the round, it acts only at the one that the case names.
        if (m_case.Event() != moment || !Room())
            return;
        const auto guest = std::ranges::find_if(m_others, [this](const Player* other) { return !Room()->IsHost(*other); });
        // If the only other dancer is the host, he goes. IsPossible rules out these events when
        // there are no others, so front() exists.
        Leave(guest != m_others.end() ? **guest : *m_others.front());
    }

    void HappenInSong()
    {
        OneLeavesAt(RoundEvent::OneLeavesSong);
        switch (m_case.Event()) {
        // IsPossible keeps this event from cases where she is the host, so it is a resident who
        // goes.
        case RoundEvent::HostLeaves: Leave(*Room()->Host()->m_player); break;
        case RoundEvent::AllButOneLeave:
            // If she dances she is the one who stays. If she watches, the first of the others
            // stays, so that a dancer is left.
            for (std::size_t index = IsWatching() ? 1 : 0; index < m_others.size(); ++index)
                Leave(*m_others[index]);
            break;
        case RoundEvent::Stall: Single<Loop>().Step(2.0); break;
        case RoundEvent::Chat: m_tour.Touch("ui_dance/m_ChatBtn"); break;
        case RoundEvent::Invitation: Invite(); break;
        case RoundEvent::LevelUp: Rise(); break;
        default: break;
        }
    }

    // The invitation goes straight to the client. Gather takes residents up to 7 at most, as four
    // boys before an audience are 1, 3, 5 and 7, so resident 9 is never one of the dancers.
    void Invite()
    {
        GMClient::GameMsg_S2C_NotifyInvitee invitation;
        const Player& host = m_tour.Resident(9);
        invitation.m_info.m_nRoomType = ERoomType::Normal;
        invitation.m_info.m_nRoomId = 999;
        invitation.m_info.m_listInfo.push_back({host.Id(), host.Name(), static_cast<u8>(host.Sex()), 0});
        m_tour.Push(invitation);
    }

    /// She lacks one point for the next level, which the round pays.
    void Rise()
    {
        Player& me = m_tour.Me();
        // With the next level at 500 and her at 320 she gets 179 and stands at 499. The condition
        // keeps the difference above zero, and without a row for a next level nothing is given.
        for (const Item_t_level& level : m_tour.GetWorld().Table<Config_t_level>().Array)
            if (level.f_RoleLevel == me.Level() + 1u && level.f_RoleExp > me.Role().m_nExp + 1)
                me.Give(eConsumeItemType::Exp, level.f_RoleExp - me.Role().m_nExp - 1);
    }

    // ---- The round

    bool IsOver() { return !Room() || !Room()->m_isDancing; }
    // What the client shows, while IsOver asks the world. The two can differ for a while, as the
    // client still shows poses and settlement after the world has ended the round.
    static bool IsRunning() { return AppInterface::GetDanceModule().DanceLogic() != nullptr; }

    /// Returns false when the round is over before the song gets there.
    bool SongReaches(float seconds)
    {
        const auto hasReached = [seconds] {
            const Dance::ICoreGame* const game = AppInterface::GetDanceModule().DanceLogic();
            const auto* const dance = dynamic_cast<const Dance::BaseDance*>(game);
            // A game that is no BaseDance is a race, which tells by itself whether it has begun.
            const bool hasBegun = dance ? dance->IsBeginDancing() : RunningRace() && RunningRace()->IsBeginDancing();
            return hasBegun && game->DanceMusicTime() >= seconds;
        };
        m_tour.Until(
            Format("second {0} of the song", seconds), [&] { return hasReached() || IsOver() || !IsRunning(); }, 180);
        // Asked again, because the waiting also ends when the round is over or the client has left
        // it.
        return hasReached();
    }

    void DanceToTheEnd()
    {
        OneLeavesAt(RoundEvent::OneLeavesLoading);
        if (m_case.Event() == RoundEvent::OneLeavesOpening) {
            m_tour.Until("the opening", [this] { return IsOver() || Round().m_phase == Phase::Dancing; });
            m_tour.Wait(2);
            OneLeavesAt(RoundEvent::OneLeavesOpening);
        }
        std::optional<AutoPlayer> player;
        // While the player exists it dances for her, and resetting it makes her stop. Idle cases
        // and the audience get none.
        if (!IsWatching() && m_case.Skill() != RoundSkill::Idle)
            player.emplace(m_tour, m_case.Skill() == RoundSkill::Late ? 0.28f : 0.0f);
        // The moments hang on the last step of the plan: if it falls at second 60, the event
        // happens at 30, she trips from 59.4 on, and somebody leaves at 60.2.
        const auto last = static_cast<float>(Round().m_plan.m_steps.back().m_time);
        if (SongReaches(last / 2)) {
            HappenInSong();
            // The player ends before the connection does. The method returns here, so no results
            // are awaited.
            if (m_case.Event() == RoundEvent::Reconnect) {
                player.reset();
                return m_tour.Reconnect();
            }
            m_tour.Wait(1.5);
        }
        if (!IsOver() && IsRunning()) {
            // Compared before the chat is closed, so the scores are also checked with its window
            // open.
            Check("song", WrongScores(*Room()));
            if (Finger::Sees("ui_chat/m_BtnClose"))
                m_tour.Touch("ui_chat/m_BtnClose");
            if (m_case.Skill() == RoundSkill::TripsAtTheEnd && SongReaches(last - 0.6f))
                player.reset();
            if (SongReaches(last + 0.2f))
                OneLeavesAt(RoundEvent::OneLeavesAtTheEnd);
        }
        AwaitResults();
        player.reset();
        m_tour.Wait(0.7);
        // Without results, or with the client already out of the round, there are no poses to look
        // at.
        if (!m_results.empty() && IsRunning())
            SeeResults();
        if (IsIn() && !IsRunning())
            UntilInRoom(m_tour);
    }

    void AwaitResults()
    {
        constexpr double kLongestSilence = 5;
        double silence = 0; // So many seconds the clock shows 00:00.
        m_tour.Until(
            "the end of the round",
            [&] {
                // Adds one frame each time the condition is asked, while the client still runs and
                // its clock has less than a second left.
                silence += IsRunning() && SongProgress::Now().m_left < 1 ? Finger::kFrameSeconds : 0;
                return IsOver();
            },
            200);
        if (silence > kLongestSilence)
            m_wrong.push_back(Format("the results come {0} seconds after the song", std::lround(silence)));
    }

    void SeeResults()
    {
        Check("poses", WrongScores(*Room()));
        Check("poses", WrongPoses(*Room(), m_results));
        OneLeavesAt(RoundEvent::OneLeavesResults);
        // Leaves the settlement unseen, so that DanceAgain begins the next round while the client
        // still shows the last one.
        if (m_case.Event() == RoundEvent::NextAtOnce)
            return;
        m_tour.Until("the settlement", [] { return Finger::Sees("ui_settlement"); });
        m_tour.Wait(2.5);
        Check("results", WrongResults(*Room(), m_results, m_tour.Me()));
        // The news of a new level is closed before the button of the settlement is touched.
        if (Finger::Sees("ui_level_up"))
            m_tour.HoldKey("Escape");
        m_tour.Touch("ui_settlement/m_GoBackBtn");
    }

    /// Nothing of the first round may be left over.
    void DanceAgain()
    {
        const std::size_t dancers = Room()->Dancers().size();
        // Somebody may have left in the first round: of four in couples three remain, and they
        // cannot form even teams.
        if (dancers == 0 || (m_case.Room() == RoundRoom::Couples && dancers % 2 == 1))
            return;
        Begin();
        // Looks shortly after the start, at about 0.8 seconds, when the scores should still be at
        // their beginning.
        if (!SongReaches(0.3f))
            return Expect(false, "the next round does not begin");
        m_tour.Wait(0.5);
        Check("again", WrongBeginning(*Room()));
    }

    // ---- What is wrong

    void Check(std::string_view moment, std::vector<std::string> wrong)
    {
        // One picture for each moment. The two checks of the poses share a name, and so a file.
        if (!wrong.empty())
            Finger::SavePicture(Format("{0}/{1}.png", m_folder, moment));
        for (const std::string& what : wrong)
            m_wrong.push_back(Format("{0}: {1}", moment, what));
    }
    void Expect(bool holds, const char* otherwise)
    {
        if (!holds)
            m_wrong.emplace_back(otherwise);
    }

    const RoundCase m_case;
    Tour& m_tour;
    Rooms& m_rooms;
    const std::string m_folder;
    // The number and not a pointer, because the room can close during the round. Room() looks it
    // up each time and then gives null.
    u32 m_roomId = 0;
    std::vector<Player*> m_others; // Those who dance.
    std::vector<DancingResult> m_results;
    std::vector<std::string> m_wrong;
    // Declared last, so it is destroyed first, before the results that the listener writes to.
    Lifetime m_life;
};

} // namespace

std::vector<std::string> DanceRoundOf(const RoundCase& round, Tour& tour, const std::string& folder)
{
    return Trial(round, tour, folder).Run();
}

} // namespace World
