/*
 * Visits the online city, called the town here, and checks how the player gets in, changes rooms,
 * follows friends, answers invitations, bathes and fishes. Most tests first walk in, then move
 * avatars directly or through a resident's requests, and compare the client's scene with the room
 * on the server. Places are given in the room's own coordinates and turned into world positions
 * where a walk needs them. The scene belongs to one stay, so after a change of room it has to be
 * fetched again.
 */
#include "world/tour/places/Town.h"
#include "client/config/player/ProfileTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/figures/spirits/CharacterSpirit.h"
#include "client/pets/fishing/ClientFish.h"
#include "client/protocol/pets/FishMessages.h"
#include "client/protocol/progress/WorldTourMessages.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/protocol/room/RoomLobbyMessages.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/city/CityForms.h"
#include "client/room/directors/RoomTrace.h"
#include "client/room/world/RoomJapan.h"
#include "client/room/world/UI_ChangeRoomWnd.h"
#include "tests/InGame.h"
#include "tests/client/dance/LoseFiles.h"
#include "tests/client/room/activity/Actors.h"
#include "world/areas/social/friends/FriendBook.h"
#include "world/tour/places/WaitingRoom.h"

namespace {

// Asks the server afresh on each call, so it also gives the right room after a change. The player
// must be in a room, because the result is dereferenced.
World::GameRoom& TownOf(InGame& game) { return *game.GetWorld().Get<World::Rooms>().Of(game.Me()); }

// Takes the resident out of any room he is in and puts him into the player's, then leaves ten
// frames for the client to show him. The player has to be in the town already.
void BringToTown(InGame& game, std::size_t resident)
{
    game.GetWorld().Get<World::Rooms>().Leave(game.Resident(resident));
    game.GetWorld().Get<World::Rooms>().Join(TownOf(game), game.Resident(resident));
    game.Frames(10);
}

// Goes past the menu that covers the town at first and gives the scene in which the avatar can
// walk. The reference is good only until the player changes to another room.
Room::RoomBase& WalkInTown(InGame& game)
{
    World::EnterOnlineCity(game);
    World::Stroll(game);
    return World::UntilInRoom(game);
}

} // namespace

TEST_CASE("the online city shows its controls while walking, and lists who is there")
{
    InGame game("rich");
    World::EnterOnlineCity(game);
    CHECK(TownOf(game).m_type == ERoomType::Japan);
    CHECK_FALSE(InGame::Sees("ui_joy_stick"));
    CHECK_FALSE(InGame::Sees("ui_japan/btnChangeRoom"));
    World::Stroll(game);
    CHECK(InGame::Reaches("ui_joy_stick/stick"));
    CHECK(InGame::TextOf("ui_japan/lblRoomID") == Format("Room {0}", TownOf(game).m_id));
    CHECK_FALSE(InGame::Sees("ui_japan/btnInvite"));

    for (const std::size_t resident : {0, 1, 2})
        BringToTown(game, resident);
    game.Picture("town");
    game.Touch("ui_japan/btnOpenPlayerPanelSpr");
    game.Picture("town-players");
    // The text of the whole list is searched, so the resident's row does not matter.
    CHECK(InGame::TextOf("ui_japan/m_CellContent").find(game.Resident(1).Name()) != std::string::npos);
    game.GetWorld().Get<World::Rooms>().Leave(game.Resident(1));
    game.Frames(2);
    CHECK(InGame::TextOf("ui_japan/m_CellContent").find(game.Resident(1).Name()) == std::string::npos);
}

TEST_CASE("whoever goes to the town meets a friend there, in whichever room that is")
{
    InGame game;
    World::Player &luna = game.Resident(0), &kai = game.Resident(1);
    // The friendship stands in his book alone, and he is the one who looks for a room.
    kai.State<World::FriendBook>().m_friends.emplace(luna.Id(), "");
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    GameMsg_C2S_EnterLobby town;
    town.m_nRoomType = ERoomType::Japan;
    kai.Ask(town);
    std::vector<World::GameRoom*> lines;
    for (World::GameRoom& room : rooms.All())
        if (room.m_type == ERoomType::Japan)
            lines.push_back(&room);
    // With a single room he would meet her by chance, so at least two are needed for the test to
    // mean anything.
    REQUIRE(lines.size() > 1);
    for (World::GameRoom* line : lines) {
        // Both leave before she moves on. If he stayed in the last room, his request would not
        // begin from outside the town.
        for (World::Player* one : {&luna, &kai})
            rooms.Leave(*one);
        rooms.Join(*line, luna);
        kai.Ask(GameMsg_C2S_QuickEnterRoom());
        CHECK(line->Find(kai.Id()));
    }
}

TEST_CASE("without a place in the town, the player is told so and gets the offline city")
{
    InGame game("rich");
    // Has to be arranged before the way into the town begins, because the request is sent on that
    // way.
    game.RefuseNext<GameMsg_C2S_QuickEnterRoom>(static_cast<u32>(EQuickEnterRoomRes::EQuickEnterRoomRes_NoEmptyRoom));
    World::EnterOnlineCity(game);
    game.ReadKey("EQuickEnterRoomRes_NoEmptyRoom");
    CHECK(dynamic_cast<Quovella::Director_MainCityOffline*>(Quovella::Director_Room::Current().Get()));
    CHECK_FALSE(AppInterface::GetRoomModule().GetRoom());
}

TEST_CASE("the town is joined again where the avatar stands")
{
    InGame game("rich");
    auto& town = dynamic_cast<Room::RoomJapan&>(WalkInTown(game));
    // While she is still in the room, joining again must send nothing.
    town.TryReconnect();
    CHECK(game.Sent<GameMsg_C2S_ReconnectRoom>().empty());

    // Ends the stay on the server while the scene remains, like a lost place that the client has
    // yet to notice. The avatar is then moved, so that her own place can be told from the
    // entrance.
    ClientRoom::Singleton().SendMsgQuitRoom();
    game.Frames(3);
    town.LocalPlayer()->Body().SetLocalPosition({-6, 0, 4});
    town.TryReconnect();
    game.Wait(1);
    CHECK(ClientRoom::Singleton().CurrRoomInfo().isInRoom);
    CHECK(glm::distance(town.LocalPlayer()->Body().LocalPosition(), Vec3(-6, 0, 4)) < 0.2f);
    // Joining again brings a new record of the player. The avatar must point to that one, or later
    // changes would go to the old record.
    CHECK(town.LocalPlayer()->roomPlayer == ClientRoom::Singleton().CurrRoomInfo().meInfo);
}

TEST_CASE("whoever is steered against an obstacle does not run to and fro")
{
    InGame game("rich");
    Vec3 place(0), ahead(0);
    SUBCASE("beside the hot spring")
    {
        WalkInTown(game);
        place = {19.91f, 0, 6.56f};
        ahead = {-0.336f, 0, -0.942f};
    }
    SUBCASE("beside the armchair of a waiting room")
    {
        World::HostRoom(game);
        place = {5.3f, 0, -3.84f};
        ahead = {-1, 0, 0};
    }
    World::PutAvatar(game, place);
    World::LookAlong(game, ahead, 6);
    const SceneObject& body = World::UntilInRoom(game).LocalPlayer()->Body();
    float walked = 0;
    // Adds up the way covered from frame to frame. Running to and fro ends near where it began, so
    // the distance between start and end would not show it. The captured last place starts at the
    // present position and is replaced in each frame.
    game.m_afterFrame = [&, last = body.Position()]() mutable {
        walked += glm::distance(std::exchange(last, body.Position()), body.Position());
    };
    game.HoldKey("Up", 2);
    // Taken away before walked and body go out of scope, as the function holds references to them.
    game.m_afterFrame = nullptr;
    CHECK(walked < 2);
}

TEST_CASE("whoever looks at an album in the town is with the others again afterwards")
{
    InGame game("rich");
    WalkInTown(game);
    game.Open(UIFlag::ui_starlight_theatre);
    game.Touch("m_albumsWidget/m_grid/#1");
    game.UntilShown(UIFlag::ui_starlight_theatre_song);
    // Looking at the album takes her out of the room on the server, so what follows must be a real
    // return.
    CHECK_FALSE(game.GetWorld().Get<World::Rooms>().Of(game.Me()));
    game.Touch("ui_starlight_theatre_song/m_buttonClose");
    game.Wait(1);
    CHECK(game.GetWorld().Get<World::Rooms>().Of(game.Me()));
}

TEST_CASE("the player changes to another room of the town")
{
    using Modules::UI::UI_ChangeRoomWidget;
    // The limits belong to the higher level: below one half a room is free, from 0.5 it is
    // crowded, and from 0.75 it is full.
    CHECK(UI_ChangeRoomWidget::GetState(0.49f) == "畅通");
    CHECK(UI_ChangeRoomWidget::GetState(0.5f) == "拥挤");
    CHECK(UI_ChangeRoomWidget::GetState(0.75f) == "爆满");

    InGame game("rich");
    WalkInTown(game);
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    u32 last = 0;
    for (int more = 0; more < 11; ++more) // They fill a second page.
        last = rooms.Open(ERoomType::Japan, 80001).m_id;
    game.Touch("ui_japan/btnChangeRoom");
    // The room she is in is chosen when the window opens, so confirming at once brings the notice
    // that she is already there.
    game.Touch("ui_change_room/btnOK");
    game.ReadKey("您已在当前房间！");
    CHECK(game.Sent<GameMsg_C2S_GetRoomList>().size() == 1);
    game.Picture("town-lines");
    // Five drags are more than the list needs, yet there must be only one further request: the
    // second page is the last, and the end of the list asks for nothing more.
    for (int drags = 0; drags < 5; ++drags) {
        game.Drag("ui_change_room/Scroll", {0, 300});
        game.Wait(1);
    }
    CHECK(game.Sent<GameMsg_C2S_GetRoomList>().size() == 2);

    game.TouchText(Format("Room {0}", last));
    // The refused attempt leaves the window open with the choice intact, so the second
    // confirmation needs no new touch on the room.
    game.RefuseNext<GameMsg_C2S_SwitchRoom>(1004);
    game.Touch("ui_change_room/btnOK");
    game.ReadKey("1004");
    game.Touch("ui_change_room/btnOK");
    game.UntilGone("ui_change_room");
    World::UntilInRoom(game);
    CHECK(TownOf(game).m_id == last);
    CHECK(InGame::TextOf("ui_japan/lblRoomID") == Format("Room {0}", last));
    CHECK(InGame::Reaches("ui_joy_stick/stick"));
}

TEST_CASE("the player follows a friend into another room of the open world")
{
    InGame game("rich");
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    ERoomType type = ERoomType::Japan;
    i32 scene = 80001;
    SUBCASE("from the city into the town") {}
    SUBCASE("from one town into the next") { WalkInTown(game); }
    SUBCASE("from the town to the beach")
    {
        WalkInTown(game);
        type = ERoomType::Hawaii;
        scene = 90001;
        // The beach wants a ticket, which is used here before she follows. Without it the friend's
        // room would stay closed to her.
        REQUIRE(game.Me().Ask(GameMsg_C2S_WorldTour_UseTicket(90001, 32001)));
    }
    World::Player& friendOfHers = game.Resident(0);
    rooms.Leave(friendOfHers);
    // A room opened just now, so she cannot have been in it before and must reach this one and no
    // other of its type.
    World::GameRoom& there = rooms.Open(type, scene);
    rooms.Join(there, friendOfHers);
    RoomTrace::Singleton().TraceRoomRole(friendOfHers.Id());
    // Asks both sides: the client has its player in a room, and the server has her in the
    // friend's. One of them may be ready earlier than the other.
    game.Until(
        "the friend", [&] { return AppInterface::GetRoomModule().GetRoomPlayer() && rooms.Of(game.Me()) == &there; }, 30);
    CHECK(World::UntilInRoom(game).GetRoomPlayer(friendOfHers.Id()));
    game.Wait(1);
    CHECK(InGame::Reaches("ui_joy_stick/stick"));
    // The change of room itself replaces the old stay, so no separate request to quit may go out.
    CHECK(game.Sent<GameMsg_C2S_QuitRoom>().empty());
    Quovella::Director_Room::Current()->EnterSpiritCity(); // The way out leaves the room on the server too.
    if (type == ERoomType::Hawaii)
        game.Touch("UI_MessageBox/m_BtnOK");
    // Between two rooms she is in none, so the room is tested for null before its type is read.
    game.Until(
        "the next room", [&] { return rooms.Of(game.Me()) && rooms.Of(game.Me())->m_type == ERoomType::SpriteRoom; }, 30);
}

TEST_CASE("the town's menu stays open when others wave, and closes for a card in which the player takes part")
{
    constexpr u32 kWave = 11, kHighFive = 14;
    InGame game("rich");
    // Without a stroll afterwards, so that the menu still covers the town. The joystick is hidden
    // as long as it does, and its return shows that the menu has closed.
    World::EnterOnlineCity(game);
    BringToTown(game, 0);
    // Lets resident 0 play a card in the world. A partner of 0 means a card for one; her own id
    // makes the player part of it.
    const auto play = [&](u32 card, u32 partner) {
        game.GetWorld().Get<World::Rooms>().PlayCard(
            TownOf(game), game.Resident(0), *Config_t_animation_card::Singleton().GetConfig(card), partner);
        game.Frames(5);
    };
    play(kWave, 0);
    CHECK_FALSE(InGame::Sees("ui_joy_stick"));
    play(kHighFive, game.Me().Id());
    CHECK(InGame::Sees("ui_joy_stick"));
}

TEST_CASE("invitations are asked one after the other, and declined after ten seconds")
{
    InGame game("rich");
    WalkInTown(game);
    for (const std::size_t resident : {0, 1, 2})
        BringToTown(game, resident);
    // The invitations below are broadcast on the client alone and the world knows nothing of them,
    // so it needs a ready answer to her replies.
    game.Answer<GameMsg_C2S_ActionInviteeResponse>(GameMsg_S2C_ActionInviteeResponseRes());
    const Row<Item_t_animation_card> card = Config_t_animation_card::Singleton().GetConfig(14);
    // Resident 0 invites twice. Of the four invitations two are answered: his first is declined
    // when the time is up, resident 1 has left, resident 2 is accepted, and the repeated one
    // brings no answer of its own.
    for (const std::size_t resident : {0, 1, 2, 0})
        Messenger::Broadcast(MessengerEventDef::Action_ReveciveDoAcion, card, game.Resident(resident).Id());
    const auto answers = [&] { return game.Sent<GameMsg_C2S_ActionInviteeResponse>(); };
    game.Read(game.Resident(0).Name() + " invites you");
    // He leaves while his invitation is still waiting behind the first, so it must be passed over
    // without an answer.
    game.GetWorld().Get<World::Rooms>().Leave(game.Resident(1));
    game.Wait(10.5);
    REQUIRE(answers().size() == 1);
    CHECK_FALSE(answers()[0].m_bAccept);
    CHECK_FALSE(InGame::Reads(" invites you")); // The way out is free for a moment.

    game.Read(game.Resident(2).Name() + " invites you"); // The one before him has left.
    game.Touch("UI_MessageBox/m_BtnOK");
    // Longer than an invitation lasts. If another question had come up, its refusal would now make
    // a third answer.
    game.Wait(11);
    REQUIRE(answers().size() == 2);
    CHECK(answers()[1].m_bAccept);
    CHECK(answers()[1].m_nInviter == game.Resident(2).Id());
}

TEST_CASE("an avatar jumps into the hot spring and out again, and mounts nothing in between")
{
    InGame game("rich");
    Room::RoomBase& town = WalkInTown(game);
    Room::RoomPlayer& self = *town.LocalPlayer();
    // Walks to a place given in the room's coordinates and waits for the change between land and
    // water. The flag may change before the jump has finished, so the height is read only after a
    // further pause.
    const auto walkTo = [&](const Vec3& place, bool isInSpring) {
        self.MoveTo(town.RoomRoot().ToWorld(place));
        game.Until(
            "the jump", [&] { return self.player->IsInHotSpring == isInSpring; }, 15);
        game.Wait(3.5);
    };
    self.Body().SetLocalPosition({15, 0, 4.9f});
    game.Wait(1);
    CHECK_FALSE(self.player->IsInHotSpring); // She only stands at the step.
    // Put back from the edge, so that she comes to it by walking. The jump belongs to the walk and
    // not to the place.
    self.Body().SetLocalPosition({15, 0, 2});
    walkTo({15, 0, 5.1f}, true);
    CHECK(self.Body().LocalPosition().y < -0.5f);
    self.MoveTo(town.RoomRoot().ToWorld({15, -0.7f, 9}));
    game.Wait(4);
    // The scooter is given while she is in the water, where she must not mount it. It stays with
    // her when she goes on to climb out.
    GiveScooter(game);
    CHECK_FALSE(self.player->IsRideVehicle());
    walkTo({15, -0.7f, 6.3f}, false);
    CHECK(self.Body().LocalPosition().y > -0.1f);
}

TEST_CASE("whoever rides stops before the hot spring")
{
    InGame game("rich");
    Room::RoomBase& town = WalkInTown(game);
    Room::RoomPlayer& self = *town.LocalPlayer();
    GiveScooter(game);
    game.Until("her mount", [&] { return self.player->IsRideVehicle(); });
    self.Body().SetLocalPosition({15, 0, 2});
    // Sent to the same place in the water that a walker reaches in the test before. She must stop
    // on dry ground and still be mounted.
    town.WalkTo(town.RoomRoot().ToWorld({15, -0.7f, 9}));
    game.Wait(10);
    CHECK(self.player->IsIn({eCharState::RideIdle}));
    CHECK(self.Body().LocalPosition().y > -0.1f);
}

TEST_CASE("whoever changes the line in the town walks on in another room there")
{
    InGame game("rich");
    WalkInTown(game);
    game.Open(UIFlag::ui_change_line);
    game.Touch("ui_change_line/m_grid/#2");
    game.Touch("ui_change_line/m_btnConfirm");
    // The notice tells that she left in order to switch rooms, and not for some other reason.
    game.ReadKey("ERoomQuitType_SwitchRoom");
    game.Until("another room", [] { return ClientRoom::Singleton().CurrRoomInfo().isInRoom; });
    CHECK(game.GetWorld().Get<World::Rooms>().Of(game.Me()));
}

TEST_CASE("whoever comes back to the town in its hot spring bathes there, and gets out over the step")
{
    InGame game("rich");
    auto& town = dynamic_cast<Room::RoomJapan&>(WalkInTown(game));
    ClientRoom::Singleton().SendMsgQuitRoom();
    game.Frames(3);
    // The avatar is moved into the water while the server no longer has her in the room. On the
    // return the spring has to be recognised from the place alone, as no jump leads into it.
    town.LocalPlayer()->Body().SetLocalPosition({15, -0.7f, 9});
    town.TryReconnect();
    game.Wait(1);
    Room::RoomPlayer& self = *town.LocalPlayer();
    CHECK(self.player->IsInHotSpring);

    const Vec3 square(5, 0, 0);
    self.MoveTo(town.RoomRoot().ToWorld(square));
    // The height counts in this distance too, so she cannot reach the square while she is still
    // down in the water.
    game.Until(
        "the way to the square", [&] { return glm::distance(self.Body().LocalPosition(), square) < 0.5f; }, 20);
    CHECK_FALSE(self.player->IsInHotSpring);
}

TEST_CASE("a spirit does not stay behind at the edge of the hot spring")
{
    InGame game("rich");
    Room::RoomPlayer& self = *WalkInTown(game).LocalPlayer();
    const Shared<Dance::CharacterSpirit> spirit = self.player->CurrSpirit;
    self.Body().SetLocalPosition({12.5f, -0.7f, 9.5f});
    // Brings the spirit into the water beside her before she is put across the edge. It then has
    // to find the way over it by itself.
    spirit->ResetPosition();
    self.Body().SetLocalPosition({11.8f, 0, 12.2f});
    game.Wait(4);
    CHECK(glm::distance(spirit->gameObject->Position(), self.Body().Position()) < 1.1f);
}

TEST_CASE("another player who lands in the hot spring on his mount bathes when he gets off, and gets out over the step")
{
    InGame game("rich");
    const Room::RoomBase& town = WalkInTown(game);
    const Room::RoomPlayer& guest = Guest(game, town);
    World::Player& resident = game.Resident(0);
    resident.Wear({kScooter});
    game.GetWorld().Get<World::Rooms>().ShowLook(resident);
    // The resident reports his place first and his way of moving second, as another client would.
    // The eight seconds give his figure in the player's scene time to arrive and to change.
    const auto moves = [&](ERoomMoveType type, const Vec3& place) {
        GameMsg_C2S_PlayerMoveTo move;
        move.m_fPosX = place.x;
        move.m_fPosY = place.y;
        move.m_fPosZ = place.z;
        resident.Ask(move);
        GameMsg_C2S_ChangeRoomMoveType change;
        change.m_nMoveType = type;
        resident.Ask(change);
        game.Wait(8);
    };
    // He flies in above the water and gets off in it, so he comes to bathe without a jump from the
    // step.
    moves(ERoomMoveType::ERoomMoveType_DriveFlight, {15, 3, 9});
    moves(ERoomMoveType::ERoomMoveType_Walk, {15, -0.7f, 9});
    CHECK(guest.player->IsInHotSpring);
    moves(ERoomMoveType::ERoomMoveType_Walk, {11, 0, 4});
    CHECK(glm::distance(guest.Body().LocalPosition(), Vec3(11, 0, 4)) < 0.5f);
}

TEST_CASE("a refusal to fish is told, and gives the town's controls back")
{
    constexpr u32 kBait = 35001;
    InGame game("rich");
    // She owns the bait and stands in the right place, so the refusal can only come from the
    // server, which has no other answer arranged here.
    game.Me().Give(kBait);
    WalkInTown(game).LocalPlayer()->Body().SetLocalPosition({0, 0, 17.5f});
    // The fishing area is noticed a moment after she gets there, and fishing needs one.
    game.Wait(1.2);
    ClientFish::Singleton().fishingFoodID = kBait;
    Messenger::Broadcast(MessengerEventDef::Str_LocalPlayerGoToFish, u8{1});
    game.ReadKey(std::to_string(World::kNotPossible));
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    game.Find("ui_japan/btnChangeRoom");
}

TEST_CASE("what belongs to fishing may end late, and does not interrupt a dance")
{
    InGame game("rich");
    const Room::RoomBase& town = WalkInTown(game);
    game.GetWorld().Get<World::Rooms>().PlayCard(
        TownOf(game), game.Me(), *Config_t_animation_card::Singleton().GetConfig(kSoloDance), 0);
    game.Until("the dance", [&] { return town.LocalPlayer()->player->IsPlayingAnimCard(); });
    // She is not fishing, so this belongs to something already over. The card she plays must go
    // on.
    Messenger::Broadcast(MessengerEventDef::Str_LocalPlayerCancelFish);
    game.Frames(3);
    CHECK(town.LocalPlayer()->player->IsAnimCardAsker());
}

TEST_CASE("fishing starts in a fishing area, and the box about missing bait ends it")
{
    InGame game("rich");
    game.Answer<GameMsg_C2S_StartFishing>(GameMsg_S2C_StartFishingRes());
    const Room::RoomBase& town = WalkInTown(game);
    Room::RoomPlayer& self = *town.LocalPlayer();
    CHECK_FALSE(ClientFish::Singleton().curFishParame);
    self.Body().SetLocalPosition({0, 0, 17.5f});
    game.Wait(1.2);
    CHECK(ClientFish::Singleton().curFishParame->index == 1);

    // While she sits, the attempt must be stopped on the client with a notice, and no request may
    // be sent. The seat is given up again before the real attempt.
    town.Doings().Begin(Room::Activity::Seat, self);
    Messenger::Broadcast(MessengerEventDef::Str_LocalPlayerGoToFish, u8{1});
    game.ReadKey("请先站立再执行此操作。");
    town.Doings().End(self, Room::Activity::Seat);
    CHECK(game.Sent<GameMsg_C2S_StartFishing>().empty());

    // A bait she does not own. The server agrees to the fishing, so the controls of the rod appear
    // before the box about the bait ends it.
    ClientFish::Singleton().fishingFoodID = 424242;
    Messenger::Broadcast(MessengerEventDef::Str_LocalPlayerGoToFish, u8{1});
    CHECK(game.Sent<GameMsg_C2S_StartFishing>().at(0).m_nSceneID == 80001);
    game.UntilShown(UIFlag::ui_fishing_common);
    CHECK_FALSE(InGame::Sees("ui_japan"));
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    game.Find("ui_japan/btnChangeRoom");
    game.Find("ui_world_chat_ctrl/m_BtnOpenMusicBox");
    // The chosen bait is forgotten with the end, so the next attempt cannot begin with it.
    CHECK(ClientFish::Singleton().fishingFoodID == 0);
}

TEST_CASE("without the controls of the rod, fishing ends and the town's stay")
{
    InGame game("rich");
    game.Answer<GameMsg_C2S_StartFishing>(GameMsg_S2C_StartFishingRes());
    // With a bait she owns and a server that agrees, the missing window is the only thing that can
    // end the fishing.
    game.Me().Give(35001);
    WalkInTown(game).LocalPlayer()->Body().SetLocalPosition({0, 0, 17.5f});
    game.Wait(1.2);
    // Taken away after the town has loaded, so that only the window opened by the next broadcast
    // is missing.
    LoseFiles({"ui_fishing_common"});
    ClientFish::Singleton().fishingFoodID = 35001;
    Messenger::Broadcast(MessengerEventDef::Str_LocalPlayerGoToFish, u8{1});
    game.ReadKey("Window_LoadFailed");
    game.Find("ui_japan/btnChangeRoom");
    CHECK(ClientFish::Singleton().fishingFoodID == 0);
}
