/*
 * Filters and scans the rows of quests, achievements and activeness boxes. Quest lists are cached
 * by f_Story, and the map by level is built from the cached branch list. Achievement lists are
 * filtered anew at each call.
 */
#include "client/config/progress/QuestTables.h"

#include "client/config/TableRows.h"

TABLE(Config_t_quest)
TABLE(Config_t_quest_hint)
TABLE(Config_t_achievement)
TABLE(Config_t_achievement_reward)
TABLE(Config_t_active)
TABLE(Config_t_title)

const Rows<Item_t_quest>& Config_t_quest::QuestsOf(u32 story) const
{
    const auto isOfStory = [story](const Item_t_quest& quest) { return quest.f_Story == story; };
    return m_byStory.Get(story, [&] { return KeyedRowsWhere(isOfStory); });
}

u32 Config_t_quest::MinLevel(const Rows<Item_t_quest>& quests)
{
    // Start value and upper limit in one: levels 12 and 5 give 5, and a level above 9999 would
    // still give 9999.
    u32 level = 9999;
    for (const Row<Item_t_quest>& quest : quests)
        level = std::min(level, quest->f_TaskLevel);
    return level;
}

const OrderedMap<u32, Rows<Item_t_quest>>& Config_t_quest::LevelDic() const
{
    return m_byLevel.Get([this] {
        OrderedMap<u32, Rows<Item_t_quest>> levels;
        // The first quest of a level creates its list, and later ones are added in the order of
        // BranchList().
        for (const Row<Item_t_quest>& quest : BranchList())
            levels[quest->f_TaskLevel].push_back(quest);
        return levels;
    });
}

Rows<Item_t_quest> Config_t_quest::GetLevelConfigListByLevel(u32 level) const
{
    // Find() leaves the shared map as it is; a level without quests gives an empty list.
    const Rows<Item_t_quest>* const quests = LevelDic().Find(level);
    return quests ? *quests : Rows<Item_t_quest>();
}

Rows<Item_t_quest> Config_t_quest::GetLevelConfigListById(u32 id) const
{
    // The quest itself may be of any story, but the result holds branch quests only. A main quest
    // of level 5 gives the branch quests of level 5, without itself.
    const Row<Item_t_quest> quest = GetConfig(id);
    return quest ? GetLevelConfigListByLevel(quest->f_TaskLevel) : Rows<Item_t_quest>();
}

Rows<Item_t_achievement> Config_t_achievement::GetAchievementListByType(u32 typeIndex) const
{
    return KeyedRowsWhere([&](const Item_t_achievement& achievement) { return achievement.f_AchieveType == typeIndex; });
}

Rows<Item_t_achievement> Config_t_achievement::GetAchievementListByEventType(u32 eventType) const
{
    return KeyedRowsWhere([&](const Item_t_achievement& achievement) { return achievement.f_AchieveEvent == eventType; });
}

u32 Config_t_achievement_reward::GetNextRewardPoints(u32 lastPoint) const
{
    // Stopping at the first larger value is right only while the rows are in rising order. With
    // rows of 10, 20 and 30, 20 gives 30 and 30 gives 0.
    for (const Item_t_achievement_reward& reward : Array)
        if (reward.f_Points > lastPoint)
            return reward.f_Points;
    return 0;
}

u32 Config_t_active::MaxActiveValue() const
{
    // Looks at every box, so unlike GetNextRewardPoints() it does not depend on the order of the
    // rows.
    u32 most = 0;
    for (const Item_t_active& box : Array)
        most = std::max(most, box.f_VctiveValue);
    return most;
}
