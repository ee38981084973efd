/*
 * Compares what this client shows with what the server holds, for the player herself and for
 * residents who act through requests of their own. OnBeach joins her, a guest and their room on
 * the server in one fixture, and KeptFromSea adds a spirit whose skill is in use. A typical case
 * starts a movement, a card or a ride, interrupts it, and then measures how far the shown place is
 * from the server's. Others let a player join late or change while her avatar loads, so that the
 * client has to build her from the newest state rather than from the one she came with.
 */
#include "client/config/player/ProfileTables.h"
#include "client/core/app/AppInterface.h"
#include "client/figures/costume/PlayerVehicle.h"
#include "client/figures/states/AnimationCard.h"
#include "client/pets/babies/room/RoomBabyControl.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/protocol/pets/BabyCareMessages.h"
#include "client/protocol/pets/SpriteCatchMessages.h"
#include "client/protocol/player/PlayerFeatureMessages.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/hud/cards/UI_ActionCardWnd.h"
#include "client/room/parts/RoomSea.h"
#include "engine/navigation/NavMeshAgent.h"
#include "tests/client/room/activity/Actors.h"
#include "world/tour/places/Beach.h"
#include "world/tour/places/WaitingRoom.h"

// All players of a room have to see the same, so the server hears what the player really does, and the others end up where the
// server has them.

namespace {

constexpr u32 kWave = 11;
constexpr u32 kBunny = 303; // It lends all skills.

// Players come with the items in the bag, so a test can put them on at once. The constructor
// visits the beach, brings the guest and then puts the player at a fixed place, from which the
// distances in the tests are reckoned.
struct OnBeach : InGame {
    OnBeach()
        : InGame("rich",
              [](World::Player& me) {
                  for (const u32 item : {kWings, kScooter})
                      me.Give(item, 1);
                  me.Give(36015, 1);
              }),
          m_beach(World::VisitBeach(*this)), m_self(*m_beach.LocalPlayer()), m_guest(Guest(*this, m_beach)),
          m_server(*GetWorld().Get<World::Rooms>().Of(Me()))
    {
        World::PutAvatar(*this, {0, 0, 4});
    }

    // The server keeps places relative to the room, while bodies report them in the world, so they
    // have to be converted before they can be compared.
    Vec3 PlaceOf(const Room::RoomPlayer& participant) const { return m_beach.RoomRoot().ToLocal(participant.Body().Position()); }
    // Zero means that screen and server agree. Shown at (0, 0, 4) and held at (3, 0, 0), the error
    // is 5. The participant has to be in the server's room, as the result of Find is dereferenced.
    float ErrorOfServer(const Room::RoomPlayer& participant)
    {
        return glm::distance(PlaceOf(participant), m_server.Find(participant.roleId)->m_position);
    }
    // Any player of the room may be the asker, and the server plays the card without a request
    // from a client.
    void Play(World::Player& asker, u32 card, u32 partner = 0)
    {
        GetWorld().Get<World::Rooms>().PlayCard(m_server, asker, *Config_t_animation_card::Singleton().GetConfig(card), partner);
    }
    // The scooter has to be on and known to the room before the move type says that he rides, or
    // there would be nothing to show under him.
    void Mount(World::Player& resident)
    {
        resident.Wear({kScooter});
        GetWorld().Get<World::Rooms>().ShowLook(resident);
        Moves(resident, ERoomMoveType::ERoomMoveType_DriveCar);
        Wait(1);
    }
    /// Brings a spirit that lends all skills, and returns its id.
    std::string LeadBunny(World::Player& resident)
    {
        GameMsg_C2S_Sprite_ChangeCarried carry;
        carry.m_strReplaceID = GetWorld().Get<World::Spirits>().Add(resident, kBunny).m_strID;
        resident.Ask(carry);
        return carry.m_strReplaceID;
    }
    // The request names the skill but no spirit, so one has to be carried already. None ends the
    // skill in use.
    static void UseSkill(World::Player& resident, eSpiritSkillType skill)
    {
        GameMsg_C2S_Sprite_UseStarSkill request;
        request.m_nUsingStarSkill = static_cast<u8>(skill);
        resident.Ask(request);
    }
    // A value-initialised type, ERoomMoveType{}, puts him back on his feet.
    static void Moves(World::Player& resident, ERoomMoveType type)
    {
        GameMsg_C2S_ChangeRoomMoveType move;
        move.m_nMoveType = type;
        resident.Ask(move);
    }

    // Members are initialised in the order of their declaration. The beach has to stay first,
    // because the two avatars are looked up in it, and the guest has to join before the tests use
    // him.
    Room::RoomBase& m_beach;
    Room::RoomPlayer &m_self, &m_guest;
    World::GameRoom& m_server;
};

/// Her spirit lends a skill.
struct KeptFromSea : OnBeach {
    // The skill is asked for only after the spirit has come, and the wait lets it take effect
    // before a test sends her towards the water.
    KeptFromSea()
    {
        LeadSpirit(*this, kBunny);
        ClientData::ClientSpirit::Singleton().SendMsgUseSpiritSkill(true, eSpiritSkillType::Zoarium);
        Wait(4);
    }
};

} // namespace

TEST_CASE("the server knows where the player stands, whatever has stopped her")
{
    OnBeach game;
    const Vec3 goal = game.m_beach.RoomRoot().ToWorld({7, 0, 4});
    // The goal is 7 away from where the fixture puts her, and 0.6 seconds are too few to reach it,
    // so each subcase stops her on the way.
    const auto walk = [&] {
        REQUIRE(game.m_beach.WalkTo(goal));
        game.Wait(0.6);
    };
    SUBCASE("her mount")
    {
        Wear(game, kScooter, true);
        game.Touch("ui_room_common/Ride");
        walk();
        game.Touch("ui_room_common/Ride");
    }
    SUBCASE("her wings")
    {
        Wear(game, kWings, true);
        walk();
        game.Touch("ui_room_common/Fly");
    }
    SUBCASE("a dance")
    {
        walk();
        game.Play(game.Me(), kSoloDance);
    }
    SUBCASE("a dance right after steering")
    {
        // Steering has no goal that could have been told beforehand, so the server has to learn
        // the place where the dance catches her.
        game.HoldKey("Right", 0.9);
        game.Play(game.Me(), kSoloDance);
    }
    game.Wait(2);
    // Had she arrived after all, the server would know her place from the goal alone and the next
    // check would prove nothing.
    CHECK(glm::distance(game.m_self.Body().Position(), goal) > 1);
    CHECK(game.ErrorOfServer(game.m_self) < 0.3f);
}

TEST_CASE("whoever makes room after a shared gesture says so before she goes, and also where something stops her")
{
    constexpr u32 kHighFive = 14;
    OnBeach game;
    game.Play(game.Me(), kHighFive, game.m_guest.roleId);
    game.Until("her step aside", [&] { return game.m_self.player->IsIn({eCharState::Walk}); });
    game.Wait(0.1);
    // She has taken only the first steps, so the large error means that the server has been told
    // her goal and not her present place.
    CHECK(game.ErrorOfServer(game.m_self) > 0.5f); // It knows where she is going.
    Wear(game, kScooter, true);
    // Getting on the mount breaks off the step aside. The goal told before is wrong now, and she
    // has to report where she really stopped.
    game.Touch("ui_room_common/Ride");
    game.Wait(2);
    CHECK(game.ErrorOfServer(game.m_self) < 0.2f);
}

TEST_CASE("another player gets to his place, whatever stops him on this screen")
{
    OnBeach game;
    World::Player& resident = game.Resident(0);
    game.Mount(resident);
    GameMsg_C2S_PlayerMoveTo move;
    move.m_fPosX = 6;
    move.m_fPosZ = 5;
    resident.Ask(move);
    // He is just under way, so what follows in each subcase interrupts his walk on this screen
    // while the server has him at the goal already.
    game.Wait(0.3);
    SUBCASE("he gets off") { OnBeach::Moves(resident, ERoomMoveType{}); }
    SUBCASE("he waves") { game.Play(resident, kWave); }
    SUBCASE("he dances") { game.Play(resident, kSoloDance); }
    // Makes sure that there is a way left to go. Without it the last check could pass because he
    // had arrived before he was stopped.
    REQUIRE(game.ErrorOfServer(game.m_guest) > 1);
    game.Wait(8);
    CHECK(game.ErrorOfServer(game.m_guest) < 0.4f);
}

TEST_CASE("a rider waves on his own feet, and no empty mount stays behind")
{
    OnBeach game;
    World::Player& resident = game.Resident(0);
    game.Mount(resident);
    REQUIRE(game.m_guest.player->CurrentVehicle()->CostumeObj);
    game.Play(resident, kWave);
    game.Until("the wave", [&] { return game.m_guest.player->IsPlayingAnimCard(); });
    // This comes after the wave has begun, so the client hears twice, in two ways, that he is off
    // his mount.
    OnBeach::Moves(resident, ERoomMoveType{}); // His own client has got him off.
    game.Frames(2);
    CHECK_FALSE(game.m_guest.player->CurrentVehicle()->CostumeObj);
    game.Wait(5);
    CHECK(game.m_guest.player->IsIn({eCharState::Idle}));
    // Checked again after the wave, because its end is the moment at which a ride that was merely
    // put aside would come back.
    CHECK_FALSE(game.m_guest.player->CurrentVehicle()->CostumeObj);
}

TEST_CASE("a card for two goes on until one of them does something else, and then the server hears of it at once")
{
    OnBeach game;
    World::Player& resident = game.Resident(0);
    // Covers both subcases: in the first the guest plays the card, in the second she sits behind
    // him.
    const auto isBound = [&] { return game.m_guest.player->IsPlayingAnimCard() || game.m_self.player->IsPassenger(); };
    SUBCASE("a card") { game.Play(resident, kCarry, game.Me().Id()); }
    SUBCASE("a ride")
    {
        game.Mount(resident);
        game.Play(resident, kSharedMount, game.Me().Id());
    }
    game.Wait(5);
    REQUIRE(isBound());
    GameMsg_C2S_ObjectInterection seat;
    seat.m_nType = seat.index = 1;
    resident.Ask(seat);
    // Four frames leave no room for a card to run out by itself, so the action must have been
    // ended because he sat down.
    game.Frames(4);
    CHECK(game.m_server.m_actions.empty());
    game.Wait(3);
    CHECK_FALSE(isBound());
    CHECK(game.m_self.player->CanMove());
    CHECK(game.m_guest.player->IsIn({eCharState::SitDownIng}));
}

TEST_CASE("whoever shares his mount from a seat gets up for it, also before the server has heard that")
{
    OnBeach game;
    World::Player& resident = game.Resident(0);
    game.Mount(resident);
    GameMsg_C2S_ObjectInterection seat;
    seat.m_nType = seat.index = 1;
    resident.Ask(seat);
    game.Wait(3);
    REQUIRE(game.m_guest.player->IsIn({eCharState::SitDownIng}));
    game.Play(resident, kSharedMount, game.Me().Id());
    game.Wait(1);
    // For the server he gets up only now, a second after the ride has begun. This late word must
    // not be taken for something else that he does, which would end the ride.
    seat.m_nType = 0;
    resident.Ask(seat);
    game.Wait(1);
    CHECK(game.m_self.player->IsPassenger());
}

TEST_CASE("a flyer comes down to share his mount, also before the server has relayed that he rides")
{
    OnBeach game;
    World::Player& resident = game.Resident(0);
    resident.Wear({kWings, kScooter});
    game.GetWorld().Get<World::Rooms>().ShowLook(resident);
    OnBeach::Moves(resident, ERoomMoveType::ERoomMoveType_Flight);
    game.Wait(1);
    // The server still has him flying when the ride begins, and the move type for riding follows
    // half a second later. She has to be his passenger after both.
    game.Play(resident, kSharedMount, game.Me().Id());
    game.Wait(0.5);
    OnBeach::Moves(resident, ERoomMoveType::ERoomMoveType_DriveCar);
    game.Wait(1);
    CHECK(game.m_self.player->IsPassenger());
    CHECK_FALSE(game.m_self.player->IsInFlight);
}

TEST_CASE("whoever leads a card tells the others where the two stand, for each screen has moved her to her partner")
{
    OnBeach game;
    // Standing on the same spot, the two have to be moved apart for the card, so her place changes
    // without a step of her own.
    World::PutAvatar(game, game.PlaceOf(game.m_guest));
    game.Wait(1);
    // She has sent steps before, so only the growth of the number tells whether the card made her
    // report.
    const std::size_t before = game.Sent<GameMsg_C2S_PlayerMoveTo>().size();
    game.Play(game.Me(), kCarry, game.m_guest.roleId);
    game.Wait(2);
    CHECK(game.Sent<GameMsg_C2S_PlayerMoveTo>().size() > before);
}

TEST_CASE("a passenger goes back to where the server has him, and swims if he was let off in the sea")
{
    OnBeach game;
    Wear(game, kScooter, true);
    game.Play(game.Me(), kSharedMount, game.m_guest.roleId);
    game.Wait(2);
    REQUIRE(game.m_guest.player->IsPassenger());
    // Moves the driver straight into the sea, without a walk that the controls could stop. The
    // passenger goes along and is let off there.
    game.m_self.Body().SetPosition(game.m_beach.RoomRoot().ToWorld({0, -2, -18}));
    game.Until("the swimmer", [&] { return game.m_guest.IsSwimming(); });
    game.Wait(1);
    CHECK(game.m_guest.IsSwimming());
    // The server still has him where he got on, so he needs time to swim and walk back.
    game.Wait(20);
    CHECK(game.ErrorOfServer(game.m_guest) < 0.4f);
}

TEST_CASE("whoever dances into the sea swims there, and the server keeps nobody in the dance")
{
    OnBeach game;
    game.Play(game.Me(), kSoloDance);
    game.Wait(2);
    REQUIRE(game.m_self.player->IsPlayingAnimCard());
    // Set directly, because a dance does not steer her. The sea has to notice by itself that a
    // dancer is in it.
    game.m_self.Body().SetPosition(game.m_beach.RoomRoot().ToWorld({0, -2, -18}));
    game.Wait(2);
    CHECK(game.m_self.IsSwimming());
    CHECK(game.GetWorld().Get<World::Rooms>().Of(game.Me())->m_actions.empty());
}

TEST_CASE("a partner whose avatar loads later joins the card then")
{
    OnBeach game;
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    World::Player& late = game.Resident(1);
    rooms.Leave(late);
    rooms.Join(game.m_server, late);
    // Begins in the same moment in which the partner joins, before there is an avatar that could
    // play it. The client has to keep the card until there is one.
    game.Play(late, kCarry, game.Me().Id());
    game.Wait(5);
    CHECK(game.m_self.player->IsPlayingAnimCard());
    CHECK(game.m_beach.GetRoomPlayer(late.Id())->player->IsPlayingAnimCard());
    // Exactly one: the card was neither given up while the avatar loaded nor begun a second time.
    CHECK(game.m_server.m_actions.size() == 1);
}

TEST_CASE("whoever carries somebody on her mount is seen herself, and no longer as her child")
{
    OnBeach game;
    Wear(game, kScooter, true);
    GiveBaby(game, game.Me().Id(), 3);
    GameMsg_S2C_ChangeBabyViewRes view;
    view.m_nRoleID = game.Me().Id();
    view.m_bBabyView = true;
    game.Push(view);
    game.Wait(2);
    game.Play(game.Me(), kSharedMount, game.m_guest.roleId);
    // Two frames are enough only if the change of view is sent as the ride begins and not when the
    // mount is shown.
    game.Frames(2);
    // The push above makes the client send nothing of this kind, so the one request comes from the
    // ride. REQUIRE also guards the index below.
    REQUIRE(game.Sent<GameMsg_C2S_ChangeBabyView>().size() == 1);
    CHECK_FALSE(game.Sent<GameMsg_C2S_ChangeBabyView>()[0].m_bBabyView);
}

TEST_CASE("whoever comes later sees a sitting player in the shape of her spirit")
{
    InGame game("rich");
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    // Describers fill in what the server tells about a player. This one ignores which player it
    // is, so both appear with the bunny and its shape.
    rooms.m_describers.push_back([](World::Player&, RoomPlayerInfo& info) {
        info.m_nSpriteTypeID = kBunny;
        info.m_nUsingStarSkill = static_cast<u8>(eSpiritSkillType::Avatar);
    });
    World::GameRoom& server = World::EnterNewRoom(game);
    rooms.Join(server, game.Resident(0));
    // Written straight into the server's list, so no message about sitting is sent. She can learn
    // of the seat only from what she is told on entering.
    server.m_chairs[1] = game.Resident(0).Id();
    // She leaves and joins again to become the one who comes later.
    rooms.Leave(game.Me(), ERoomQuitType::ERoomQuitType_SwitchRoom);
    rooms.Join(server, game.Me());
    const NewPlayer::Player& other = *World::UntilInRoom(game).GetRoomPlayer(game.Resident(0).Id())->player;
    game.Wait(4);
    CHECK(other.IsSpiritAvatar());
    CHECK(other.IsIn({eCharState::SitDownIng}));
}

TEST_CASE("while her spirit lends a skill, a player gets only to the water's edge")
{
    KeptFromSea game;
    SUBCASE("with the stick")
    {
        World::PutAvatar(game, {0, 0, -1});
        game.HoldKey("Up", 12);
        game.ReadKey("请先取消已使用的精灵技能!");
    }
    SUBCASE("with a tap") { game.m_beach.WalkTo(game.m_beach.RoomRoot().ToWorld({0, -2, -30})); }
    SUBCASE("with a tap just behind it")
    {
        World::PutAvatar(game, {0, 0, -12.1f});
        game.m_beach.WalkTo(game.m_beach.RoomRoot().ToWorld({0, -1.21f, -14.3f}));
    }
    SUBCASE("on short legs")
    {
        // Shifts the body against the ground that the agent walks on, so the edge of the water has
        // to be found for a figure of another height too.
        game.m_self.agent->m_baseOffset = -0.13f;
        game.m_beach.WalkTo(game.m_beach.RoomRoot().ToWorld({0, -2, -30}));
    }
    game.Wait(12);
    CHECK_FALSE(game.m_self.IsSwimming());
    // She must have gone towards the sea. From her start at z = 4, or at z = -1 with the stick,
    // standing still would satisfy the check for swimming as well.
    CHECK(game.PlaceOf(game.m_self).z < -2);
    for (const Vec3& place : {game.m_self.Body().Position(), game.m_self.ServerPlace()}) // The others see her there.
        CHECK_FALSE(game.m_beach.Doings().Part<Room::RoomSea>().Contains(place));
}

TEST_CASE("whoever is kept from the sea may still walk round it, to the end of the pier")
{
    KeptFromSea game;
    const Vec3 pier(12, 0.15f, -15);
    World::PutAvatar(game, {6, -1, -12.5f});
    // The pier's end lies further out than her start, z = -15 against -12.5, so a plain limit on
    // how far out she may go would stop her short of it.
    game.m_beach.WalkTo(game.m_beach.RoomRoot().ToWorld(pier));
    game.Wait(10);
    CHECK(glm::distance(game.PlaceOf(game.m_self), pier) < 0.3f);
}

TEST_CASE("whoever has got into the sea in spite of her spirit's skill swims")
{
    KeptFromSea game;
    const Vec3 deep(0, -4, -20), edge(-0.58f, -1.35f, -15.45f);
    // One place is far below the surface and the other close to the shore, where the water is
    // shallow and easily taken for land.
    for (const Vec3& place : {deep, edge}) {
        World::PutAvatar(game, {0, 0, -1});
        game.Wait(1);
        // She has to be on land again before each place, or the second one would pass merely
        // because she still swam from the first.
        REQUIRE_FALSE(game.m_self.IsSwimming());
        World::PutAvatar(game, place); // A flight has ended here.
        game.Wait(1);
        CHECK(game.m_self.IsSwimming());
    }
}

TEST_CASE("a flight for two lands where the server has it, also if this screen is behind")
{
    OnBeach game;
    World::Player& resident = game.Resident(0);
    game.Play(resident, Dance::AnimationCard::DoubleFlightCardID, game.Me().Id());
    game.Wait(3);
    REQUIRE(game.m_guest.player->IsInFlight);
    // Only this screen moves the pair. The server keeps its own place for them, and the two differ
    // when the flight ends.
    game.m_guest.Body().SetPosition(game.m_beach.RoomRoot().ToWorld({0, 5, -18})); // It is above the sea.
    resident.Ask(GameMsg_C2S_EndAction());
    game.Until(
        "her place on land", [&] { return game.ErrorOfServer(game.m_guest) < 1; }, 10);
    // Landing where the screen had him would have put him into the water, so this tells the two
    // places apart.
    CHECK_FALSE(game.m_guest.IsSwimming());
}

TEST_CASE("a step on the way to another room is not told as one there")
{
    OnBeach game;
    ClientRoom::Singleton().SendMsgQuitRoom();
    game.Frames(3);
    // Counted after the request to quit has gone out, so that steps told while she was still in
    // the room do not matter.
    const std::size_t before = game.Sent<GameMsg_C2S_PlayerMoveTo>().size();
    ClientRoom::Singleton().ReqPlayerMoveTo(Vec3(1));
    game.Frames(3);
    CHECK(game.Sent<GameMsg_C2S_PlayerMoveTo>().size() == before);
}

TEST_CASE("after a round everybody faces where she has walked, on her own screen too")
{
    InGame game("rich");
    World::HostRoom(game, 0);
    Room::RoomBase& room = World::UntilInRoom(game);
    game.Wait(4);
    const Vec3 start = room.LocalPlayer()->Body().Position();
    // Walks 1.5 along x, so that both her place and the direction she faces differ from those she
    // entered with.
    room.WalkTo(start + Vec3(1.5f, 0, 0));
    game.Wait(3);
    // Leaves the scene and returns without a round being played. The avatar is built anew, so
    // place and direction have to come from what was kept.
    AppInterface::GetRoomModule().QuitRoom();
    ClientRoom::Singleton().GoBackWaiRoom();
    const SceneObject& body = World::UntilInRoom(game).LocalPlayer()->Body();
    CHECK(body.Position().x > start.x + 1);
    // For a forward vector of length one, more than 0.9 means that she faces within about 26
    // degrees of the x axis.
    CHECK(body.Forward().x > 0.9f);
}

TEST_CASE("a player whose body changes while her avatar loads is seen as she is now")
{
    constexpr u32 kHeadSize = 33, kLargest = 100;
    OnBeach game;
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    World::Player& late = game.Resident(1);
    rooms.Leave(late);
    game.Frames(3);
    rooms.Join(game.m_server, late);
    game.Frames(2);
    // The change has to arrive while she is still loading. If this fails, the avatar was quicker
    // and the case would test nothing.
    REQUIRE_FALSE(game.m_beach.GetRoomPlayer(late.Id()));
    late.Ask(GameMsg_C2S_ChangePinchFace({{kHeadSize, kLargest}}));
    game.Until("her", [&] { return game.m_beach.GetRoomPlayer(late.Id()); });
    const u32* size = game.m_beach.GetRoomPlayer(late.Id())->player->PinchFace->SrcData.PinchData.Find(kHeadSize);
    // The outer parentheses are needed, as doctest cannot take apart an expression with &&. The
    // pointer is tested first because Find gives null for a missing entry.
    CHECK((size && *size == kLargest));
}

TEST_CASE("a spirit that goes home or comes while its leader's avatar loads is seen as it is now")
{
    OnBeach game;
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    World::Player& late = game.Resident(1);
    bool isSentHome = false;
    SUBCASE("it comes") {}
    SUBCASE("it goes home") { isSentHome = true; }
    // To be sent home, a spirit has to be there before its leader joins. In the other run she
    // joins without one.
    if (isSentHome)
        game.LeadBunny(late);
    rooms.Leave(late);
    game.Frames(3);
    rooms.Join(game.m_server, late);
    game.Frames(2);
    REQUIRE_FALSE(game.m_beach.GetRoomPlayer(late.Id()));
    if (isSentHome)
        late.Ask(GameMsg_C2S_Sprite_ChangeCarried());
    else
        game.LeadBunny(late);
    game.Until("her", [&] { return game.m_beach.GetRoomPlayer(late.Id()); });
    game.Wait(1);
    // One comparison serves both runs: there must be no spirit if it was sent home, and there must
    // be one if it came.
    CHECK((game.m_beach.GetRoomPlayer(late.Id())->player->CurrSpirit == nullptr) == isSentHome);
}

TEST_CASE("a child that gets another name while the room's windows open is called by it")
{
    InGame game("rich");
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    rooms.m_describers.push_back(
        [](World::Player&, RoomPlayerInfo& info) { info.m_babyInfo = {.m_nBabyID = 1, .m_nModelID = 1, .m_strName = "Lulu"}; });
    World::Player& parent = game.Resident(0);
    rooms.Leave(parent);
    rooms.Join(World::EnterNewRoom(game), parent);
    const Room::RoomModule& module = AppInterface::GetRoomModule();
    // Room and child may both be missing in the first frames, so each is tested before use. The
    // wait ends with the name plate, which by then shows the old name.
    game.Until("her child", [&] {
        const Room::RoomBase* room = module.GetRoom();
        const Room::RoomBabyInfo* child = room ? room->BabyControl().GetRoomBabyInfo(parent.Id()) : nullptr;
        return child && child->Plate();
    });
    // The rename must fall between the making of the plate and the end of loading. Later it would
    // be an ordinary change of name.
    REQUIRE_FALSE(module.GetRoom()->IsAllLoadComplete());
    GameMsg_S2C_UpdateCarriedBaby renamed;
    renamed.m_nRoleID = parent.Id();
    // Same child and same model, so only the name tells the two messages apart and nothing else
    // makes the client build her anew.
    renamed.m_baby = {.m_nBabyID = 1, .m_nModelID = 1, .m_strName = "Coco"};
    game.Push(renamed);
    World::UntilInRoom(game);
    CHECK(game.Reads("Coco"));
}

TEST_CASE("a changed stance is kept for her next avatar, as after a round")
{
    OnBeach game;
    game.Resident(0).Ask(GameMsg_C2S_BeautifySetting({{EBeautifySetting::StandAnim, 2}, {EBeautifySetting::EnterRoomAnim, 3}}));
    game.Frames(2);
    // Read from the player's record and not from the figure, because the record is what outlives
    // the present avatar.
    CHECK(game.m_guest.roomPlayer->m_nAnimCardIndexStand == 2);
    CHECK(game.m_guest.roomPlayer->m_nAnimCardIndexEnterRoom == 3);
}

TEST_CASE("whoever comes later sees a player swim who floats at the surface")
{
    OnBeach game;
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    World::Player& late = game.Resident(1);
    SUBCASE("as she is") {}
    SUBCASE("in the clothes of her spirit")
    {
        game.LeadBunny(late);
        OnBeach::UseSkill(late, eSpiritSkillType::Zoarium);
    }
    SUBCASE("without the pose of her entrance") { late.Ask(GameMsg_C2S_BeautifySetting({{EBeautifySetting::EnterRoomAnim, 1}})); }
    // Joins only after the subcase has changed her, so skill and setting reach the client as part
    // of her description. The place given is in the sea, just below y = -1.
    rooms.Leave(late);
    rooms.Join(game.m_server, late, Vec3(-1.8f, -1.2f, -20));
    game.Until("her", [&] { return game.m_beach.GetRoomPlayer(late.Id()); });
    game.Wait(1);
    CHECK(game.m_beach.GetRoomPlayer(late.Id())->IsSwimming());
    // Swimming is not a state of its own here. She floats in the idle state, and an entrance pose
    // that still held her would show up as another one.
    CHECK(game.m_beach.GetRoomPlayer(late.Id())->player->IsIn({eCharState::Idle}));
}

TEST_CASE("a swimmer whose body changes while the room's windows open stays where he floats")
{
    constexpr u32 kHeadSize = 33, kLargest = 100;
    constexpr i32 kBeach = 90001;
    const Vec3 nearGround(-0.45f, -1.5f, -16.7f);
    InGame game("rich");
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    World::Player& swimmer = game.Resident(0);
    rooms.Leave(swimmer);
    // He is in the sea before she sets out, so he is among the first whom her client loads.
    rooms.JoinOpenWorld(swimmer, ERoomType::Hawaii, kBeach, nearGround);
    Room::RoomHawaii::Visit(kBeach);
    const Room::RoomModule& module = AppInterface::GetRoomModule();
    // The old room may still be there for some frames, hence the test for its kind before he is
    // looked up.
    game.Until("him", [&] {
        Room::RoomBase* room = module.GetRoom();
        return room && room->EModel == Room::eRoomModel::Hawaii && room->GetRoomPlayer(swimmer.Id());
    });
    REQUIRE_FALSE(module.GetRoom()->IsAllLoadComplete());
    // The change of his body comes while the windows still open. His figure is altered then, and
    // that must not set him down on the ground, which is close below him here.
    swimmer.Ask(GameMsg_C2S_ChangePinchFace({{kHeadSize, kLargest}}));
    const Room::RoomBase& beach = World::TheBeach(game);
    game.Wait(1);
    const Room::RoomPlayer& avatar = *beach.GetRoomPlayer(swimmer.Id());
    CHECK(avatar.IsSwimming());
    CHECK(glm::distance(beach.RoomRoot().ToLocal(avatar.Body().Position()), nearGround) < 0.1f);
}

TEST_CASE("a spirit that comes late still lends its shape")
{
    OnBeach game;
    LeadSpirit(game, kBunny);
    // Takes the spirit's figure away although she still leads it, so the skill is granted while
    // there is nothing to take the shape from.
    game.m_self.player->SpiritRest();
    ClientData::ClientSpirit::Singleton().SendMsgUseSpiritSkill(true, eSpiritSkillType::Avatar);
    game.Wait(3);
    REQUIRE_FALSE(game.m_self.player->IsSpiritAvatar());
    // The figure comes back, and no second request for the skill follows. The shape has to come
    // from the one granted before.
    game.m_self.LeadingSpirit();
    game.Wait(1);
    CHECK(game.m_self.player->IsSpiritAvatar());
}

TEST_CASE("the others see a skill end whose spirit has got a new name meanwhile")
{
    OnBeach game;
    World::Player& resident = game.Resident(0);
    // A set of the items worn, so that two looks compare equal whatever the order of the slots.
    const auto clothes = [&] {
        std::set<u32> items;
        for (const auto& [slot, item] : game.m_guest.player->OriginCostumeDic())
            items.insert(item);
        return items;
    };
    GameMsg_C2S_Sprite_ChangeName name;
    name.m_strSpriteID = game.LeadBunny(resident);
    name.m_strName = "Hazel";
    // Her own look may be noted only once the spirit has arrived, as it is the measure for the
    // last check.
    game.Wait(2);
    const std::set<u32> own = clothes();
    OnBeach::UseSkill(resident, eSpiritSkillType::Zoarium);
    game.Wait(4);
    // If the skill had changed no clothes, the last check would hold without the skill ever
    // ending.
    REQUIRE(clothes() != own);
    // The new name reaches the client between the start and the end of the skill, so the end must
    // not depend on the name known at the start.
    resident.Ask(name);
    OnBeach::UseSkill(resident, eSpiritSkillType::None);
    game.Wait(4);
    CHECK(clothes() == own);
}

TEST_CASE("a spirit's skill ends with the login")
{
    InGame game("rich");
    LeadSpirit(game, kBunny);
    ClientData::ClientSpirit::Singleton().SendMsgUseSpiritSkill(true, eSpiritSkillType::Zoarium);
    game.Wait(1);
    REQUIRE(ClientData::ClientSpirit::Singleton().SpriteUseSkillType() == eSpiritSkillType::Zoarium);
    game.Reconnect();
    CHECK(ClientData::ClientSpirit::Singleton().SpriteUseSkillType() == eSpiritSkillType::None);
    World::GameRoom& server = World::HostRoom(game, 0);
    // The server has to have forgotten the skill too, since others would be told of it when they
    // meet her.
    CHECK(game.GetWorld().Get<World::Rooms>().InfoOf(*server.Find(game.Me().Id())).m_nUsingStarSkill == 0);
}

TEST_CASE("avatars without states stay in their room, and may be asked for a clip")
{
    OnBeach game;
    for (const Room::RoomPlayer* participant : {&game.m_self, &game.m_guest}) {
        // Without states a clip has nothing to run in. Asking for one must do no harm, and the
        // frames below must pass with both avatars still in the room.
        participant->player->DropState();
        participant->player->PlayOnceAnim(AnimationDefine::landing);
    }
    game.Wait(0.5);
    for (const Room::RoomPlayer* participant : {&game.m_self, &game.m_guest}) {
        CHECK(participant->player->IsIn({eCharState::None}));
        // Gives the states back once they have been checked, so the game closes with complete
        // avatars.
        participant->player->InitState();
    }
}

TEST_CASE("the program may close during a dance")
{
    OnBeach game;
    // Nothing ends this dance. The game is torn down at the end of the case with the card still
    // playing, and that closing is the real test.
    game.Play(game.Me(), kSoloDance);
    game.Wait(2);
    CHECK(game.m_self.player->IsPlayingAnimCard());
}
