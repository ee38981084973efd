/*
 * Plays through the controls of a room: riding and flying, the ring of quick actions around a
 * player, action cards, invitations and shortcuts. The helpers prepare the server's side or open a
 * window, and the tests then touch the screen and compare the client's state with the server's
 * rooms. Seats count from the player herself at 0, so the first resident who joins her room sits
 * at 1. Many checks concern what changes between a touch and its confirmation, such as a guest who
 * leaves or a host who is replaced.
 */
#include "client/config/items/ItemTables.h"
#include "client/figures/costume/PlayerVehicle.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/protocol/room/RoomLobbyMessages.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/look/ClientClothGroups.h"
#include "client/role/record/ClientFlight.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/directors/GameLogic.h"
#include "client/room/scene/RoomBase.h"
#include "client/ui/windows/UIManager.h"
#include "tests/InGame.h"
#include "world/tour/places/RoomModel.h"
#include "world/tour/places/SpiritCity.h"
#include "world/tour/places/WaitingRoom.h"

namespace {

constexpr u32 kHudWings = 21001, kHudMount = 22001, kFlightPermit = 39001, kHighFiveCard = 36014, kDanceCard = 36015;

void GiveForHud(InGame& game, u32 item, u32 count)
{
    // The item has to arrive in the client's bag before a caller can look it up there.
    game.Me().Give(item, count);
    game.Frames(2);
}

// Wears an item the way the wardrobe does: the stack is looked up in the client's bag, an outfit
// with that one piece changed is made from it, and the outfit is sent off. The item must be in the
// bag by then, as the stack is used unchecked.
void PutOnForHud(InGame& game, u32 item)
{
    GiveForHud(game, item, 1);
    const Shared<ClientItemData> stack = ClientItem::Singleton().GetItemByItemID(item);
    ClientClothGroups& outfits = ClientClothGroups::Singleton();
    outfits.UpdateClothGroup(outfits.GetChangedClothGroupData(stack->SingleID(), stack->GetClothPos()));
    game.Wait(1);
}

void OpenRingOf(InGame& game, int seat)
{
    game.Touch(Format("playerListItemArray{0}/m_HeadIcon", seat));
    game.Find("ui_quick_action/personal/m_Btn");
}

// Builds the invitation that the client would have received from the room's host, password
// included, so no password has to be typed. The room must have a host, since he is dereferenced.
RoomInviterInfo InvitationTo(World::GameRoom& room)
{
    const World::Player& host = *room.Host()->m_player;
    return {room.m_type, room.m_id, 0, room.m_password, {{host.Id(), host.Name()}}};
}

void InviteMeTo(InGame& game, World::GameRoom& room)
{
    GameMsg_C2S_InvitePlayer invitation;
    invitation.mInviteList = {game.Me().Id()};
    REQUIRE(room.Host()->m_player->Ask(invitation));
    game.UntilShown(UIFlag::ui_response_invite);
}

// Finds the room by its password, and relies on there being one, as the result is dereferenced at
// once. The rooms are in a std::list, so the reference stays valid while others open and close,
// until this room itself is removed.
World::GameRoom& LockedRoom(InGame& game)
{
    std::list<World::GameRoom>& rooms = game.GetWorld().Get<World::Rooms>().All();
    return *std::ranges::find(rooms, "1234", &World::GameRoom::m_password);
}

} // namespace

TEST_CASE("The mount's button needs a mount, and then switches between riding and walking")
{
    InGame game("new");
    World::HostRoom(game);
    game.Touch("ui_room_common/Ride");
    game.ReadKey("您当前未装备任何坐骑，无法使用坐骑功能。");
    PutOnForHud(game, kHudMount);
    CHECK(World::UntilInRoom(game).LocalPlayer()->player->CurrentVehicle()->CostumeObj); // She mounted it while it loaded.
    const Shared<RoomPlayerData> self = ClientRoom::Singleton().CurrRoomInfo().meInfo;
    // She starts out riding, so the first turn ends on foot with the button offering Ride, and the
    // second ends in the saddle with it offering Walk.
    for (int turn = 0; turn < 2; ++turn) {
        const bool wasRiding = self->moveType == RoomRoleMoveType::DriveCar;
        game.Touch("ui_room_common/Ride");
        game.Wait(1);
        CHECK((self->moveType == RoomRoleMoveType::DriveCar) != wasRiding);
        CHECK(game.TextOf("ui_room_common/Ride") == (wasRiding ? "Ride" : "Walk"));
    }
}

TEST_CASE("Wings are activated only with the permit, and then take off and land")
{
    InGame game("new");
    World::HostRoom(game);
    PutOnForHud(game, kHudWings);
    CHECK_FALSE(game.Sees("ui_room_common/Flight"));
    World::RoomModel().roomType = CreateRoomType::Hawaii; // Only the open world allows flight.
    // The type was changed behind the HUD's back, so this message makes it decide again whether to
    // show the button.
    Messenger::Broadcast(ClientRoom::str_ChangeFlightStateUI, false);

    game.Touch("ui_room_common/Flight");
    game.Touch("ui_activate_flight/btnActivate");
    game.Touch("ui_activate_flight/btnTopClose");
    game.UntilGone("ui_activate_flight");
    // She has no permit yet, so touching the button to activate must leave the wings as they were.
    CHECK_FALSE(ClientFlight::Singleton().isActivatedFlyItem(kHudWings));

    GiveForHud(game, kFlightPermit, 1);
    // The first touch still opens the activation, as the wings are not activated yet. Once that is
    // done, the same button takes off.
    game.Touch("ui_room_common/Flight");
    game.Touch("ui_activate_flight/btnActivate");
    game.Touch("ui_activate_flight/btnCloseActivatedPanel1");
    game.Touch("ui_room_common/Flight");
    game.Find("ui_room_common/btnGoUp");
    CHECK(ClientRoom::Singleton().CurrRoomInfo().meInfo->moveType == RoomRoleMoveType::Flight);
    game.Wait(2);
    game.Touch("ui_room_common/Flight");
    game.UntilGone("ui_room_common/btnGoUp");
}

TEST_CASE("The host kicks the player who was tapped, even if the seats have moved up meanwhile")
{
    InGame game("rich");
    World::GameRoom& room = World::HostRoom(game, 3);
    OpenRingOf(game, 2);
    game.Picture("quick-actions");
    game.Touch("ui_quick_action/kick/m_Btn");
    // Resident 1 was tapped at seat 2. When resident 0 leaves seat 1, resident 2 moves up to seat
    // 2, so a kick by seat number would hit the wrong player.
    game.GetWorld().Get<World::Rooms>().Leave(game.Resident(0));
    game.TouchText("OK");
    game.Frames(3);
    CHECK_FALSE(room.Find(game.Resident(1).Id()));
    CHECK(room.Find(game.Resident(2).Id()));
}

TEST_CASE("Who has handed the room over can no longer kick, and the ring closes when its player leaves")
{
    InGame game("rich");
    World::GameRoom& room = World::HostRoom(game, 2);
    OpenRingOf(game, 1);
    game.Touch("ui_quick_action/host/m_Btn");
    game.TouchText("OK");
    game.UntilGone("ui_quick_action");
    CHECK(room.IsHost(game.Resident(0)));

    // Resident 1 sits here. She is no longer the host, so touching the kick must not even bring up
    // the question.
    OpenRingOf(game, 2);
    game.Touch("ui_quick_action/kick/m_Btn");
    game.Wait(0.5);
    CHECK_FALSE(game.Reads("out of the room"));
    game.GetWorld().Get<World::Rooms>().Leave(game.Resident(1));
    game.UntilGone("ui_quick_action");
}

TEST_CASE("The ring waits for the profile, but not for ever")
{
    InGame game("rich");
    World::HostRoom(game, 1);
    game.Find("playerListItemArray1/m_HeadIcon");
    // These are 360 frames, or 12 seconds at 30 frames a second. The ring is still closed after 5
    // seconds and open after 11, so it gives up waiting before the server speaks again.
    game.m_framesOfSilence = 12 * 30;
    game.Touch("playerListItemArray1/m_HeadIcon");
    game.Wait(5);
    CHECK_FALSE(game.Sees("ui_quick_action/personal"));
    game.Wait(6);
    CHECK(game.Sees("ui_quick_action/personal"));
}

TEST_CASE("An action card for two invites the partner, and a lasting one is stopped from the strip")
{
    InGame game("new");
    World::HostRoom(game, 1);
    GiveForHud(game, kHighFiveCard, 3);
    GiveForHud(game, kDanceCard, 1);
    OpenRingOf(game, 1);
    game.Touch("ui_quick_action/action/m_Btn");
    game.Read("X3");
    game.Picture("action-cards");
    game.Touch("ui_actioncard/wrapContent/useEquipUnequipBtnGo");
    const ClientRoomInfo& room = ClientRoom::Singleton().CurrRoomInfo();
    const NewPlayer::Player& partner = *World::UntilInRoom(game).GetRoomPlayer(game.Resident(0).Id())->player;
    game.Until(
        "the high five", [&] { return partner.IsPlayingAnimCard(); }, 10);
    // The high five ends by itself, so the strip offers no button to stop it.
    CHECK_FALSE(game.Sees("ui_room_common/Remove"));
    game.Until("its end", [&] { return !partner.IsPlayingAnimCard(); });

    // Seat 0 is the player herself, so this card needs no partner, and it lasts until it is
    // removed.
    OpenRingOf(game, 0);
    game.Touch("ui_quick_action/action/m_Btn");
    game.Touch("ui_actioncard/Tab2");
    game.Touch("ui_actioncard/wrapContent/useEquipUnequipBtnGo");
    game.Touch("ui_room_common/Remove");
    game.UntilGone("ui_room_common/Remove");
    CHECK_FALSE(room.IsUseAnimCard(game.Me().Id()));
}

TEST_CASE("An invited player joins, and cannot be invited again at once")
{
    InGame game("rich");
    World::GameRoom& room = World::HostRoom(game);
    game.Touch("ui_waite_room/objInviteFrinedBtn");
    game.Touch("ui_invite_friends/inviteBtn");
    // The first round invites the guest and the second must send nothing. The touch before the
    // loop, with nobody chosen, must send nothing either, hence the single request below.
    for (int attempt = 0; attempt < 2; ++attempt) {
        game.Touch("ui_invite_friends/cellContent/Invitee");
        game.Touch("ui_invite_friends/inviteBtn");
    }
    CHECK(game.Sent<GameMsg_C2S_InvitePlayer>().size() == 1);
    game.Until(
        "the guest", [&] { return room.m_members.size() == 2; }, 5);
    game.Picture("invite");
    game.Wait(15);
    // After the pause the box is back, so the same player can be chosen again.
    CHECK(game.Sees("ui_invite_friends/cellContent/Invitee/checkBox"));
}

TEST_CASE("An invitation runs out by itself, and an accepted one leads into a locked room")
{
    InGame game("rich");
    InviteMeTo(game, LockedRoom(game));
    // Nobody answers, and after 16 seconds the window must have closed without a touch.
    game.Wait(16);
    CHECK_FALSE(game.Sees("ui_response_invite"));

    bool hasHostLeft = false;
    SUBCASE("From the city") {}
    SUBCASE("From another waiting room") { World::HostRoom(game); }
    SUBCASE("From another waiting room, after its host has left it to a guest")
    {
        World::HostRoom(game);
        hasHostLeft = true;
    }
    SUBCASE("From the spirit city, after its host has left it to a guest")
    {
        World::VisitSpiritCity(game);
        hasHostLeft = true;
    }
    InviteMeTo(game, LockedRoom(game));
    // The host leaves while the invitation is already on the screen, so it names somebody who is
    // no longer there.
    if (hasHostLeft) {
        World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
        World::Player& host = *LockedRoom(game).Host()->m_player;
        // The guest joins before the host goes, so the room is never empty and stays open for her.
        rooms.Join(LockedRoom(game), game.Resident(5));
        rooms.Leave(host);
    }
    game.Touch("ui_response_invite/btnOK");
    // All three are needed: the server counts her as a member, a text of that room has arrived,
    // and its window is up.
    game.Until("the inviter's room",
        [&] { return LockedRoom(game).Find(game.Me().Id()) && game.Reads("Knock with 1234") && game.Sees("ui_waite_room"); });
}

TEST_CASE("Two hosts who accept each other's invitation at the same moment meet, and nobody gives her room up for a closed one")
{
    InGame game("rich");
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    const World::GameRoom& hers = World::HostRoom(game);
    World::Player& he = game.Prepare("richboy");
    World::GameRoom& his = rooms.Open(ERoomType::Normal, hers.m_scene, "His room");
    rooms.Join(his, he);
    GameMsg_C2S_TraceRoomRole acceptance;
    acceptance.m_nOtherID = game.Me().Id();

    // Her acceptance starts here in every branch. The subcases differ in what he does before or
    // after it reaches the server.
    GameLogic::GotoInvitersRoom(InvitationTo(his));
    SUBCASE("He is faster, and leaves his room to a guest")
    {
        // The guest keeps his room open after he has gone, so her request still finds a room, but
        // without the host who invited her.
        rooms.Join(his, game.Resident(5));
        CHECK(he.Ask(acceptance));
    }
    SUBCASE("She is")
    {
        game.Frames(2);
        // Two frames give her request a head start. Whether his own is granted does not matter
        // here, so its result is not checked.
        he.Ask(acceptance);
    }
    SUBCASE("He has gone home")
    {
        rooms.Leave(he);
        game.ReadKey("1004");
        // His room closed with him, so she is told so and must still have her own.
        CHECK(rooms.Of(game.Me()) == &hers);
        return;
    }
    SUBCASE("He has gone home, and a guest of his has stayed")
    {
        rooms.Join(his, game.Resident(5));
        rooms.Leave(he);
        game.Wait(5);
        CHECK(rooms.Of(game.Me()) == &his);
        // He is in no room now, so the shared checks below, which expect both in one, would not
        // hold.
        return;
    }
    game.Wait(5);
    CHECK(rooms.Of(he) == rooms.Of(game.Me()));
    // Two players without a room would also compare as equal above, so he has to be in the room
    // that her client shows as well.
    CHECK(ClientRoom::Singleton().CurrRoomInfo().GetPlayerById(he.Id()) != nullptr);
    CHECK(game.Sees("ui_waite_room"));
}

TEST_CASE("The shortcuts lead to other features")
{
    InGame game("rich");
    World::HostRoom(game);
    game.Touch("ui_waite_room/functionSelectObj");
    game.Picture("shortcuts");
    game.Touch("ui_quick_enter/Mall");
    game.UntilShown(UIFlag::ui_mall);
    CHECK_FALSE(Modules::UI::UIManager::IsUIShowing(UIFlag::ui_quick_enter));
}

TEST_CASE("A card that is bought in the room is offered for use at once")
{
    InGame game("new");
    // She gets gems but no card, so the panel offers to buy one instead of using it.
    game.Me().Give(eConsumeItemType::Gem, 1000);
    World::HostRoom(game, 1);
    OpenRingOf(game, 1);
    game.Touch("ui_quick_action/action/m_Btn");
    game.Touch("ui_actioncard/wrapContent/buyBtnGo");
    game.Wait(0.25);
    CHECK_FALSE(game.Sees("ui_quick_buy")); // The panel slides out first.
    game.Touch("ui_quick_buy/m_BtnOK");
    game.ReadKey("已购买，是否直接使用？");
    game.TouchText("OK");
    game.Frames(2);
    // The card goes to resident 0, whose ring was opened before the purchase, without her choosing
    // him again. If nothing was sent, at() throws and the case fails.
    CHECK(game.Sent<GameMsg_C2S_ExecuteAction>().at(0).m_nTargetRoleID == game.Resident(0).Id());
}
