#pragma once
#include "client/config/ConfigTable.h"
#include "client/config/RowParts.h"
#include "client/core/time/DateTime.h"

// Idols: levels, the road, the shop, notices and the weekly competition.

enum class IdolCompeteType : int;
enum class Sex_Type : int;
struct Item_t_idolroad_event;
struct Item_t_idolroad_level;

namespace ClientData {
class ClientItemData;
}

struct Item_t_idollevel {
    u32 f_IdolLevel{}, f_IdolExp{};
    u32 f_Attribute_Musicality{}; // at this level
    u32 f_Attribute_Rhythm{}, f_Attribute_Skill{}, f_Attribute_Body{};
    u32 f_AddedAttribute_Musicality{}; // gained with this level
    u32 f_AddedAttribute_Rhythm{}, f_AddedAttribute_Skill{}, f_AddedAttribute_Body{}, f_IdolEnergy_BuyCount{};
    Cell f_IdolEnergy_BuyPrice; // a reward text; its first entry is the price

    const TableText::RewardItem& EnergyPrice() const
    {
        return m_price.FirstOf(f_IdolEnergy_BuyPrice, "t_idollevel", f_IdolLevel);
    }

    FIELDS(f_IdolLevel, f_IdolExp, f_Attribute_Musicality, f_Attribute_Rhythm, f_Attribute_Skill, f_Attribute_Body,
        f_AddedAttribute_Musicality, f_AddedAttribute_Rhythm, f_AddedAttribute_Skill, f_AddedAttribute_Body,
        f_IdolEnergy_BuyCount, f_IdolEnergy_BuyPrice)

private:
    RewardCell m_price;
};
struct Config_t_idollevel : ConfigTable<Config_t_idollevel, &Item_t_idollevel::f_IdolLevel, KeyHolder::FirstRow> {
    static constexpr std::string_view kName = "t_idollevel";
};

struct Item_t_idolroad_chapter {
    u32 f_ChapterID{};
    Cell f_ChapterName_old, f_Chapter_Res;
    Cell f_LevelID_List; // rows of t_idolroad_level in play order: 5|9|7
    Cell f_EventNum_M; // events to finish for each reward; M boys, W girls
    Cell f_Rewards_M;
    Cell f_Costs_M; // what the rewards cost
    Cell f_EventNum_W, f_Rewards_W, f_Costs_W;

    std::string f_ChapterName() const { return Localise(f_ChapterName_old); }

    const Rows<Item_t_idolroad_level>& SortedLevelList() const;
    u32 FirstLevelAndEvent() const; // an event's id; 0 without levels
    u32 LastLevelAndEvent() const;

    const std::vector<u32>& MaleGetRewardConditionList() const;
    const std::vector<u32>& FemaleGetRewardConditionList() const;
    const Rewards& MaleRewardList() const { return m_rewards[0].Of(f_Rewards_M); }
    const Rewards& FemaleRewardList() const { return m_rewards[1].Of(f_Rewards_W); }
    const Rewards& MaleExchangeComsumeList() const { return m_costs[0].Of(f_Costs_M); }
    const Rewards& FemaleExchangeComsumeList() const { return m_costs[1].Of(f_Costs_W); }

    FIELDS(f_ChapterID, f_ChapterName_old, f_Chapter_Res, f_LevelID_List, f_EventNum_M, f_Rewards_M, f_Costs_M, f_EventNum_W,
        f_Rewards_W, f_Costs_W)

private:
    Cached<Rows<Item_t_idolroad_level>> m_levels;
    std::array<Cached<std::vector<u32>>, 2> m_conditions; // for boys, for girls
    std::array<RewardCell, 2> m_rewards;
    std::array<RewardCell, 2> m_costs;
};
struct Config_t_idolroad_chapter : ConfigTable<Config_t_idolroad_chapter, &Item_t_idolroad_chapter::f_ChapterID> {
    static constexpr std::string_view kName = "t_idolroad_chapter";

    const RowMap& ConfigDict() const { return configDic(); }
    Row<Item_t_idolroad_chapter> GetConfigById(u32 id) const { return GetConfig(id); }
};

struct Item_t_idolroad_level {
    u32 f_LevelID{};
    Cell f_LevelName_old, f_Level_Res;
    Cell f_EventID_List; // three rows of t_idolroad_event: 1|2|3

    std::string f_LevelName() const { return Localise(f_LevelName_old); }

    const std::vector<u32>& EventIDList() const;
    const Rows<Item_t_idolroad_event>& EventList() const;
    u32 FirstEventID() const { return EventID(0); } // 0 when it is missing
    u32 LastEventID() const { return EventID(2); }

    FIELDS(f_LevelID, f_LevelName_old, f_Level_Res, f_EventID_List)

private:
    u32 EventID(std::size_t place) const;

    Cached<std::vector<u32>> m_eventIds;
    Cached<Rows<Item_t_idolroad_event>> m_events;
};
struct Config_t_idolroad_level : ConfigTable<Config_t_idolroad_level, &Item_t_idolroad_level::f_LevelID> {
    static constexpr std::string_view kName = "t_idolroad_level";

    const RowMap& ConfigDict() const { return configDic(); }
    Row<Item_t_idolroad_level> GetItemById(u32 id) const { return GetConfig(id); }
};

struct Item_t_idolroad_event {
    u32 f_EventID{};
    u32 f_Event_Type{}; // 0 danced, 1 takes its time and can be sped up
    Cell f_Event_Name_old, f_Event_Desc_old;
    u32 f_PeopleNum{}; // what it asks for: idols, their average level, a score
    u32 f_IdolLevel_Ave{}, f_Scores{};
    u32 f_Hours{}; // how long it takes
    u32 f_MusicID{};
    u32 f_Difficulty{}; // level of the song
    u32 f_Pattern{}; // dance mode
    Cell f_Rewards_First, f_Rewards;
    u32 f_SpecialDrop{}; // row of t_drop, while the festival of t_activity is open; the dates below decide nothing
    Cell f_SpecialDropStart, f_SpecialDropEnd, f_EventRes;

    std::string f_Event_Name() const { return Localise(f_Event_Name_old); }
    std::string f_Event_Desc() const { return Localise(f_Event_Desc_old); }

    const Rewards& RewardList() const { return m_rewards.Of(f_Rewards); }
    const Rewards& FirstRewardList() const { return m_firstRewards.Of(f_Rewards_First); }
    DateTime OpenTime() const { return DateTime::ParseStrict(f_SpecialDropStart); }
    DateTime EndTime() const { return DateTime::ParseStrict(f_SpecialDropEnd); }

    FIELDS(f_EventID, f_Event_Type, f_Event_Name_old, f_Event_Desc_old, f_PeopleNum, f_IdolLevel_Ave, f_Scores, f_Hours,
        f_MusicID, f_Difficulty, f_Pattern, f_Rewards_First, f_Rewards, f_SpecialDrop, f_SpecialDropStart, f_SpecialDropEnd,
        f_EventRes)

private:
    RewardCell m_rewards;
    RewardCell m_firstRewards;
};
struct Config_t_idolroad_event : ConfigTable<Config_t_idolroad_event, &Item_t_idolroad_event::f_EventID> {
    static constexpr std::string_view kName = "t_idolroad_event";

    const RowMap& ConfigDict() const { return configDic(); }
    Row<Item_t_idolroad_event> GetItemById(u32 id) const { return GetConfig(id); }
};

struct Item_t_idolshop {
    u32 f_ExchangeID{};
    Cell f_ItemID; // what it gives: one reward
    Cell f_ItemName; // shown as it stands
    Cell f_MaterialItem; // what it costs: one reward
    Sex_Type f_Gender{};
    u32 f_RepeatBrushing{};
    u32 f_Limited_Times_PerDay{}; // 0 for none; then the limit for ever holds
    u32 f_Limited_Times{};

    const Shared<ClientItemData>& RewardItemData() const;
    const Shared<ClientItemData>& MaterialData() const;
    bool CantExcharge() const; // the player has made it as often as allowed

    u32 HasBuyCount{}; // for scripts; it stays 0, and IdolExchangeInfo has the counts

    FIELDS(f_ExchangeID, f_ItemID, f_ItemName, f_MaterialItem, Width<u16>(f_Gender), f_RepeatBrushing, f_Limited_Times_PerDay,
        f_Limited_Times)

private:
    Cached<Shared<ClientItemData>> m_reward;
    Cached<Shared<ClientItemData>> m_material;
};
struct Config_t_idolshop : ConfigTable<Config_t_idolshop, &Item_t_idolshop::f_ExchangeID> {
    static constexpr std::string_view kName = "t_idolshop";
};

struct Item_t_notice {
    u32 f_NoticeId{};
    Cell f_NoticeName_old, f_NoticeText_old;
    u32 f_PeopleNum{}; // idols wanted
    u32 f_MusicID{};
    u32 f_Difficulty{}; // level of the song
    u32 f_Pattern{}; // dance mode
    u32 f_Grade{}; // grade to reach, S to D
    u32 f_NoticeLevel{};
    Cell f_MaleReward, f_FemaleReward;
    u32 f_RandomRule{};

    std::string f_NoticeName() const { return Localise(f_NoticeName_old); }
    std::string f_NoticeText() const { return Localise(f_NoticeText_old); }
    FIELDS(f_NoticeId, f_NoticeName_old, f_NoticeText_old, f_PeopleNum, f_MusicID, f_Difficulty, f_Pattern, f_Grade,
        f_NoticeLevel, f_MaleReward, f_FemaleReward, f_RandomRule)
};
struct Config_t_notice : ConfigTable<Config_t_notice, &Item_t_notice::f_NoticeId> {
    static constexpr std::string_view kName = "t_notice";
};

struct Item_t_activity_idolroad_constant {
    u32 f_Index{};
    Cell f_Activity_Drop_Limit, f_Recovery_Reward_Limit, f_Activity_Name_old, f_Activity_Icon;
    u32 f_Energy_Default_Num{};
    u32 f_Energy_Per_Cost{}; // spent by each play

    std::string f_Activity_Name() const { return Localise(f_Activity_Name_old); }
    FIELDS(f_Index, f_Activity_Drop_Limit, f_Recovery_Reward_Limit, f_Activity_Name_old, f_Activity_Icon, f_Energy_Default_Num,
        f_Energy_Per_Cost)
};
struct Config_t_activity_idolroad_constant : RowTable<Config_t_activity_idolroad_constant, Item_t_activity_idolroad_constant> {
    static constexpr std::string_view kName = "t_activity_idolroad_constant";
};

/// What can be handed in, and what one piece gives.
struct Item_t_activity_idolroad_recycle {
    u32 f_ItemID{};
    Cell f_Recovery_Reward; // one reward
    FIELDS(f_ItemID, f_Recovery_Reward)
};
struct Config_t_activity_idolroad_recycle : RowTable<Config_t_activity_idolroad_recycle, Item_t_activity_idolroad_recycle> {
    static constexpr std::string_view kName = "t_activity_idolroad_recycle";
};

/// The week of the competition. Days count from 0, Sunday, to 6.
struct Item_t_teambattle_time {
    u32 f_Index{};
    u32 f_Stage{}; // 1 to 6
    u32 f_StartDay{};
    Cell f_StartTime; // as players see it; the next column has it in seconds
    u32 f_StartTime_Second{}, f_EndDay{};
    Cell f_EndTime;
    u32 f_EndTime_Second{};
    FIELDS(f_Index, f_Stage, f_StartDay, f_StartTime, f_StartTime_Second, f_EndDay, f_EndTime, f_EndTime_Second)
};
struct Config_t_teambattle_time : ConfigTable<Config_t_teambattle_time, &Item_t_teambattle_time::f_Stage, KeyHolder::FirstRow> {
    static constexpr std::string_view kName = "t_teambattle_time";

    /// Whether the date lies in the stage, its ends included, and how long the stage lasts from then on.
    bool IsInTime(u32 stage, const DateTime& date, u32& remainSecond) const;

    /// Whether it lies between two stages, and how long it is to the second one.
    bool IsDuringTime(u32 stageStart, u32 stageEnd, const DateTime& date, u32& remainSecond) const;

    IdolCompeteType GetCompeteType(const DateTime& date, u32& remainSecond) const;

private:
    const Item_t_teambattle_time& Stage(u32 stage) const; // an error when there is none
};

struct Item_t_teambattle_music {
    u32 f_MusicID{};
    Cell f_Pattern, f_Difficulty;
    u32 f_DefaultPattern{}, f_DefaultDifficulty{}, f_BattleStage{}, f_BPM{};
    Cell f_PatternWeight;
    FIELDS(f_MusicID, f_Pattern, f_Difficulty, f_DefaultPattern, f_DefaultDifficulty, f_BattleStage, f_BPM, f_PatternWeight)
};
struct Config_t_teambattle_music : ConfigTable<Config_t_teambattle_music, &Item_t_teambattle_music::f_MusicID> {
    static constexpr std::string_view kName = "t_teambattle_music";
};

struct Item_t_teambattle_reward {
    u32 f_RewardID{};
    u32 f_BattleType{}; // 1 competition, 2 playoffs
    Cell f_Ranking; // a place, or the first and the last of several: 4|8
    Cell f_Reward; // 1,101,2|2,5: the first number is the kind of reward
    FIELDS(f_RewardID, f_BattleType, f_Ranking, f_Reward)
};
struct Config_t_teambattle_reward : RowTable<Config_t_teambattle_reward, Item_t_teambattle_reward> {
    static constexpr std::string_view kName = "t_teambattle_reward";
};

/// Who has won before gets fewer marks.
struct Item_t_teambattle_debuff {
    u32 f_ChampionNum{}, f_MarkDiscount{};
    Cell f_Icon;
    FIELDS(f_ChampionNum, f_MarkDiscount, f_Icon)
};
struct Config_t_teambattle_debuff : RowTable<Config_t_teambattle_debuff, Item_t_teambattle_debuff> {
    static constexpr std::string_view kName = "t_teambattle_debuff";
};
