#pragma once
#include "client/core/IClentDataProcesser.h"
#include "client/progress/honours/HonorRecords.h"

namespace GMClient {
struct GameMsg_S2C_GetAchievementListRes;
struct GameMsg_S2C_UpdateAchieveStatisticsRes;
} // namespace GMClient

namespace ClientData {

class ClientItemData;

/// The local player's achievements with their points and rewards. HonorTitles and HonorPokedex have the other honours.
class ClientHonor : public CSingleton<ClientHonor>, public IClentDataProcesser {
public:
    using AchievementList = std::vector<Shared<AchievementItemInfo>>;

    void RegisterMessage() override;
    void ClearData() override;
    void ForgetRole() override;

    // Achievements
    std::vector<AchievementInfo> listAchievement; // As the server last sent them.
    std::vector<AchieveStatistics> listStatistics; // How often the player has done what achievements count.
    AchievementList listAchievementItemInfo; // One for each row of the table, group by group.
    u32 totalScore = 0;
    u32 lastScore = 0; // The highest threshold whose reward was taken.

    Shared<AchievementItemInfo> GetAchievementItemInfoById(u32 id) const;
    const AchievementInfo* GetAchievementInfoById(u32 id) const;
    AchieveStatistics* GetAchieveStatisticByEvent(EAchievementType eventType);
    void AddAchieveStatistic(const AchieveStatistics& data) { listStatistics.push_back(data); }
    std::vector<u32> GetAllCompletedAchievementId() const;
    u32 CalAchievementPointByType(u32 typeIndex) const;
    Shared<AchievementItemInfo> GetAchievementItemInfoByEvent(u32 eventType) const;
    AchievementList GetAchievementItemInfoListByEvent(u32 eventType) const;
    /// The steps of an event's chain: first those still to do, each part by id.
    AchievementList GetAchievementItemInfoListByEventType(u32 enentType) const;
    /// The first entry of each chain in a group.
    AchievementList GetAchievementItemInfoListByType(u32 typeIndex) const;
    /// The step of a chain that the player works on, or else its last one. It is null for an unknown event.
    Shared<AchievementItemInfo> GetNeedShowAchItemInfoByType(u32 enentType) const;

    /// Marks what was completed since the last call as new, and returns it with the highest id first.
    AchievementList GetNewCompletedAchList();
    /// The same, but it waits while a round runs or the level-up banner shows. The honour window celebrates them.
    void ShowNewAchievementInfo();
    AchievementList TakeUncelebrated() { return std::exchange(m_uncelebrated, {}); }
    // The statistics come in bursts, which are applied a second after their end.
    void StartCahcheData();
    void StopCacheData();

    // Points and their rewards
    bool CanGetAchievementReward() const;
    u32 NextGetAchievementRewardPoints() const; // 0 when none is left.
    void SendMsgGetAchievementReward(u32 score); // It raises no mask; GetAchievementRewardRes brings the answer.
    std::vector<Shared<ClientItemData>> GetRewardDatasByPoint(u32 point) const;
    std::vector<AchievementRewardData> GetAchievementRewardDatas() const; // What can be claimed comes first.

    // Profiles
    std::vector<PernalShowAchievementItem> per_AchievementItemList;
    void InitAchievementItemList();
    static void SetOtherRoleAchDataList(
        const std::vector<u32>& overAchIdList, std::vector<PernalShowAchievementItem>& list, u32& point);

    // Red dots
    bool CanReceiveAchievementRewards() const;
    bool CheckIsHadRedPointAchTag(u32 achType) const;

private:
    void SyncAchievementList(const GameMsg_S2C_GetAchievementListRes& res);
    void CreateListAchievementItemInfo();
    void UpdateAchieveStatistics(const GameMsg_S2C_UpdateAchieveStatisticsRes& res);
    void RefreshAchieveStatistics();
    void UpdateAchievementList(bool isRefreshPoint);

    std::vector<AchieveStatistics> m_achieveStatisticsList; // Those that wait for the end of their burst.
    std::optional<std::vector<u32>> m_toldCompleted; // What was complete before the login is no news. It is empty until then.
    AchievementList m_uncelebrated;
};

} // namespace ClientData
