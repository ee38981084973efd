/*
 * Plays through the dance hall's lobby in three chapters: a room of her own up to a finished
 * round, locked rooms with invitations and a friend to follow, and the lobby's tabs. The helpers
 * below open the list, wait for a seat and leave again, and the stations combine them. Most input
 * goes through the client's windows, while other players are moved by messages or directly in the
 * world's Rooms. Waits therefore often check both sides, the room in the world and what the client
 * displays.
 */
#include "client/core/UIFlag.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/protocol/room/RoomLobbyMessages.h"
#include "world/tour/Chapter.h"
#include "world/tour/dance/DanceFloor.h"
#include "world/tour/places/WaitingRoom.h"

namespace World {

namespace {

// Waits until the world has a room for her and then looks it up again, as the lookup gives null
// while she is in none. The result is whichever room she is in at that moment, so a call after a
// change of rooms yields the new one.
GameRoom& LobbyChapterRoom(Tour& tour)
{
    tour.Until(
        "a room", [&] { return tour.GetWorld().Get<Rooms>().Of(tour.Me()) != nullptr; }, 5);
    return *tour.GetWorld().Get<Rooms>().Of(tour.Me());
}

// Needs the HUD in reach, so windows above it must be closed first. It ends when an entry's text
// can be read, and callers may then touch the list.
void OpenRoomList(Tour& tour)
{
    tour.Touch("ui_world/m_btnDancingHall");
    tour.Read("Bubble party");
}

// Waits for the window first and for her place in the room second. It does not tell which room she
// has entered; UntilIn does.
void UntilWaiting(Tour& tour)
{
    tour.UntilShown(UIFlag::ui_waite_room);
    UntilInRoom(tour);
}

// The photo on the seat opens the ring of actions, and the action's name is part of the button's
// path: seat 1 with "host" touches playerListItemArray1/m_HeadIcon and then
// ui_quick_action/host/m_Btn.
void ActOnSeat(Tour& tour, int seat, const std::string& action)
{
    tour.Touch(Format("playerListItemArray{0}/m_HeadIcon", seat));
    tour.Touch("ui_quick_action/" + action + "/m_Btn");
}

// Leaving has to be confirmed. It ends when the window is gone and the first entry of the list
// exists, so callers can go on in the list at once.
void LeaveWaitingRoom(Tour& tour)
{
    tour.Touch("ui_waite_room/m_CloseBtn");
    tour.TouchText("OK");
    tour.UntilGone("ui_waite_room");
    tour.Find("ui_select_room/Room0/m_RoomBg");
}

/// The residents' rooms, which have other names in another language.
enum class Standing : u32 { TrackStars = 103, KnockWith1234, TameTheLion = 106 };

// Finds a room by its number, since names depend on the language. KnockWith1234 has no value of
// its own and follows 103, which makes it 104. A missing room throws. The result refers to the
// element in the world's list and is valid as long as that room stays there.
GameRoom& StandingRoom(Tour& tour, Standing number)
{
    std::list<GameRoom>& rooms = tour.GetWorld().Get<Rooms>().All();
    const auto found = std::ranges::find(rooms, static_cast<u32>(number), &GameRoom::m_id);
    if (found == rooms.end())
        throw std::runtime_error(Format("there is no room {0}", static_cast<u32>(number)));
    return *found;
}

// Checks in the world that she is a member of this very room before it waits for the client. A
// waiting room's window alone could belong to a different room. Because StandingRoom is asked at
// each check, a room that vanishes during the wait throws.
void UntilIn(Tour& tour, Standing room)
{
    tour.Until(
        Format("a seat in room {0}", static_cast<u32>(room)),
        [&] { return StandingRoom(tour, room).Find(tour.Me().Id()) != nullptr; }, 10);
    UntilWaiting(tour);
}

const std::vector<Station> kLobbyStations = {
    {"list", "the dance hall lists the residents' rooms", OpenRoomList, true},
    {"create", "she opens a locked room of her own",
        [](Tour& tour) {
            tour.Touch("ui_select_room/m_CreateRoomBtn");
            tour.Type("ui_create_room/m_RoomName", "Friday night");
            tour.Type("ui_create_room/m_Password", "2468");
        }},
    {"invite", "she invites three free players",
        [](Tour& tour) {
            tour.Touch("ui_create_room/m_MakeSureBtn");
            UntilWaiting(tour);
            tour.Touch("ui_waite_room/objInviteFrinedBtn");
            // The rows are counted from 0 here and from 1 in the paths, so the three touches go to
            // #1, #2 and #3.
            for (int row = 0; row < 3; ++row)
                tour.Touch(Format("ui_invite_friends/cellContent/#{0}/Invitee", row + 1));
        }},
    {"guests", "they come and get ready",
        [](Tour& tour) {
            tour.Touch("ui_invite_friends/inviteBtn");
            tour.Touch("ui_invite_friends/objBackBtn");
            // The residents are set active after the invitations have been sent and the window has
            // been closed.
            tour.GetWorld().SetResidentsActive(true);
            // Needs three ready members in the world and a client that no longer displays "Not
            // ready". The second half covers the time in which the client has yet to show what the
            // room already knows.
            tour.Until("three ready guests", [&] {
                return std::ranges::count(
                           LobbyChapterRoom(tour).m_members, ERoomRoleState::ERoomRoleState_Ready, &RoomMember::m_state) >= 3 &&
                       !Tour::Reads("Not ready");
            });
        }},
    {"teams", "she makes it a room for couples, and changes her team",
        [](Tour& tour) {
            tour.Touch("ui_waite_room/m_SetRoomBtn");
            tour.Touch("ui_set_room/toggle_Couple");
            tour.Touch("ui_set_room/m_ConfirmBtn");
            // Looks up her member entry at each call, so the wait below sees the current team and
            // not a stored one. She has to be in the room, as the entry is dereferenced.
            const auto myTeam = [&] { return LobbyChapterRoom(tour).Find(tour.Me().Id())->m_color; };
            // The button is awaited before the team is stored. The stored value must come from
            // before the touch, or the wait for a different team would compare the new team with
            // itself.
            tour.Find("ui_waite_room/changeTeamBtn");
            const ERoomTeamColor first = myTeam();
            tour.Touch("ui_waite_room/changeTeamBtn");
            tour.Until(
                "the other team", [&] { return myTeam() != first; }, 5);
        }},
    {"actions", "a guest's photo opens the ring of actions",
        [](Tour& tour) {
            tour.Touch("playerListItemArray3/m_HeadIcon");
            tour.Find("ui_quick_action/kick/m_Btn");
        }},
    {"song", "she sends that guest out, and chooses the mode, the stage and the song",
        [](Tour& tour) {
            tour.Touch("ui_quick_action/kick/m_Btn");
            tour.TouchText("OK");
            // The seat has to be empty before the settings open, which shows that the guest has
            // really gone.
            tour.UntilGone("playerListItemArray3");
            tour.Touch("ui_waite_room/m_SetRoomBtn");
            // Takes back the couples' setting from the earlier station; the mode, the stage and
            // the song are chosen after it.
            tour.Touch("ui_set_room/toggle_Common");
            tour.Touch("ui_set_room/m_ModeContentGrid/Next");
            tour.Touch("ui_set_room/m_RoomContentGrid/Next");
            tour.Touch("ui_set_room/m_UIWrapContentHelper/Song1");
        }},
    {"dance", "the round begins",
        [](Tour& tour) {
            tour.Touch("ui_set_room/m_ConfirmBtn");
            // The missing text "Not ready" proves nothing while the waiting room is hidden, for
            // instance behind the settings, so the window must be visible as well.
            tour.Until("all to be ready", [] { return Tour::Sees("ui_waite_room") && !Tour::Reads("Not ready"); });
            tour.Touch("ui_waite_room/startGameSpr");
            UntilRound(tour);
            const DanceInfo& dance = LobbyChapterRoom(tour).m_dance;
            // Compares the room in the world with what was chosen in the windows. Mode and stage
            // must match exactly, for the song a number other than 0 is enough, and the password
            // is the one typed when the room was created.
            if (dance.m_nMusicMode != static_cast<u8>(eDanceGameMode::Audition) || dance.m_nScene != 20001 ||
                dance.m_nMusicID == 0 || LobbyChapterRoom(tour).m_password != "2468")
                throw std::runtime_error("the room does not have the settings that she chose");
            DanceUntil(tour, 15);
        }},
    {"back", "after the round she is back in her room, and hands it over",
        [](Tour& tour) {
            // The order follows the client: the round ends, its settlement appears, and leaving
            // that leads back to the waiting room, where the seats can be touched.
            DanceToTheEnd(tour);
            UntilSettlement(tour);
            LeaveSettlement(tour);
            tour.GetWorld().SetResidentsActive(false);
            ActOnSeat(tour, 1, "host");
            tour.TouchText("OK");
            // This label takes the place of the start button's once she is no longer the host, so
            // it confirms the handover.
            tour.ReadKey("RoomReady");
        }},
    {"number", "she leaves, and finds another room by its number",
        [](Tour& tour) {
            LeaveWaitingRoom(tour);
            // The number is taken from the second entry of the list as displayed, so the search
            // does not depend on a fixed room. That is also why UntilWaiting is used afterwards
            // and not UntilIn.
            const std::string number = Tour::TextOf("ui_select_room/Room1/m_RoomNum");
            tour.Touch("ui_select_room/m_FindBtn");
            tour.Type("searchRoomCtrl/input", number);
            tour.Touch("searchRoomCtrl/okBtn");
            UntilWaiting(tour);
        }},
    {"quick", "a quick join finds a third, where she is ready at once",
        [](Tour& tour) {
            LeaveWaitingRoom(tour);
            tour.Touch("ui_select_room/m_QuickJoin");
            UntilWaiting(tour);
            // The label offers to cancel, which tells that she already counts as ready.
            tour.ReadKey("WaitRoom_Cancel");
        }},
};
const Chapter kLobbyChapter("lobby", "rich", kLobbyStations);

const std::vector<Station> kLockedRoomStations = {
    {"password", "a locked room asks for its password",
        [](Tour& tour) {
            // The residents are set inactive before the list is opened, and this chapter does not
            // set them active again.
            tour.GetWorld().SetResidentsActive(false);
            OpenRoomList(tour);
            tour.Touch("ui_select_room/Room3/m_RoomBg");
            // Deliberately not the password of this room, which is 1234; the next station expects
            // the refusal.
            tour.Type("m_UIRoomPwd/m_InputPwd", "4321");
        },
        true},
    {"wrong", "a wrong one is refused, and she is asked again",
        [](Tour& tour) {
            tour.Touch("m_UIRoomPwd/m_ConfirmBtn");
            tour.ReadKey("EEnterRoomRes_IncorrectPassword");
        }},
    {"right", "the right one lets her in, and she sits down in the audience",
        [](Tour& tour) {
            // The password window is still there after the refusal, so the field is filled again
            // without touching the room a second time.
            tour.Type("m_UIRoomPwd/m_InputPwd", "1234");
            tour.Touch("m_UIRoomPwd/m_ConfirmBtn");
            UntilIn(tour, Standing::KnockWith1234);
            tour.ReadKey("WaitRoom_Cancel");
            // The label read just before offers to cancel, so this touch takes back her readiness
            // before she changes to the audience.
            tour.Touch("ui_waite_room/startGameSpr");
            tour.Touch("ui_waite_room/changeGuestsToggle");
            tour.Touch("ui_waite_room/btnJoin");
            // The button for joining the dancers shows that she now sits in the audience.
            tour.Find("ui_waite_room/m_BtnJoinDancer");
        }},
    {"invited", "the host of another room invites her",
        [](Tour& tour) {
            GameMsg_C2S_InvitePlayer invitation;
            invitation.mInviteList = {tour.Me().Id()};
            // The invitation is sent in the name of that room's host, as if his own client had
            // asked. The room therefore needs a host at this moment.
            StandingRoom(tour, Standing::TrackStars).Host()->m_player->Ask(invitation);
            tour.Find("ui_response_invite/btnOK");
        }},
    {"host", "she accepts, and becomes the host when the old one leaves",
        [](Tour& tour) {
            tour.Touch("ui_response_invite/btnOK");
            UntilIn(tour, Standing::TrackStars);
            // She must already be in the new room, because LobbyChapterRoom gives the room she is
            // in. Before the wait above it could still be the old one, and the wrong host would
            // leave.
            tour.GetWorld().Get<Rooms>().Leave(*LobbyChapterRoom(tour).Host()->m_player);
            // The start label appears for a host, so it shows that the role has passed to her.
            tour.ReadKey("RoomStartGame");
        }},
    {"rename", "she gives the room a new name and a password",
        [](Tour& tour) {
            tour.Touch("ui_waite_room/m_SetRoomBtn");
            tour.Touch("ui_set_room/m_RoomNameBg");
            tour.Type("ui_set_roominfo/m_NameInput", "Rehearsal");
            tour.Type("ui_set_roominfo/m_PwdInput", "5678");
        }},
    {"renamed", "the room shows its name with a lock",
        [](Tour& tour) {
            tour.Touch("ui_set_roominfo/m_ConformBtn");
            tour.UntilGone("ui_set_roominfo");
            tour.Touch("ui_set_room/m_CloseBtn");
            tour.Read("Rehearsal");
            // The name alone would not prove that the password was accepted, so the lock is
            // awaited too.
            tour.Until(
                "the lock", [] { return Tour::Sees("ui_waite_room/m_LockSprite"); }, 5);
        }},
    {"follow", "she follows a friend, whose room asks for its password",
        [](Tour& tour) {
            LeaveWaitingRoom(tour);
            tour.Touch("ui_select_room/m_CloseBtn");
            Rooms& rooms = tour.GetWorld().Get<Rooms>();
            Player& buddy = tour.Resident(0);
            // The friend is taken out of his present room before he joins the locked one. This is
            // done directly in the world, before the friends' window is opened to follow him.
            rooms.Leave(buddy);
            rooms.Join(StandingRoom(tour, Standing::KnockWith1234), buddy);
            tour.Open(UIFlag::ui_society);
            tour.TouchText(buddy.Name());
            tour.Touch("ui_society/m_BtnFindTa");
            tour.Type("ui_trace_roompwd/m_InputPwd", "1234");
        }},
    {"followed", "she stands beside her friend",
        [](Tour& tour) {
            tour.Touch("ui_trace_roompwd/btnOK");
            // The room is known here, so its membership is checked and not just the appearance of
            // a waiting room.
            UntilIn(tour, Standing::KnockWith1234);
        }},
};
const Chapter kLockedRoomChapter("locked_room", "rich", kLockedRoomStations);

const std::vector<Station> kLobbyTabStations = {
    {"modes", "the list can be narrowed to one mode",
        [](Tour& tour) {
            tour.GetWorld().SetResidentsActive(false);
            OpenRoomList(tour);
            tour.Touch("ui_select_room/m_AllModeBtn");
        },
        true},
    {"star signs", "the second tab lists the rooms that fight a boss",
        [](Tour& tour) {
            tour.Touch("ui_select_room/m_SimpAllModeArray4");
            // 103 could be read before the filter took effect as well, so the disappearance of 102
            // is what shows that the list was narrowed.
            tour.Until("the track rooms", [] { return Tour::Reads("103") && !Tour::Reads("102"); });
            tour.Touch("ui_select_room/m_BtnObjStarTag");
            tour.Read("Tame the lion");
        }},
    {"challenge", "a new room of that kind names its star sign",
        [](Tour& tour) {
            tour.Touch("ui_select_room/m_CreateRoomBtn");
            tour.Read("Challenge Libra");
        }},
    {"parties", "the third tab lists the yacht parties of the next evenings",
        [](Tour& tour) {
            tour.Touch("ui_create_room/m_CancelBtn");
            tour.Touch("ui_select_room/Tab2");
            tour.Read("Cake at sunset");
        }},
    {"guide", "the guide tells the yacht's rules",
        [](Tour& tour) {
            tour.Touch("ui_select_room/YachtGrideBtn");
            tour.ReadKey("yacht_rule_1");
        }},
    {"too early", "a party that has not begun takes no guests",
        [](Tour& tour) {
            tour.Touch("ui_select_room/m_btnCloseGuide");
            tour.Touch("ui_select_room/Party1/m_RoomBg");
            tour.Find("ui_yacht_enterpartywarn/m_CloseBtn");
        }},
    {"tiles", "an invitation in the city leads to the lobby with tiles, where she stays because the room is full",
        [](Tour& tour) {
            // The warning and the lobby are both closed, since the invitation is meant to reach
            // her in the city.
            tour.Touch("ui_yacht_enterpartywarn/m_CloseBtn");
            tour.Touch("ui_select_room/m_CloseBtn");
            tour.UntilGone("ui_select_room");
            GameMsg_C2S_InvitePlayer invitation;
            invitation.mInviteList = {tour.Me().Id()};
            StandingRoom(tour, Standing::TameTheLion).Host()->m_player->Ask(invitation);
            // Must be set before the invitation is accepted, as it applies to the next request to
            // enter a room. The room itself need not be full; the answer is given in its place.
            tour.RefuseNext<GameMsg_C2S_EnterRoom>(static_cast<u32>(EEnterRoomRes::EEnterRoomRes_Full));
            tour.Touch("ui_response_invite/btnOK");
            // This node belongs to the entry as a tile, where the list's stations touch m_RoomBg.
            tour.Find("ui_select_room/Room0/m_InfoNode");
            tour.Read("Tame the lion");
        }},
    {"boss room", "a second try gets her into the room, which shows its boss and her energy",
        [](Tour& tour) {
            // The refusal has been used up by the first try, so the same room now lets her in.
            tour.Touch("ui_select_room/Room0/m_InfoNode");
            UntilIn(tour, Standing::TameTheLion);
            tour.Find("ui_waite_room/m_energyBtn");
        }},
};
const Chapter kLobbyTabChapter("lobby_tabs", "rich", kLobbyTabStations);

} // namespace

} // namespace World
