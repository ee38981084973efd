#include "client/config/items/ItemTables.h"
#include "client/items/bag/ItemKinds.h"
#include "world/Area.h"
#include "world/core/Inventory.h"

namespace World {

/// Opens gift packs and decomposes items.
class BagArea : public Area {
public:
    void Start() override { Handle<GameMsg_C2S_Item_Use, GameMsg_C2S_Item_Decompose, MSG_C2S_Item_DecomposeCode>(this); }

    void OnEnter(Player& player) override
    {
        MSG_S2C_Item_SyncDecomposeCode sync;
        sync.m_strCurCode = player.State<Guard>().m_code;
        player.Send(sync);
    }

    /// TODO(items): Titles, spirits, cards and what builds up a dance group are used through this request too.
    GameMsg_S2C_Item_UseRes On(Player& player, const GameMsg_C2S_Item_Use& request)
    {
        const Row<Item_t_gift> gift =
            Table<Config_t_gift>().GetConfig(RowOf(player, request.m_nSingleID, request.m_nCount).f_ItemID);
        Require(bool(gift));
        Require(gift->f_LimitType != kFromLevel || player.Level() >= gift->f_LimitValue, kLevelTooLow);
        Require(gift->f_LimitType != kFromMoment || Now() >= gift->f_LimitValue);

        GameMsg_S2C_Item_OpenGiftRes opened;
        for (u32 i = 0; i < request.m_nCount; ++i)
            AddContents(*gift, player.Sex(), request.m_nOptional, opened.m_listItems);
        player.TakeFromStack(request.m_nSingleID, request.m_nCount);
        player.Give(opened.m_listItems);
        player.Send(opened);
        return {};
    }

    GameMsg_S2C_Item_DecomposeRes On(Player& player, const GameMsg_C2S_Item_Decompose& request)
    {
        Require(request.m_strCode == player.State<Guard>().m_code);
        std::vector<RewardItemElem> costs, yield;
        for (const auto& [stack, count] : request.m_mapItems) {
            const Item_t_item& row = RowOf(player, stack, count);
            Require(row.f_Decompose == 1 && !player.State<Inventory>().Find(stack)->m_bEquiped);
            for (u32 i = 0; i < count; ++i) {
                TableText::ParseRewardItems(row.f_DecomposeMaterial, costs);
                TableText::ParseRewardItems(row.f_DecomposeProductID, yield);
            }
        }
        player.Take(costs);
        for (const auto& [stack, count] : request.m_mapItems)
            player.TakeFromStack(stack, count);
        player.Give(yield);
        return {};
    }

    MSG_S2C_Item_DecomposeCodeRes On(Player& player, const MSG_C2S_Item_DecomposeCode& request)
    {
        Require(request.m_strOldCode == player.State<Guard>().m_code);
        MSG_S2C_Item_DecomposeCodeRes reply;
        reply.m_strNewCode = player.State<Guard>().m_code = request.m_strNewCode;
        return reply;
    }

private:
    static constexpr u16 kFromLevel = 2, kFromMoment = 6; // Values of f_LimitType.

    /// It has no FIELDS, so the code is never written to a file and ends with the world.
    struct Guard {
        Secret<std::string> m_code;
    };

    const Item_t_item& RowOf(Player& player, i64 stack, u32 count) const
    {
        const Item* item = player.State<Inventory>().Find(stack);
        Require(item && count >= 1 && item->m_nCount >= count, kNotEnoughItems);
        return *Table<Config_t_item>().GetConfig(item->m_nType);
    }

    /// A plain pack gives all that its drops list, a random one an entry of each drop, and a selectable one the chosen entry.
    void AddContents(const Item_t_gift& gift, Sex_Type sex, u8 choice, std::vector<RewardItemElem>& contents)
    {
        const auto type = static_cast<ItemGift_Type>(gift.f_Type);
        std::vector<RewardItemElem> entries;
        for (const u32 id : sex == Sex_Type::Boy ? gift.DropMaleIds() : gift.DropFemaleId()) {
            const std::vector<RewardItemElem> drop = TableText::ParseRewardItems(Table<Config_t_drop>().GetConfig(id)->f_ItemId);
            if (type == ItemGift_Type::Gift_Random && !drop.empty())
                entries.push_back(drop[Roll(static_cast<u32>(drop.size()))]);
            else
                entries.insert(entries.end(), drop.begin(), drop.end());
        }
        if (type == ItemGift_Type::Gift_Selectable) {
            Require(choice < entries.size());
            entries = {entries[choice]};
        }
        contents.insert(contents.end(), entries.begin(), entries.end());
        TableText::ParseRewardItems(sex == Sex_Type::Boy ? gift.f_RewardMaleItem : gift.f_RewardFemaleItem, contents);
    }
};
AREA(BagArea)

} // namespace World
