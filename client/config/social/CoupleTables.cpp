/*
 * Works out from the table rows how far a couple's level has come, which outfit an item belongs
 * to, and which guests, goods or head frame apply. Level and head frame both take the row that a
 * value has reached, which relies on rows in rising order. The outfit map, the guest order and the
 * goods lists are built on first use and then kept.
 */
#include "client/config/social/CoupleTables.h"

#include "client/config/SexType.h"
#include "client/config/TableRows.h"
#include "client/protocol/SharedRecords.h"

TABLE(Config_t_lovers_level)
TABLE(Config_t_lovers_intimacy)
TABLE(Config_t_lovers_diary)
TABLE(Config_t_marry_ring)
TABLE(Config_t_marry_ring_effect)
TABLE(Config_t_marry_npc)
TABLE(Config_t_marry_tree)
TABLE(Config_t_family_exchange)
TABLE(Config_t_family_head_frame)
TABLE(Config_t_quest_cp_random)
TABLE(Config_t_quest_encounter)

LoversProgress Config_t_lovers_level::GetProgress(u32 intimacy) const
{
    const Row<Item_t_lovers_level> reached = ReachedRow(&Item_t_lovers_level::f_LoversValue, intimacy);
    if (!reached)
        return {1, intimacy, Array.empty() ? 0 : Array.front().f_LoversValue};
    // The subtraction needs a row that lies in Array itself. With levels starting at 0, 100 and
    // 300, an intimacy of 150 is at place 1, has gathered 50 and wants 300 - 100 = 200. At 350
    // next stays at 2, so the 50 gathered stand against the last step of 200.
    const auto place = static_cast<std::size_t>(reached.Get() - Array.data());
    const std::size_t next = std::min(place + 1, Array.size() - 1);
    const u32 start = next > 0 ? Array[next - 1].f_LoversValue : 0;
    return {reached->f_LoversLevel, intimacy - reached->f_LoversValue, Array[next].f_LoversValue - start};
}

const Config_t_lovers_intimacy::RowMap& Config_t_lovers_intimacy::ActivateConfig() const
{
    return m_byItem.Get([this] {
        RowMap outfits;
        for (const auto& [index, outfit] : configDic())
            for (u32 item : outfit->activateIDs())
                outfits.Set(item, outfit);
        return outfits;
    });
}

u32 Config_t_lovers_intimacy::GetLoversClothsIndex(u32 itemID) const
{
    const Row<Item_t_lovers_intimacy>* const outfit = ActivateConfig().Find(itemID);
    return outfit ? (*outfit)->f_Index : 0;
}

const Rows<Item_t_marry_npc>& Config_t_marry_npc::listConfig() const
{
    return m_sorted.Get([this] {
        Rows<Item_t_marry_npc> guests = AllRows();
        // Guests with equal indexes keep the order they had before.
        std::ranges::stable_sort(guests, {}, [](const Row<Item_t_marry_npc>& guest) { return guest->f_IndexID; });
        return guests;
    });
}

u32 Config_t_marry_tree::DropID() const
{
    constexpr u32 kUsualDrop = 25;
    // Only a table of exactly one row sets the drop; none or several give the usual one.
    return Array.size() == 1 ? Array.front().f_DropID : kUsualDrop;
}

RewardItemElem Item_t_family_exchange::ExchangeItem() const { return TableText::ParseRewardItem(f_ItemID); }
RewardItemElem Item_t_family_exchange::MaterialItem() const { return TableText::ParseRewardItem(f_MaterialItem); }

const Rows<Item_t_family_exchange>& Config_t_family_exchange::GetExchangeList(u8 sex) const
{
    const bool isBoy = sex == 0;
    return m_goods.Get(isBoy, [&] {
        // Goods of every gender but Boy share the other list, which any sex except 0 gets.
        return RowsWhere([&](const Item_t_family_exchange& goods) { return (goods.f_Gender == Sex_Type::Boy) == isBoy; });
    });
}

u32 Config_t_family_head_frame::GetFamilyHeadFrameName(u32 kinship) const
{
    const Row<Item_t_family_head_frame> earned = ReachedRow(&Item_t_family_head_frame::f_Total_Kinship, kinship);
    return earned ? earned->f_Head_Frame : 0;
}
