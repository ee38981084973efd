#include "client/ui/UIFlag.h"
#include "world/tour/Chapter.h"
#include "world/tour/DanceFloor.h"
#include "world/tour/WaitingRoom.h"

namespace World {

namespace {

GameRoom& LobbyChapterRoom(Tour& tour)
{
    tour.Until(
        "a room", [&] { return tour.GetWorld().Get<Rooms>().Of(tour.Me()) != nullptr; }, 5);
    return *tour.GetWorld().Get<Rooms>().Of(tour.Me());
}

void OpenRoomList(Tour& tour)
{
    tour.Open(UIFlag::ui_select_room);
    tour.Read("Bubble party");
}

void UntilWaiting(Tour& tour)
{
    tour.UntilShown(UIFlag::ui_waite_room);
    UntilInRoom(tour);
}

void ActOnSeat(Tour& tour, int seat, const std::string& action)
{
    tour.Touch(Format("playerListItemArray{0}/m_HeadIcon", seat));
    tour.Touch("ui_quick_action/" + action + "/m_Btn");
}

void LeaveWaitingRoom(Tour& tour)
{
    tour.Touch("ui_waite_room/m_CloseBtn");
    tour.TouchText("OK");
    tour.UntilGone("ui_waite_room");
    tour.Find("ui_select_room/Room0/m_RoomBg");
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
         for (int row = 0; row < 3; ++row)
             tour.Touch(Format("ui_invite_friends/cellContent/#{0}/Invitee", row + 1));
     }},
    {"guests", "they come and get ready",
     [](Tour& tour) {
         tour.Touch("ui_invite_friends/inviteBtn");
         tour.Touch("ui_invite_friends/objBackBtn");
         tour.GetWorld().SetResidentsActive(true);
         tour.Until("three ready guests", [&] {
             return std::ranges::count(LobbyChapterRoom(tour).m_members, ERoomRoleState::ERoomRoleState_Ready,
                                       &RoomMember::m_state) >= 3 &&
                    !Tour::Reads("Not ready");
         });
     }},
    {"teams", "she makes it a room for couples",
     [](Tour& tour) {
         tour.Touch("ui_waite_room/m_SetRoomBtn");
         tour.Touch("ui_set_room/toggle_Couple");
         tour.Touch("ui_set_room/m_ConfirmBtn");
         tour.Find("ui_waite_room/changeTeamBtn");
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
         tour.UntilGone("playerListItemArray3");
         tour.Touch("ui_waite_room/m_SetRoomBtn");
         tour.Touch("ui_set_room/toggle_Common");
         tour.Touch("ui_set_room/m_ModeContentGrid/Next");
         tour.Touch("ui_set_room/m_RoomContentGrid/Next");
         tour.Touch("ui_set_room/m_UIWrapContentHelper/Song1");
     }},
    {"dance", "the round begins",
     [](Tour& tour) {
         tour.Touch("ui_set_room/m_ConfirmBtn");
         tour.Until("all to be ready", [] { return Tour::Sees("ui_waite_room") && !Tour::Reads("Not ready"); });
         tour.Touch("ui_waite_room/startGameSpr");
         UntilRound(tour);
         DanceUntil(tour, 15);
     }},
    {"back", "after the round she is back in her room, and hands it over",
     [](Tour& tour) {
         DanceToTheEnd(tour);
         UntilSettlement(tour);
         LeaveSettlement(tour);
         tour.GetWorld().SetResidentsActive(false);
         ActOnSeat(tour, 1, "host");
         tour.TouchText("OK");
         tour.ReadKey("RoomReady");
     }},
    {"number", "she leaves, and finds another room by its number",
     [](Tour& tour) {
         LeaveWaitingRoom(tour);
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
         tour.ReadKey("WaitRoom_Cancel");
     }},
};
const Chapter kLobbyChapter("lobby", "rich", kLobbyStations);

} // namespace

} // namespace World
