#pragma once
#include "client/config/ConfigTable.h"
#include "client/config/ConstantsOf.h"
#include "client/config/RowParts.h"

// Dance groups: their levels, their facilities and their god.

enum class MallCurrencyType : int;

/// Base of the tables of a group's levels, which begin with 1. A level's row says where it starts.
template <class Self, auto Level, auto Start>
class GroupLevelTable : public ConfigTable<Self, Level> {
public:
    /// What it takes to get from this level to the next one; 0 at the top.
    u32 ValueToNext(u32 level) const
    {
        const u32 top = this->Array.empty() ? 0 : this->Array.back().*Level;
        const u32 from = std::max(std::min(level, top), u32{1});
        return Above(StartOf(std::min(from + 1, top)), StartOf(from));
    }

    /// What has been gathered since this level began.
    u32 ValueWithin(u32 level, u32 total) const { return Above(total, StartOf(level)); }

private:
    static u32 Above(u32 value, u32 start) { return value > start ? value - start : 0; }
    u32 StartOf(u32 level) const
    {
        const auto row = this->GetConfig(level);
        return row ? (*row).*Start : 0;
    }
};

/// Gods in the order in which a group's god evolves.
struct Item_t_god {
    u32 f_GodID{};
    Cell f_GodName; // shown unchanged
    u32 f_LevelCap{}; // highest level
    Cell f_HeadResource; // image in "ItemIcon/"
    Cell f_ModeResource;
    float f_ModeHeight{};
    Cell f_Materials; // what its evolution costs: one reward
    Cell f_SacrificeStageID; // rows of t_god_sacrifice: 1|2|3
    Cell f_SacrificeRankIndex; // rows of t_god_rank_reward
    u32 f_BlessingValue1{}; // how much blessing opens each bag, and what is in it
    Cell f_BlessingReward1;
    u32 f_BlessingValue2{};
    Cell f_BlessingReward2;
    u32 f_BlessingValue3{};
    Cell f_BlessingReward3;
    u32 f_BlessingValue4{};
    Cell f_BlessingReward4;
    u32 f_BlessingValue5{};
    Cell f_BlessingReward5;

    const std::vector<u32>& SacrificeStages() const { return m_stages.Of(f_SacrificeStageID); }

    FIELDS(f_GodID, f_GodName, f_LevelCap, f_HeadResource, f_ModeResource, f_ModeHeight, f_Materials, f_SacrificeStageID,
        f_SacrificeRankIndex, f_BlessingValue1, f_BlessingReward1, f_BlessingValue2, f_BlessingReward2, f_BlessingValue3,
        f_BlessingReward3, f_BlessingValue4, f_BlessingReward4, f_BlessingValue5, f_BlessingReward5)

private:
    IdCell m_stages;
};
struct Config_t_god : ConfigTable<Config_t_god, &Item_t_god::f_GodID> {
    static constexpr std::string_view kName = "t_god";

    Row<Item_t_god> GetLastGod() const;
    bool CheckIsLastGod(u32 godId) const;

    u32 GetStageCountByGodId(u32 godId) const;

    /// The place of a stage among the god's, from 0; their number when it is none of them.
    u32 GetStageIndex(u32 godId, u32 stageId) const;

    /// How far the stage is on the god's way: "33%". Empty for a god without stages.
    std::string GetBossDegree(u32 godId, u32 stageId) const;
};

/// The row with the key 1 counts.
struct Item_t_god_constant {
    u32 f_Index{}, f_SacrificeBasicNum{};
    u32 f_SacrificeExtraNumPrice{}; // gems
    Cell f_BlessPreviewTime; // the daily rite is announced, begins and ends: 20:00
    Cell f_BlessStartTime, f_BlessEndTime;
    u32 f_BlessingSpeed{}; // seconds between two rises of the blessing
    u32 f_BlessingBasicValue{};
    Cell f_BlessPosition1; // where the god stands: x,y,z
    Cell f_BlessPosition2; // where the others stand: x,y,z|x,y,z
    u32 f_LimitedTime{}; // seconds in the group before one may take part

    const std::vector<Vec3>& BlessPositions() const;

    /// When the rite is announced, begins and ends, in seconds of the day. It never comes if one of them cannot be read.
    const std::array<i32, 3>& BlessHours() const;

    FIELDS(f_Index, f_SacrificeBasicNum, f_SacrificeExtraNumPrice, f_BlessPreviewTime, f_BlessStartTime, f_BlessEndTime,
        f_BlessingSpeed, f_BlessingBasicValue, f_BlessPosition1, f_BlessPosition2, f_LimitedTime)

private:
    Cached<std::vector<Vec3>> m_positions;
    Cached<std::array<i32, 3>> m_hours;
};
struct Config_t_god_constant : ConfigTable<Config_t_god_constant, &Item_t_god_constant::f_Index> {
    static constexpr std::string_view kName = "t_god_constant";

    i32 AllPosCount() const;
    bool CheckPosIsRight(u8 index) const { return index < AllPosCount(); }
    Vec3 Get3DPosByIndex(i32 index) const; // zero when there is none
    Vec3 GetGodPos() const;
    u32 GetGodFunLimitTime() const;

private:
    const Item_t_god_constant& Constants() const { return *ConstantsOf(*this); }
};

/// Levels of a god in rising order, and what its blessing gives at each.
struct Item_t_god_level {
    u32 f_GodLevel{};
    u32 f_GodExp{}; // where the level starts
    Cell f_ItemRewards; // a reward text
    u32 f_BuildingValue{}, f_CultureValue{};
    u32 f_CleanValue{}; // for the hot spring
    u32 f_BlessingBagNum{};
    FIELDS(f_GodLevel, f_GodExp, f_ItemRewards, f_BuildingValue, f_CultureValue, f_CleanValue, f_BlessingBagNum)
};
struct Config_t_god_level : ConfigTable<Config_t_god_level, &Item_t_god_level::f_GodLevel> {
    static constexpr std::string_view kName = "t_god_level";

    /// The level of so much experience; 0 below the first one.
    u16 GetLevelByExp(u32 exp) const;
};

/// 1 is the prayer for gold, 2 the one for points.
struct Item_t_god_pray {
    u32 f_PrayID{};
    MallCurrencyType f_PrayType{};
    u32 f_PrayCost{}, f_DropID{};
    FIELDS(f_PrayID, Width<u32>(f_PrayType), f_PrayCost, f_DropID)
};
struct Config_t_god_pray : ConfigTable<Config_t_god_pray, &Item_t_god_pray::f_PrayID> {
    static constexpr std::string_view kName = "t_god_pray";

    Row<Item_t_god_pray> GetLastItem() const;
};

struct Item_t_god_rank_reward {
    u32 f_RankIndex{};
    u32 f_SacrificeRank{}; // last rank of those that get it
    Cell f_RankRewards; // a reward text
    FIELDS(f_RankIndex, f_SacrificeRank, f_RankRewards)
};
struct Config_t_god_rank_reward : ConfigTable<Config_t_god_rank_reward, &Item_t_god_rank_reward::f_RankIndex> {
    static constexpr std::string_view kName = "t_god_rank_reward";
};

/// Dance rounds in the god's honour.
struct Item_t_god_sacrifice {
    u32 f_StageID{};
    u32 f_Pattern{}; // dance mode
    u32 f_Difficulty{}; // 1 easy, 2 normal, 3 hard
    u32 f_StageScores{};
    Cell f_StageFinishRewards; // reward texts: for the end, and for each grade
    Cell f_EveryReward_D, f_EveryReward_C, f_EveryReward_B, f_EveryReward_A, f_EveryReward_S;
    FIELDS(f_StageID, f_Pattern, f_Difficulty, f_StageScores, f_StageFinishRewards, f_EveryReward_D, f_EveryReward_C,
        f_EveryReward_B, f_EveryReward_A, f_EveryReward_S)
};
struct Config_t_god_sacrifice : ConfigTable<Config_t_god_sacrifice, &Item_t_god_sacrifice::f_StageID> {
    static constexpr std::string_view kName = "t_god_sacrifice";
};

struct Item_t_dance_company_upgrade {
    u32 f_BaseLevel{};
    u32 f_BuildValue{}; // where the level starts
    u32 f_UpperLimit{}; // members
    u32 f_AddPosition{};
    FIELDS(f_BaseLevel, f_BuildValue, f_UpperLimit, f_AddPosition)
};
struct Config_t_dance_company_upgrade
    : GroupLevelTable<Config_t_dance_company_upgrade, &Item_t_dance_company_upgrade::f_BaseLevel,
          &Item_t_dance_company_upgrade::f_BuildValue> {
    static constexpr std::string_view kName = "t_dance_company_upgrade";

    i32 MaxBaseLavel() const { return Array.empty() ? 0 : static_cast<i32>(Array.back().f_BaseLevel); }
};

struct Item_t_dance_company_tree {
    u32 f_TreeLevel{};
    u32 f_CultureValue{}; // where the level starts
    Cell f_DivinationItem; // its price: a reward text whose first entry counts
    u32 f_DivinationDropM{}; // what divination gives: rows of t_drop
    u32 f_DivinationDropF{};

    const TableText::RewardItem& DivinationItem() const
    {
        return m_price.FirstOf(f_DivinationItem, "t_dance_company_tree", f_TreeLevel);
    }

    FIELDS(f_TreeLevel, f_CultureValue, f_DivinationItem, f_DivinationDropM, f_DivinationDropF)

private:
    RewardCell m_price;
};
struct Config_t_dance_company_tree : GroupLevelTable<Config_t_dance_company_tree, &Item_t_dance_company_tree::f_TreeLevel,
                                         &Item_t_dance_company_tree::f_CultureValue> {
    static constexpr std::string_view kName = "t_dance_company_tree";
};

struct Item_t_dance_company_hot_spring {
    u32 f_HotSpringLevel{};
    u32 f_CleanValue{}; // where the level starts
    u32 f_HotSpringExp{}; // experience for each minute in it
    FIELDS(f_HotSpringLevel, f_CleanValue, f_HotSpringExp)
};
struct Config_t_dance_company_hot_spring
    : GroupLevelTable<Config_t_dance_company_hot_spring, &Item_t_dance_company_hot_spring::f_HotSpringLevel,
          &Item_t_dance_company_hot_spring::f_CleanValue> {
    static constexpr std::string_view kName = "t_dance_company_hot_spring";
};

/// Ways to give to the base, the hot spring and the tree: the price, what it adds and a reward text.
struct Item_t_dance_company_facilities {
    u32 f_Files{}, f_BuildingNum{};
    MallCurrencyType f_BuildingCurrency{};
    u32 f_BuildingValue{};
    Cell f_BuildingReward;
    u32 f_CleanNum{};
    MallCurrencyType f_CleanCurrency{};
    u32 f_BubbleValue{};
    Cell f_CleanReward;
    u32 f_CultureNum{};
    MallCurrencyType f_CultureCurrency{};
    u32 f_CultureValue{};
    Cell f_CultureReward;
    FIELDS(f_Files, f_BuildingNum, Width<u16>(f_BuildingCurrency), f_BuildingValue, f_BuildingReward, f_CleanNum,
        Width<u16>(f_CleanCurrency), f_BubbleValue, f_CleanReward, f_CultureNum, Width<u16>(f_CultureCurrency), f_CultureValue,
        f_CultureReward)
};
struct Config_t_dance_company_facilities
    : ConfigTable<Config_t_dance_company_facilities, &Item_t_dance_company_facilities::f_Files> {
    static constexpr std::string_view kName = "t_dance_company_facilities";
};

/// Soaps that are thrown in the hot spring.
struct Item_t_dance_company_soap {
    u32 f_Files{};
    Cell f_SoapName_old;
    u32 f_SoapNum{}; // price
    MallCurrencyType f_SoapCurrency{};
    Cell f_SoapReward; // a reward text
    u32 f_SoapDropID{};

    std::string f_SoapName() const { return Localise(f_SoapName_old); }
    FIELDS(f_Files, f_SoapName_old, f_SoapNum, Width<u16>(f_SoapCurrency), f_SoapReward, f_SoapDropID)
};
struct Config_t_dance_company_soap : ConfigTable<Config_t_dance_company_soap, &Item_t_dance_company_soap::f_Files> {
    static constexpr std::string_view kName = "t_dance_company_soap";
};

/// The titles that every group has; 1 is the leader's.
struct Item_t_dance_company_jurisdiction {
    u32 f_PositionType{};
    Cell f_PositionName_old;
    u32 f_PositionLevel{};
    u32 f_PositionIcon{}; // the sprite "Icon/title_icon_" and this
    // Rights between bars: 0 edit titles, 1 give them, 2 group mail, 3 remove members, 4 answer applications, 5 rename,
    // 6 write the notice
    Cell f_PositionJurisdiction;

    std::string f_PositionName() const { return Localise(f_PositionName_old); }
    FIELDS(f_PositionType, f_PositionName_old, f_PositionLevel, f_PositionIcon, f_PositionJurisdiction)
};
struct Config_t_dance_company_jurisdiction
    : ConfigTable<Config_t_dance_company_jurisdiction, &Item_t_dance_company_jurisdiction::f_PositionType> {
    static constexpr std::string_view kName = "t_dance_company_jurisdiction";
};
