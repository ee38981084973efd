#pragma once
#include "client/config/ConfigTable.h"
#include "client/config/RowParts.h"

// Spirits, their city and the games in it.

enum class Sex_Type : int;

/// A spirit has a row for each of its stars.
struct Item_t_spirit {
    u32 f_SpiritID{};
    Cell f_SpiritName_old;
    Cell f_SpiritResources; // model and icon
    u8 f_SpiritQuality{}; // 0 to 5
    u32 f_SpiritStar{}; // 1 to 3
    u32 f_SpiritLevel{}; // from which it can evolve
    u32 f_Group{}; // the same for all stars of a spirit
    u32 f_NextStarID{};
    u32 f_SpiritChipID{}; // item, and how many call the spirit
    u32 f_ConsumeNum{};
    u8 f_PortabilitySkills{}; // carried it finds 0 gold, 1 experience, 2 power, 3 gifts
    u8 f_GainSkill{}; // what it adds to a round: 0 gold, 1 experience
    Cell f_SkillType; // 1 costume, 2 mount, 3 illusion, 4 avatar: 1|3
    Cell f_AvatarModel; // what its owner turns into; empty for none
    float f_AvatarModelHeight{};
    Cell f_DressUpM; // what its owner wears: slot,item|slot,item
    Cell f_DressUpF;
    u32 f_RideItemID{}; // vehicle that it is when ridden
    u32 f_MagicReduceTimes{}; // seconds that it takes off the magic circle
    u32 f_MagicCritChance{}; // in hundredths of a per cent
    Cell f_EvolvedPrice; // price: currency|amount
    u32 f_SpiritCatchID{}, f_SpiritCatchDropID{};
    float f_SpiritModeHeight{}; // of its name plate and its collider
    u16 f_EffectOfItemFrame{};
    Cell f_GainPath; // rows of t_guidance_of_growth: 3|4
    Cell f_WalkRange; // two numbers: 1,3
    Cell f_WalkRate;
    Cell f_ShootGameColliderCenter; // x,y,z
    float f_ShootGameColliderRadius{}, f_ShootGameColliderHeight{};
    u32 f_ShootHP{};

    mutable u32 frontStarID{}; // its star before this one; 0 for none. Set by the table

    std::string f_SpiritName() const { return Localise(f_SpiritName_old); }

    const std::vector<u32>& ClothArrayM() const { return DressUp(m_clothes[0], f_DressUpM); }
    const std::vector<u32>& ClothArrayF() const { return DressUp(m_clothes[1], f_DressUpF); }

    FIELDS(f_SpiritID, f_SpiritName_old, f_SpiritResources, f_SpiritQuality, f_SpiritStar, f_SpiritLevel, f_Group, f_NextStarID,
        f_SpiritChipID, f_ConsumeNum, f_PortabilitySkills, f_GainSkill, f_SkillType, f_AvatarModel, f_AvatarModelHeight,
        f_DressUpM, f_DressUpF, f_RideItemID, f_MagicReduceTimes, f_MagicCritChance, f_EvolvedPrice, f_SpiritCatchID,
        f_SpiritCatchDropID, f_SpiritModeHeight, f_EffectOfItemFrame, f_GainPath, f_WalkRange, f_WalkRate,
        f_ShootGameColliderCenter, f_ShootGameColliderRadius, f_ShootGameColliderHeight, f_ShootHP)

private:
    const std::vector<u32>& DressUp(const Cached<std::vector<u32>>& clothes, Cell cell) const;

    std::array<Cached<std::vector<u32>>, 2> m_clothes; // for boys, for girls
};
struct Config_t_spirit : ConfigTable<Config_t_spirit, &Item_t_spirit::f_SpiritID> {
    static constexpr std::string_view kName = "t_spirit";

    Config_t_spirit();

    Row<Item_t_spirit> GetConfigById(u32 spiritId) const { return GetConfig(spiritId); }

    /// All stars of a spirit, in file order.
    Rows<Item_t_spirit> GetSameGroupSpiritDataById(u32 id) const;

    /// The place among them, from 1; 0 when there is no such spirit.
    u8 GetGroupIndexById(u32 id) const;
};

/// Chances are for each minute that a spirit is carried, in ten-thousandths.
struct Item_t_spirit_level {
    u32 f_RoleLevel{};
    u32 f_RoleExp{}; // where the level starts
    u32 f_SkillCoin{}; // chance to find gold, and how much; likewise below
    u32 f_CoinNum{}, f_SkillExp{}, f_ExpNum{}, f_SkillPower{}, f_PowerNum{}, f_SkillPresent{};
    Cell f_Present; // a reward text whose first entry counts
    u32 f_ConsumeSatiety{}; // each minute
    u32 f_ConsumeTime{};
    u32 f_CoinGain{}; // added to a round's gold and experience, alike
    u32 f_ExpGain{};

    const TableText::RewardItem& PresendItem() const { return m_present.FirstOf(f_Present, "t_spirit_level", f_RoleLevel); }

    FIELDS(f_RoleLevel, f_RoleExp, f_SkillCoin, f_CoinNum, f_SkillExp, f_ExpNum, f_SkillPower, f_PowerNum, f_SkillPresent,
        f_Present, f_ConsumeSatiety, f_ConsumeTime, f_CoinGain, f_ExpGain)

private:
    RewardCell m_present;
};
struct Config_t_spirit_level : ConfigTable<Config_t_spirit_level, &Item_t_spirit_level::f_RoleLevel> {
    static constexpr std::string_view kName = "t_spirit_level";
};

/// What an egg can hold.
struct Item_t_spirit_hatch {
    u32 f_HatchID{};
    u16 f_ProduceType{}; // 0 an item, 1 a spirit
    u16 f_SpiritEgg{};
    Cell f_ProduceIDM; // reward texts whose first entry counts
    Cell f_ProduceIDF;
    u32 f_WeightValue{};

    const TableText::RewardItem& ProduceItem_M() const { return m_produce[0].FirstOf(f_ProduceIDM, "t_spirit_hatch", f_HatchID); }
    const TableText::RewardItem& ProduceItem_F() const { return m_produce[1].FirstOf(f_ProduceIDF, "t_spirit_hatch", f_HatchID); }

    FIELDS(f_HatchID, f_ProduceType, f_SpiritEgg, f_ProduceIDM, f_ProduceIDF, f_WeightValue)

private:
    std::array<RewardCell, 2> m_produce;
};
struct Config_t_spirit_hatch : ConfigTable<Config_t_spirit_hatch, &Item_t_spirit_hatch::f_HatchID> {
    static constexpr std::string_view kName = "t_spirit_hatch";
};

/// What the magic circle can give.
struct Item_t_spirit_magic {
    u32 f_MagicID{};
    u16 f_ProduceType{}; // 0 an item, 1 a spirit
    Cell f_ProduceIDM; // reward texts whose first entry counts
    Cell f_ProduceIDF;
    u32 f_WeightValue{};

    const TableText::RewardItem& ProduceItem_M() const { return m_produce[0].FirstOf(f_ProduceIDM, "t_spirit_magic", f_MagicID); }
    const TableText::RewardItem& ProduceItem_F() const { return m_produce[1].FirstOf(f_ProduceIDF, "t_spirit_magic", f_MagicID); }

    FIELDS(f_MagicID, f_ProduceType, f_ProduceIDM, f_ProduceIDF, f_WeightValue)

private:
    std::array<RewardCell, 2> m_produce;
};
struct Config_t_spirit_magic : ConfigTable<Config_t_spirit_magic, &Item_t_spirit_magic::f_MagicID> {
    static constexpr std::string_view kName = "t_spirit_magic";
};

struct Item_t_spirit_exchange {
    u32 f_ExchangeId{};
    Cell f_ExchangeItem; // what it gives: a reward text whose first entry counts
    Cell f_Name_old;
    Sex_Type f_Gender{};
    u16 f_RepeatRefresh{};
    u32 f_GoldBellPrice{}; // price
    u32 f_DiamondPrice{}; // price of unlocking it
    u32 f_RefreshWeight{};

    std::string f_Name() const { return Localise(f_Name_old); }
    FIELDS(f_ExchangeId, f_ExchangeItem, f_Name_old, Width<u32>(f_Gender), f_RepeatRefresh, f_GoldBellPrice, f_DiamondPrice,
        f_RefreshWeight)
};
struct Config_t_spirit_exchange : ConfigTable<Config_t_spirit_exchange, &Item_t_spirit_exchange::f_ExchangeId> {
    static constexpr std::string_view kName = "t_spirit_exchange";
};

/// When wild spirits come to the city.
struct Item_t_spirit_refresh {
    u32 f_Refresh{};
    Cell f_RefreshStartTime; // 20:00
    Cell f_RefreshEndTime;
    u32 f_RefreshPointNum{}, f_RegulationCoefficient{}, f_RefreshProbability{};
    Cell f_RefreshSpirit, f_SpiritWeight;
    u32 f_RefreshInterval{};
    u8 f_IsShow{}; // 1: players are told
    FIELDS(f_Refresh, f_RefreshStartTime, f_RefreshEndTime, f_RefreshPointNum, f_RegulationCoefficient, f_RefreshProbability,
        f_RefreshSpirit, f_SpiritWeight, f_RefreshInterval, f_IsShow)
};
struct Config_t_spirit_refresh : RowTable<Config_t_spirit_refresh, Item_t_spirit_refresh> {
    static constexpr std::string_view kName = "t_spirit_refresh";
};

/// How hard a spirit is to catch.
struct Item_t_spirit_catch {
    u32 f_CatchID{};
    Cell f_RandomStarWeight, f_1StarPerfectProportion, f_1StarScoreProportion, f_1StarComboProportion, f_TurntableWeight;
    u32 f_DekaronHP{};
    Cell f_BasicsDamage, f_DetermineDamage, f_ContinuityPerfectDamage;
    u32 f_CritCoefficient{}, f_CritProbability{}, f_BasicsDefense{};
    Cell f_DetermineDefense, f_ContinuityPerfectDefense, f_BasicsRecovery, f_DetermineRecovery, f_ContinuityPerfectRecovery,
        f_WitchDetermine, f_SkillWitch, f_RankingWitch;
    u32 f_AverageVelocity{};
    Cell f_VariableSpeedValue;
    Cell f_VariableSpeedTime; // the race changes its speed after: least|most
    Cell f_VariableSpeedPoint, f_CatchWitch;
    FIELDS(f_CatchID, f_RandomStarWeight, f_1StarPerfectProportion, f_1StarScoreProportion, f_1StarComboProportion,
        f_TurntableWeight, f_DekaronHP, f_BasicsDamage, f_DetermineDamage, f_ContinuityPerfectDamage, f_CritCoefficient,
        f_CritProbability, f_BasicsDefense, f_DetermineDefense, f_ContinuityPerfectDefense, f_BasicsRecovery, f_DetermineRecovery,
        f_ContinuityPerfectRecovery, f_WitchDetermine, f_SkillWitch, f_RankingWitch, f_AverageVelocity, f_VariableSpeedValue,
        f_VariableSpeedTime, f_VariableSpeedPoint, f_CatchWitch)
};
struct Config_t_spirit_catch : ConfigTable<Config_t_spirit_catch, &Item_t_spirit_catch::f_CatchID> {
    static constexpr std::string_view kName = "t_spirit_catch";
};

/// What the games for a spirit give.
struct Item_t_spirit_catch_drop {
    u32 f_CatchDropID{}, f_AngelDropM{}, f_AngelDropF{}, f_DemonDropM{}, f_DemonDropF{}, f_TestDropM{}, f_TestDropF{};
    Cell f_SportsMeetingDropM, f_SportsMeetingDropF, f_SportsRateNum;
    Cell f_SportsRatePrice; // prices of a race by its stake: 10|20|50
    Cell f_SlotMachineWeight, f_SlotMachineDropM, f_SlotMachineDropF;
    u32 f_SpecialDrop{};
    Cell f_SpecialDropStart, f_SpecialDropEnd;
    u32 f_ShootSpiritDropWinM{}, f_ShootSpiritDropWinF{}, f_ShootSpiritDropLoseM{}, f_ShootSpiritDropLoseF{};
    FIELDS(f_CatchDropID, f_AngelDropM, f_AngelDropF, f_DemonDropM, f_DemonDropF, f_TestDropM, f_TestDropF, f_SportsMeetingDropM,
        f_SportsMeetingDropF, f_SportsRateNum, f_SportsRatePrice, f_SlotMachineWeight, f_SlotMachineDropM, f_SlotMachineDropF,
        f_SpecialDrop, f_SpecialDropStart, f_SpecialDropEnd, f_ShootSpiritDropWinM, f_ShootSpiritDropWinF, f_ShootSpiritDropLoseM,
        f_ShootSpiritDropLoseF)
};
struct Config_t_spirit_catch_drop : ConfigTable<Config_t_spirit_catch_drop, &Item_t_spirit_catch_drop::f_CatchDropID> {
    static constexpr std::string_view kName = "t_spirit_catch_drop";
};
