/*
 * Answers lookups over the activity tables: the quests of activity 45, the weekly quests with the
 * week they are open in, and the exchange goods of one type. The star avenue and exchange lists
 * are filtered through cached members and then searched for a single id. Weekly date cells become
 * seconds before they are compared with a given time.
 */
#include "client/config/progress/ActivityTables.h"

#include "client/config/TableRows.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/protocol/SharedRecords.h"

TABLE(Config_t_activity, row.BeginTime(), row.EndTime())
TABLE(Config_t_activity_7day_fight)
TABLE(Config_t_activity_7day_fight_reward)
TABLE(Config_t_activity_Activetask)
TABLE(Config_t_activity_Activeweeklytask, row.BeginTime(), row.EndTime())
TABLE(Config_t_activity_exchange)
TABLE(Config_t_activity_recharge_shopping)
TABLE(Config_t_activity_recharge_shopping1)
TABLE(Config_t_activity_Limitedtimepurchase)
TABLE(Config_t_activity_card)
TABLE(Config_t_activity_card_reward)
TABLE(Config_t_activity_redpacket)
TABLE(Config_t_activity_starlight_buylevel)
TABLE(Config_t_activity_starlight_level)
TABLE(Config_t_activity_starlight_recharge)

const Rows<Item_t_activity_Activetask>& Config_t_activity_Activetask::configDic_StarLight() const
{
    constexpr u32 kStarAvenue = 45;
    // The inner lambda needs no capture, since a constexpr number can be used there as a constant.
    return m_starAvenue.Get([this] { return RowsWhere([](const Item& quest) { return quest.f_ActivityId == kStarAvenue; }); });
}

Row<Item_t_activity_Activetask> Config_t_activity_Activetask::GetStarLightConfig(u32 taskId) const
{
    // Only the filtered list is searched, so a task of activity 44 gives an empty row even though
    // the table holds it.
    for (const Row<Item_t_activity_Activetask>& quest : configDic_StarLight())
        if (quest->f_TaskId == taskId)
            return quest;
    return {};
}

namespace {

// The cast gives the signed type of nowTime, so that IsOpen() compares like with like.
i64 Timestamp(Cell date) { return static_cast<i64>(CommonFunc::ConvertDateTimeInt(DateTime::ParseStrict(date))); }

} // namespace

i64 Item_t_activity_Activeweeklytask::BeginTime() const { return Timestamp(f_StartTime); }
i64 Item_t_activity_Activeweeklytask::EndTime() const { return Timestamp(f_EndTime); }

Item_t_activity_Activeweeklytask::OpenType Item_t_activity_Activeweeklytask::IsOpen(i64 nowTime) const
{
    // With a begin of 100 and an end of 200, 99 is Lock, 100 and 200 are UnLock and 201 is
    // Overdue. The end is tested first, so a time past it is Overdue whatever the begin says.
    if (EndTime() < nowTime)
        return OpenType::Overdue;
    return nowTime < BeginTime() ? OpenType::Lock : OpenType::UnLock;
}

Row<Item_t_activity_Activeweeklytask> Config_t_activity_Activeweeklytask::GetConfig(u32 taskId) const
{
    return FirstRow(&Item_t_activity_Activeweeklytask::f_TaskId, taskId);
}

RewardItemElem Item_t_activity_exchange::Material() const { return TableText::ParseRewardItem(f_MaterialNeed); }
// Id 7 gives UI_IdolActivity_ExchargeItem_7. The spelling is part of the stored key, so changing
// it would lose what players have ticked.
std::string Item_t_activity_exchange::PreferencesKey() const { return Format("UI_IdolActivity_ExchargeItem_{0}", f_ID); }

const Rows<Item_t_activity_exchange>& Config_t_activity_exchange::GetItemsByActivityType(u32 activityType) const
{
    const auto isOfType = [activityType](const Item_t_activity_exchange& row) { return row.f_Type == activityType; };
    // The list is kept under activityType, so the filter must depend on nothing else.
    return m_byType.Get(activityType, [&] { return RowsWhere(isOfType); });
}

Row<Item_t_activity_exchange> Config_t_activity_exchange::GetExchargeItemByID(u32 activityType, u32 id) const
{
    Row<Item_t_activity_exchange> found; // of several the last one
    for (const Row<Item_t_activity_exchange>& row : GetItemsByActivityType(activityType))
        if (row->f_ID == id)
            found = row;
    return found;
}
