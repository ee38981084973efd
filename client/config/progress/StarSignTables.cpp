/*
 * Sets up the star sign tables, turns the judge window cells of a boss skill into cached lists of
 * floats, and finds the clothes that belong to a sign.
 */
#include "client/config/progress/StarSignTables.h"

#include "client/config/TableRows.h"
#include "client/config/TableText.h"

TABLE(Config_t_star_sign)
TABLE(Config_t_light_star)
TABLE(Config_t_star_sign_boss)
TABLE(Config_t_star_sign_skill, row.KuShouJudgeRangeBB(), row.KuShouJudgeRangeAu(), row.KuShouJudgeRangeDynamic())
TABLE(Config_t_star_synthetise)

namespace {

// Each getter below must keep its own pair of cache slot and cell, since a slot holds one list and
// is not told which cell filled it. The cell 0.05|0.1 gives the list 0.05, 0.1.
const std::vector<float>& Ranges(const Cached<std::vector<float>>& cached, Cell cell)
{
    return cached.Get([cell] { return ReadNumbers<float>(cell, "|", &ParseStrict<float>); });
}

} // namespace

const std::vector<float>& Item_t_star_sign_skill::KuShouJudgeRangeBB() const
{
    return Ranges(m_judgeRanges[0], f_LaymanDetermineIntervalBB);
}
const std::vector<float>& Item_t_star_sign_skill::KuShouJudgeRangeAu() const
{
    return Ranges(m_judgeRanges[1], f_LaymanDetermineIntervalAU);
}
const std::vector<float>& Item_t_star_sign_skill::KuShouJudgeRangeDynamic() const
{
    return Ranges(m_judgeRanges[2], f_LaymanDetermineIntervalDY);
}

Rows<Item_t_star_synthetise> Config_t_star_synthetise::GetByStarSign(i32 starSignId) const
{
    // The column is unsigned and the argument signed; cmp_equal compares their values, so -1
    // matches no row instead of turning into 4294967295.
    return RowsWhere([&](const Item_t_star_synthetise& row) { return std::cmp_equal(row.f_StarTypeID, starSignId); });
}
