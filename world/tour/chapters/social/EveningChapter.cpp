/*
 * Plays one evening with two clients: she is the tour, and he is a guest driven by the same kind
 * of finger. They become friends and lovers, meet in town, dance a round and marry. Steps that
 * both take are written once as functions on a finger. Where the two must act at the same time,
 * his part is begun first, hers runs meanwhile, and the guest is awaited afterwards; otherwise his
 * part is simply done in between.
 */
#include "client/config/items/ItemTables.h"
#include "client/core/UIFlag.h"
#include "client/core/app/AppInterface.h"
#include "client/protocol/social/ChatMessages.h"
#include "client/role/others/Friends.h"
#include "client/room/scene/RoomBase.h"
#include "client/social/chat/ChatRecords.h"
#include "client/social/couples/ClientCouple.h"
#include "world/areas/social/couples/Couples.h"
#include "world/tour/Chapter.h"
#include "world/tour/Guest.h"
#include "world/tour/dance/AutoPlayer.h"
#include "world/tour/dance/DanceFloor.h"
#include "world/tour/places/WaitingRoom.h"

namespace World {

namespace {

// The unnamed string is there for the signature that the guest's steps have; her own calls pass an
// empty one.
void GoToTown(Finger& finger, const std::string&)
{
    finger.Touch("ui_world_chat_ctrl/BtnPlane");
    finger.Find("ui_travel_world/80001");
    // The check below looks once and does not wait, so the list gets half a second to settle.
    finger.Wait(0.5);
    if (!Finger::Sees("ui_travel_world/80001/texture")) // The first touch brings the card into the middle.
        finger.Touch("ui_travel_world/80001");
    finger.Touch("ui_travel_world/80001/Icon");
    finger.UntilGone("ui_travel_world");
    finger.Until("the town", Finger::IsInCity);
    // Being in the city is not enough, as the loading screen may still cover it.
    finger.UntilGone(Finger::kLoadingScreen);
}

// She counts as a participant herself: 1 gives false, 2 gives true, and no room at all gives
// false. It does not look at who the other one is; the first station switches the residents off.
bool HasCompany()
{
    const Room::RoomBase* room = AppInterface::GetRoomModule().GetRoom();
    return room && room->Participants().size() > 1;
}

// Chooses no tab, so the line goes to whatever channel the chat has selected when it opens. The
// horn station relies on this.
void WriteLine(Finger& finger, const std::string& line)
{
    finger.Touch("ui_world_chat_ctrl/Scroll");
    finger.Type("ui_chat/m_InputContent", line);
    finger.Touch("ui_chat/m_BtnSendContent");
    finger.HoldKey("Escape");
    finger.UntilGone("ui_chat");
}

/// Dances to the end, and goes back into the waiting room.
void DanceAndReturn(Finger& finger)
{
    // A named local lives until the function returns, through the whole round. An unnamed
    // temporary would be gone at the end of this statement.
    const AutoPlayer player(finger);
    // The whole round has to pass before the settlement shows, hence the high limit.
    finger.Until(
        "the settlement", [] { return Finger::Sees("ui_settlement"); }, 180);
    finger.Touch("ui_settlement/m_GoBackBtn");
    finger.UntilGone("ui_settlement");
    finger.Find("ui_waite_room/startGameSpr");
}

void GoHome(Finger& finger, const std::string&)
{
    finger.Touch("ui_waite_room/m_CloseBtn");
    // The condition also acts: on each check it confirms a message box if one can be reached, then
    // tests for the lobby. So leaving works with or without a question.
    finger.Until("the lobby", [&] {
        if (Finger::Reaches("UI_MessageBox/m_BtnOK"))
            finger.Touch("UI_MessageBox/m_BtnOK");
        return Finger::Reaches("ui_select_room/m_CloseBtn");
    });
    finger.Touch("ui_select_room/m_CloseBtn");
    finger.Until("the city", Finger::IsInCity);
}

/// After some more evenings the two have what a wedding needs.
void GrowUp(Tour& tour, Player& player)
{
    constexpr u32 kWeddingRing = 24002;
    player.Give(eConsumeItemType::Exp, 600);
    player.Wear({kWeddingRing});
    // GrowUp runs for both accounts, but the couple's intimacy is raised just on the call for her,
    // by 300 in all. The test compares addresses, so it needs the very object that Me returns.
    if (&player == &tour.Me())
        tour.GetWorld().Get<Couples>().AddIntimacy(player, 300);
}

// His side of the invitation: he accepts it and waits until the garden has loaded.
void ComeToTheWedding(Finger& he, const std::string&)
{
    he.Touch("ui_marry_create_tips/btnOK");
    he.UntilShown(UIFlag::ui_marry_room);
    he.UntilGone(Finger::kLoadingScreen);
}

// Both players run this at the same time. Each stays in it until the client reports the marriage,
// so running one after the other could leave the first waiting for the second's answer.
void SayYes(Finger& finger, const std::string&)
{
    finger.UntilShown(UIFlag::ui_wedding);
    finger.UntilGone(Finger::kLoadingScreen);
    finger.Until(
        "the question", [] { return Finger::Sees("ui_wedding/btnYesIDo"); }, 90);
    finger.Touch("ui_wedding/btnYesIDo");
    finger.Until("the marriage", [] { return ClientCouple::Singleton().IsMarried(); });
}

const std::vector<Station> kForTwoStations = {
    {"found", "she types his name where numbers are looked for, and finds him",
        [](Tour& tour) {
            tour.GetWorld().SetResidentsActive(false);
            tour.Invite("newboy");
            tour.Touch("ui_world/m_btnSocity");
            tour.Touch("ui_society/m_BtnAddFriend");
            tour.Type("ui_search_friend/m_Input", "Nico");
            tour.Touch("ui_search_friend/m_BtnSearch");
            // His name alone would also fit a longer list, so the second result must be missing
            // too.
            tour.Until("only him", [] { return Tour::Reads("Nico") && !Tour::Sees("ui_search_friend/m_NodeFriend/1"); });
        }},
    {"friends", "he accepts her as a friend",
        [](Tour& tour) {
            tour.Touch("ui_search_friend/m_NodeFriend/0/m_ObjAddBtn");
            tour.GetGuest().Do([](Finger& he, const std::string&) { he.Touch("ui_friend_apply_box/okBtn"); });
            // His id comes from the world's account, while the friendship is looked up in the
            // client's list.
            const u32 his = tour.GetWorld().FindAccount("newboy")->Id();
            tour.Until("the friendship", [&] { return Friends::IsFriend(his); });
            tour.Touch("ui_search_friend/m_BtnClose");
        }},
    {"letter", "she writes him a love letter",
        [](Tour& tour) {
            tour.Me().Give(eConsumeItemType::Pt, 10);
            tour.Touch("ui_society/m_BtnConfess");
            tour.Touch("ui_express_love/m_normalExpress");
            tour.Type("ui_write_love_letter/m_inputContent", "Dance with me for ever?");
            tour.Touch("ui_write_love_letter/m_btnConfirm");
            tour.UntilGone("ui_write_love_letter");
        }},
    {"lovers", "he says yes",
        [](Tour& tour) {
            tour.GetGuest().Do([](Finger& he, const std::string&) {
                he.Touch("ui_world_chat_ctrl/m_btnLoveLetter");
                he.Touch("ui_receive_love_letter/m_btnConfirm");
            });
            tour.Until("the couple", [] { return !ClientCouple::Singleton().Single(); });
            tour.Read("You two belong together!");
            tour.UntilGone("ui_become_lovers");
        }},
    {"town", "both go to the town at the same moment, and meet there",
        [](Tour& tour) {
            tour.Touch("ui_society/m_BtnClose");
            tour.UntilGone("ui_society");
            // His journey starts first and hers runs beside it. Awaiting him before the last check
            // makes sure that both have arrived.
            tour.GetGuest().Begin(GoToTown);
            GoToTown(tour, {});
            tour.GetGuest().Await();
            tour.Until("him in the same room", HasCompany, 10);
        }},
    {"horn", "after a line for everybody, her next one is for those nearby",
        [](Tour& tour) {
            tour.Me().Give(eConsumeItemType::BigHorn, 1);
            tour.Touch("ui_world_chat_ctrl/m_BtnOpenChat");
            // The line for everybody goes out on this tab. The next line is written without
            // choosing one, to see where the chat sends it by itself.
            tour.Touch("ui_chat/m_tabs/Tab2");
            tour.Type("ui_chat/m_InputContent", "Who dances tonight?");
            tour.Touch("ui_chat/m_BtnSendContent");
            tour.HoldKey("Escape");
            tour.UntilGone("ui_chat");
            WriteLine(tour, "Only you, of course");
            tour.GetGuest().Do([](Finger& he, const std::string&) { he.Read("Only you, of course"); });
            // That he can read the line does not tell which channel it took. The last chat message
            // sent does, and it must carry the current channel.
            if (tour.Sent<GameMsg_C2S_Chat>().back().m_nChannel != static_cast<u8>(eChatChannel::Current))
                throw std::runtime_error("her second line has gone to everybody");
        }},
    {"closer", "a round together brings the two closer",
        [](Tour& tour) {
            const GameRoom& room = HostRoom(tour);
            tour.GetGuest().JoinRoom(room.m_id);
            // He begins before the round is started, so his player is in place when the music sets
            // in.
            tour.GetGuest().Begin([](Finger& he, const std::string&) { DanceAndReturn(he); });
            tour.Until("him to be ready", [] { return !Tour::Reads("Not ready"); });
            StartRound(tour, eDanceGameMode::Audition);
            DanceAndReturn(tour);
            tour.GetGuest().Await();
            // Both have returned by now. An intimacy of 39 fails here, 40 passes.
            if (ClientCouple::Singleton().CoupleInfo()->m_nIntimacy < 40)
                throw std::runtime_error("the couple is no closer than before");
        }},
    {"way", "what the two still lack for a wedding",
        [](Tour& tour) {
            tour.GetGuest().Do(GoHome);
            GoHome(tour, {});
            tour.Open(UIFlag::ui_marry_lobby);
            tour.Touch("ui_marry_lobby/btnHoistingIntimacy");
            tour.Read("love presents");
        }},
    {"altar", "some evenings later he follows her into the garden of the chapel",
        [](Tour& tour) {
            tour.Touch("UI_MessageBox/m_BtnOnlyOK");
            tour.Touch("ui_marry_lobby/btnClose");
            tour.Until("the city", Tour::IsInCity);
            // These are the accounts of the two players: her own, as named in the chapter below,
            // and the guest's.
            for (const char* account : {"new", "newboy"})
                GrowUp(tour, *tour.GetWorld().FindAccount(account));
            tour.Wait(1);
            tour.Open(UIFlag::ui_marry_lobby);
            tour.Until("both levels", [] { return Tour::Sees("ui_marry_lobby/m_areLevelsReached"); });
            tour.Touch("ui_marry_lobby/btnCreateRoom");
            tour.Touch("ui_create_marry_room/m_MakeSureBtn");
            // His invitation appears after the room has been created, so he cannot act earlier.
            tour.GetGuest().Do(ComeToTheWedding);
            tour.Until("him", HasCompany);
        }},
    {"vows", "both say yes",
        [](Tour& tour) {
            // He has to be waiting for the ceremony before she begins it.
            tour.GetGuest().Begin(SayYes);
            tour.Touch("ui_marry_room/btnBegin");
            SayYes(tour, {});
            tour.GetGuest().Await();
        }},
};
const Chapter kForTwoChapter("evening-for-two", "new", kForTwoStations, Chapter::kWithGuest);

} // namespace

} // namespace World
