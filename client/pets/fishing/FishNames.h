#pragma once
#include "client/config/items/ItemTables.h"

namespace ClientData {

std::string_view FishColor(const Item_t_item& fish); // Of its rarity, such as "FFCC00".
std::string FishName(const Item_t_item& fish); // In that colour.

} // namespace ClientData
