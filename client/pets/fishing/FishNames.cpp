/*
 * Puts a fish's name between colour tags: the colour "#FFCC00" gives "[FFCC00]name[-]", and an
 * empty one gives white.
 */
#include "client/pets/fishing/FishNames.h"

#include "engine/base/Format.h"

namespace ClientData {

std::string_view FishColor(const Item_t_item& fish)
{
    // The first character is cut off unread. The view points into the row's text, so it must not
    // outlive the row.
    return fish.f_NameColor.empty() ? "FFFFFF" : std::string_view(fish.f_NameColor).substr(1);
}

std::string FishName(const Item_t_item& fish) { return Format("[{0}]{1}[-]", FishColor(fish), fish.f_Name()); }

} // namespace ClientData
