/*
 * Keeps a player's outfits in Inventory and the dyes in a state of its own. An outfit maps slots
 * to stack ids and has a face beside them; updating or selecting one changes the record first, and
 * WearOutfit is called afterwards to put it into effect. Dyes belong to the stack and not to the
 * outfit, so an item has the same colour in whichever outfit it appears. DescribeWorn lays them
 * over the worn items.
 */
#include "client/config/items/CostumeTables.h"
#include "client/config/items/ItemTables.h"
#include "client/protocol/items/DiscolorMessages.h"
#include "client/protocol/items/ItemMessages.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/role/look/OwnShape.h"
#include "engine/base/Letters.h"
#include "world/areas/room/model/Rooms.h"
#include "world/core/Inventory.h"

namespace World {

/// Saves, selects, names and unlocks outfits, and dyes their items.
class OutfitArea : public Area {
public:
    void Start() override
    {
        Handle<GameMsg_C2S_Item_UpdateClothGroup, GameMsg_C2S_Item_SelectClothGroup, GameMsg_C2S_Item_RenameClothGroup,
            GameMsg_C2S_Item_UnlockClothGroup, GameMsg_C2S_Item_GetDiscolorInfo, GameMsg_C2S_Item_UpdateDiscolor>(this);
    }

    /// A veteran has three named outfits; the first is the one that is worn.
    void Prepare(Player& player, Preset preset) override
    {
        if (preset != Preset::Rich)
            return;
        const bool isGirl = player.Sex() == Sex_Type::Girl;
        const std::pair<const char*, std::vector<u32>> others[] = {
            {"Gala", isGirl ? std::vector<u32>{50004, 58001, 54004, 20001} : std::vector<u32>{10004, 18001, 14004, 20001}},
            {"Street", isGirl ? std::vector<u32>{50007, 52004, 53004, 54002} : std::vector<u32>{10005, 12004, 13004, 14002}}};
        Inventory& inventory = player.State<Inventory>();
        inventory.Outfit(0).m_strGroupName = "Everyday";
        for (const auto& [name, items] : others) {
            // Each outfit is made the current one before it is named and dressed, and 0 is put
            // back after the loop. If the last unlocked outfit was 0, these two get 1 and 2.
            inventory.m_currentOutfit = ++inventory.m_lastUnlockedOutfit;
            inventory.CurrentOutfit().m_strGroupName = name;
            player.Wear(items);
        }
        inventory.m_currentOutfit = 0;
        WearOutfit(player);
    }

    void DescribeWorn(Player& player, WornItems& worn) override
    {
        // Dyes go by stack but worn items by type, and Find leads from one to the other. Dyes of
        // stacks that are gone or not worn are passed over.
        for (const auto& [stack, dye] : player.State<Dyes>().m_byStack)
            if (const Item* item = player.State<Inventory>().Find(stack);
                item && item->m_bEquiped && worn.Contains(item->m_nType))
                worn.Set(item->m_nType, dye);
    }

    GameMsg_S2C_Item_UpdateClothGroupRes On(Player& player, const GameMsg_C2S_Item_UpdateClothGroup& request)
    {
        Inventory& inventory = player.State<Inventory>();
        GameMsg_S2C_Item_UpdateClothGroupRes reply;
        // Each piece must be owned, belong in the slot it is put in and suit the player's sex. The
        // map is built up in the reply, so a refused piece leaves the saved outfit as it was.
        for (const auto& [slot, stack] : request.m_mapClothes) {
            const Item* item = inventory.Find(stack);
            Require(item, kNotEnoughItems);
            const Row<Item_t_item> row = Table<Config_t_item>().GetConfig(item->m_nType);
            Require(row && row->f_Type1 == 0 && row->f_Type2 == slot &&
                    (row->f_SexNeed == Sex_Type::Both || row->f_SexNeed == player.Sex()));
            reply.m_mapClothes.Set(slot, stack);
        }
        ClothGroupInfo& outfit = inventory.Outfit(reply.m_nGroupID = request.m_nGroupID);
        outfit.m_mapClothes = reply.m_mapClothes;
        outfit.m_dicPinchFace = reply.m_dicPinchFace = request.m_dicPinchFace;
        // The player's own face changes only if the edited outfit is the current one; otherwise
        // the new face is just stored with its outfit.
        if (request.m_nGroupID == inventory.m_currentOutfit)
            for (const auto& [detail, value] : Quovella::OwnShape::SideOf(request.m_dicPinchFace, false))
                player.Role().m_dicPinchFace.Set(detail, value);
        WearOutfit(player);
        return reply;
    }

    GameMsg_S2C_Item_SelectClothGroupRes On(Player& player, const GameMsg_C2S_Item_SelectClothGroup& request)
    {
        player.State<Inventory>().m_currentOutfit = request.m_nGroupID;
        // Has to come after the new index is set, since it is told of the player alone and not of
        // the outfit.
        WearOutfit(player);
        return {};
    }

    GameMsg_S2C_Item_RenameClothGroupRes On(Player& player, const GameMsg_C2S_Item_RenameClothGroup& request)
    {
        Require(IsSeen(request.m_strName));
        player.State<Inventory>().Outfit(request.m_nGroupID).m_strGroupName = request.m_strName;
        return {};
    }

    GameMsg_S2C_Item_UnlockClothGroupRes On(Player& player, const GameMsg_C2S_Item_UnlockClothGroup& request)
    {
        u8& lastUnlocked = player.State<Inventory>().m_lastUnlockedOutfit;
        const Row<Item_t_Transformation> offer = Table<Config_t_Transformation>().GetConfig(request.m_nGroupID);
        // Outfits are unlocked one after the other: if the last is 2, then 3 can be bought, 2 and
        // below are already done and 4 is refused.
        Require(request.m_nGroupID > lastUnlocked, kAlreadyDone);
        Require(offer && request.m_nGroupID == lastUnlocked + 1);
        player.Pay(offer->ListUnlockClothCellRate().currencyType, offer->ListUnlockClothCellRate().count);
        lastUnlocked = request.m_nGroupID;
        return {};
    }

    GameMsg_S2C_Item_GetDiscolorInfoRes On(Player& player, const GameMsg_C2S_Item_GetDiscolorInfo&)
    {
        GameMsg_S2C_Item_GetDiscolorInfoRes reply;
        reply.itemsDiscolor = player.State<Dyes>().m_byStack;
        return reply;
    }

    GameMsg_S2C_Item_UpdateDiscolorRes On(Player& player, const GameMsg_C2S_Item_UpdateDiscolor& request)
    {
        GameMsg_S2C_Item_UpdateDiscolorRes reply;
        for (const auto& [stack, dye] : request.m_mapItemDiscolor) {
            const Item* item = player.State<Inventory>().Find(stack);
            // A stack that is not found is looked up as type 0, so that no null pointer is read.
            const Row<Item_t_discolor> row = Table<Config_t_discolor>().GetConfig(item ? item->m_nType : 0);
            Require(bool(row));
            // Each stack is paid for by the cost of its own type, and a new dye replaces the one
            // before.
            player.Take(row->consumeItemId(), static_cast<u64>(row->consumeItemCount()));
            player.State<Dyes>().m_byStack.Set(stack, dye);
            reply.itemsDiscolor.Set(stack, dye);
        }
        // Called once after the loop, so that a request for many stacks shows the new look a
        // single time.
        Get<Rooms>().ShowLook(player);
        return reply;
    }

private:
    struct Dyes {
        OrderedMap<i64, ItemDiscolor> m_byStack;
        FIELDS(m_byStack)
    };
};
AREA(OutfitArea)

} // namespace World
