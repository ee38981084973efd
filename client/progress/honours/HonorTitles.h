#pragma once
#include "client/core/IClentDataProcesser.h"
#include "client/progress/honours/HonorRecords.h"

namespace GMClient {
struct GameMsg_S2C_EquipTitleRes;
struct GameMsg_S2C_UpdateTitleRes;
} // namespace GMClient

namespace ClientData {

/// The local player's titles. Those of a series replace one another; those of series 0 stand alone.
class HonorTitles : public CSingleton<HonorTitles>, public IClentDataProcesser {
public:
    void RegisterMessage() override;
    void ClearData() override;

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
    bool HadNewTitle() const { return !m_dicNewTitle.empty(); }
    void InitAllNewTitleData();
    static bool GetTitleStatus(u32 titleId);

    static int GetTitleLabelOffYByLevel(int level);
    static std::string GetStringOfLeftTime(u32 matureTimestamp, bool& overdue);
    static std::string GetStringDurationTime(i64 duration);

private:
    void InitAllTitleInfo();
    void UpdateTitle(const GameMsg_S2C_UpdateTitleRes& res);
    void RefreshTitlePastDueById(u32 id);
    void EquipTitleRes(const GameMsg_S2C_EquipTitleRes& res);

    OrderedMap<u32, bool> m_dicNewTitle;
    bool m_hasTitles = false; // The list that follows the login has come, so further titles are new.
};

} // namespace ClientData
