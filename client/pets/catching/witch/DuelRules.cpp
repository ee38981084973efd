/*
 * Turns settings into the duel's figures and computes damage, healing and the witch's moves from
 * them. Read fills the rules, and the const methods then work on the two moves they are given
 * without keeping any state of the exchange. Ratios are multiplied as 64-bit integers before the
 * division, so that little is lost to rounding. All chance goes through GetRandomIndex.
 */
#include "client/pets/catching/witch/DuelRules.h"

#include <numeric>

#include "client/config/SystemConfigTable.h"
#include "client/config/TableText.h"
#include "engine/base/Random.h"

namespace Dance {

namespace {

constexpr i64 kPercent = 100;

std::vector<i32> Setting(u32 row)
{
    const Row<Item_t_system_config> setting = Config_t_system_config::Singleton().GetConfig(row);
    return TableText::ParseIntArray(setting ? setting->f_value : "");
}

i32 SettingNumber(u32 row)
{
    const std::vector<i32> numbers = Setting(row);
    return numbers.empty() ? 0 : numbers.front();
}

// The lists start at Perfect, so the index is the distance below it. A judgement past the end of
// the list, such as a Miss in one that stops at Bad, counts as 0 percent.
i64 OfLevel(const std::vector<i32>& ratios, eNoteJudgeLevel level)
{
    const std::size_t index = static_cast<std::size_t>(eNoteJudgeLevel::Perfect) - static_cast<std::size_t>(level);
    return index < ratios.size() ? ratios[index] : 0;
}

// Runs longer than the list keep its last ratio. With {110, 120, 130} a run of 2 gives 120 and a
// run of 5 gives 130.
i64 OfRun(const std::vector<i32>& ratios, u32 perfects)
{
    return perfects == 0 || ratios.empty() ? kPercent : ratios[std::min<std::size_t>(perfects, ratios.size()) - 1];
}

} // namespace

/* static */ DuelRules DuelRules::Read()
{
    DuelRules rules;
    rules.MaxHp = std::max(1, SettingNumber(SystemSetting::kDuelHealth));
    rules.BaseATK = SettingNumber(SystemSetting::kDuelAttack);
    rules.BaseDEF = SettingNumber(SystemSetting::kDuelDefence);
    rules.BaseHPS = SettingNumber(SystemSetting::kDuelHealing);
    rules.CritRatio = SettingNumber(SystemSetting::kDuelCritical);
    // The settings rows are consecutive, so the order of the lists here must match the order of
    // the rows.
    u32 row = SystemSetting::kDuelRatios;
    for (std::vector<i32>* list : {&rules.RatioATK, &rules.RatioDEF, &rules.RatioHPS, &rules.PerfectRatioATK,
             &rules.PerfectRatioDEF, &rules.PerfectRatioHPS})
        *list = Setting(row++);
    row = SystemSetting::kDuelWeights;
    for (std::vector<i32>* list : {&rules.ListCritWeight, &rules.m_witchLevels, &rules.m_witchActions})
        *list = Setting(row++);
    return rules;
}

/* static */ i32 DuelRules::GetRandomIndex(const std::vector<i32>& weights)
{
    // Each weight takes its share off the number drawn until it falls below zero. With {20, 80} a
    // draw of 15 gives index 0, and 50 leaves 30, then -50, which gives index 1.
    i32 luck = Random::Range(0, std::accumulate(weights.begin(), weights.end(), 0));
    for (std::size_t index = 0; index < weights.size(); ++index)
        if ((luck -= weights[index]) < 0)
            return static_cast<i32>(index);
    return -1;
}

i32 DuelRules::Damage(const DuelMove& attacker, const DuelMove& defender, i32 critical) const
{
    constexpr i64 kThreeRatios = kPercent * kPercent * kPercent;
    const i64 full =
        BaseATK * OfLevel(RatioATK, attacker.level) * OfRun(PerfectRatioATK, attacker.perfects) * critical / kThreeRatios;
    const bool isDefended = defender.action == eChallengeWitchAttType::Defense && defender.level != eNoteJudgeLevel::Miss;
    // The defence figures are the share that gets through, so larger ones protect less. A full hit
    // of 90 against 50 * 80 * 100 becomes 90 * 400000 / 1000000 = 36.
    const i64 passes =
        isDefended ? BaseDEF * OfLevel(RatioDEF, defender.level) * OfRun(PerfectRatioDEF, defender.perfects) : kThreeRatios;
    return static_cast<i32>(full * passes / kThreeRatios);
}

DuelRules::Hit DuelRules::Attack(const DuelMove& attacker, const DuelMove& defender) const
{
    // Without weights the index is -1, so no hit is critical.
    const bool isCritical = GetRandomIndex(ListCritWeight) == 0;
    return {Damage(attacker, defender, isCritical ? CritRatio : static_cast<i32>(kPercent)), isCritical};
}

i32 DuelRules::Heal(const DuelMove& healer) const
{
    return static_cast<i32>(
        BaseHPS * OfLevel(RatioHPS, healer.level) * OfRun(PerfectRatioHPS, healer.perfects) / (kPercent * kPercent));
}

DuelMove DuelRules::DrawWitchMove() const
{
    // The weights run down from Perfect while the enum runs up to it, hence the difference. A
    // level of 0 is a Miss, and she then does nothing, whatever action was drawn.
    const i32 level = std::abs(GetRandomIndex(m_witchLevels) - static_cast<i32>(eNoteJudgeLevel::Perfect));
    const i32 action = std::abs(GetRandomIndex(m_witchActions));
    if (level == 0)
        return {};
    return {static_cast<eChallengeWitchAttType>(action), static_cast<eNoteJudgeLevel>(std::min(level, 4))};
}

} // namespace Dance
