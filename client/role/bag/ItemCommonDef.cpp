/*
 * Answers questions about items known by id, and turns a list of guidance ids into readable text.
 */
#include "client/role/bag/ItemCommonDef.h"

#include "client/config/SexType.h"
#include "client/config/items/ItemTables.h"
#include "client/config/player/LevelTables.h"
#include "engine/base/Text.h"
#include "engine/ui/Localization.h"

namespace ClientData {

std::string_view ItemCommonDef::GetPlayerFrameName(u32 frameID)
{
    const Row<Item_t_item> item = Config_t_item::Singleton().GetConfig(frameID);
    return item ? item->f_IconName : DefaultPlayerFrame;
}

bool ItemCommonDef::CheckIsRenyu(const std::vector<u32>& itemIDs, Sex_Type sex)
{
    // Each piece of the list must be present; order and extra items do not matter. Any sex other
    // than Boy is checked against the girl's list.
    return std::ranges::all_of(sex == Sex_Type::Boy ? RenYuItemIDsBoy : RenYuItemIDsGirl,
        [&](u32 piece) { return std::ranges::count(itemIDs, piece) != 0; });
}

std::string ItemCommonDef::GetItemGainPathString(std::string_view gainPath)
{
    std::vector<std::string> ways;
    for (const std::string_view piece : Split(gainPath, "|", Empty::Drop))
        if (const std::optional<u32> id = Parse<u32>(piece))
            if (const Row<Item_t_guidance_of_growth> way = Config_t_guidance_of_growth::Singleton().GetConfig(*id))
                ways.push_back(way->f_FunctionDescribe());
    return Join(ways, Localization::Language() == "Chinese" ? "、" : ", ");
}

} // namespace ClientData
