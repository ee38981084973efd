/*
 * Turns the text cells of the idol tables into lists, rows and items, and answers questions about
 * the shop's limits and the competition's week. Chapters lead to levels and levels to events,
 * through lists of ids parsed from cells; the results are cached in the row and handed out by
 * reference. The competition part compares a weekday and a second of the day with the stage rows,
 * and GetCompeteType tries its phases in turn with the two range tests.
 */
#include "client/idol/groups/IdolTables.h"

#include "client/config/TableRows.h"
#include "client/core/time/Spans.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/idol/groups/IdolCompeteType.h"
#include "client/protocol/idol/IdolCareerMessages.h"
#include "client/role/bag/ClientItemData.h"

/// The lists of the road go by places, so a gap in one is an error.
static std::vector<u32> RoadNumbers(Cell cell)
{
    // An empty cell is a list without entries, not a gap. 5|9|7 gives 5, 9 and 7.
    return cell.empty() ? std::vector<u32>() : PlacedNumbers(cell, "|", &ParseStrict<u32>);
}

TABLE(Config_t_idollevel)
TABLE(Config_t_idolroad_chapter, RoadNumbers(row.f_LevelID_List), row.MaleGetRewardConditionList(),
    row.FemaleGetRewardConditionList())
TABLE(Config_t_idolroad_level, row.EventIDList())
TABLE(Config_t_idolroad_event)
TABLE(Config_t_idolshop)
TABLE(Config_t_notice)
TABLE(Config_t_activity_idolroad_constant)
TABLE(Config_t_activity_idolroad_recycle)
TABLE(Config_t_teambattle_time)
TABLE(Config_t_teambattle_music)
TABLE(Config_t_teambattle_reward)
TABLE(Config_t_teambattle_debuff)

namespace {

Shared<ClientItemData> ItemOf(Cell cell)
{
    const RewardItemElem item = TableText::ParseRewardItem(cell);
    return ClientItemData::CreateItem(item.m_nItemID, item.m_nCount, item.m_nMatune);
}

} // namespace

// The order is that of the cell, not of the ids, and the first and last level below depend on it.
const Rows<Item_t_idolroad_level>& Item_t_idolroad_chapter::SortedLevelList() const
{
    return m_levels.Get([this] { return RowsOf<Config_t_idolroad_level>(RoadNumbers(f_LevelID_List)); });
}

u32 Item_t_idolroad_chapter::FirstLevelAndEvent() const
{
    return SortedLevelList().empty() ? 0 : SortedLevelList().front()->FirstEventID();
}

// Takes the third event of the last level. ClientIdol::isHaveDoneAll treats a chapter as finished
// once this event is done.
u32 Item_t_idolroad_chapter::LastLevelAndEvent() const
{
    return SortedLevelList().empty() ? 0 : SortedLevelList().back()->LastEventID();
}

const std::vector<u32>& Item_t_idolroad_chapter::MaleGetRewardConditionList() const
{
    return m_conditions[0].Get([this] { return RoadNumbers(f_EventNum_M); });
}

const std::vector<u32>& Item_t_idolroad_chapter::FemaleGetRewardConditionList() const
{
    return m_conditions[1].Get([this] { return RoadNumbers(f_EventNum_W); });
}

const std::vector<u32>& Item_t_idolroad_level::EventIDList() const
{
    return m_eventIds.Get([this] { return RoadNumbers(f_EventID_List); });
}

const Rows<Item_t_idolroad_event>& Item_t_idolroad_level::EventList() const
{
    return m_events.Get([this] { return RowsOf<Config_t_idolroad_event>(EventIDList()); });
}

// A place beyond the list gives 0, so a level with only two events has 0 as its LastEventID.
u32 Item_t_idolroad_level::EventID(std::size_t place) const { return place < EventIDList().size() ? EventIDList()[place] : 0; }

const Shared<ClientItemData>& Item_t_idolshop::RewardItemData() const
{
    return m_reward.Get([this] { return ItemOf(f_ItemID); });
}

const Shared<ClientItemData>& Item_t_idolshop::MaterialData() const
{
    return m_material.Get([this] { return ItemOf(f_MaterialItem); });
}

bool Item_t_idolshop::CantExcharge() const
{
    // A daily limit takes precedence, and the total one is then not looked at: with 3 a day and 10
    // in all, the third exchange of the day bars the next, whatever the total.
    const bool isDaily = f_Limited_Times_PerDay != 0;
    const u32 limit = isDaily ? f_Limited_Times_PerDay : f_Limited_Times;
    const Shared<IdolExchangeInfo>& made = ClientIdol::Singleton().IdolExchangeInfo;
    // A limit of 0 means no limit. While there are no counts yet, nothing is barred.
    if (limit == 0 || !made)
        return false;
    const u8* const count = (isDaily ? made->m_mapDay : made->m_mapTotal).Find(static_cast<u8>(f_ExchangeID));
    return count && *count >= limit;
}

namespace {

i64 SecondOfDay(const DateTime& date) { return static_cast<i64>(date.TimeOfDay()); }

} // namespace

const Item_t_teambattle_time& Config_t_teambattle_time::Stage(u32 stage) const
{
    if (const Row<Item_t_teambattle_time> row = GetConfig(stage))
        return *row;
    // Thrown so that callers can use the row without a check; a missing stage therefore ends the
    // range tests and GetCompeteType with an exception.
    throw std::out_of_range(Format("the table {0} has no stage {1}", kName, stage));
}

bool Config_t_teambattle_time::IsInTime(u32 stage, const DateTime& date, u32& remainSecond) const
{
    const Item_t_teambattle_time& row = Stage(stage);
    const i64 day = date.DayOfWeek(), second = SecondOfDay(date);
    remainSecond = 0;
    // Days are compared within one week from Sunday to Saturday, so a stage whose start day is
    // greater than its end day never matches.
    if (day < row.f_StartDay || day > row.f_EndDay || (day == row.f_StartDay && second < row.f_StartTime_Second) ||
        (day == row.f_EndDay && second > row.f_EndTime_Second))
        return false;
    // At 18:00 on day 1, a stage that ends at 20:00 on day 3 has two days and two hours left,
    // 180000 seconds.
    remainSecond = static_cast<u32>((row.f_EndDay - day) * kDay + row.f_EndTime_Second - second);
    return true;
}

bool Config_t_teambattle_time::IsDuringTime(u32 stageStart, u32 stageEnd, const DateTime& date, u32& remainSecond) const
{
    const Item_t_teambattle_time& before = Stage(stageStart);
    const Item_t_teambattle_time& next = Stage(stageEnd);
    const i64 day = date.DayOfWeek(), second = SecondOfDay(date);
    remainSecond = 0;
    const bool isInOneWeek = before.f_EndDay <= next.f_StartDay;
    const bool hasBegun = day >= before.f_EndDay, isOpen = day <= next.f_StartDay;
    // Within one week the day must satisfy both bounds. If the gap runs over Saturday, either is
    // enough: from day 6 to day 1, day 0 passes by isOpen alone.
    if (isInOneWeek ? !(hasBegun && isOpen) : !(hasBegun || isOpen))
        return false;
    if ((day == before.f_EndDay && second < before.f_EndTime_Second) ||
        (day == next.f_StartDay && second > next.f_StartTime_Second))
        return false;
    // Seven days are added when the next start falls in the coming week. From day 6 to day 1 that
    // is 1 - 6 + 7 = 2 days; from Sunday 12:00 to Monday 10:00 it is one day less two hours, 22
    // hours.
    const i64 days = next.f_StartDay - day + (next.f_StartDay < day ? 7 : 0);
    remainSecond = static_cast<u32>(days * kDay + next.f_StartTime_Second - second);
    return true;
}

IdolCompeteType Config_t_teambattle_time::GetCompeteType(const DateTime& date, u32& remainSecond) const
{
    struct Phase {
        u32 m_stage;
        u32 m_next; // not 0: the time between the two
        IdolCompeteType m_type;
    };
    constexpr Phase kPhases[] = {
        {1, 0, IdolCompeteType::SignUp},
        {2, 0, IdolCompeteType::Compete},
        {3, 0, IdolCompeteType::Playoff_8},
        {3, 4, IdolCompeteType::PlayoffEnd_8},
        {4, 0, IdolCompeteType::Playoff_4},
        {4, 5, IdolCompeteType::PlayoffEnd_4},
        {5, 0, IdolCompeteType::Playoff_2},
        {5, 6, IdolCompeteType::PlayoffEnd_2},
        {6, 0, IdolCompeteType::Playoff_1},
    };
    // The order settles shared seconds, as both tests include their ends: the second in which
    // stage 3 ends is still Playoff_8. A failed test sets remainSecond to 0, so the value returned
    // belongs to the phase that matched.
    for (const auto& [stage, next, type] : kPhases)
        if (next ? IsDuringTime(stage, next, date, remainSecond) : IsInTime(stage, date, remainSecond))
            return type;
    // Called only for remainSecond: the time until stage 1 opens again, or 0 if the date is not
    // between stages 6 and 1. The type is PlayoffEnd in both cases.
    IsDuringTime(6, 1, date, remainSecond);
    return IdolCompeteType::PlayoffEnd;
}
