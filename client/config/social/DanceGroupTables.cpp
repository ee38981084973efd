/*
 * Looks up a dance group's god, its stages and level, and the places and hours of the daily rite.
 * The last god and the last prayer are found by row order, not by the highest key. Stage count,
 * stage index and percentage build on one another, and an unknown god gives 0, 0 and an empty
 * text. The rite's positions and hours are parsed once and kept, while the god's own place is
 * parsed at each call.
 */
#include "client/config/social/DanceGroupTables.h"

#include "client/config/RowChecks.h"
#include "client/config/TableRows.h"

TABLE(Config_t_god)
TABLE(Config_t_god_constant)
TABLE(Config_t_god_level)
TABLE(Config_t_god_pray)
TABLE(Config_t_god_rank_reward)
TABLE(Config_t_god_sacrifice)
TABLE(Config_t_dance_company_upgrade)
TABLE(Config_t_dance_company_tree)
TABLE(Config_t_dance_company_hot_spring)
TABLE(Config_t_dance_company_facilities)
TABLE(Config_t_dance_company_soap)
TABLE(Config_t_dance_company_jurisdiction)

namespace {

template <class Item>
Row<Item> LastOf(const std::vector<Item>& rows)
{
    // The result points into the vector, so pass the table's own Array and not a temporary copy.
    return rows.empty() ? Row<Item>() : Row<Item>(&rows.back());
}

} // namespace

Row<Item_t_god> Config_t_god::GetLastGod() const { return LastOf(Array); }

bool Config_t_god::CheckIsLastGod(u32 godId) const
{
    const Row<Item_t_god> last = GetLastGod();
    return last && last->f_GodID == godId;
}

u32 Config_t_god::GetStageCountByGodId(u32 godId) const
{
    const Row<Item_t_god> god = GetConfig(godId);
    return god ? static_cast<u32>(god->SacrificeStages().size()) : 0;
}

u32 Config_t_god::GetStageIndex(u32 godId, u32 stageId) const
{
    const Row<Item_t_god> god = GetConfig(godId);
    if (!god)
        return 0;
    const std::vector<u32>& stages = god->SacrificeStages();
    return static_cast<u32>(std::ranges::find(stages, stageId) - stages.begin());
}

std::string Config_t_god::GetBossDegree(u32 godId, u32 stageId) const
{
    const u32 count = GetStageCountByGodId(godId);
    if (count == 0)
        return {};
    // A stage that is not the god's has an index equal to count, so the cap shows it as 100%.
    const u32 number = std::min(GetStageIndex(godId, stageId) + 1, count);
    // Adding half the divisor rounds to the nearest whole: stage 2 of 3 gives (400 + 3) / 6 = 67.
    return Format("{0}%", (200 * number + count) / (2 * count)); // rounded
}

const std::vector<Vec3>& Item_t_god_constant::BlessPositions() const
{
    return m_positions.Get([this] {
        std::vector<Vec3> positions;
        TableText::Parse3DPos(f_BlessPosition2, positions);
        return positions;
    });
}

const std::array<i32, 3>& Item_t_god_constant::BlessHours() const
{
    return m_hours.Get([this] {
        return ReadOr({}, "the table t_god_constant has a bad hour: ", [this] {
            // The three times are read together, so one bad text replaces them all with zeros.
            return std::array{
                ParseTimeOfDay(f_BlessPreviewTime), ParseTimeOfDay(f_BlessStartTime), ParseTimeOfDay(f_BlessEndTime)};
        });
    });
}

i32 Config_t_god_constant::AllPosCount() const { return static_cast<i32>(Constants().BlessPositions().size()); }

Vec3 Config_t_god_constant::Get3DPosByIndex(i32 index) const
{
    // The test for negatives must come before the cast, which would turn -1 into a huge index.
    return index >= 0 && index < AllPosCount() ? Constants().BlessPositions()[static_cast<std::size_t>(index)] : Vec3(0);
}

Vec3 Config_t_god_constant::GetGodPos() const
{
    Vec3 position;
    TableText::Parse3DPos(Constants().f_BlessPosition1, position);
    return position;
}

u32 Config_t_god_constant::GetGodFunLimitTime() const
{
    const Row<Item_t_god_constant> constants = ConstantsOf(*this);
    return constants ? constants->f_LimitedTime : 0;
}

u16 Config_t_god_level::GetLevelByExp(u32 exp) const
{
    const Row<Item_t_god_level> reached = ReachedRow(&Item_t_god_level::f_GodExp, exp);
    return reached ? static_cast<u16>(reached->f_GodLevel) : u16{0};
}

Row<Item_t_god_pray> Config_t_god_pray::GetLastItem() const { return LastOf(Array); }
