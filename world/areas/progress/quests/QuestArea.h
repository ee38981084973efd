#pragma once
#include "client/protocol/progress/QuestEvents.h"
#include "client/protocol/progress/QuestMessages.h"
#include "world/Area.h"

struct Item_t_quest;

namespace World {

/// A player's quests: player.State<QuestLog>().
struct QuestLog {
    std::vector<QuestDataInfo> m_quests;
    QuestDayInfo m_day;
    u16 m_level = 0; // The level for which the quests were given out.
    std::map<u32, u32> m_deeds; // It maps an event to how often the player has done it so far, dances excepted.
    FIELDS(m_quests, m_day, m_level, m_deeds)

    QuestDataInfo* Find(u32 quest); // It returns null for a quest that the player does not have.
};

/// Gives out the quests, counts what the players do for them, and pays the rewards. Nearly everything is counted when its
/// request has been carried out, by the table in QuestEvents.cpp.
class QuestArea : public Area {
public:
    using Filter = std::function<bool(const Item_t_quest&)>;

    /// Whether a quest's day has come for the player. Each of them must agree before the quest is given out.
    std::vector<std::function<bool(Player&, u32 quest)>> m_hasCome;

    void Start() override;
    void Prepare(Player& player, Preset preset) override;
    void OnEnter(Player& player) override;
    void OnNewDay(Player& player) override;
    void OnNewInfo(Player& player) override;

    /// For what no request tells. The filter says for which quests it counts.
    void Advance(Player& player, EQuest_Complete_Type event, u32 amount = 1, const Filter& filter = {});

    GameMsg_S2C_SubmitQuestRes On(Player& player, const GameMsg_C2S_SubmitQuest& request);
    GameMsg_S2C_RandQuestRes On(Player& player, const GameMsg_C2S_RandQuest& request);
    GameMsg_S2C_DeleteRandQuestRes On(Player& player, const GameMsg_C2S_DeleteRandQuest& request);
    GameMsg_S2C_GetQuestRewardRes On(Player& player, const GameMsg_C2S_GetQuestReward& request);
    GameMsg_S2C_RandCoupleQuestRes On(Player& player, const GameMsg_C2S_RandCoupleQuest& request);
    GameMsg_S2C_RefreshCoupleQuestRes On(Player& player, const GameMsg_C2S_RefreshCoupleQuest& request);
    void On(Player& player, const GameMsg_C2S_QuestAction& request);

private:
    enum Story : u32 { kMain, kBranch, kRandom, kActive, kCouple, kActivity, kFamily, kFishing };

    void CountMinute(); // Of the time that players are online.
    void CountDances();
    void CountFriends(Player& player);
    void OnDone(Player& player, const GameMsgBase& request);
    /// Gives the player what their level opens.
    void Offer(Player& player);
    void Restart(QuestLog& log, const Filter& filter);
    /// Draws so many quests that the player may do, each once.
    std::vector<u32> Draw(Player& player, std::size_t count, const Filter& filter);
    void Replace(Player& player, u32 story, const std::vector<u32>& quests);
    Row<Item_t_quest> RowOf(u32 quest) const;
    Row<Item_t_quest> RowOf(const QuestDataInfo& quest) const { return RowOf(quest.m_nQuestID); }
    /// The client first gets the reply that is being made.
    void Push(Player& player, std::vector<QuestDataInfo> quests);
    void PushAll(Player& player);
    void PushDay(Player& player);
};

} // namespace World
