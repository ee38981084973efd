/*
 * Defines the shop tables and the lookups that turn a number into a VIP level, a row, a profile
 * setting or a goods id. The lookups only read rows and change none of them. Both VIP lookups rely
 * on the rising order of the levels.
 */
#include "client/config/items/ShopTables.h"

#include "client/config/RowChecks.h"
#include "client/config/TableRows.h"
#include "client/protocol/player/PlayerFeatureMessages.h"

TABLE(Config_t_Recharge)
TABLE(Config_t_RechargeFirst)
TABLE(Config_t_qv_first_recharge)
TABLE(Config_t_vip)
TABLE(Config_t_vip_animation)
TABLE(Config_t_mall_billboard, CheckShownTime(row))
TABLE(Config_t_shop_mystic)
TABLE(Config_t_purchase_channel)
TABLE(Config_t_purchase_times)

u32 Config_t_vip::GetVipLevelByExp(u32 exp) const
{
    const Row<Item_t_vip> reached = ReachedRow(&Item_t_vip::f_GrowthValue, exp);
    return reached ? reached->f_VIP : FirstRow()->f_VIP;
}

u8 Config_t_vip_animation::GetType(Row<Item_t_vip_animation> animation)
{
    using enum EBeautifySetting;
    constexpr EBeautifySetting kSettings[] = {VIPRoomAction, VIPShowAction, VIPShowEffect};
    // f_Type is the index: 1 gives VIPShowAction, while 3 fails the test 3 < 3 and gives Max.
    return static_cast<u8>(animation->f_Type < std::size(kSettings) ? kSettings[animation->f_Type] : Max);
}

Row<Item_t_vip> Config_t_vip::UnlockLevel(Cell Item_t_vip::*list, u32 id) const
{
    // The first match is the lowest such level only because the rows rise.
    for (const Item_t_vip& level : Array) {
        const std::vector<u32> unlocked = TableText::ParseUIntArray(level.*list);
        if (std::ranges::find(unlocked, id) != unlocked.end())
            return &level;
    }
    return {};
}

u32 Config_t_purchase_channel::GetBuyItemID(u32 giveItemID) const
{
    // A goods cell that is no number gives 0 as well, but without the log line.
    if (const Row<Item_t_purchase_channel> row = FirstRow(&Item_t_purchase_channel::f_GiveItemID, giveItemID))
        return ParseOrZero<u32>(row->f_BuyItemID);
    Log::Error("t_purchase_channel.xlsx cannot found id: {0}", giveItemID);
    return 0;
}
