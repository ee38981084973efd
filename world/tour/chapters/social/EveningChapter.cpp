#include "client/core/UIFlag.h"
#include "client/core/app/AppInterface.h"
#include "client/protocol/social/ChatMessages.h"
#include "client/room/scene/RoomBase.h"
#include "client/social/chat/ChatRecords.h"
#include "client/social/couples/ClientCouple.h"
#include "client/social/friends/ClientFriend.h"
#include "world/areas/room/model/Rooms.h"
#include "world/areas/social/couples/Couples.h"
#include "world/tour/Chapter.h"
#include "world/tour/Guest.h"
#include "world/tour/dance/AutoPlayer.h"

namespace World {

namespace {

constexpr u32 kRing = 24002;

void Expect(bool holds, const std::string& what)
{
    if (!holds)
        throw std::runtime_error("wanted " + what);
}

void CloseWindows(Finger& finger)
{
    for (const char* button : {"ui_search_friend/m_BtnClose", "ui_other_player_info_new/m_BtnClose", "ui_society/m_BtnClose"})
        if (Finger::Sees(button)) {
            finger.Touch(button);
            finger.UntilGone(button);
        }
}

/// The way into the town, with the map's airport closed to newcomers, is the plane on the chat strip.
void GoToTown(Finger& finger, const std::string&)
{
    finger.Touch("ui_world_chat_ctrl/BtnPlane");
    finger.Touch("ui_travel_world/80001/Icon");
    finger.UntilShown(UIFlag::ui_japan);
    finger.UntilGone(Finger::kLoadingScreen);
}

bool SeesTheOther()
{
    const Room::RoomBase* room = AppInterface::GetRoomModule().GetRoom();
    return room && std::ranges::count_if(room->Participants(), [&](const Ref<Room::RoomPlayer>& player) {
        return player.Get() != room->LocalPlayer();
    }) > 0;
}

void Say(Finger& finger, const std::string& line)
{
    finger.Touch("ui_world_chat_ctrl/m_BtnOpenChat");
    finger.Type("ui_chat/m_InputContent", line);
    finger.Touch("ui_chat/m_BtnSendContent");
    finger.HoldKey("Escape");
    finger.UntilGone("ui_chat");
}

void Dance(Finger& finger)
{
    const AutoPlayer player(finger);
    finger.Until(
        "the settlement", [] { return Finger::Sees("ui_settlement"); }, 180);
    finger.Touch("ui_settlement/m_GoBackBtn");
    finger.UntilShown(UIFlag::ui_waite_room);
    finger.UntilGone(Finger::kLoadingScreen);
}

void OpenLoverOf(Finger& finger)
{
    finger.Touch("ui_world/m_btnSocity");
    finger.Touch("ui_society/m_CellContent/#1/m_person");
    finger.UntilShown(UIFlag::ui_other_player_info_new);
}

const std::vector<Station> kEveningStations = {
    {"found", "she types his name where numbers are looked for, and finds him",
        [](Tour& tour) {
            tour.GetWorld().SetResidentsActive(false);
            tour.Invite("newboy");
            tour.Touch("ui_world/m_btnSocity");
            tour.Touch("ui_society/m_BtnAddFriend");
            tour.Type("ui_search_friend/m_Input", "Nico");
            tour.Touch("ui_search_friend/m_BtnSearch");
            tour.Until("only him", [] { return Tour::Reads("Nico") && !Tour::Sees("ui_search_friend/m_NodeFriend/1"); });
        }},
    {"friends", "he accepts her as a friend",
        [](Tour& tour) {
            tour.Touch("ui_search_friend/m_NodeFriend/0/m_ObjAddBtn");
            tour.GetGuest().Do([](Finger& he, const std::string&) { he.Touch("ui_friend_apply_box/okBtn"); });
            const u32 his = tour.GetWorld().FindAccount("newboy")->Id();
            tour.Until("the friendship", [&] { return ClientFriend::Singleton().IsFriend(his); });
        }},
    {"town", "both go to the town at the same moment, and meet there",
        [](Tour& tour) {
            CloseWindows(tour);
            tour.GetGuest().Begin(GoToTown);
            GoToTown(tour, {});
            tour.GetGuest().Await();
            tour.Until("him in the same room", SeesTheOther, 10);
        }},
    {"horn", "after a line for everybody, her next one is for those nearby",
        [](Tour& tour) {
            tour.Me().Give(eConsumeItemType::SmallHorn, 1);
            tour.Touch("ui_world_chat_ctrl/m_BtnOpenChat");
            tour.Touch("ui_chat/m_tabs/Tab2");
            tour.Type("ui_chat/m_InputContent", "Who dances tonight?");
            tour.Touch("ui_chat/m_BtnSendContent");
            tour.HoldKey("Escape");
            tour.UntilGone("ui_chat");
            Say(tour, "Only you, of course");
            const auto lines = tour.Sent<GameMsg_C2S_Chat>();
            Expect(lines.size() == 2 && lines.back().m_nChannel == static_cast<u8>(eChatChannel::Current), "a line for the room");
            tour.GetGuest().Do([](Finger& he, const std::string&) { he.Read("Only you, of course"); });
        }},
};
const Chapter kEveningChapter("evening-for-two", "new", kEveningStations, Chapter::kWithGuest);

} // namespace

} // namespace World
