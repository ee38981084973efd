#pragma once
#include "client/protocol/pets/SpriteMessages.h"
#include "client/protocol/room/RoomSyncMessages.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/bag/ClientItemData.h"
#include "client/role/look/ClientClothGroups.h"
#include "client/room/scene/RoomBase.h"
#include "tests/InGame.h"
#include "world/areas/pets/spirits/Spirits.h"
#include "world/areas/room/model/Rooms.h"

// Who takes part in the tests of what avatars do, and with what.

inline constexpr u32 kWings = 21001, kScooter = 22001;
inline constexpr u32 kCarry = 3, kSharedMount = 6, kSoloDance = 15; // Cards.

/// Puts an item on, or off, and waits until the avatar has followed.
inline void Wear(InGame& game, u32 item, bool isOn)
{
    const Shared<ClientItemData> stack = ClientItem::Singleton().GetItemByItemID(item);
    ClientClothGroups& outfits = ClientClothGroups::Singleton();
    outfits.UpdateClothGroup(outfits.GetChangedClothGroupData(isOn ? stack->SingleID() : 0, stack->GetClothPos()));
    game.Wait(1);
}

/// Gives the player a scooter and puts it on her. Where mounts are allowed, she rides then.
inline void GiveScooter(InGame& game)
{
    game.Me().Give(kScooter, 1);
    game.Frames(3);
    Wear(game, kScooter, true);
}

/// Brings a spirit that lends its skills.
inline void LeadSpirit(InGame& game, u32 type)
{
    GameMsg_C2S_Sprite_ChangeCarried carry;
    carry.m_strReplaceID = game.GetWorld().Get<World::Spirits>().Add(game.Me(), type).m_strID;
    game.Me().Ask(carry);
    game.Wait(1);
}

inline void GiveBaby(InGame& game, u32 carrier, u8 model = 1, std::vector<u32> clothes = {})
{
    GameMsg_S2C_UpdateCarriedBaby carried;
    carried.m_nRoleID = carrier;
    carried.m_baby = {.m_nBabyID = 1, .m_nModelID = model, .m_strName = "Lulu"};
    carried.m_baby.m_listCothType = std::move(clothes);
    game.Push(carried);
    game.Wait(1.5);
}

/// Brings a resident into the player's room.
inline Room::RoomPlayer& Guest(InGame& game, const Room::RoomBase& room)
{
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    World::Player& guest = game.Resident(0);
    rooms.Leave(guest);
    game.Frames(3); // He may have been here already.
    rooms.Join(*rooms.Of(game.Me()), guest);
    game.Until("the guest", [&] { return room.GetRoomPlayer(guest.Id()); });
    return *room.GetRoomPlayer(guest.Id());
}
