/*
 * Checks what accompanies the players in a room: couples' rings and their glow, children who stand
 * in for a parent, spirits with their skills, and how companions find their way. The cases shape
 * the world's side first, through describers that fill in each player's info, through requests or
 * through pushed messages, and then watch the client's scene. Most of them host a room with the
 * player and one resident. Many changes take time, so the waits between the checks are part of
 * what is tested.
 */
#include "client/figures/spirits/CharacterSpirit.h"
#include "client/figures/states/eCharState.h"
#include "client/pets/babies/room/RoomBabyControl.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/protocol/pets/BabyCareMessages.h"
#include "client/protocol/pets/SpriteMessages.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/protocol/room/RoomSyncMessages.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/scene/RoomBase.h"
#include "client/social/couples/ClientCouple.h"
#include "engine/navigation/NavMeshAgent.h"
#include "engine/scene/BoxCollider.h"
#include "tests/InGame.h"
#include "tests/client/room/activity/Actors.h"
#include "world/areas/pets/babies/Nursery.h"
#include "world/areas/social/couples/Couples.h"
#include "world/tour/harness/LoseFiles.h"
#include "world/tour/places/GroupHall.h"
#include "world/tour/places/WaitingRoom.h"

namespace {

constexpr u32 kDragon = 703, kFoxSpirit = 103, kFoxMount = 22003, kFoxDress = 58001;

// Searches the tree below the root, depth first, for an active object whose name starts with the
// given text. An inactive child hides its whole branch, so an effect that is merely switched off
// counts as not shown. The prefix lets "couple_" find both "couple_petals" and "couple_meteors".
// The root itself is not looked at.
bool SceneShows(const SceneObject& root, std::string_view name)
{
    return std::ranges::any_of(root.Children(), [&](const SceneObject* child) {
        return child->ActiveSelf() && (child->Name().starts_with(name) || SceneShows(*child, name));
    });
}

} // namespace

TEST_CASE("a couple's rings glow while they stand close, until the effect or the ring is taken off")
{
    using ClientData::ClientCouple;
    InGame game("rich");
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    // The describer fills in the info of whoever is described, so it must be in place before the
    // room is hosted. As all get pair 1, the player and the resident count as a couple.
    rooms.m_describers.push_back(
        [](World::Player&, RoomPlayerInfo& info) { info.m_nCouplePairID = info.m_nRingID = info.m_nRingEffectID = 1; });
    World::HostRoom(game, 1);
    const Room::RoomBase& scene = World::UntilInRoom(game);
    const u32 partnerId = game.Resident(0).Id();
    Room::RoomPlayer& partner = *scene.GetRoomPlayer(partnerId);
    // Puts the partner at the given distance from the player, gives the scene half a second to
    // react, and then looks for the effect. The checks below use 1.6 and 1.4, so the limit of the
    // glow must lie between them.
    const auto glowsAt = [&](float distance, std::string_view effect) {
        partner.Body().SetPosition(scene.LocalPlayer()->Body().Position() + Vec3(distance, 0, 0));
        game.Wait(0.5);
        return SceneShows(scene.RoomRoot(), effect);
    };
    CHECK_FALSE(glowsAt(1.6f, "couple_petals"));
    CHECK(glowsAt(1.4f, "couple_petals"));
    game.Picture("couple_rings");
    Messenger::Broadcast(ClientRoom::str_RingNotifyEquipEffect, 2u);
    CHECK(glowsAt(1, "couple_meteors"));
    // The new effect has to replace the old one, not join it.
    CHECK_FALSE(glowsAt(1, "couple_petals"));

    // Required, because the check for its absence below would prove nothing if the ring had never
    // shown.
    REQUIRE(game.Sees("lbl_Name/ring_sparkle"));
    Messenger::Broadcast(ClientRoom::str_UpdateEquipedRing, partnerId, 0u);
    game.Frames(1);
    CHECK_FALSE(game.Sees("lbl_Name/ring_sparkle"));
    partner.ShowTopUI(11, true); // A plate that has had a ring can show another.
    game.Frames(3);
    CHECK(game.Sees("lbl_Name/ring_dusk"));

    // The two still stand 1 apart, so only the missing effect can put the glow out. Putting effect
    // 2 on again must light it without either of them moving away first.
    Messenger::Broadcast(ClientRoom::str_UpdateEquipedRingEffect, partnerId, 0u);
    CHECK_FALSE(glowsAt(1, "couple_meteors"));
    Messenger::Broadcast(ClientRoom::str_UpdateEquipedRingEffect, partnerId, 2u);
    CHECK(glowsAt(1, "couple_meteors"));
}

TEST_CASE("two who are divorced in a room wear no ring there any more, and nothing glows between them")
{
    InGame game("rich");
    World::Player& husband = game.Resident(1);
    game.GetWorld().Get<World::Rooms>().Join(World::HostRoom(game), husband);
    const Room::RoomBase& scene = World::UntilInRoom(game);
    // The husband joins on the server, and the client learns of it later; his body can be moved
    // only once the scene has him.
    game.Until("the husband", [&] { return scene.GetRoomPlayer(husband.Id()) != nullptr; });
    // A distance of 1 is well within the glow's reach, so it can only end through the divorce.
    scene.GetRoomPlayer(husband.Id())->Body().SetPosition(scene.LocalPlayer()->Body().Position() + Vec3(1, 0, 0));
    const auto glows = [&] { return SceneShows(scene.RoomRoot(), "couple_"); };
    const auto wearsRing = [] { return InGame::Sees("lbl_Name/ring_dusk"); };
    game.Until("the glow", [&] { return glows() && wearsRing(); });
    ClientData::ClientCouple::Singleton().SendMsgApplyForDivorce();
    // The divorce goes through the server, and its answer needs time to reach the room.
    game.Wait(1);
    CHECK_FALSE(glows());
    CHECK_FALSE(wearsRing());
    CHECK(scene.GetRoomPlayer(husband.Id())->roomPlayer->m_nRingID == 0); // After a round, the plates are made anew.
}

TEST_CASE("whoever is left while her child stands in for her is herself from then on, also when the two are together again")
{
    InGame game("rich");
    World::Couples& couples = game.GetWorld().Get<World::Couples>();
    World::Player& husband = game.Resident(1);
    World::HostRoom(game);
    const Room::RoomBase& scene = World::UntilInRoom(game);
    const auto isChild = [&] { return scene.LocalPlayer()->roomPlayer->IsBabyView(); };
    const u32 child = game.GetWorld().Get<World::Nursery>().Require(game.Me()).m_babies.front().m_nID;
    // The child has to be carried before it can stand in for her, so the order of the two requests
    // matters. Both are required, as the rest has no meaning without them.
    REQUIRE(game.Me().Ask(GameMsg_C2S_BabyCarry(child, true)));
    REQUIRE(game.Me().Ask(GameMsg_C2S_ChangeBabyView(true)));
    game.Until("the child", isChild);
    couples.Part(game.Me());
    game.Until("herself", [&] { return !isChild(); });
    couples.Join(game.Me(), husband);
    // The check below would pass too early without this wait: she is herself already before the
    // couple is joined again, and only the arriving child could change that.
    game.Until("the child beside her", [&] { return scene.LocalPlayer()->roomPlayer->IsCarryBaby(); });
    CHECK_FALSE(isChild());
}

TEST_CASE("another player's spirit changes its skill behind a mask, and the player may leave meanwhile")
{
    InGame game("rich");
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    rooms.m_describers.push_back([](World::Player&, RoomPlayerInfo& info) { info.m_nSpriteTypeID = kFoxSpirit; });
    World::HostRoom(game, 1);
    const Room::RoomBase& scene = World::UntilInRoom(game);
    const NewPlayer::Player& avatar = *scene.GetRoomPlayer(game.Resident(0).Id())->player;
    // Pushes the change to the client as if the server had sent it, so the room on the server
    // keeps its own view of the resident's skill.
    const auto use = [&](eSpiritSkillType skill) {
        GameMsg_S2C_SyncSpriteStarSkill change;
        change.m_nRoleID = game.Resident(0).Id();
        change.m_nUsingStarSkill = static_cast<u8>(skill);
        game.Push(change);
    };

    use(eSpiritSkillType::SpiritMount);
    // At 0.8 seconds the mask must cover the avatar, which does not ride yet. At 2.3 seconds it
    // rides the fox and the mask is gone, so the switch itself happened out of sight.
    game.Wait(0.8);
    CHECK(SceneShows(scene.RoomRoot(), "SpiritFX_Mask_Big"));
    CHECK_FALSE(avatar.IsIn({eCharState::RideIdle}));
    game.Wait(1.5);
    CHECK(avatar.IsPuton(ItemCloth_3rdType::Vehicle, kFoxMount));
    CHECK(avatar.IsIn({eCharState::RideIdle}));
    CHECK_FALSE(SceneShows(scene.RoomRoot(), "SpiritFX_Mask_Big"));

    use(eSpiritSkillType::Zoarium);
    game.Wait(4.5);
    CHECK_FALSE(avatar.IsIn({eCharState::RideIdle}));
    // This skill changes the avatar's dress instead of its mount, so the mount from before must
    // have been given up.
    CHECK(avatar.IsPuton(ItemCloth_3rdType::All, kFoxDress));

    use(eSpiritSkillType::None);
    // The player leaves right after the change has begun. The mask must not stay behind in the
    // room, although the avatar it belonged to is gone.
    rooms.Leave(game.Resident(0));
    game.Wait(2.5);
    CHECK_FALSE(SceneShows(scene.RoomRoot(), "SpiritFX_Mask_Big"));
}

TEST_CASE("nobody vanishes for a spirit whose model is missing")
{
    InGame game("rich");
    // The files must be lost before the room is hosted, or the spirit's model could already have
    // been loaded.
    World::LoseFiles({"/model/spirit/"});
    game.GetWorld().Get<World::Rooms>().m_describers.push_back([](World::Player&, RoomPlayerInfo& info) {
        info.m_nSpriteTypeID = kDragon;
        info.m_nUsingStarSkill = static_cast<u8>(eSpiritSkillType::Avatar);
    });
    World::HostRoom(game, 1);
    game.Wait(4);
    const SceneObject& body = World::UntilInRoom(game).GetRoomPlayer(game.Resident(0).Id())->Body();
    // An avatar that had been hidden in favour of the spirit would have an inactive part here.
    CHECK(std::ranges::all_of(body.Children(), &SceneObject::ActiveSelf));
}

TEST_CASE("the own spirit's change of skill blocks input while it lasts, and a spirit of one star has none")
{
    u32 type = kFoxSpirit;
    // Empty on purpose: doctest runs the case once for each subcase, and this run keeps the fox
    // spirit as its type.
    SUBCASE("three stars") {}
    SUBCASE("one star") { type = 101; }
    InGame game("rich");
    GameMsg_S2C_Sprite_SyncSelfSprites owned;
    owned.m_vectSprites = {{"fox", type, static_cast<u8>(eSpiritState::Leading), "", 1}};
    game.Push(owned);
    World::HostRoom(game);
    // The room's buttons must be there before the change starts, since the checks below ask
    // whether they can be reached.
    game.Find("ui_room_common/Ride");

    Messenger::Broadcast(
        ClientData::ClientSpirit::Str_OnSelfUseSpiritSkill, eSpiritSkillType::None, eSpiritSkillType::SpiritMount);
    game.Wait(1.3);
    // One comparison serves both runs. With type 103 the button must be blocked at 1.3 seconds,
    // with type 101 it must be reachable, as no change takes place.
    CHECK(game.Reaches("ui_room_common/Ride") == (type != kFoxSpirit));
    game.Wait(0.6);
    // After 1.9 seconds in all, the input has to be free in either run.
    CHECK(game.Reaches("ui_room_common/Spirit"));
    CHECK(World::UntilInRoom(game).LocalPlayer()->player->IsIn({eCharState::RideIdle}) == (type == kFoxSpirit));
    // Nothing waits for this change back, so the game closes while it has only just been asked
    // for.
    Messenger::Broadcast(
        ClientData::ClientSpirit::Str_OnSelfUseSpiritSkill, eSpiritSkillType::SpiritMount, eSpiritSkillType::None);
}

TEST_CASE("clothes that are changed while a baby stands in for its parent are put on afterwards")
{
    InGame game("rich");
    World::HostRoom(game, 1);
    const u32 parentId = game.Resident(0).Id();
    Room::RoomPlayer& parent = *World::UntilInRoom(game).GetRoomPlayer(parentId);
    GameMsg_S2C_UpdateCarriedBaby carried;
    carried.m_nRoleID = parentId;
    carried.m_baby = {.m_nBabyID = 1, .m_nModelID = 1, .m_strName = "Lulu", .m_bBabyView = true};
    game.Push(carried);
    // The new name follows two frames after the baby, when the exchange has hardly begun. The
    // plate must still end up with the new name.
    game.Frames(2);
    GameMsg_S2C_UpdateRoleName renamed;
    renamed.m_nRoleID = parentId;
    renamed.m_strName = "Marigold";
    game.Push(renamed);
    game.Wait(1);
    CHECK(game.Reads("with Marigold"));
    // Writes the outfit straight into the client's room info, without the server. The refresh must
    // then leave the hidden parent's clothes alone, and the list keeps what is to be put on later.
    ClientRoom::Singleton().CurrRoomInfo().GetPlayerById(parentId)->equipIdList = {kFoxDress};
    parent.RefreshClothAndEquip();
    CHECK_FALSE(parent.player->IsPuton(ItemCloth_3rdType::All, kFoxDress));

    GameMsg_S2C_ChangeBabyViewRes view;
    view.m_nRoleID = parentId;
    view.m_bBabyView = false;
    game.Push(view);
    game.Wait(1.2);
    CHECK(parent.player->IsPuton(ItemCloth_3rdType::All, kFoxDress));
}

TEST_CASE("baby and spirit come to their owner where no walk leads to him, and not into the air")
{
    InGame game("rich");
    World::HostRoom(game, 1);
    const Room::RoomBase& room = World::UntilInRoom(game);
    const Room::RoomPlayer& self = *room.LocalPlayer();
    GiveBaby(game, self.roleId);
    // Gives the distances of the baby, at index 0, and the spirit, at index 1, from their owner.
    // Both are looked up anew at each call, so the result holds even if a companion has been
    // replaced.
    const auto distances = [&] {
        const Vec3 place = self.Body().Position();
        return std::array{glm::distance(room.BabyControl().GetRoomBabyInfo(self.roleId)->baby->gameObject->Position(), place),
            glm::distance(self.player->CurrSpirit->gameObject->Position(), place)};
    };
    // The box is 1 high and its middle lies at -0.5, so its top is level with the room's origin.
    // It stands 60 units off with a walkable surface of its own, so no path joins it to the room.
    SceneObject& island = SceneObject::Create("island", &room.RoomRoot());
    island.SetLocalPosition({60, -0.5f, 0});
    island.SetLayer(21);
    island.Add<BoxCollider>().m_size = {6, 1, 6};
    island.Add<NavMeshSurface>();
    const Vec3 home = self.Body().Position();

    // There is no ground 20 units up, so the companions must stay below, more than 10 away.
    self.Body().SetPosition(home + Vec3(0, 20, 0));
    game.Wait(2);
    CHECK(distances()[0] > 10);
    CHECK(distances()[1] > 10);
    // Half a unit above the island's middle is its top, so the owner now stands on ground where
    // the companions can join him.
    self.Body().SetPosition(island.Position() + Vec3(0, 0.5f, 0));
    game.Wait(2);
    CHECK(distances()[0] < 2);
    CHECK(distances()[1] < 2);

    SceneObject& spirit = *self.player->CurrSpirit->gameObject; // It had joined him while he was still in the air.
    // The spirit is put 6 units above its owner, who stands still. It has to come down without his
    // taking a step.
    spirit.SetPosition(self.Body().Position() + Vec3(0, 6, 0));
    game.Wait(2);
    CHECK(distances()[1] < 2);
}

TEST_CASE("whoever asks for the way again and again, as companions do, keeps to the first one")
{
    const Vec3 from(13.032f, 0, -7.524f), to(13.68f, 0, 8.892f); // On two sides of the hot spring.
    InGame game("rich");
    SceneObject& hall = World::EnterHall(game).RoomRoot();
    SceneObject& walker = SceneObject::Create("walker", &hall);
    walker.SetLocalPosition(from);
    NavMeshAgent& agent = walker.Add<NavMeshAgent>();
    agent.m_speed = 2;
    game.Frames(1);
    // The walker gets 40 searches, 10 frames apart. If a new search could choose the other way
    // round the spring, it would turn back again and again and not arrive.
    for (int search = 0; search < 40; ++search) {
        agent.SetDestination(hall.ToWorld(to));
        game.Frames(10);
    }
    CHECK(glm::distance(walker.LocalPosition(), to) < 0.5f);
}
