/*
 * Plays the tour of a chance meeting, from the search through a first message and a shared dance
 * until the two players are a couple. The quest number in the client's couple data paces it: quest
 * 2 is awaited after the message and quest 3 after the wave. Some steps touch windows, while
 * others send a player's request directly, such as the gesture and the start of the dance.
 */
#include "client/core/UIFlag.h"
#include "client/protocol/room/MeetMessages.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "client/room/scene/RoomBase.h"
#include "client/social/couples/ClientCouple.h"
#include "world/tour/Chapter.h"
#include "world/tour/dance/DanceFloor.h"
#include "world/tour/places/WaitingRoom.h"

namespace World {

namespace {

// Polls the client's own copy of the meeting. The test is for equality, so it must be called
// before anything can carry the quest past the wanted number.
void UntilQuest(Tour& tour, int quest)
{
    tour.Until(
        Format("the meeting's quest {0}", quest),
        [quest] { return ClientCouple::Singleton().CurrMeetInfo().m_nQuestId == quest; }, 20);
}

// Called at the start, again to enter the room and once more after the dance. The later calls come
// after the chat is closed or the settlement is left, so that the button can be reached.
void OpenMeeting(Tour& tour)
{
    tour.Touch("ui_world_up_button/m_ComeAcrossBtn");
    tour.UntilShown(UIFlag::ui_come_across);
}

const std::vector<Station> kMeetingStations = {
    {"chance", "a single player leaves it to chance", OpenMeeting, true},
    {"search", "the search has begun",
        [](Tour& tour) {
            tour.Touch("ui_come_across/startBtn");
            tour.Find("ui_come_across/cancelMeetBtn");
        }},
    {"met", "and finds somebody soon", [](Tour& tour) { tour.Find("ui_come_across/goBtn"); }},
    {"hello", "she writes to her match",
        [](Tour& tour) {
            tour.Touch("ui_come_across/goBtn");
            tour.UntilShown(UIFlag::ui_chat);
            tour.Read(ClientCouple::Singleton().CurrMeetInfo().m_strMatchName);
            tour.Type("ui_chat/m_InputContent", "Hello! Shall we dance?");
        }},
    {"room", "they meet in a room for two",
        [](Tour& tour) {
            tour.GetWorld().SetResidentsActive(false); // The match would start the dance too soon.
            tour.Touch("ui_chat/m_BtnSendContent");
            // The message has to advance the quest before goBtn is touched again: the same button
            // opened the chat in the station before and now leads to the waiting room.
            UntilQuest(tour, 2);
            tour.Touch("ui_chat/m_BtnClose");
            tour.UntilGone("ui_chat");
            OpenMeeting(tour);
            tour.Touch("ui_come_across/goBtn");
            tour.UntilShown(UIFlag::ui_waite_room);
            UntilInRoom(tour);
        }},
    {"wave", "she waves",
        [](Tour& tour) {
            constexpr u32 kWave = 11; // She got the card for her first message.
            GameMsg_C2S_ExecuteAction request;
            request.m_nAniCardID = kWave;
            tour.Me().Ask(request);
            // The reference points into the room's local player and is read on each poll, so the
            // room must outlast the wait.
            const NewPlayer::Player& avatar = *UntilInRoom(tour).LocalPlayer()->player;
            tour.Until("her gesture", [&] { return avatar.IsPlayingAnimCard(); });
            tour.Wait(1);
        }},
    {"dance", "and they dance a song",
        [](Tour& tour) {
            UntilQuest(tour, 3);
            GameRoom& room = *tour.GetWorld().Get<Rooms>().Of(tour.Me());
            // The song is set on the room itself before the start is requested, so that the round
            // is a short one.
            room.m_dance.m_nMusicID = kShortSong;
            // The residents were switched off two stations ago, so the host, whoever it is, is
            // made to ask for the start here.
            room.Host()->m_player->Ask(GameMsg_C2S_RequestToStart());
            UntilRound(tour);
            DanceUntil(tour, 10);
        }},
    {"heart", "afterwards her match has pressed the heart",
        [](Tour& tour) {
            DanceToTheEnd(tour);
            UntilSettlement(tour);
            LeaveSettlement(tour);
            OpenMeeting(tour);
            tour.ReadKey("对方已对你心心相惜");
        }},
    {"couple", "so does she, and the two are a couple",
        [](Tour& tour) {
            tour.Touch("ui_come_across/heartBtn");
            tour.UntilShown(UIFlag::ui_come_across_res);
            tour.Wait(1);
        }},
};
const Chapter kMeetingChapter("meeting", "new", kMeetingStations);

} // namespace

} // namespace World
