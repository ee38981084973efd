/*
 * These cases follow what the player wears from a request through the demo world's answer to the
 * client's outfits, the avatars in a room and the server's own record. Outfits refer to stacks by
 * their single id, so the bag must hold an item before it can be worn. Some cases let the world
 * answer, while others refuse, replace or push messages to reach states that the world would not
 * produce by itself.
 */
#include <doctest/doctest.h>

#include "client/figures/costume/Discolor.h"
#include "client/protocol/items/ItemMessages.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/look/ClientClothGroups.h"
#include "client/role/look/ClientDiscolor.h"
#include "client/room/scene/RoomBase.h"
#include "tests/InGame.h"
#include "world/tour/places/WaitingRoom.h"

namespace {

using Place = ItemCloth_3rdType;

constexpr u32 kDress = 58001, kDyeableHair = 50002;

// The result is used unchecked, so the bag must hold the item when this is called.
i64 StackOf(u32 item) { return ClientItem::Singleton().GetItemByItemID(item)->SingleID(); }
// Returns the slots of the selected outfit by value; call it again after a change instead of
// keeping the result.
ClothesBySlot Worn() { return ClientClothGroups::Singleton().GetGroup(ClientClothGroups::Singleton().CurGroupID())->dicCloths(); }

} // namespace

TEST_CASE("a saved outfit gets defaults where it is bare, keeps the body, and follows the bag")
{
    InGame game("rich", [](World::Player& me) { me.Give(kDress); });
    ClientClothGroups& outfits = ClientClothGroups::Singleton();
    Lifetime life;
    int changes = 0;
    Messenger::AddListener(ClientClothGroups::Str_ChangeClothRes, life([&] { ++changes; }));
    const i64 dress = StackOf(kDress);

    // Only the slot All is given. Hair is filled with a default that the player does not own,
    // while Coat stays absent beside the dress.
    outfits.UpdateClothGroupAndSomato({{Place::All, dress}}, {{30, 77}}, true);
    game.Frames(2);
    CHECK(Worn().at(Place::All)->IsEquiped());
    CHECK_FALSE(Worn().at(Place::Hair)->IsOwn());
    CHECK_FALSE(Worn().contains(Place::Coat));
    CHECK(changes == 1);

    // This time no body numbers are passed. The request must still carry the 77 from before, and
    // saving what is already worn announces no further change.
    outfits.UpdateClothGroup(outfits.currentEquipedCloth());
    game.Frames(2);
    CHECK(game.Sent<GameMsg_C2S_Item_UpdateClothGroup>().back().m_dicPinchFace.At(30u) == 77);
    CHECK(changes == 1);

    // Only the bag is told of the new expiry, and the outfit has to show it too.
    GameMsg_S2C_Item_Update extended;
    extended.m_setUpdate = {{dress, kDress, 1, 2'000'000'000, true}};
    game.Push(extended);
    CHECK(Worn().at(Place::All)->MatureTimestamp() == 2'000'000'000);
}

TEST_CASE("selecting an outfit names its lost items, and a refusal keeps the current one")
{
    InGame game("rich", [](World::Player& me) { me.Give(kDress); });
    ClientClothGroups& outfits = ClientClothGroups::Singleton();
    Lifetime life;
    std::vector<u32> lost;
    Messenger::AddListener(
        ClientClothGroups::Str_SelectClothGroupRes, life([&](bool, const std::vector<u32>& items) { lost = items; }));
    // Outfit 1 is saved while outfit 0 stays the selected one.
    outfits.UpdateClothGroup({{Place::All, StackOf(kDress)}}, 1);
    game.Frames(2);
    // The demo world would send the outfits anew when a stack goes. A server need not, so this test plays its part.
    GameMsg_S2C_Item_Update gone;
    // The single id has to be read before the push, as the bag can no longer find the dress
    // afterwards.
    gone.m_setDelete = {StackOf(kDress)};
    game.Push(gone);

    game.RefuseNext<GameMsg_C2S_Item_SelectClothGroup>(World::kNotPossible);
    outfits.SelectClothGroup(1);
    game.Frames(2);
    CHECK(outfits.CurGroupID() == 0);

    // The answer is built by default and does not name the dress, so the client has to find the
    // lost item by comparing the outfit with its bag.
    game.Answer<GameMsg_C2S_Item_SelectClothGroup>(GameMsg_S2C_Item_SelectClothGroupRes());
    outfits.SelectClothGroup(1);
    outfits.UpDateClothGroupName("Gala", 2); // Its id must not become the selected one.
    outfits.UnlockClothGroup(3);
    game.Frames(2);
    CHECK(outfits.CurGroupID() == 1);
    CHECK(lost == std::vector{kDress});
    CHECK(outfits.GetGroup(2)->groupName == "Gala");
    CHECK(outfits.CurMaxUnLockGroupID() == 3);
    CHECK(outfits.GetGroup(3)->openVipLevel == 1);
}

TEST_CASE("wings and mounts that run out leave their wearers in a room, who land and walk")
{
    constexpr u32 kWings = 21003, kMount = 22003;
    constexpr i32 kSeconds = 8;
    InGame game("new");
    World::GameRoom& server = World::HostRoom(game, 2);
    const Room::RoomBase& room = World::UntilInRoom(game);
    // The item's time starts to run when it is given, not when the room shows it.
    const auto wear = [&](World::Player& player, u32 item) {
        player.Give(item, 1, kSeconds);
        player.Wear({item});
    };
    wear(game.Me(), kWings);
    wear(game.Resident(0), kWings);
    wear(game.Resident(1), kMount);
    // The waits of 3 and 1 seconds leave about half of the 8, so the requirements below see the
    // items in use. Waiting 8 more then passes the expiry for all three wearers.
    game.Wait(3);
    game.Touch("ui_room_common/Fly");
    game.Wait(1);
    const auto avatar = [&](const World::Player& player) -> NewPlayer::Player& {
        return *room.GetRoomPlayer(player.Id())->player;
    };
    // Without these requirements the checks after the expiry could pass for players who never flew
    // or rode.
    REQUIRE(avatar(game.Me()).IsFly());
    REQUIRE(avatar(game.Resident(0)).IsPuton(Place::Wing, kWings));
    REQUIRE(avatar(game.Resident(1)).IsPuton(Place::Vehicle, kMount));

    game.Wait(kSeconds);
    CHECK_FALSE(avatar(game.Me()).IsFly());
    CHECK_FALSE(avatar(game.Me()).IsCanFly());
    // Landing must reach the server's record too, not just the avatar on this client.
    CHECK(server.Find(game.Me().Id())->m_moveType == ERoomMoveType::ERoomMoveType_Walk);
    CHECK_FALSE(avatar(game.Resident(0)).IsPuton(Place::Wing, kWings));
    CHECK_FALSE(avatar(game.Resident(1)).IsRideVehicle());
    game.Picture("expired_wings");
}

TEST_CASE("a dye is stored for the worn stack and seen by others")
{
    InGame game("rich", [](World::Player& me) { me.Wear({kDyeableHair}); });
    Lifetime life;
    bool isDone = false;
    ClientDiscolor::Singleton().UpdateDiscolorData(
        Worn().at(Place::Hair)->SingleID(), {{0, Vec4(0.5f, 0.25f, 1, 0.7f)}}, life([&] { isDone = true; }));
    game.Frames(2);
    CHECK(isDone);
    // Rates are stored in ten-thousandths: 0.25 becomes 2500.
    CHECK(ClientDiscolor::Singleton().EquipedDiscolor(kDyeableHair)->m_mapPosColor.At(u8(0)).m_nGreen == 2500);
    CHECK(game.Me().Worn().At(kDyeableHair).m_mapPosColor.size() == 1);
}

TEST_CASE("whoever changes into another copy of a dyed dress wears the plain one")
{
    InGame game("rich", [](World::Player& me) {
        me.Give(kDress);
        me.Give(kDress);
    });
    World::HostRoom(game, 0);
    const NewPlayer::Player& avatar = *World::UntilInRoom(game).LocalPlayer()->player;
    ClientData::ItemList copies;
    ClientItem::Singleton().GetSameItemIDInBag(kDress, copies);
    // Both of the first two copies are used by index below.
    REQUIRE(copies.size() >= 2);
    ClientDiscolor::Singleton().UpdateDiscolorData(copies[0]->SingleID(), {{0, Vec4(0.9f, 0.7f, 0.6f, 0)}}, {});
    // Wears the given copy, waits until the avatar has changed, and reads the hue from the costume
    // object itself rather than from the stored data.
    const auto hueAfter = [&](const ClientItemData& copy) {
        ClientClothGroups::Singleton().UpdateClothGroup({{Place::All, copy.SingleID()}});
        game.Wait(2);
        const auto* dress = avatar.CurrentCostumeDic().At(Place::All);
        return dress->CostumeObj->Need<Modules::UI::Discolor>().GetColor(0, 0).x;
    };
    // The dyed copy must be worn first. Both copies have the same item id, so a dye looked up by
    // item or left on the costume would show as 0.9 on the second, where the plain dress has 0.5.
    CHECK(hueAfter(*copies[0]) == doctest::Approx(0.9));
    CHECK(hueAfter(*copies[1]) == doctest::Approx(0.5));
}

TEST_CASE("a stored dye number survives the way through a slider")
{
    int drifted = 0;
    // Walks through all 10,001 values. The rate is a fraction, so a way back that cut off instead
    // of rounding could turn a number into the one below it.
    for (u32 stored = 0; stored <= 10'000; ++stored)
        drifted += ClientDiscolor::ToStored(DiscolorData{stored}.ToRateValue().x) != stored;
    CHECK(drifted == 0);
}
