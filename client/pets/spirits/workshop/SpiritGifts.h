#pragma once
#include "client/config/pets/SpiritTables.h"
#include "client/protocol/SharedRecords.h"
#include "client/role/record/OwnSex.h"
#include "client/views/goods/GoodsItemCtrl.h"

/// What a row of t_spirit_magic or t_spirit_hatch gives to the local player. A spirit comes as its chips.
template <class Item>
RewardItemElem GiftOf(const Item& row)
{
    const TableText::RewardItem& gift = OwnSex() == Sex_Type::Boy ? row.ProduceItem_M() : row.ProduceItem_F();
    const Row<Item_t_spirit> spirit = row.f_ProduceType != 0 ? Config_t_spirit::Singleton().GetConfig(gift.ItemID) : nullptr;
    RewardItemElem item;
    item.m_nItemID = spirit ? spirit->f_SpiritChipID : gift.ItemID;
    item.m_nCount = static_cast<u32>(gift.ItemCount);
    item.m_nMatune = static_cast<i32>(gift.HoldTime);
    return item;
}

/// The same for the ids in a reply. Those that the table lacks are left out.
template <class Table>
std::vector<RewardItemElem> GiftsOf(const std::vector<u16>& ids)
{
    std::vector<RewardItemElem> gifts;
    for (const u16 id : ids)
        if (const auto row = Table::Singleton().GetConfig(id))
            gifts.push_back(GiftOf(*row));
    return gifts;
}

/// Shows what a row of t_spirit_magic gives. A spirit appears as itself.
void ShowGift(GoodsItemCtrl& icon, const Item_t_spirit_magic& row);
