/*
 * Puts the player into some occupation, such as fishing, sitting, bathing or riding, and lets a
 * card, a mount, a bath or a removal from the room cut into it. The helpers bring her into the
 * occupation through the client's own windows and requests, while cards are started on the server,
 * so that they reach a client which has not asked for them. Afterwards the cases compare both
 * sides: the server's lists of actions and chairs and its move types, and the states of the
 * avatars on this screen. Where it matters, she also has to walk, since a state may look free
 * while the controls are dead.
 */
#include "client/config/player/ProfileTables.h"
#include "client/core/UIFlag.h"
#include "client/core/app/AppInterface.h"
#include "client/figures/costume/PlayerVehicle.h"
#include "client/figures/states/AnimationCard.h"
#include "client/pets/babies/room/RoomBabyControl.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/protocol/pets/SpriteCatchMessages.h"
#include "client/protocol/pets/SpriteMessages.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/role/room/ClientRoom.h"
#include "client/ui/windows/UIManager.h"
#include "tests/client/room/activity/Actors.h"
#include "world/net/GameServer.h"
#include "world/tour/harness/Promises.h"
#include "world/tour/places/Beach.h"
#include "world/tour/places/GroupHall.h"
#include "world/tour/places/Town.h"
#include "world/tour/places/WaitingRoom.h"
#include "world/tour/places/Yacht.h"

// Something happens to a player who is busy with something else.

namespace {

constexpr u32 kBabySong = 4, kFox = 103;

// Looked up anew on each call, since a change of place replaces the room. There has to be one, for
// nothing here tests for null.
Room::RoomBase& TheRoom() { return *AppInterface::GetRoomModule().GetRoom(); }

/// The room begins a card, as when an old invitation is accepted only now.
void Play(InGame& game, u32 card, u32 partner = 0)
{
    // The server plays the card at once, without a request from the client. A partner of 0 means a
    // card for one, and the card must be in the table because the entry is dereferenced.
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    rooms.PlayCard(*rooms.Of(game.Me()), game.Me(), *Config_t_animation_card::Singleton().GetConfig(card), partner);
}

// Works on the beach only, as it puts her at the fishing spot there. The offer needs a moment to
// appear, and a bait has to be equipped before the choice is confirmed.
void Fish(InGame& game)
{
    World::PutAvatar(game, {12, 0.3f, -14});
    game.Wait(1.5);
    game.Touch("ui_fishing_enter/m_btnFish");
    game.Touch("ui_fishing_bait/m_Grid/#1/m_BtnEquip");
    game.Touch("ui_fishing_bait/btnOK");
    game.Wait(2);
    REQUIRE(TheRoom().LocalPlayer()->player->IsFishing());
}

void UseSeat(InGame& game, u8 index)
{
    // This is the client's own request, so the server has the seat on its list too when the card
    // begins.
    ClientRoom::Singleton().SendMsgObjectInterection(index, true);
    game.Wait(2);
    REQUIRE(TheRoom().LocalPlayer()->IsSitDownIng());
}

// Tries four directions, so that a wall or a railing on one side does not pass for dead controls.
// The distance counts from the first place: if Up gets her 0.1 far and Right then 0.5, she is
// about 0.51 away, which is more than 0.3.
bool Walks(InGame& game)
{
    const Room::RoomPlayer& self = *TheRoom().LocalPlayer();
    const Vec3 start = self.Body().Position();
    for (const char* key : {"Up", "Right", "Down", "Left"}) {
        game.HoldKey(key, 0.7);
        if (glm::distance(self.Body().Position(), start) > 0.3f)
            return true;
    }
    return false;
}

void TouchMountSkill(InGame& game)
{
    game.Touch("ui_room_common/Spirit");
    game.Touch("ui_room_common/Skill2");
}

} // namespace

// Each subcase only makes her busy and checks that she is. The part after them is the same for
// each, so a new occupation needs no more than another subcase.
TEST_CASE("a card for two that begins while a player is busy frees both when it is stopped")
{
    InGame game("rich");
    SUBCASE("fishing")
    {
        World::VisitBeach(game);
        Fish(game);
    }
    SUBCASE("dancing on a stage")
    {
        World::VisitBeach(game);
        World::DanceOnStage(game, 2);
    }
    SUBCASE("on a seesaw")
    {
        World::BoardYacht(game);
        UseSeat(game, 33);
    }
    SUBCASE("in a house on the deck")
    {
        World::BoardYacht(game);
        UseSeat(game, 40);
    }
    SUBCASE("on a chair")
    {
        World::HostRoom(game);
        World::UntilInRoom(game);
        UseSeat(game, 2);
    }
    SUBCASE("in a hot spring")
    {
        World::EnterHall(game);
        World::CrossPoolEdge(game);
    }
    SUBCASE("in the sea")
    {
        World::VisitBeach(game);
        World::WadeIn(game);
    }
    SUBCASE("as a child")
    {
        World::VisitBeach(game);
        GiveBaby(game, game.Me().Id(), 3);
        game.Touch("ui_room_common/BabyView");
        // The answer is pushed by hand, so the view changes whatever the server makes of the touch
        // above.
        GameMsg_S2C_ChangeBabyViewRes view;
        view.m_nRoleID = game.Me().Id();
        view.m_bBabyView = true;
        game.Push(view);
        game.Wait(2);
        REQUIRE(TheRoom().LocalPlayer()->roomPlayer->IsBabyView());
    }
    // The guest comes after she has become busy, so he too has to learn of her occupation from
    // what the room tells a newcomer or shows him.
    const Room::RoomPlayer &guest = Guest(game, TheRoom()), &self = *TheRoom().LocalPlayer();
    World::GameRoom& server = *game.GetWorld().Get<World::Rooms>().Of(game.Me());
    Play(game, kCarry, guest.roleId);
    game.Wait(4);
    // Where the card does not last there is nothing to stop, and touching Remove would fail. The
    // checks below have to hold either way.
    if (!server.m_actions.empty()) { // Nobody plays it in the water.
        CHECK(self.player->IsPlayingAnimCard());
        CHECK(guest.player->IsPlayingAnimCard());
        game.Touch("ui_room_common/Remove");
        game.Wait(5);
    }
    // First the server: no action goes on, she is off the stage, and no chair is taken by anybody.
    // Then the same on this screen for both avatars.
    CHECK(server.m_actions.empty());
    CHECK_FALSE(server.Find(game.Me().Id())->m_isOnStage);
    CHECK(server.m_chairs.empty());
    CHECK_FALSE(self.IsSitDownIng());
    CHECK_FALSE(self.player->IsPlayingAnimCard());
    CHECK_FALSE(guest.player->IsPlayingAnimCard());
    CHECK(guest.player->CanMove());
    // The flags above may be right while input is still blocked, so she has to move for real.
    CHECK(Walks(game));
    game.Wait(3);
    // FAIL_CHECK goes on after a failure, so one run reports each broken promise and not just the
    // first.
    for (const std::string& broken : World::BrokenPromises())
        FAIL_CHECK(broken);
}

TEST_CASE("a card ends while a window hides the scene")
{
    InGame game("rich");
    World::BoardYacht(game);
    const Room::RoomPlayer &guest = Guest(game, TheRoom()), &self = *TheRoom().LocalPlayer();
    const World::GameRoom& server = *game.GetWorld().Get<World::Rooms>().Of(game.Me());
    SUBCASE("the partner sits down")
    {
        Play(game, kCarry, guest.roleId);
        // The window may open only once the card runs. Otherwise the scene would be hidden before
        // there was anything to end.
        game.Until("the card", [&] { return guest.player->IsPlayingAnimCard(); });
        Modules::UI::UIManager::ShowUISync(UIFlag::ui_wishingwell);
        GameMsg_C2S_ObjectInterection seat;
        // Type 1 sits down and type 0 gets up again. The resident asks for himself, so his sitting
        // down is what ends the card.
        seat.m_nType = 1;
        seat.index = 40;
        game.Resident(0).Ask(seat);
    }
    SUBCASE("it lasts for one clip")
    {
        constexpr u32 kBabyHug = 5051;
        GiveBaby(game, self.roleId);
        // Nobody stops this card. It has to find its own end within the ten seconds below,
        // although the scene is hidden.
        Play(game, kBabyHug);
        game.Until("the card", [&] { return self.player->IsPlayingAnimCard(); });
        Modules::UI::UIManager::ShowUISync(UIFlag::ui_wishingwell);
    }
    game.Wait(10);
    // Without this the case could pass although the window had closed and the card had ended in
    // plain sight.
    REQUIRE_FALSE(self.Body().IsActive());
    CHECK_FALSE(self.player->IsPlayingAnimCard());
    CHECK(server.m_actions.empty());
}

TEST_CASE("nobody shares a mount in the hall's pool, and its bathers keep their controls")
{
    InGame game("rich");
    const Room::RoomBase& hall = World::EnterHall(game);
    const Room::RoomPlayer& driver = Guest(game, hall);
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    // He needs the scooter on, and the room has to be told of his look, before he can take her
    // along.
    game.Resident(0).Wear({kScooter});
    rooms.ShowLook(game.Resident(0));
    game.Wait(1);
    // The resident plays the card and she is its partner, so he drives and she becomes the
    // passenger.
    const auto share = [&] {
        rooms.PlayCard(*rooms.Of(game.Me()), game.Resident(0), *Config_t_animation_card::Singleton().GetConfig(kSharedMount),
            game.Me().Id());
    };
    SUBCASE("the ride begins in the water, and her first word to the server is lost")
    {
        World::CrossPoolEdge(game);
        // Loses one request only. For the first EndAction the exchange returns false, so the
        // result is true and the request is dropped. For the second it returns true, and the
        // request passes. Other types end the expression early and leave the flag as it was.
        game.GetWorld().Game().m_drops = [isLost = false](World::Session&, const GameMsgBase& request) mutable {
            return request.Type() == GameMsg_C2S_EndAction::kType && !std::exchange(isLost, true);
        };
        share();
        game.Wait(2);
    }
    SUBCASE("the ride begins while she enters")
    {
        game.Touch("ui_dance_regiment/spaBtn");
        game.ReadKey("是否进入泳池?");
        // Declining keeps her on land, so that she is a passenger when the pool claims her below.
        game.Touch("UI_MessageBox/m_BtnCancel");
        share();
        game.Wait(2);
        REQUIRE(hall.Doings().Of(*hall.LocalPlayer()) == Room::Activity::Passenger);
        // The client is told directly to enter, as by an answer that arrives while she rides.
        ClientRoom::Singleton().EnterHotSpring(true, {12, -0.7f, -1}); // The answer to an earlier request looks the same.
    }
    game.Wait(3);
    CHECK(hall.Doings().Of(*hall.LocalPlayer()) == Room::Activity::Pool);
    CHECK(rooms.Of(game.Me())->m_actions.empty());
    CHECK_FALSE(driver.player->HasPassenger());
    // She is in the pool now, so the same crossing leads out of it, and the button for riding has
    // to be back.
    World::CrossPoolEdge(game);
    game.Find("ui_room_common/Ride");
}

TEST_CASE("a rider gets off to play with the baby, and the baby stops when its parent plays something else")
{
    InGame game("rich");
    // Play takes the card from this same table, so changing the entry in place changes what is
    // played.
    auto& song = const_cast<Item_t_animation_card&>(*Config_t_animation_card::Singleton().GetConfig(kBabySong));
    song.f_player_count = 2; // Baby and parent sing until they are stopped.
    song.f_anim_type = static_cast<u8>(eCardAnimType::Stay);
    GiveScooter(game);
    const Room::RoomBase& beach = World::VisitBeach(game);
    const Room::RoomPlayer& self = *beach.LocalPlayer();
    GiveBaby(game, self.roleId);
    REQUIRE(self.player->IsRideVehicle());
    Play(game, kBabySong);
    game.Wait(3);
    CHECK(self.player->IsPlayingAnimCard());
    // She may still have a vehicle on record. What counts is that no object of it is shown while
    // she sings.
    CHECK_FALSE(self.player->CurrentVehicle()->CostumeObj);
    CHECK(beach.BabyControl().BabyIsPlayingCardAnim(self.roleId));
    // Nothing stops the song first, so the new card itself has to end the baby's part in the old
    // one.
    Play(game, kSoloDance);
    game.Wait(3);
    CHECK(self.player->PlayingCard->CardID() == kSoloDance);
    CHECK_FALSE(beach.BabyControl().BabyIsPlayingCardAnim(self.roleId));
}

TEST_CASE("a spirit's mount that appears during a card for two leaves both in it, and one that is not lent mounts nobody")
{
    using enum ESpriteUseStarSkillRes;
    InGame game("rich");
    const Room::RoomBase& beach = World::VisitBeach(game);
    const Room::RoomPlayer &guest = Guest(game, beach), &self = *beach.LocalPlayer();
    LeadSpirit(game, kFox);
    SUBCASE("granted")
    {
        TouchMountSkill(game);
        // Long enough for the skill to be on its way and short enough for the card to begin before
        // the mount is there.
        game.Wait(0.3);
        Play(game, kCarry, guest.roleId);
        game.Wait(5);
        CHECK(self.player->IsPlayingAnimCard());
        CHECK(guest.player->IsPlayingAnimCard());
        game.Touch("ui_room_common/Remove");
        game.Wait(5);
        CHECK(guest.player->CanMove());
        CHECK_FALSE(guest.player->IsPlayingAnimCard());
    }
    SUBCASE("refused")
    {
        game.RefuseNext<GameMsg_C2S_Sprite_UseStarSkill>(static_cast<u32>(ESpriteUseStarSkillRes_NotCarrySprite));
        TouchMountSkill(game);
        game.Wait(2);
    }
    SUBCASE("never answered")
    {
        // Each request for a skill is dropped, so the client gets neither a yes nor a no. The wait
        // is longer than after a refusal, since she has to give up by herself.
        game.GetWorld().Game().m_drops = [](World::Session&, const GameMsgBase& request) {
            return request.Type() == GameMsg_C2S_Sprite_UseStarSkill::kType;
        };
        TouchMountSkill(game);
        game.Wait(9);
    }
    // Common to the three endings: she is on foot in the client's record, on the server and in her
    // figure. In the first one this means that the late mount is not taken up after the card
    // either.
    CHECK(self.roomPlayer->moveType == RoomRoleMoveType::Walk);
    CHECK(game.GetWorld().Get<World::Rooms>().Of(game.Me())->Find(self.roleId)->m_moveType == ERoomMoveType{});
    CHECK_FALSE(self.player->IsRideVehicle());
    CHECK(Walks(game));
}

TEST_CASE("whoever is removed from the town comes into another one, where the controls answer")
{
    InGame game("rich");
    World::EnterOnlineCity(game);
    World::Stroll(game);
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    rooms.Leave(game.Me(), ERoomQuitType::ERoomQuitType_HostKick);
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    // Until another town has taken her in, the server has no room for her and Of gives null. Her
    // avatar follows later still, hence the second wait.
    game.Until(
        "a town", [&] { return rooms.Of(game.Me()); }, 10);
    game.Until(
        "the avatar", [&] { return TheRoom().LocalPlayer(); }, 10);
    GiveScooter(game);
    // Whether she rides already depends on the place, so the check is that the button changes the
    // state, not which state results.
    const bool wasRiding = TheRoom().LocalPlayer()->player->IsRideVehicle();
    game.Touch("ui_room_common/Ride");
    game.Wait(1);
    CHECK(TheRoom().LocalPlayer()->player->IsRideVehicle() != wasRiding);
}

TEST_CASE("a mount that is put on while its owner fishes waits for her, for the others too")
{
    InGame game("rich");
    // The scooter is in the bag before she fishes but put on only afterwards, so the order to ride
    // comes while she is busy.
    game.Me().Give(kScooter, 1);
    World::VisitBeach(game);
    Fish(game);
    Wear(game, kScooter, true);
    CHECK(TheRoom().LocalPlayer()->player->IsFishing());
    World::GameRoom& server = *game.GetWorld().Get<World::Rooms>().Of(game.Me());
    // The others go by the server's move type. Had the client announced the ride, they would see
    // her mounted while she still fishes on her own screen.
    CHECK(server.Find(game.Me().Id())->m_moveType == ERoomMoveType{});
}

TEST_CASE("a rider speaks to a character whom he has picked from the list")
{
    InGame game("rich");
    GiveScooter(game);
    const Room::RoomBase& beach = World::VisitBeach(game);
    REQUIRE(beach.LocalPlayer()->player->IsRideVehicle());
    World::TalkTo(game, "Lani");
}

TEST_CASE("friends who talk to the same character or fish at the same spot stand beside each other")
{
    constexpr float kBody = 0.6f;
    InGame game("rich");
    const Room::RoomBase& beach = World::VisitBeach(game);
    const Room::RoomPlayer &me = *beach.LocalPlayer(), &guest = Guest(game, beach);
    // Being where the server has him is not enough, for he might only be passing. He must have
    // come to rest as well before she is sent to the same place.
    const auto stands = [&](const Vec3& place) {
        GameMsg_C2S_PlayerMoveTo step;
        step.m_fPosX = place.x;
        step.m_fPosY = place.y;
        step.m_fPosZ = place.z;
        game.Resident(0).Ask(step);
        game.Until(
            "the guest", [&] { return guest.IsWhereServerHasHim() && guest.IsAtRest(); }, 20);
    };
    const auto leave = [&] {
        game.Touch("ui_npc_dialog/m_btnFullscreen");
        game.UntilGone("ui_npc_dialog");
    };
    // The first talk only finds out where a speaker is put. She then goes back, the guest takes
    // that very place, and the second talk has to find her another.
    const Vec3 start = me.Body().LocalPosition();
    World::TalkTo(game, "Lani");
    const Vec3 place = me.Body().LocalPosition();
    leave();
    World::PutAvatar(game, start);
    stands(place);
    World::TalkTo(game, "Lani");
    CHECK(glm::distance(me.Body().Position(), guest.Body().Position()) > kBody);
    leave();

    // These are the coordinates at which Fish puts her, so she begins inside the guest and has to
    // step aside.
    stands({12, 0.3f, -14});
    Fish(game);
    CHECK(glm::distance(me.Body().Position(), guest.Body().Position()) > kBody);
}

TEST_CASE("whoever gets up for a bath is in the water at once")
{
    constexpr Vec3 kPool{12, -0.7f, -1};
    InGame game("rich");
    const Room::RoomPlayer& guest = Guest(game, World::EnterHall(game));
    GameMsg_C2S_ObjectInterection seat;
    seat.m_nType = seat.index = 1;
    game.Resident(0).Ask(seat);
    game.Until(
        "the guest to sit", [&] { return guest.player->IsIn({eCharState::SitDownIng}); }, 10);
    // Getting up and bathing are asked for with no frame between them, so the bath arrives while
    // he is still seated on this screen. One second later he has to be in the pool, with no time
    // to play the rising first.
    seat.m_nType = 0;
    game.Resident(0).Ask(seat);
    GameMsg_C2S_EnterHotSpring bath;
    bath.m_bEnter = true;
    std::tie(bath.m_nPosX, bath.m_nPosY, bath.m_nPosZ) = std::tuple(kPool.x, kPool.y, kPool.z);
    game.Resident(0).Ask(bath);
    game.Wait(1);
    CHECK(glm::distance(guest.Body().LocalPosition(), kPool) < 0.3f);
}

TEST_CASE("the offer to fish leaves the skills of the spirit free")
{
    InGame game("rich");
    World::VisitBeach(game);
    World::PutAvatar(game, {12, 0.3f, -14});
    game.Find("ui_fishing_enter/m_btnFish");
    game.Touch("ui_room_common/Spirit");
    game.Wait(1);
    // The offer is still open here. Each of the four buttons has to be reachable, as a window laid
    // over one of them would swallow the touch.
    for (int skill = 1; skill <= 4; ++skill)
        CHECK(game.Reaches(Format("ui_room_common/Skill{0}", skill)));
}
