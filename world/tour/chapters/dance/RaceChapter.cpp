/*
 * Rides two races: one from the making of the room to victory over three residents, and one in
 * which a rider drops out halfway. Room membership and readiness of the residents are set in the
 * world, while the player goes through the client's windows. The race itself is then read from the
 * client's riding objects, whose lanes, order and result the checks look at. An AutoPlayer must be
 * alive wherever a station lets the song run without one of the dancing helpers.
 */
#include "client/core/UIFlag.h"
#include "client/dance/riding/RidingDance.h"
#include "client/dance/riding/riders/RidingPlayer.h"
#include "client/dance/riding/track/RidingTrack.h"
#include "client/dance/riding/track/RidingTrackCircle.h"
#include "client/dance/riding/track/RidingTracksController.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "world/tour/Chapter.h"
#include "world/tour/dance/AutoPlayer.h"
#include "world/tour/dance/DanceFloor.h"
#include "world/tour/dance/Race.h"
#include "world/tour/places/WaitingRoom.h"

namespace World {

namespace {

void ExpectInRace(bool holds, const std::string& what)
{
    if (!holds)
        throw std::runtime_error("wanted " + what);
}

void GatherRiders(Tour& tour)
{
    // This confirms the dialog that the create station left open with the race mode chosen.
    tour.Touch("ui_create_room/m_MakeSureBtn");
    tour.UntilShown(UIFlag::ui_waite_room);
    // She has to be in the room before it is asked for below, since Require looks it up by her
    // membership.
    UntilInRoom(tour);
    Rooms& rooms = tour.GetWorld().Get<Rooms>();
    GameRoom& room = rooms.Require(tour.Me(), kNotPossible);
    for (std::size_t index = 0; index < 3; ++index) {
        Player& resident = tour.Resident(index);
        // A resident may still be in another room, so each leaves before joining hers. With her,
        // the three make four riders.
        rooms.Leave(resident);
        rooms.Join(room, resident);
    }
    tour.Touch("ui_waite_room/m_SetRoomBtn");
    tour.Touch("ui_set_room/m_UIWrapContentHelper/Song1"); // This song has a show time.
    tour.TouchText("Normal");
    tour.Touch("ui_set_room/m_ConfirmBtn");
    // The choice has to be confirmed and the window gone before the room behind it is read.
    tour.UntilGone("ui_set_room");
    tour.ReadKey("Ride");
}

void RideIntoHold(Tour& tour)
{
    // The player has to live through the wait and the pause after it, because a hold has to be
    // kept pressed to be seen as held.
    const AutoPlayer player(tour);
    // The lane holds circles of several kinds. The cast yields null for those that are not long,
    // and a long one counts once its first circle has been judged.
    tour.Until("a held note", [] {
        return std::ranges::any_of(TheRace().LocalRider()->Track->Circles(), [](const auto& circle) {
            const auto* held = dynamic_cast<const Quovella::RidingTrackCircle_Long*>(circle.Get());
            return held && held->JudgeLevelCircle1();
        });
    });
    tour.Wait(0.2);
}

const std::vector<Station> kRaceStations = {
    {"create", "she opens a room for a race",
        [](Tour& tour) {
            tour.Touch("ui_world/m_btnDancingHall");
            tour.Touch("ui_select_room/m_CreateRoomBtn");
            tour.Touch("ui_create_room/m_MusicTagManager/Ride");
        },
        true},
    {"room", "three residents join her, and she chooses the song", GatherRiders},
    {"parade", "the riders show themselves one by one",
        [](Tour& tour) {
            // The other members are made ready in the world before she touches the start button.
            // She is left out by comparing addresses, since the host starts and does not get
            // ready.
            Rooms& rooms = tour.GetWorld().Get<Rooms>();
            GameRoom& room = *rooms.Of(tour.Me());
            for (RoomMember& member : room.m_members)
                if (member.m_player != &tour.Me())
                    rooms.SetState(room, member, ERoomRoleState::ERoomRoleState_Ready);
            tour.Touch("ui_waite_room/startGameSpr");
            UntilRound(tour);
            tour.UntilShown(UIFlag::ui_dress_select);
            tour.Wait(4.5);
        }},
    {"vote", "she votes for a rival's outfit", [](Tour& tour) { tour.Touch("ui_dress_select/m_btnSelect_1"); }},
    {"start", "they set off towards the gate", [](Tour& tour) { DanceUntil(tour, -0.6f); }, false, 0},
    {"notes", "notes come down her lane, and she hits them on the beat", [](Tour& tour) { DanceUntil(tour, 12.2f); }, false, 0},
    {"hold", "she holds a note", RideIntoHold, false, 0},
    {"show time", "the road turns into a rainbow", [](Tour& tour) { DanceUntilSeen(tour, "ui_qv_dance_ride/m_barShowTime", 1); },
        false, 0},
    {"view", "she changes the camera's view",
        [](Tour& tour) {
            tour.Touch("ui_qv_dance_ride/m_btnCamera");
            DanceUntilGone(tour, "ui_qv_dance_ride/m_barShowTime");
            // The clock is read after show time has ended, so the view is held for three more
            // seconds of song: from second 70, say, until 73.
            DanceUntil(tour, TheRace().DanceMusicTime() + 3);
        },
        false, 0},
    {"finish", "every note was Perfect, and she is ahead of all",
        [](Tour& tour) {
            DanceToTheEnd(tour);
            // The riders are sorted with the highest score first, so the front one has to be her
            // own.
            ExpectInRace(TheRace().TracksController()->SortDescendingByScore().front()->IsSelf(), "her in the lead");
        }},
    {"won", "she has won",
        [](Tour& tour) {
            UntilSettlement(tour);
            ExpectInRace(TheRace().IsWin(), "a win");
        }},
    {"back", "she is in the waiting room again", LeaveSettlement},
};
const Chapter kRaceChapter("race", "rich", kRaceStations);

const std::vector<Station> kRaceLeaverStations = {
    {"three", "three ride a race",
        [](Tour& tour) {
            // Two residents and the player make the three riders.
            HostRoom(tour, 2);
            StartRound(tour, eDanceGameMode::Ride);
            DanceUntil(tour, 12);
        },
        true, 0},
    {"leaves", "one of them leaves, and the two others ride on",
        [](Tour& tour) {
            // The resident sends the same request as a client that quits, so the world handles it
            // in the usual way. Two of the three tracks must then be left.
            tour.Resident(0).Ask(GameMsg_C2S_QuitHalfway());
            const AutoPlayer player(tour);
            tour.Read(tour.Resident(0).Name() + " left");
            tour.Wait(0.5);
            ExpectInRace(TheRace().TracksController()->AllPlayers().size() == 2, "two tracks");
        },
        false, 0},
    {"settlement", "the results name the two who finished",
        [](Tour& tour) {
            // The player of the station before ended with its lambda, and without a new one nobody
            // would press for him through the rest of the song.
            const AutoPlayer player(tour);
            UntilSettlement(tour);
            // Both halves are needed: the one who stayed must be named, and the one who left must
            // not.
            ExpectInRace(Tour::Reads(tour.Resident(1).Name()) && !Tour::Reads(tour.Resident(0).Name()),
                "only the rows of those who finished");
        }},
    {"back", "he is in the waiting room again", LeaveSettlement},
};
const Chapter kRaceLeaverChapter("race_leaver", "richboy", kRaceLeaverStations);

} // namespace

} // namespace World
