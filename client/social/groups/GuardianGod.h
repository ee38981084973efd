#pragma once
#include "client/core/IClentDataProcesser.h"
#include "client/protocol/social/DanceGroupRecords.h"

namespace ClientData {

struct GodFetaSettlement;

/// The god and the stage at the start of a rite dance.
struct GodFeteStart {
    u32 godId = 0;
    u32 stageId = 0;

    bool CheckIsNewGod(u32 god) const { return god != godId; }
    bool CheckIsNewStage(u32 stage) const { return stage != stageId; }
    bool CheckIsCurrGodLastStage() const;
};

/// The dance group's guardian god: its growth, the rite and the prayers.
class GuardianGod : public CSingleton<GuardianGod>, public IClentDataProcesser {
public:
    /// The extra value of the room parameters with which a rite dance returns to the hall.
    static constexpr std::string_view OpenFetaStartWnd = "OpenFetaStartWnd";
    static constexpr i32 FetaRankPerPageCount = 20;

    void RegisterMessage() override;
    void ClearData() override;
    void ForgetRole() override { m_stageReward.clear(); }

    Shared<GodSacrificeInfo> CurrGodSacrificeInfo;
    u8 GodSacrificeBuyCount = 0, GodSacrificeLeftCount = 0; // Attempts at the rite.
    bool HasGodFetaTimes() const { return GodSacrificeLeftCount != 0; }
    i32 TimeLimit() const; // Whoever has been a member for no longer may neither pray nor dance in the rite.
    void SendMsgAddGodExp(u32 itemId, u8 count);
    void SendMsgGodUpgrade();
    void SendMsgGetSacrificeInfo();
    void SendMsgGod_BuySacrificeCount(); // Ends with Str_BuyFetaTimesRes on success; a refusal is told here.
    void SendMsgGod_Sacrifice(u16 stageId, bool isQuick);

    std::vector<SacrificeRankInfo> StageRankList;
    bool hadFetaCurrStage = false;
    void SendMsg_GetStageRank(u16 stageId);

    std::vector<SacrificeRankInfo> CurrSacrificeRankList; // One page.
    u16 mySelfRank = 0;
    i32 CurrFetaRankPage = 0, TotalFetaRankCount = 0;
    void SendMsg_GetSacrificeRank(u16 page);
    i32 FetaRankTotakPages() const; // The highest page with rows on it, from 0.

    Shared<GodFetaSettlement> tmpGodFetaSettlement; // The progress of the running rite dance, for its settlement.
    void CreateTmpGodFetaSettlement();
    Shared<GodFeteStart> FeteStartTmpData;
    void RefreshGodFeteStart(u32 godId, u32 stageId) { FeteStartTmpData = MakeShared<GodFeteStart>(godId, stageId); }
    void ClearFeteStartTmpData() { FeteStartTmpData = nullptr; }
    /// Shows what a completed stage has brought. During a dance that waits until the hall opens again.
    void ShowStageReward();

    std::vector<u32> CurrPrayRoleIdList; // Who has prayed today.
    bool NowCanPay = false; // The player may pray now.
    void SendMsgGetPrayInfo();
    void SendMsgGodPray(u8 prayId);

    // Red dots
    void GetGodRedPointDatal(); // They need to know of the rite and the prayer.
    static bool CanPrayByGold();
    static bool CanPrayByPt();
    bool CanPray() const;
    bool CanFeta() const;
    static bool HasPearls(); // The player can offer them to the god.

private:
    void RefrenSacrificeInfo(const GodSacrificeInfo& info);

    std::vector<RewardItemElem> m_stageReward; // The player has yet to see it.
};

} // namespace ClientData
