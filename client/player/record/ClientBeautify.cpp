/*
 * Picks the card parts of one type by filtering the beautify card table on f_Type at each call.
 */
#include "client/player/record/ClientBeautify.h"

#include "client/config/player/ProfileTables.h"

namespace ClientData {

CLIENT_DATA(ClientBeautify)

ClientBeautify::Cards ClientBeautify::OfType(u32 type)
{
    return Config_t_beautify_card::Singleton().RowsWhere(
        [type](const Item_t_beautify_card& card) { return card.f_Type == type; });
}

} // namespace ClientData
