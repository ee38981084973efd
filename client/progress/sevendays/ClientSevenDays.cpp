/*
 * Keeps the client's copy of the player's seven-day fight and asks the server to change it. Role
 * creation and a new day request the state, whose answer replaces m_fight whole, while accepted
 * star and box requests change just their own field. Events go out after m_fight has changed, so
 * listeners can read the new state from the getters. A timer separately compares whether the
 * activity is closed with the last known result and announces changes. Prices and rewards come
 * from the first row of the reward table.
 */
#include "client/progress/sevendays/ClientSevenDays.h"

#include "client/config/RowParts.h"
#include "client/config/progress/ActivityTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/time/TimerManager.h"
#include "client/net/requests/progress/ActivityRequests.h"
#include "client/progress/tasks/ClientTask.h"
#include "client/protocol/progress/ActivityStarMessages.h"
#include "client/reddots/LittleRedPointHelper.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/clock/NewDay.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/OwnSex.h"
#include "client/role/record/RoleInfoData.h"
#include "client/ui/requests/Ask.h"

namespace ClientData {

CLIENT_DATA(ClientSevenDays)
RED_DOT_CONDITION(SevenDays, ClientSevenDays, FinalisRewardNeedShowRedPoint)
RED_DOT_CONDITION(SevenDays, ClientTask, HasRewardsToReceive_ActivityTask)

namespace {

ActivityRequests SevenDaysServer() { return AppInterface::Requests<ActivityRequests>(); }
Row<Item_t_activity_7day_fight_reward> FinalReward() { return Config_t_activity_7day_fight_reward::Singleton().FirstRow(); }
// Without a reward row this gives a default element. CanLight therefore tests for the row itself,
// so that the default count is not taken for a price the player can pay.
RewardItemElem CostOfStar()
{
    const auto row = FinalReward();
    return row ? TableText::ParseRewardItem(row->f_Activate) : RewardItemElem();
}

} // namespace

// The state is requested by events, but closing is polled, since it also depends on the clock and
// on quest states held by ClientTask.
void ClientSevenDays::RegisterMessage()
{
    constexpr float kSecondsBetweenChecks = 2;
    SevenDaysServer().RegGetActivitySevenFightRes({this, &ClientSevenDays::OnGetActivitySevenFightRes});
    Messenger::AddListener(ClientPlayer::Str_OnCreateRoleSucHandle, {this, &ClientSevenDays::SendGetActivitySevenFight});
    Messenger::AddListener(OnNewDay, {this, &ClientSevenDays::SendGetActivitySevenFight});
    TimerManager::AddTimer(kSecondsBetweenChecks, {this, &ClientSevenDays::CheckIsClose}, 0);
}

// With m_wasClosed back at false, the next check broadcasts only if the activity is closed.
void ClientSevenDays::ClearData()
{
    m_fight = {};
    m_wasClosed = false;
}

/* static */ u32 ClientSevenDays::MyCostItemNum() { return ClientItem::Singleton().GetItemAllCount(CostOfStar().m_nItemID); }
/* static */ bool ClientSevenDays::CanLight() { return FinalReward() && MyCostItemNum() >= CostOfStar().m_nCount; }

/* static */ std::vector<RewardItemElem> ClientSevenDays::RewardItem()
{
    const Row<Item_t_activity_7day_fight_reward> row = FinalReward();
    return TableText::ParseRewardItems(ForOwnSex(row->f_FinalRewardMale, row->f_FinalRewardFemale));
}

// The activity is open strictly between its begin and end times; both end points count as closed.
// Within that time it closes early once day 7 has come, the box is opened and no quest is left to
// claim. A quest that ClientTask does not have counts as done. Before the server has answered,
// DayNum is 0, so only the times can close it.
bool ClientSevenDays::IsCloseSevenDays() const
{
    const Row<Item_t_activity> activity = Config_t_activity::Singleton().GetConfig(kActivity);
    const DateTime now = ServerClock::CurDtServerTime();
    if (!activity || now <= activity->BeginTime() || activity->EndTime() <= now)
        return true;
    const auto isDone = [](u32 id) {
        const Shared<ClientQuestData> quest = ClientTask::Singleton().GetQuestInfoById(id);
        return !quest || quest->IsClaimed();
    };
    return DayNum() >= kStars && Got() &&
           std::ranges::all_of(Config_t_activity_7day_fight::Singleton().Array,
               [&](const Item_t_activity_7day_fight& day) { return std::ranges::all_of(day.TaskId(), isDone); });
}

void ClientSevenDays::CheckIsClose()
{
    // The exchange stores the new result while giving back the old one, so a broadcast goes out
    // only when the two differ. The event carries the opposite sense: true means that the activity
    // is there.
    if (const bool isClosed = IsCloseSevenDays(); isClosed != std::exchange(m_wasClosed, isClosed))
        Messenger::Broadcast(clientSevenDaysIsShow, !isClosed);
}

// For example, with 3 stars lit the dot depends on having the price of one more; with 7 lit it
// stays until the box is opened, whatever the player holds.
bool ClientSevenDays::FinalisRewardNeedShowRedPoint() const { return !Got() && (LightNum() >= kStars || CanLight()); }

/* static */ bool ClientSevenDays::DaysNeedShowRedPoint(u32 day)
{
    const Row<Item_t_activity_7day_fight> row = Config_t_activity_7day_fight::Singleton().GetConfig(day);
    return row && std::ranges::any_of(row->TaskId(), [](u32 id) {
        const Shared<ClientQuestData> quest = ClientTask::Singleton().GetQuestInfoById(id);
        return quest && quest->IsClaimable();
    });
}

void ClientSevenDays::SendGetActivitySevenFight() { SevenDaysServer().SendMsg_GetActivitySevenFight(); }

void ClientSevenDays::OnGetActivitySevenFightRes(const GameMsg_S2C_GetActivitySevenFightRes& msg)
{
    m_fight = msg.m_sevenFight;
    Messenger::Broadcast(clientSevenDaysGetDataRes);
}

void ClientSevenDays::SendActivitySevenFightLight()
{
    const auto onAnswer = [this](const GameMsg_S2C_ActivitySevenFightLightRes& reply) {
        // The comparison adds 1 for code 0 and 0 for any other code, so a refusal leaves the count
        // as it was. The broadcast must follow, because the window redraws its stars from
        // LightNum.
        m_fight.m_nLightNum += reply.m_nMsgCode == 0;
        Messenger::Broadcast(clientSevenDaysFightLightRes, reply.m_nMsgCode);
    };
    SevenDaysServer().SendMsg_ActivitySevenFightLight(Modules::UI::Masked(m_life, onAnswer));
}

void ClientSevenDays::SendActivitySevenFightReward()
{
    const auto onAnswer = [this](const GameMsg_S2C_ActivitySevenFightRewardRes& reply) {
        // A refusal cannot take back a box that was already opened, since the flag is only ever
        // combined with "or" here. Listeners get the box's contents with each code and must check
        // the code before showing them.
        m_fight.m_bGot |= reply.m_nMsgCode == 0;
        Messenger::Broadcast(clientSevenDaysFightRewardRes, reply.m_nMsgCode, RewardItem());
    };
    SevenDaysServer().SendMsg_ActivitySevenFightReward(Modules::UI::Masked(m_life, onAnswer));
}

} // namespace ClientData
