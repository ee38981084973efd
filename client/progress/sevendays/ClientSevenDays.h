#pragma once
#include "client/core/IClentDataProcesser.h"
#include "client/core/events/Messenger.h"
#include "client/protocol/progress/ActivityRecords.h"

namespace GMClient {
struct GameMsg_S2C_GetActivitySevenFightRes;
} // namespace GMClient

namespace ClientData {

/// The fight of seven days: each day has quests, items light seven stars, and the last star opens a box.
class ClientSevenDays : public CSingleton<ClientSevenDays>, public IClentDataProcesser {
public:
    static constexpr Event<bool> clientSevenDaysIsShow{"clientSevenDaysIsShow"}; // Whether the activity is there has changed.
    static constexpr Event<> clientSevenDaysGetDataRes{"clientSevenDaysGetDataRes"};
    static constexpr Event<u32> clientSevenDaysFightLightRes{"clientSevenDaysFightLightRes"}; // The result code.
    static constexpr Event<u32, std::vector<RewardItemElem>> clientSevenDaysFightRewardRes{"clientSevenDaysFightRewardRes"};
    static constexpr u32 kActivity = 44, kStars = 7;

    void RegisterMessage() override;
    void ClearData() override;

    u32 DayNum() const { return m_fight.m_nDayNum; } // It counts from 1, and is 0 until the server has told it.
    u32 LightNum() const { return m_fight.m_nLightNum; }
    bool Got() const { return m_fight.m_bGot; } // The box was opened.
    static u32 MyCostItemNum(); // How many of the items the player has that light a star.
    static bool CanLight(); // They are enough for one.
    static std::vector<RewardItemElem> RewardItem(); // What the box holds.

    bool IsCloseSevenDays() const;
    bool FinalisRewardNeedShowRedPoint() const; // A star can be lit, or the box can be opened.

    static bool DaysNeedShowRedPoint(u32 day); // One of the day's quests waits for its claim.

    void SendGetActivitySevenFight();
    void SendActivitySevenFightLight();
    void SendActivitySevenFightReward();

private:
    void OnGetActivitySevenFightRes(const GameMsg_S2C_GetActivitySevenFightRes& msg);
    void CheckIsClose();

    ActivitySevenFight m_fight;
    bool m_wasClosed = false;
};

} // namespace ClientData
