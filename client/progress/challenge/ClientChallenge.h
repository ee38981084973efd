#pragma once
#include "client/core/IClentDataProcesser.h"
#include "client/protocol/social/DancePartyRecords.h"

namespace GMClient {
struct GameMsg_S2C_GetDancePartyInfo;
} // namespace GMClient

/// The pages of the challenge hall. A name is also the key of its text and the name of its picture.
ENUM(eChangeType, int, None, IdolCompete, DanceGather, DanceLobby, Max)

namespace ClientData {

/// The player's standing in the ranked challenge. Stars make grades, and matches are found at two times of the day.
class ClientChallenge : public CSingleton<ClientChallenge>, public IClentDataProcesser {
public:
    static constexpr i32 kStarsOfGrade = 3, kHighestGrade = 10;

    i32 currTotalStarCount = 0;
    std::vector<DancePartyPointExchange> m_listDancePartyPointExchange;
    std::vector<DancePartyDailyTreasure> m_listDancePartyDailyTreasure;
    i32 exchangeRefreshTimes = 0;
    // The hall tells these once, and clears them.
    bool isRetainDanceGrade = false; // The server offers to keep the last grade.
    std::vector<RewardItemElem> listUpgradeDanceGradeRewarad;

    void RegisterMessage() override;
    void ClearData() override;
    void ForgetRole() override;

    i32 CurrDanGrade() const { return GradeOf(currTotalStarCount); }
    i32 CurrStarCount() const; // Those that are lit in the grade.
    static i32 GradeOf(i32 stars);
    static std::string_view GradeName(i32 grade); // The name of its sprite and of its picture.
    std::string_view GetLevelSprname() const { return GradeName(CurrDanGrade()); }
    bool HasRewardToReceive() const;

    bool IsCanMatch() const; // Whether matches are found now.
    std::string GetStartTimeCountDownOrEndTimeCountDown() const;
    std::string GetCurrShowTimeRange() const;
    std::string GetSeasonTime() const;
    i32 RefreshCost() const;
    i32 RetainCost() const; // What it costs to keep the last grade.

    // They raise the wait mask, and their answers go out as events.
    void SendMsgRetainLastDanGrade();
    void SendMsgGetTreasure(u32 treasureId);
    void SendMsgRefreshGoodList();
    void SendMsgUnLockGood(u32 exchangeId);
    void SendMsgExchanegGood(u32 exchangeId);

private:
    /// In seconds of the day. The window opens a second after its begin, and its end still belongs to it.
    struct Window {
        i32 m_begin = 0, m_end = 0;
    };
    struct Moment {
        bool m_isInside;
        i32 m_secondsLeft; // Until the window ends, or until the next one begins.
    };

    static i32 SecondOfDay();
    Moment Now() const;
    void OnInfo(const GameMsg_S2C_GetDancePartyInfo& msg);

    std::array<Window, 2> m_windows;
};

} // namespace ClientData
