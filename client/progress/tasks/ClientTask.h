#pragma once
#include <set>

#include "client/core/IClentDataProcesser.h"
#include "client/progress/tasks/ClientQuestData.h"
#include "client/ui/requests/Refusals.h"

namespace GMClient {
struct GameMsg_C2S_RefreshCoupleQuest;
struct GameMsg_S2C_GetQuestListRes;
struct GameMsg_S2C_SubmitQuestRes;
struct GameMsg_S2C_UpdateQuestDayRes;
struct GameMsg_S2C_UpdateQuestRes;
} // namespace GMClient

namespace ClientData {

class ClientItemData;

/// The player's quests of all kinds. The server owns their progress. Every answer goes out as an event of MessengerEventDef,
/// SubmitQuestRes for one, also when it is a refusal; the window that asked tells the player.
class ClientTask : public CSingleton<ClientTask>, public IClentDataProcesser {
public:
    i32 CurrSelectQuestIndex = 1; // The tab of the task window that was open last.
    i32 CurrSelectKeyLevel = 0; // The quest level that the main tab shows.

    void RegisterMessage() override;
    void ClearData() override;

    // Quests of one kind, in the order in which they came. Main and branch quests are found by their ids.
    const QuestList& RandQuestList() const { return m_quests.m_randQuestList; }
    const QuestList& ActiveQuestList() const { return m_quests.m_activeQuestList; }
    const QuestList& CoupleQuestList() const { return m_quests.m_coupleQuestList; }
    const QuestList& ActivityQuestList() const { return m_quests.m_ActivityQuestList; }
    const QuestList& SevenDaysActivityQuestList() const { return m_quests.m_sevenDaysActivityQuestList; }
    const QuestList& StarLightQuestList() const { return m_quests.m_starLightQuestList; }
    const QuestList& StarLightDayQuestList() const { return m_quests.m_starLightDayQuest; }
    const QuestList& OpenQuestList() const { return m_quests.m_openQuestList; } // The star avenue's that can be done now.
    const QuestList& FamilyQuestList() const { return m_quests.m_familyQuest; }
    const QuestList& FishQuestList() const { return m_quests.m_fishQuest; }
    const QuestDayInfo& CurrQuestDayInfo() const { return m_currQuestDayInfo; }

    // These return null for a quest that the player does not have.
    Shared<ClientQuestData> GetQuestInfoById(u32 id) const;
    Shared<ClientQuestData> GetLevelQuestDataById(u32 id) const; // Only a branch quest.
    std::vector<Shared<ClientItemData>> GetQuestRewardById(u32 id) const;
    void ShowQuestReward(u32 id) const; // Opens the items-received window with it.

    /// The first claimable quest of the main line, with its branches; 0 if there is none.
    u32 CalMinIndexHadReward() const;
    /// Whether the main quest, or a branch quest of its level, can be claimed.
    bool HadKeyResPoint(u32 mainQuestId) const;
    bool HasRewardsToReceive_MainTask() const;
    bool HasRewardsToReceive_ActiveTask() const;
    bool HasRewardsToReceive_RandomTask() const;
    bool HasRewardsToReceive_CoupleTask() const;
    bool HasRewardsToReceive_FamilyTask() const;
    bool HasRewardsToReceive_ActivityTask() const; // The seven days.
    bool HasRewardsToReceive_StarLightTask() const;

    bool IsAllRandomQuestGotReward() const;
    i32 ResetRandQuestUpper() const; // The draws of random quests that the player may make in a day.
    i32 ResetRandQuestCostDemCount() const; // The gems that the next one costs; 0 when there is none left.
    bool CheckHadGotActiveBoxRewardByVal(u32 threshold) const;
    void AddActiveBoxRecord(u32 threshold);
    bool HadActiveBoxReward() const;

    /// Claimable quests come first and claimed ones last.
    static void SortByActiveQuest(QuestList& list);
    void SortByStarLightQuest() { SortByActiveQuest(m_quests.m_starLightDayQuest); }
    void RemoveQuestById(u32 id);
    void ClearCoupleQuestDatas();

    // All but the last raise the wait mask.
    /// Claims a quest and tells the player, in the items-received window unless somebody else shows the reward. It is paid once,
    /// so it is told once: windows that listen to SubmitQuestRes only show the quest anew.
    void Claim(u32 questId, Modules::UI::Tell refusal = Modules::UI::Tell::Tip, Callback<u32> showReward = {});
    /// For scripts, which tell the player themselves. Where he sees a window with quests, he is told as if he had claimed it
    /// there.
    void SendMsgSubmitQuest(u32 questId);
    void SendMsgRandQuest();
    void SendMsgDeleteRandQuest(u32 questId);
    void SendMsgGetQuestReward(u32 threshold); // Opens a box of the day's activeness.
    void SendMsgRandomCoupleQuest();
    void SendMsgRefreshCoupleQuest(const GameMsg_C2S_RefreshCoupleQuest& msg);
    void SendMsgGetQuestAction(EQuestAction action); // Reports what only the client knows.

private:
    struct Quests {
        std::map<u32, Shared<ClientQuestData>> m_DicAllQuest; // One that the table lacks is null.
        QuestList m_randQuestList, m_activeQuestList, m_coupleQuestList, m_ActivityQuestList, m_sevenDaysActivityQuestList,
            m_starLightQuestList, m_starLightDayQuest, m_openQuestList, m_familyQuest, m_fishQuest;

        std::array<QuestList*, 10> Lists();
    };

    void Submit(u32 questId, Callback<const GameMsg_S2C_SubmitQuestRes&> tell);
    void OnQuestList(const GameMsg_S2C_GetQuestListRes& msg);
    void OnQuests(const GameMsg_S2C_UpdateQuestRes& msg);
    void OnDay(const GameMsg_S2C_UpdateQuestDayRes& msg);
    void CheckQuests(const std::vector<QuestDataInfo>& records);
    void CheckQuest(const QuestDataInfo& record);
    void File(const Shared<ClientQuestData>& quest);
    void CheckIsTaskHaveDone();

    Quests m_quests;
    QuestDayInfo m_currQuestDayInfo;
    std::set<u32> m_TaskTipQuest; // Their completion has been told.
    double m_drawEnds = 0; // Until then the new random quests are on their way.
};

} // namespace ClientData
