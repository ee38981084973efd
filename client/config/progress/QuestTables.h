#pragma once
#include "client/config/ConfigTable.h"

// Quests, achievements, titles and the rewards of a busy day.

struct Item_t_quest {
    u32 f_TaskId{};
    Cell f_TaskName_old, f_Describe_old, f_StoryDescription;
    // 0 main, 1 branch, 2 random, 3 active, 4 couple, 5 activity, 6 kin circle, 7 fishing
    u32 f_Story{};
    u32 f_Event{}; // what it counts, and where its button leads
    u32 f_TaskIcon{}; // the sprite with this name
    u32 f_FrontTask{};
    u32 f_Value{}; // how much is wanted
    u32 f_ItemID{}; // fish that is wanted
    u32 f_JumpPanel{}; // 1: it has a button
    u32 f_Evaluation{}, f_Score{}, f_Pattern{}, f_Difficulty{}, f_BPM{}, f_PerfectNum{}, f_ComboNum{}, f_PeopleNum{}, f_Ranking{};
    u32 f_TaskLevel{}; // player level from which it is offered
    u32 f_Quality{};
    Cell f_MaleReward; // reward texts
    Cell f_FemaleReward;
    u32 f_SceneType{}, f_AutoReward{};

    std::string f_TaskName() const { return Localise(f_TaskName_old); }
    std::string f_Describe() const { return Localise(f_Describe_old); }
    FIELDS(f_TaskId, f_TaskName_old, f_Describe_old, f_StoryDescription, f_Story, f_Event, f_TaskIcon, f_FrontTask, f_Value,
        f_ItemID, f_JumpPanel, f_Evaluation, f_Score, f_Pattern, f_Difficulty, f_BPM, f_PerfectNum, f_ComboNum, f_PeopleNum,
        f_Ranking, f_TaskLevel, f_Quality, f_MaleReward, f_FemaleReward, f_SceneType, f_AutoReward)
};
struct Config_t_quest : ConfigTable<Config_t_quest, &Item_t_quest::f_TaskId> {
    static constexpr std::string_view kName = "t_quest";

    const Rows<Item_t_quest>& MainList() const { return QuestsOf(0); }
    const Rows<Item_t_quest>& BranchList() const { return QuestsOf(1); }
    const Rows<Item_t_quest>& RandList() const { return QuestsOf(2); }
    const Rows<Item_t_quest>& ActiveList() const { return QuestsOf(3); }
    const Rows<Item_t_quest>& FishingList() const { return QuestsOf(7); }

    // The player level of the first quest; 9999 when there is none
    u32 MainQuestMinLevel() const { return MinLevel(MainList()); }
    u32 BranchQuestMinLevel() const { return MinLevel(BranchList()); }
    u32 RandQuestMinLevel() const { return MinLevel(RandList()); }
    u32 ActiveQuestMinLevel() const { return MinLevel(ActiveList()); }

    /// The branch quests by player level.
    const OrderedMap<u32, Rows<Item_t_quest>>& LevelDic() const;
    Rows<Item_t_quest> GetLevelConfigListByLevel(u32 level) const;
    Rows<Item_t_quest> GetLevelConfigListById(u32 id) const; // those of the quest's level

private:
    const Rows<Item_t_quest>& QuestsOf(u32 story) const;
    static u32 MinLevel(const Rows<Item_t_quest>& quests);

    CachedBy<u32, Rows<Item_t_quest>> m_byStory;
    Cached<OrderedMap<u32, Rows<Item_t_quest>>> m_byLevel;
};

struct Item_t_quest_hint {
    u32 f_TaskID{};
    Cell f_TaskHint_old;

    std::string f_TaskHint() const { return Localise(f_TaskHint_old); }
    FIELDS(f_TaskID, f_TaskHint_old)
};
struct Config_t_quest_hint : RowTable<Config_t_quest_hint, Item_t_quest_hint> {
    static constexpr std::string_view kName = "t_quest_hint";
};

struct Item_t_achievement {
    u32 f_AchieveID{}, f_AchieveType{};
    Cell f_TypeExplain_old, f_AchieveName_old, f_AchieveDescribe_old;
    u32 f_AchieveEvent{}, f_EventOrder{};
    Cell f_EventRes; // image in "Achievement/"
    u32 f_Value{}; // how much is wanted
    u32 f_PointReward{};
    u32 f_TitleID{}; // row of t_title that comes with it; 0 for none

    std::string f_TypeExplain() const { return Localise(f_TypeExplain_old); }
    std::string f_AchieveName() const { return Localise(f_AchieveName_old); }
    std::string f_AchieveDescribe() const { return Localise(f_AchieveDescribe_old); }
    FIELDS(f_AchieveID, f_AchieveType, f_TypeExplain_old, f_AchieveName_old, f_AchieveDescribe_old, f_AchieveEvent, f_EventOrder,
        f_EventRes, f_Value, f_PointReward, f_TitleID)
};
struct Config_t_achievement : ConfigTable<Config_t_achievement, &Item_t_achievement::f_AchieveID> {
    static constexpr std::string_view kName = "t_achievement";

    Rows<Item_t_achievement> GetAchievementListByType(u32 typeIndex) const;
    Rows<Item_t_achievement> GetAchievementListByEventType(u32 eventType) const;
};

struct Item_t_achievement_reward {
    u32 f_Points{}; // points wanted, in rising order
    Cell f_MaleReward; // reward texts
    Cell f_FemaleReward;
    FIELDS(f_Points, f_MaleReward, f_FemaleReward)
};
struct Config_t_achievement_reward : ConfigTable<Config_t_achievement_reward, &Item_t_achievement_reward::f_Points> {
    static constexpr std::string_view kName = "t_achievement_reward";

    /// What the next reward wants; 0 after the last one.
    u32 GetNextRewardPoints(u32 lastPoint) const;
};

struct Item_t_active {
    u32 f_VctiveValue{}; // activeness at which a box opens
    Cell f_RewardMale; // reward texts
    Cell f_RewardFemale;
    FIELDS(f_VctiveValue, f_RewardMale, f_RewardFemale)
};
struct Config_t_active : ConfigTable<Config_t_active, &Item_t_active::f_VctiveValue> {
    static constexpr std::string_view kName = "t_active";

    u32 MaxActiveValue() const; // of the last box; 0 without any
};

struct Item_t_title {
    u32 f_TitleID{};
    Cell f_TitleName_old;
    u32 f_TitleType{}; // 1: shown with its effect
    u32 f_TitleTime{}; // seconds that it lasts; 0 for ever
    Cell f_TextBG; // background: a model in small letters, or else a sprite
    Cell f_StaticPicOfSpecialEffects, f_SpecialEffects, f_HowToObtain_old;
    u32 f_SortWeight{}; // lists show small ones first
    u32 f_TitleQuality{}, f_SeriesTitle{}, f_CoverTitle{};
    Cell f_TitleColor; // text with the place {0} for the name

    std::string f_TitleName() const { return Localise(f_TitleName_old); }
    std::string f_HowToObtain() const { return Localise(f_HowToObtain_old); }
    FIELDS(f_TitleID, f_TitleName_old, f_TitleType, f_TitleTime, f_TextBG, f_StaticPicOfSpecialEffects, f_SpecialEffects,
        f_HowToObtain_old, f_SortWeight, f_TitleQuality, f_SeriesTitle, f_CoverTitle, f_TitleColor)
};
struct Config_t_title : ConfigTable<Config_t_title, &Item_t_title::f_TitleID> {
    static constexpr std::string_view kName = "t_title";
};
