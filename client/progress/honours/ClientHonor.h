#pragma once
#include "client/core/IClentDataProcesser.h"
#include "client/progress/handbook/ePokedexType.h"
#include "client/progress/honours/HonorRecords.h"

struct Item_t_pokedex;
namespace GMClient {
struct GameMsg_S2C_NotifyEquipedTitle;
}

namespace ClientData {

class ClientItemData;

/// The local player's honours: achievements with their points and rewards, titles, and the suits of the pokedex.
class ClientHonor : public CSingleton<ClientHonor>, public IClentDataProcesser {
public:
    using AchievementList = std::vector<Shared<AchievementItemInfo>>;

    void RegisterMessage() override;
    void ClearData() override;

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
    std::vector<PersonalShowPokedexItem> per_PokedexItemList;
    void InitAchievementItemList();
    static void SetOtherRoleAchDataList(
        const std::vector<u32>& overAchIdList, std::vector<PernalShowAchievementItem>& list, u32& point);
    static void SetOtherRoleHandBookDataList(
        const std::vector<u16>& overHandBookIdList, std::vector<PersonalShowPokedexItem>& list);

    // The pokedex (HonorPokedex.cpp). Its state lies in ClientItem.
    Rows<Item_t_pokedex> currPokedexList; // The suits of the group that was chosen last.
    const Rows<Item_t_pokedex>& CurrPokdexList() const { return currPokedexList; }
    void RefreshCurrPokdexListByType(ePokedexType pokedexType);
    static bool CheckSuitOver(const std::vector<u32>& idList); // The bag holds every item.
    static bool CheckPokedexOver(ePokedexType pokedexType); // A suit's reward can be claimed.
    static std::vector<int> GetCanGetPokedexPages(ePokedexType pokedexType); // From 1, once for each claimable suit.

    // Red dots
    bool CanReceiveAchievementRewards() const;
    bool CheckIsHadRedPointAchTag(u32 achType) const;
    bool CanReceivePakedexRewards() const;
    bool HadNewTitle() const { return !m_dicNewTitle.empty(); }

    // Titles (HonorTitles.cpp). The titles of a series replace one another; those of series 0 stand alone.
    OrderedMap<u32, TitleList> seriesTitleDic;
    Shared<TitleInfo> CurrEquipTitle() const;
    u32 CurrTitleId() const;
    bool IsEquipTitle() const { return CurrEquipTitle() != nullptr; }
    void ResetAllTitleUnEquip();
    Shared<TitleInfo> GetTitleInfoById(u32 id) const;
    void SendMsgEquipTitle(u32 m_nTitleID); // 0 takes the title off. EquipTitleRes brings the answer.
    TitleList RefreshShowTitleDataList() const; // One title for each series.
    bool CheckSeriesTitleIsGot(u32 series) const;
    static Shared<TitleInfo> GetCoverTitle(const TitleList& list); // The highest owned one, or else the first.
    void SendMsgCoverTitle();

    void SaveNewTitleStatus(u32 titleId);
    void DeleteTitle(u32 titleId);
    void DeleteAllNewTitle();
    void InitAllNewTitleData();
    static bool GetTitleStatus(u32 titleId);

    static int GetTitleLabelOffYByLevel(int level);
    static std::string GetStringOfLeftTime(u32 matureTimestamp, bool& overdue);
    static std::string GetStringDurationTime(i64 duration);

private:
    void SyncAchievementList(const GameMsg_S2C_GetAchievementListRes& res);
    void CreateListAchievementItemInfo();
    void UpdateAchieveStatistics(const GameMsg_S2C_UpdateAchieveStatisticsRes& res);
    void RefreshAchieveStatistics();
    void UpdateAchievementList(bool isRefreshPoint);
    void InitAllTitleInfo();
    void UpdateTitle(const GameMsg_S2C_UpdateTitleRes& res);
    void RefreshTitlePastDueById(u32 id);
    void EquipTitleRes(const GameMsg_S2C_EquipTitleRes& res);
    void NotifyEquipedTitle(const GameMsg_S2C_NotifyEquipedTitle& msg);

    std::vector<AchieveStatistics> m_achieveStatisticsList; // Those that wait for the end of their burst.
    std::vector<u32> m_oldCompletedList, m_newCompletedList; // Before and after the changes that are still to be marked as new.
    AchievementList m_uncelebrated;
    OrderedMap<u32, bool> m_dicNewTitle;
    bool m_hasTitles = false; // The list that follows the login has come, so further titles are new.
};

} // namespace ClientData
