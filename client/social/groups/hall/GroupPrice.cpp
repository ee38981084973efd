#include "client/social/groups/hall/GroupPrice.h"

#include "client/config/items/ItemTables.h"
#include "client/role/record/Purse.h"
#include "client/role/record/VipStanding.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/Refusals.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

bool MayDoGroupActivity(eBaseBuildType activity, MallCurrencyType currency, u32 price)
{
    using enum MallCurrencyType;
    if (!Purse::CheckCurrencyEnough(currency, price)) {
        const eConsumeItemType named = currency == MallCurrencyType_Gem    ? eConsumeItemType::Gem
                                       : currency == MallCurrencyType_Pt   ? eConsumeItemType::Pt
                                       : currency == MallCurrencyType_Gold ? eConsumeItemType::Gold
                                                                           : eConsumeItemType::None;
        if (const auto item = Config_t_item::Singleton().GetConfig(static_cast<u32>(named)))
            TellText(Format(Localization::Get("DanceGroup_NoEnoughMoney"),
                         item->f_NameColor.empty() ? std::string_view() : item->f_NameColor.substr(1), item->f_Name()),
                Tell::Tip);
        return false;
    }
    const bool hasAttempt =
        std::cmp_less(GroupFacilities::Singleton().GetFacilityCountByBuildType(activity), GroupFacilities::GetMaxCount(activity));
    if (!hasAttempt)
        VipStanding::ShowTimesNotEnough();
    return hasAttempt;
}

} // namespace Modules::UI
