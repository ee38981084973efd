/*
 * Answers questions about the three abilities from the baby config tables: where each level begins
 * and what it unlocks, and what a lesson costs and yields. LevelsOf picks a table by ability and
 * has LevelsIn copy its rows, while VitalityCost and Gain share RuleOf, which reads one column of
 * the first constants row. Nothing is kept between calls.
 */
#include "client/pets/babies/study/BabyAbilities.h"

#include "client/config/pets/BabyTables.h"

namespace {

using enum EBabyAbilityType;

template <class Config, class Unlocks>
std::vector<BabyAbilityLevel> LevelsIn(const Config& table, const Unlocks& unlocks)
{
    // Rows stay in table order. An index here is not a level number, so look a level up by
    // m_level.
    std::vector<BabyAbilityLevel> levels;
    for (const auto& row : table.Array)
        levels.push_back({row.f_AbilityLevel, row.f_AbilityValue, unlocks(row)});
    return levels;
}

u32 RuleOf(EBabyAbilityType type, u32 Item_t_baby_constant::*language, u32 Item_t_baby_constant::*motion,
    u32 Item_t_baby_constant::*crafts)
{
    const Row<Item_t_baby_constant> rules = Config_t_baby_constant::Singleton().FirstRow();
    // Whatever is neither language nor motion reads the crafts column; LevelsOf logs such a type
    // instead.
    const auto rule = type == EBabyAbilityType_Language ? language : type == EBabyAbilityType_Motion ? motion : crafts;
    return rules ? (*rules).*rule : 0;
}

} // namespace

/* static */ std::vector<BabyAbilityLevel> BabyAbilities::LevelsOf(EBabyAbilityType type, Sex_Type sex)
{
    switch (type) {
    case EBabyAbilityType_Language:
        return LevelsIn(Config_t_baby_study1::Singleton(), [](const auto& row) { return row.f_UnlockDesc(); });
    case EBabyAbilityType_Motion:
        return LevelsIn(Config_t_baby_study2::Singleton(), [](const auto& row) { return row.f_UnlockDesc(); });
    case EBabyAbilityType_DIY:
        // Only crafts unlock different things for boys and girls.
        return LevelsIn(Config_t_baby_study3::Singleton(),
            [sex](const auto& row) { return sex == Sex_Type::Boy ? row.f_UnlockDesc_M() : row.f_UnlockDesc_F(); });
    default: Log::Error("Unexpected power type: {0}", type); return {};
    }
}

/* static */ u32 BabyAbilities::VitalityCost(EBabyAbilityType type)
{
    return RuleOf(type, &Item_t_baby_constant::f_VitalityCost_Language, &Item_t_baby_constant::f_VitalityCost_Motion,
        &Item_t_baby_constant::f_VitalityCost_DIY);
}

/* static */ u32 BabyAbilities::Gain(EBabyAbilityType type)
{
    return RuleOf(type, &Item_t_baby_constant::f_AddAbility_Language, &Item_t_baby_constant::f_AddAbility_Motion,
        &Item_t_baby_constant::f_AddAbility_DIY);
}
