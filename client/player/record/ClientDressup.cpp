/*
 * Builds the list of themes and backgrounds to choose from, joining each dress-up row with its
 * item row and with whether the player owns it.
 */
#include "client/player/record/ClientDressup.h"

#include "client/config/items/ItemTables.h"
#include "client/config/player/ProfileTables.h"
#include "client/player/record/ClientPlayer.h"

namespace ClientData {

CLIENT_DATA(ClientDressup)

ClientDressupData ClientDressupData::CreateDressup(u32 itemId, DataType dataType)
{
    // A default counts as owned and skips the table lookups.
    if (itemId == 0)
        return {.m_Have = true, .m_DataType = dataType};
    return {Config_t_Dressup::Singleton().GetConfig(itemId), Config_t_item::Singleton().GetConfig(itemId),
        ClientPlayer::IsHaveDressedUp(itemId), dataType, itemId};
}

std::vector<ClientDressupData> ClientDressup::GetDressUpGoods()
{
    using enum ClientDressupData::DataType;
    Rows<Item_t_Dressup> rows = Config_t_Dressup::Singleton().GetAllDressUp();
    // False sorts before true, so owned goods come first, ordered by f_FirstOrder within each
    // group. An owned row with order 7 precedes an unowned one with order 2.
    std::ranges::stable_sort(rows, {},
        [](Row<Item_t_Dressup> row) { return std::pair(!ClientPlayer::IsHaveDressedUp(row->f_ItemID), row->f_FirstOrder); });

    std::vector<ClientDressupData> goods = {
        ClientDressupData::CreateDressup(0, DefaultBg), ClientDressupData::CreateDressup(0, DefaultTheme)};
    for (const Row<Item_t_Dressup> row : rows)
        goods.push_back(ClientDressupData::CreateDressup(row->f_ItemID, row->f_Type == 1 ? Theme : row->f_Type == 2 ? Bg : Max));
    return goods;
}

} // namespace ClientData
