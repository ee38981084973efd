/*
 * Picks what a share says and links to by the phone's system and the chosen network.
 */
#include "client/config/social/ChatTables.h"

#include "client/config/TableRows.h"

TABLE(Config_t_symbol)
TABLE(Config_t_facebook)
TABLE(Config_t_share)

Row<Item_t_share> Config_t_share::GetConfig(eMobilePlatform mobilePlat, eSharePlatform sharePlat) const
{
    if (mobilePlat != eMobilePlatform::Android && mobilePlat != eMobilePlatform::iOS)
        return {};
    const Rows<Item_t_share> rows = RowsWhere([&](const Item_t_share& row) {
        return row.f_mobile_platform == static_cast<u8>(mobilePlat) && row.f_share_platform == static_cast<u8>(sharePlat);
    });
    // No match gives an empty row, so callers must test it before use.
    return rows.empty() ? Row<Item_t_share>() : rows.back();
}
