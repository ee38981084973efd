/*
 * Takes couples from the wedding lobby into a garden, through the ceremony and out again. The
 * player is moved mostly through the windows, while her partner and the guests act by direct calls
 * on the server's world, so both sides of a wedding run in one test. Many cases concern
 * ui_marry_create_tips, the call to a garden that the partner has opened: when it has to wait,
 * when it is dropped, and that it does not come twice. Doctest runs a case again from its
 * beginning for each SUBCASE, so every branch has its own game, and the code after the branches is
 * shared by them.
 */
#include <doctest/doctest.h>

#include "client/config/SystemConfigTable.h"
#include "client/config/items/ItemTables.h"
#include "client/core/app/AppInterface.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/protocol/room/RoomLobbyMessages.h"
#include "client/protocol/room/RoomSettingsMessages.h"
#include "client/protocol/social/CoupleMessages.h"
#include "client/role/bag/ClothSlot.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/directors/Director_Room.h"
#include "client/room/directors/GameLogic.h"
#include "client/room/scene/RoomModule.h"
#include "client/social/couples/ClientCouple.h"
#include "client/social/wedding/WeddingSiteModule.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"
#include "tests/InGame.h"
#include "world/areas/room/model/Rooms.h"
#include "world/areas/social/couples/Couples.h"
#include "world/core/Inventory.h"
#include "world/net/GameServer.h"
#include "world/tour/dance/DanceFloor.h"
#include "world/tour/places/WaitingRoom.h"

namespace {

constexpr u32 kRing = 24001;

// Has the form that InGame takes for preparing the player, so it is handed over by name there and
// called directly for a partner.
void WearRing(World::Player& player) { player.Wear({kRing}); }

// The intimacy is set on the server's record after joining, so Tell has to send the couple out
// once more, and the frames let the client take it in. The reference returned is that same record,
// which a test may change and tell again.
World::Couple& Join(InGame& game, World::Player& partner, i32 intimacy)
{
    World::Couples& couples = game.GetWorld().Get<World::Couples>();
    World::Couple& couple = couples.Join(game.Me(), partner);
    couple.m_info.m_nIntimacy = intimacy;
    couples.Tell(couple);
    game.Frames(3);
    return couple;
}

World::Couple& JoinKai(InGame& game, i32 intimacy) { return Join(game, game.Resident(1), intimacy); }

/// The lobby belongs to the package of the other lobbies.
void OpenLobby(InGame& game) { game.Open(UIFlag::ui_marry_lobby); }

// Waits for both, because the window can be there while the loading screen still covers it.
void UntilInGarden(InGame& game)
{
    game.UntilShown(UIFlag::ui_marry_room);
    game.UntilGone(InGame::kLoadingScreen);
}

/// The player opens a garden for her wedding with Kai.
void OpenGarden(InGame& game)
{
    // Partner and intimacy are given here, but not the ring: the player must already wear one, as
    // with WearRing, or the lobby refuses.
    JoinKai(game, 20'000);
    OpenLobby(game);
    game.Touch("ui_marry_lobby/btnCreateRoom");
    game.Touch("ui_create_marry_room/m_MakeSureBtn");
    UntilInGarden(game);
}

/// Another person who has what a wedding with the player needs.
World::Player& PartnerWithRing(InGame& game)
{
    World::Player& he = game.GetWorld().Prepare("newboy", "secret1");
    WearRing(he);
    Join(game, he, 20'000);
    return he;
}

// Opens a garden by requests alone, without windows, so it works for a partner and for the player
// as well. The lobby is entered before the room is asked for. REQUIRE ends the test if the server
// refuses, since what follows would have no garden to work with.
void OpenGardenFor(World::Player& founder)
{
    GameMsg_C2S_EnterLobby lobby;
    lobby.m_nRoomType = ERoomType::MarryRoom;
    founder.Ask(lobby);
    GameMsg_C2S_CreateRoom garden;
    garden.m_info.m_strName = "Our day";
    garden.m_info.m_strPassword = std::string("1234");
    garden.m_info.m_nScene = 501;
    REQUIRE(founder.Ask(garden));
}

/// The player herself asks for one.
void OpenGardenWith(InGame& game, World::Player& partner)
{
    // A partner below the level for a wedding would make the request fail, so it is raised first.
    partner.Role().m_nLev = 30;
    OpenLobby(game);
    // Asks the director directly and passes by the window for creating a room, but still from
    // within the lobby.
    Quovella::Director_Room::Current()->CreateMarryRoom("Our day", {}, 501);
    UntilInGarden(game);
}

/// Opens the lobby, asks for a room, and closes the box with the refusal.
void RefusedWith(InGame& game, const std::string& key)
{
    OpenLobby(game);
    game.Touch("ui_marry_lobby/btnCreateRoom");
    game.ReadKey(key);
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
}

} // namespace

// Removes one obstacle after another: no partner, then too little intimacy, then no ring. A couple
// that is already married gets no button at all.
TEST_CASE("the lobby names the first thing that is missing for a wedding")
{
    InGame game("new");
    RefusedWith(game, "您还未有情侣，不能创建房间。");
    game.Touch("ui_marry_lobby/btnClose");
    // Begins with no intimacy, so that the rise to 20000 happens while the lobby is open and has
    // to reach it there.
    World::Couple& couple = JoinKai(game, 0);
    OpenLobby(game);
    game.GetWorld().Get<World::Couples>().AddIntimacy(game.Me(), 20'000); // The open lobby shows it.
    game.Frames(3);
    game.Touch("ui_marry_lobby/btnCreateRoom");
    game.ReadKey("创建房间，需要佩戴戒指，是否前去购买？");
    game.Touch("UI_MessageBox/m_BtnOnlyOK"); // It leads to the mall.
    game.UntilShown(UIFlag::ui_mall);
    // Any date other than 0 serves here to make the couple count as married; Tell then brings it
    // to the client.
    couple.m_info.m_nMarriageDate = 1;
    game.GetWorld().Get<World::Couples>().Tell(couple);
    game.Frames(3);
    OpenLobby(game);
    CHECK_FALSE(game.Sees("ui_marry_lobby/btnCreateRoom"));
}

TEST_CASE("a partner who has just reached the level for a wedding may marry at once")
{
    InGame game("new", WearRing);
    World::Player& kai = game.Resident(1);
    // Puts Kai below the level and keeps his real one, which is given back after the first
    // refusal.
    const u16 level = std::exchange(kai.Role().m_nLev, 1);
    JoinKai(game, 20'000);
    OpenLobby(game);
    game.Touch("ui_marry_lobby/btnCreateRoom");
    game.Touch("ui_create_marry_room/m_MakeSureBtn");
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    // Changed on the server alone, without telling the client. The second press must therefore ask
    // afresh and not repeat the earlier refusal.
    kai.Role().m_nLev = level;
    game.Touch("ui_create_marry_room/m_MakeSureBtn");
    game.UntilShown(UIFlag::ui_marry_room);
}

// The longest path: seats, ceremony, return, a second visit to the garden and the way out. The
// order matters, because the letter pushed early on has to stay hidden until the last line.
TEST_CASE("a wedding marries the two on the first seats, spends their rings and leads back to the garden")
{
    InGame game("new", WearRing);
    const Config_t_system_config& settings = Config_t_system_config::Singleton();
    // Writes into the loaded table itself, so the code that reads setting 127 later finds the
    // value of 126.
    const_cast<Item_t_system_config&>(*settings.GetConfig(127)).f_value = settings.GetConfig(126)->f_value; // One song for both.
    OpenGarden(game);
    const ClientRoomInfo& room = ClientRoom::Singleton().CurrRoomInfo();
    game.Until("the partner", [&] { return room.GetPlayerByPos(1) != nullptr; });

    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    for (const std::size_t guest : {2, 3, 4})
        rooms.Join(*rooms.Of(game.Me()), game.Resident(guest));
    game.Frames(3);
    // Raises the guest on seat 4 to attendant. Residents 2, 3 and 4 came in that order, so
    // resident 2 goes from 4 to 2, resident 3 moves up to 4, and seat 6 is empty.
    ClientRoom::Singleton().SendMsgChangeRoomRolePosLevel(4, true);
    game.Until("the attendant", [&] { return room.GetPlayerByPos(2) != nullptr; });
    CHECK(room.GetPlayerByPos(2)->roleId == game.Resident(2).Id());
    GameMsg_S2C_NotifyInvitee otherWedding; // Its letter would lead the groom away from his own.
    otherWedding.m_info.m_nRoomType = ERoomType::MarryRoom;
    game.Push(otherWedding);
    CHECK(room.GetPlayerByPos(4)->roleId == game.Resident(3).Id()); // The guests have moved up.
    CHECK_FALSE(room.GetPlayerByPos(6));

    game.Touch("ui_marry_room/btnBegin");
    game.Until("the ceremony", [] { return AppInterface::GetWeddingSiteModule().IsWedding(); });
    CHECK_FALSE(ClientCouple::Singleton().Single());
    CHECK(ClientCouple::Singleton().IsMarried());
    GameMsg_C2S_ChangeRoleName rename;
    rename.m_strRoleName = "Kaito";
    rename.m_bUseCard = true;
    // The request says that it uses a card, so Kai must own one before he asks.
    game.Resident(1).Give(eConsumeItemType::CardForRename, 1);
    REQUIRE(game.Resident(1).Ask(rename));
    game.Frames(3);
    // Looks up what the player now wears in the ring slot, and then asks for the couple's record
    // of that very ring. The partner's new name must have reached it, although he changed it after
    // the wedding.
    const i64 ring = *game.Me().State<World::Inventory>().CurrentOutfit().m_mapClothes.Find(u8(ItemCloth_3rdType::Ring));
    CHECK(ClientCouple::Singleton().GetUsedRing(ring)->m_strCoupleName == "Kaito"); // Her ring is engraved with it.
    // Both answers are waited for and not touched. The limit of 120 is far longer than for other
    // waits, because the ceremony takes its time.
    for (const char* answer : {"ui_wedding/xinLangYesIDo", "ui_wedding/xinNiangYesIDo"})
        game.Until(
            answer, [&] { return game.Sees(answer); }, 120);
    // Seeing the button is not enough here: it has to be within reach before the key is pressed to
    // leave.
    game.Until(
        "the end", [&] { return game.Reaches("ui_wedding/btnReturn"); }, 120);
    game.HoldKey("Escape");
    UntilInGarden(game);
    CHECK_FALSE(AppInterface::GetWeddingSiteModule().IsWedding());
    CHECK_FALSE(game.Sees("ui_marry_room/btnBegin")); // Once is enough.
    CHECK_FALSE(game.Sees("masterPlayers3/btnAddPos"));
    // Kept before leaving, because afterwards the player's own room no longer leads to this
    // garden.
    World::GameRoom& garden = *rooms.Of(game.Me());
    rooms.Leave(game.Me(), ERoomQuitType::ERoomQuitType_SwitchRoom);
    rooms.Join(garden, game.Me()); // As somebody comes who has missed the ceremony.
    game.Until("the garden", [] { return AppInterface::GetRoomModule().IsInRoom(); });
    UntilInGarden(game);
    game.Picture("wedding_garden_afterwards");
    CHECK_FALSE(game.Sees("ui_marry_room/btnBegin"));
    // Inviting guests still has to work in the garden after the wedding, although beginning one
    // does not.
    CHECK(game.Me().Ask(GameMsg_C2S_InvitePlayer())); // Now they celebrate.
    game.Wait(2);
    CHECK_FALSE(game.Sees("ui_marry_letter"));
    ClientRoom::Singleton().SendMsgQuitRoom();
    game.ReadKey("进行中"); // In the lobby, that wedding is not getting ready again.
    game.Touch("ui_marry_lobby/btnClose");
    game.UntilShown(UIFlag::ui_marry_letter);
}

TEST_CASE("whoever has lost the link or dances when the partner opens the garden is called there afterwards")
{
    InGame game("new", WearRing);
    World::Player& he = PartnerWithRing(game);
    // The link is cut on the server's side, and the box shows that the client has noticed. Only
    // then is the garden opened, so the call cannot arrive in the ordinary way.
    const auto openUnheard = [&] {
        game.GetWorld().Game().Sessions().back()->Close();
        game.Find("UI_MessageBox/m_BtnOK"); // It offers to connect again.
        OpenGardenFor(he);
    };
    SUBCASE("with the same client")
    {
        openUnheard();
        game.Touch("UI_MessageBox/m_BtnOK");
    }
    SUBCASE("with a new start")
    {
        openUnheard();
        game.Restart("new");
    }
    SUBCASE("once, if she was just reading it")
    {
        // Here the call is already on the screen when the link is renewed. Accepting it later must
        // settle the matter, with no second one behind it.
        OpenGardenFor(he);
        game.Find("ui_marry_create_tips/btnOK");
        game.Reconnect();
    }
    SUBCASE("after the song")
    {
        World::HostRoom(game, 1);
        World::StartRound(game, eDanceGameMode::Audition);
        // The garden is opened in the middle of the song. The call must not cover the dance or the
        // settlement, and comes after the player has left both.
        World::UntilSongTime(game, 8);
        OpenGardenFor(he);
        World::UntilSettlement(game);
        CHECK_FALSE(game.Sees("ui_marry_create_tips"));
        World::LeaveSettlement(game);
    }
    game.Touch("ui_marry_create_tips/btnOK");
    game.UntilShown(UIFlag::ui_marry_room);
    // Seat 1 is the partner's, since he founded this garden and she came as the second.
    CHECK(ClientRoom::Singleton().CurrRoomInfo().meInfo->rolePos == 1);
    // Leaves time for a repeated call, which would otherwise slip past the check.
    game.Wait(5);
    CHECK_FALSE(game.Sees("ui_marry_create_tips"));
}

TEST_CASE("a call to the partner's garden closes when he parts from her")
{
    InGame game("new", WearRing);
    World::Player& he = PartnerWithRing(game);
    OpenGardenFor(he);
    // The call has to be seen first, otherwise its absence at the end would not show that parting
    // closed it.
    game.UntilShown(UIFlag::ui_marry_create_tips);
    REQUIRE(he.Ask(GameMsg_C2S_CoupleSeparateRequest(game.Me().Id())));
    game.UntilGone("ui_marry_create_tips");
}

TEST_CASE("whoever was busy when the partner opened the garden is not called there if he has left it or her since")
{
    InGame game("new", WearRing);
    World::Player& he = PartnerWithRing(game);
    // This box keeps the call waiting. What happens behind it decides whether there is still
    // anything to call her to once it is closed.
    Modules::UI::UIMessageMgr::ShowMessageBoxOnlyOK("Something else");
    OpenGardenFor(he);
    bool isOver = false;
    SUBCASE("The garden") { game.GetWorld().Get<World::Rooms>().Leave(he); }
    SUBCASE("Her")
    {
        isOver = true;
        REQUIRE(he.Ask(GameMsg_C2S_CoupleSeparateRequest(game.Me().Id())));
    }
    game.Wait(2.5);
    // Closes the box that was in the way. If he has parted from her, that news is next, and it
    // must not be followed by the call.
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    if (isOver)
        game.Read("broken up with you");
    game.Wait(4);
    CHECK_FALSE(game.Sees("ui_marry_create_tips"));
}

TEST_CASE("whoever was busy is called to the garden even if the server does not tell whether the partner is still there")
{
    InGame game("new", WearRing);
    World::Player& he = PartnerWithRing(game);
    // The client asks about the partner before a delayed call, and here no answer comes. The call
    // must then be shown all the same, so the wait below allows up to 15.
    game.GetWorld().Ignore<GameMsg_C2S_GetPlayerInfo>();
    Modules::UI::UIMessageMgr::ShowMessageBoxOnlyOK("Something else");
    OpenGardenFor(he);
    game.Wait(2.5);
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    game.Until(
        "the call", [] { return InGame::Sees("ui_marry_create_tips"); }, 15);
    CHECK_FALSE(InGame::Reads(Localization::Get("Request_NoAnswer"))); // She has asked for nothing.
}

TEST_CASE("whoever was busy when the partner opened the garden twice is called there once")
{
    InGame game("new", WearRing);
    World::Player& he = PartnerWithRing(game);
    Modules::UI::UIMessageMgr::ShowMessageBoxOnlyOK("Something else");
    OpenGardenFor(he);
    game.GetWorld().Get<World::Rooms>().Leave(he);
    game.Frames(3);
    // The second garden takes the place of the first while the box is still open, so one call is
    // left. Declining it must not bring up another.
    OpenGardenFor(he);
    game.Frames(3);
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    game.Touch("ui_marry_create_tips/btnCannel");
    game.Wait(5);
    CHECK_FALSE(game.Sees("ui_marry_create_tips"));
}

// Runs the same two steps in either order. Whoever asks second ends up in the garden of the first,
// which is why both requests succeed and yet the two share one room.
TEST_CASE("lovers who both open a garden come together in one, and neither is called away from the other")
{
    InGame game("new", WearRing);
    World::Player& he = PartnerWithRing(game);
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    bool isFirst = false;
    SUBCASE("He is faster") {}
    SUBCASE("She is") { isFirst = true; }
    if (isFirst)
        OpenGardenWith(game, he);
    OpenGardenFor(he);
    if (!isFirst)
        OpenGardenWith(game, he);
    CHECK(rooms.Of(he) == rooms.Of(game.Me()));
    game.Wait(5);
    CHECK_FALSE(game.Sees("ui_marry_create_tips"));
}

TEST_CASE("where a server lets both lovers open a garden, one is called, and no longer when the other has come")
{
    InGame game("new", WearRing);
    World::Player& he = PartnerWithRing(game);
    OpenGardenWith(game, he);
    World::GameRoom& hers = *game.GetWorld().Get<World::Rooms>().Of(game.Me());
    GameMsg_S2C_NotifyCreateWeddingRoom call;
    bool isCalled = false;
    // The lower room id tells which garden came first. With his at hers + 1 she stays and is not
    // called; with his at hers - 1 she is.
    SUBCASE("Hers was the first") { call.m_nRoomID = hers.m_id + 1; }
    SUBCASE("His was")
    {
        isCalled = true;
        call.m_nRoomID = hers.m_id - 1;
    }
    game.Push(call);
    game.Wait(5);
    CHECK(game.Sees("ui_marry_create_tips") == isCalled);
    // He comes to her after all, so a call that is open has to close. The longer wait afterwards
    // shows that it does not return.
    game.GetWorld().Get<World::Rooms>().Join(hers, he);
    game.Wait(2);
    CHECK_FALSE(game.Sees("ui_marry_create_tips"));
    game.Wait(20);
    CHECK_FALSE(game.Sees("ui_marry_create_tips"));
}

TEST_CASE("whoever has left a garden may be invited back, or open another, to which the waiting partner is called at once")
{
    InGame game("new", WearRing);
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    SUBCASE("The partner invites her back")
    {
        OpenGarden(game);
        const World::GameRoom& garden = *rooms.Of(game.Me());
        // Both must be in before she leaves, since her partner keeps the garden open while she is
        // in another room.
        game.Until("the partner", [&] { return garden.m_members.size() == 2; });
        World::HostRoom(game);
        GameLogic::GotoInvitersRoom({garden.m_type, garden.m_id, 0, {}, garden.m_couple});
        UntilInGarden(game);
    }
    SUBCASE("A resident waits")
    {
        OpenGarden(game);
        // Looks up both rooms anew at each call, so the same test serves for the first garden and
        // for the second.
        const auto hasCome = [&] { return rooms.Of(game.Resident(1)) == rooms.Of(game.Me()); };
        game.Until("the partner", hasCome);
        rooms.Leave(game.Me());
        OpenGardenFor(game.Me());
        // This password is the one OpenGardenFor gives, so she is in the garden that she has just
        // asked for.
        CHECK(rooms.Of(game.Me())->m_password == "1234");
        game.Until("the partner again", hasCome);
    }
    SUBCASE("The player waits")
    {
        World::Player& he = PartnerWithRing(game);
        OpenGardenFor(he);
        game.Touch("ui_marry_create_tips/btnOK");
        UntilInGarden(game);
        rooms.Leave(he);
        OpenGardenFor(he);
        // She is still in the garden that he left. He has another now, so she is called there and
        // not moved without being asked.
        CHECK(rooms.Of(he) != rooms.Of(game.Me()));
        game.Wait(5);
        CHECK(game.Sees("ui_marry_create_tips"));
    }
}

TEST_CASE("whoever leaves her own garden with another line is called back only if her partner waits there")
{
    InGame game("new", WearRing);
    OpenGarden(game);
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    game.Until("the partner", [&] { return rooms.Of(game.Resident(1)) == rooms.Of(game.Me()); });
    rooms.Join(*rooms.Of(game.Me()), game.Resident(3)); // A guest alone does not keep the garden open.
    bool waits = true;
    SUBCASE("He waits") {}
    SUBCASE("He has left") { waits = false; }
    if (!waits)
        rooms.Leave(game.Resident(1));
    game.GetWorld().MoveToLine(game.Me(), 2);
    // Long enough for the call to appear in the one branch, and for its absence to mean something
    // in the other.
    game.Wait(10);
    CHECK(game.Sees("ui_marry_create_tips") == waits);
}

TEST_CASE("whoever accepts an invitation in her own garden keeps it if the inviter has left his room")
{
    InGame game("new", [](World::Player& me) { me.Wear({kRing}); });
    OpenGarden(game);
    const World::Player& he = game.Prepare("richboy");
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    const World::GameRoom* const garden = rooms.Of(game.Me());
    for (const ERoomType type : {ERoomType::Normal, ERoomType::MarryRoom}) {
        // Room 99 is one the inviter is not in. The refusal must come before she gives up her own
        // garden, for an ordinary room and for a wedding alike.
        GameLogic::GotoInvitersRoom({type, 99, 0, {}, {{he.Id(), he.Name()}}});
        game.ReadKey("1004");
        // The message has to be gone before the second round, or that round would read the one
        // from the first.
        game.UntilGone(InGame::kTip);
    }
    CHECK(rooms.Of(game.Me()) == garden);
}

TEST_CASE("an invited guest is led into the wedding room, which closes when its couple has gone")
{
    InGame game("new");
    OpenLobby(game);
    game.Frames(5);
    game.Touch("ui_marry_lobby/btnClose");
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    // Takes the first wedding room that the server's world has, and below its couple goes into the
    // letter as the inviters.
    const auto wedding = std::ranges::find(rooms.All(), ERoomType::MarryRoom, &World::GameRoom::m_type);
    REQUIRE(wedding != rooms.All().end());
    GameMsg_S2C_NotifyInvitee invitation;
    invitation.m_info = {ERoomType::MarryRoom, wedding->m_id, 0, {}};
    invitation.m_info.m_listInfo = wedding->m_couple;
    game.Push(invitation);
    game.Find("ui_marry_letter/btnOK");
    bool comes = true, isLate = false;
    SUBCASE("She comes") {}
    SUBCASE("She stays away") { comes = false; }
    SUBCASE("She comes in the frame in which the wedding begins") { isLate = true; }
    if (!comes) {
        game.HoldKey("Escape");
        return game.UntilGone("ui_marry_letter");
    }
    // The start is sent from within the joining itself, so it reaches the client before the garden
    // has been set up. The ceremony must begin nevertheless.
    if (isLate)
        rooms.m_onJoined.push_back([](World::GameRoom&, World::Player& guest) { guest.Send(GameMsg_S2C_StartWeddingSuc()); });
    game.Touch("ui_marry_letter/btnOK");
    if (isLate)
        return game.Until(
            "the ceremony", [] { return AppInterface::GetWeddingSiteModule().IsWedding(); }, 5);
    UntilInGarden(game);
    // The first four seats, 0 to 3, are for the couple and their attendants, so the first guest
    // sits on 4.
    CHECK(ClientRoom::Singleton().CurrRoomInfo().meInfo->rolePos == 4);
    game.Touch("masterPlayers0/lblName"); // The whole row stands for the player.
    game.UntilShown(UIFlag::ui_quick_action);
    game.Touch("ui_quick_action/m_BgBtn");
    game.UntilGone("ui_quick_action");
    // She is a guest here, so opening a seat is refused with a message.
    game.Touch("masterPlayers2/btnAddPos");
    game.ReadKey("UnHostCantOperate");
    // Goes through a copy, because leaving can change the room's own list while the loop is still
    // running.
    for (const InviterInfo& partner : std::vector(wedding->m_couple))
        for (std::size_t i = 0; i < 12; ++i)
            if (game.Resident(i).Id() == partner.m_nRoleId)
                rooms.Leave(game.Resident(i));
    game.ReadKey("ERoomQuitType_WeddingCancelled");
}
