/*
 * Follows the player from the travel window into paid scenes, and from the dialogues of characters
 * to their stalls and rides. Most steps go through the screen, while the world is prepared
 * directly where a second person or used-up turns are needed. Several tests make the world refuse
 * one request, or count the messages sent, to tell a refusal by the server from one that the
 * client makes alone. Tickets, jumps and clock values must be set before the touch that depends on
 * them.
 */
#include "client/config/progress/WorldTables.h"
#include "client/core/UIFlag.h"
#include "client/core/events/Messenger.h"
#include "client/progress/travel/ClientWorld.h"
#include "client/progress/travel/UI_Cell_WorldEntry.h"
#include "client/progress/travel/UI_NPCDialogWnd.h"
#include "client/protocol/progress/WorldTourMessages.h"
#include "client/role/clock/NewDay.h"
#include "client/role/clock/ServerClock.h"
#include "client/social/party/ClientParty.h"
#include "client/social/party/room/PartyRoom.h"
#include "tests/InGame.h"
#include "world/tour/places/Beach.h"
#include "world/tour/windows/BagSteps.h"

namespace {

constexpr u32 kTravelBeach = 90001, kDayTicket = 32001, kGuestTicket = 32002;

} // namespace

TEST_CASE("the time left names its largest unit, and access ends at its last second")
{
    InGame game("new");
    // Only the first entry names its type, and the braced ones take theirs from it. 90'061 s is
    // one day, one hour, one minute and one second, of which only the day is shown; 3600 still
    // counts as an hour, while 3599 falls to 59 minutes. At 0 the text is "none" and access is
    // denied.
    for (const auto& [left, expected] :
        {std::pair(90'061, "1 d left"), {3600, "1 h left"}, {3599, "59 min left"}, {1, "1 s left"}, {0, "none"}}) {
        std::string text;
        CHECK(Modules::UI::UI_Cell_WorldEntry::TicketNotTimeOut(ServerClock::SavedServerTime() + left, text) == (left > 0));
        CHECK(text == expected);
    }
}

TEST_CASE("a paid scene admits the player only with a ticket that has been bought and activated")
{
    InGame game("new");
    game.Touch("ui_world_chat_ctrl/BtnPlane"); // The treasure hunt is on, so the window opens at the beach.
    game.Touch("ui_travel_world/90001/Icon");
    game.ReadKey("请先购买或激活入场券");
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    // Without a ticket the client refuses alone and does not trouble the server.
    CHECK(game.Sent<GameMsg_C2S_WorldTour_CheckPayScene>().empty());
    CHECK(InGame::Reads("10:00:00 ~ 23:00:00"));
    CHECK_FALSE(InGame::Sees("ui_travel_world/80001/m_banner"));

    game.Touch("ui_travel_world/90001/BtnBuyTicket");
    game.Touch("ui_buyticket/Grid/0/BtnBuyOrActive");
    game.Touch("ui_quick_buy/m_BtnOK");
    // The button turns from buying to activating once the purchase has come back, so its text
    // tells when the ticket is there.
    game.Until(
        "the ticket", [] { return InGame::TextOf("ui_buyticket/Grid/0/BtnText") == "Activate"; }, 5);
    // The reward window is closed only if it shows at this moment; otherwise it would cover the
    // button touched next.
    if (InGame::Sees("ui_item_reward"))
        World::TakeReceivedItems(game);
    World::ActivateTicket(game);
    // Activation uses the ticket up, and the access lives on as the remaining time on the card.
    CHECK(game.Me().Count(kDayTicket) == 0);
    game.Read("Ticket: 1 d left");

    // The refusal holds for one request: the first touch shows the code and the player stays, the
    // second touch enters.
    game.RefuseNext<GameMsg_C2S_WorldTour_CheckPayScene>(7405);
    game.Touch("ui_travel_world/90001/Icon");
    game.ReadKey("7405");
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    game.Touch("ui_travel_world/90001/Icon");
    World::TheBeach(game);
    CHECK_FALSE(InGame::Sees("BtnPlane"));

    // From inside a scene another one cannot be entered; the player is told to go back to the main
    // page first.
    game.Open(UIFlag::ui_travel_world);
    game.Touch("ui_travel_world/80001/Icon");
    game.ReadKey("请先回到主页面！");
}

TEST_CASE("a newcomer swipes to the beach, and enters it with the ticket of the welcome mail")
{
    InGame game("new");
    game.Touch("ui_world_chat_ctrl/m_BtnNewMail");
    game.Touch("ui_society/m_MailGrid/0");
    game.Touch("ui_society/m_DetailView/m_BtnGetGoods");
    World::TakeReceivedItems(game);
    game.Open(UIFlag::ui_travel_world);
    // The window opened this way stands at 80001, so a drag of 400 to the left is needed to bring
    // the beach card under the next touch.
    game.Drag("ui_travel_world/80001/Icon", {-400, 0});
    game.Touch("ui_travel_world/90001/BtnBuyTicket");
    // The ticket from the mail is already owned, so this row asks for a confirmation and activates
    // it without a purchase.
    game.Touch("ui_buyticket/Grid/2/BtnBuyOrActive");
    game.Touch("UI_MessageBox/m_BtnOK");
    game.Read("Ticket: 7 d left");
    game.Touch("ui_travel_world/90001/Icon");
    World::TheBeach(game);
}

TEST_CASE("the yacht leads to its parties and back, and a scene in development admits nobody")
{
    InGame game("new");
    game.Open(UIFlag::ui_travel_world);
    World::ChooseCard(game, kTravelBeach);
    World::ChooseCard(game, 100002);
    auto& card = game.Find("ui_travel_world/100002").Need<Modules::UI::UI_Cell_WorldEntry>();
    // The card gets a pointer to this row, so it is static and outlives the card that may still
    // hold it.
    static const Item_t_scene_pay kInDevelopment;
    card.Reset(&kInDevelopment);
    game.Touch("ui_travel_world/100002/Icon");
    // Waiting gives a wrongly opened scene time to appear. The card must then still be in reach,
    // as the same touch with the real row shows.
    game.Wait(1);
    card.Reset(Config_t_scene_pay::Singleton().GetConfig(100002));
    game.Touch("ui_travel_world/100002/Icon");
    game.Find("ui_select_room/YachtGrideBtn");
    game.Touch("ui_select_room/m_CloseBtn");
    game.UntilShown(UIFlag::ui_travel_world);
}

TEST_CASE("an invitation opens the scene to its guest")
{
    InGame game("new");
    // An invitation costs a guest ticket, so the resident needs one before asking.
    game.Resident(0).Give(kGuestTicket);
    game.Resident(0).Ask(GameMsg_C2S_WorldTour_InviteUser(kTravelBeach, game.Me().Id()));
    game.Read("Luna has invited you to Palm Beach. You can enter for the next 3 h");
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    World::ChooseCard(game, kTravelBeach);
    // The guest has bought nothing here; the invitation alone opens the scene.
    game.Touch("ui_travel_world/90001/Icon");
    World::TheBeach(game);
}

TEST_CASE("each invitation costs a guest ticket and marks the friend")
{
    // Takes all but one ticket, however many the player starts with, so the first invitation
    // spends the last. At least one must be there at the start.
    InGame game("rich", [](World::Player& me) { me.Take(kGuestTicket, me.Count(kGuestTicket) - 1); });
    World::TravelToBeach(game);
    game.Touch("ui_hawaii/btnInvite");
    game.Touch("ui_world_invite/Invite");
    game.Read("Your guest tickets: 0");
    // The first friend now carries the mark, so this button belongs to another one, who is refused
    // for want of a ticket.
    game.Find("ui_world_invite/Invite");
    CHECK(InGame::Sees("ui_world_invite/HasInvited"));
    game.Touch("ui_world_invite/Invite");
    game.ReadKey("您还没有邀请券");
    CHECK(game.Sent<GameMsg_C2S_WorldTour_InviteUser>().size() == 1);
}

TEST_CASE("the instructor counts the jumps that are left, and offers none beyond them")
{
    InGame game("rich");
    // The day's jumps are used up directly in the world, so the dialogue opens with none left.
    for (int jump = 0; jump < 3; ++jump)
        game.Me().Ask(GameMsg_C2S_WorldTour_Parachuting(false));
    World::VisitBeach(game);
    World::TalkTo(game, "Lani");
    CHECK(InGame::TextOf("ui_npc_dialog/6/Tips") == "0");
    game.Touch("ui_npc_dialog/m_grid/6");
    game.ReadKey("您没有跳伞次数了！");
    // The last message only asks for the count; a touch on the spent row has sent no jump.
    CHECK(game.Sent<GameMsg_C2S_WorldTour_Parachuting>().back().m_bGet);

    game.Touch("ui_npc_dialog/m_grid/1");
    game.UntilShown(UIFlag::ui_mall);
    game.UntilGone("ui_npc_dialog");
}

TEST_CASE("a dialogue tells a refused exchange, and the sky wheel takes one ride a minute")
{
    Item_t_world_npc npc;
    npc.f_NpcName = "Pip";
    // The two numbers between the bars become two rows of the grid, addressed below as m_grid/7
    // and m_grid/8.
    npc.f_NpcFunction = "7||8";
    InGame game("rich");
    Modules::UI::UI_NPCDialogWnd::Create(&npc);
    game.RefuseNext<GameMsg_C2S_WorldTour_GetExchangeList>(7405);
    game.Touch("ui_npc_dialog/m_grid/7");
    game.ReadKey("7405");
    CHECK(game.Sent<GameMsg_C2S_WorldTour_GetExchangeList>().at(0).m_nExchangeType ==
          EWorldTourExchangeType::EWorldTourExchangeType_Rainbow);

    Lifetime life;
    int rides = 0;
    Messenger::AddListener(Room::PartyRoom::PartyRoomSitDownSkyWheel, life([&] { ++rides; }));
    // The order matters: 55 seconds are too few and leave the dialogue open for the second touch.
    // At exactly 60 the ride is granted, and the dialogue closes.
    for (const int secondsAgo : {55, 60}) {
        ClientParty::Singleton().LastSkyWheelTime = ServerClock::SavedServerTime() - secondsAgo;
        game.Touch("ui_npc_dialog/m_grid/8");
        game.Frames(2);
        CHECK(rides == (secondsAgo == 60));
    }
    CHECK_FALSE(InGame::Sees("ui_npc_dialog"));
}

TEST_CASE("a stall that asks for the new day's offers stays below the page that the player has opened over it")
{
    Item_t_world_npc npc;
    npc.f_NpcName = "Pip";
    npc.f_NpcFunction = "7";
    InGame game("rich");
    Modules::UI::UI_NPCDialogWnd::Create(&npc);
    game.Touch("ui_npc_dialog/m_grid/7");
    game.UntilShown(UIFlag::ui_sakura_coin_exchange);
    game.Open(UIFlag::ui_mall);
    Messenger::Broadcast(OnNewDay);
    game.Frames(5);
    // One request came from opening the stall, the other from the new day.
    CHECK(game.Sent<GameMsg_C2S_WorldTour_GetExchangeList>().size() == 2);
    CHECK(InGame::Sees("ui_mall"));
    // The answer to the second request must not bring the covered stall back to the front.
    CHECK_FALSE(InGame::Sees("ui_sakura_coin_exchange"));
}
