/*
 * Keeps what the server has told about the role's activities: exchange records, the discount gift,
 * recharge counts, and the star avenue with one page of its ranking. A reply is stored here first,
 * and a callback or broadcast comes after, so listeners read the new state. The getters for
 * records and counts answer from these copies without asking the server, so the matching request
 * has to be answered before they mean anything.
 */
#include "client/progress/activities/ClientActivity.h"

#include "client/config/progress/ActivityTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/Messenger.h"
#include "client/core/time/GameTime.h"
#include "client/core/time/TimerManager.h"
#include "client/net/requests/progress/ActivityRequests.h"
#include "client/progress/activities/ActivityEvents.h"
#include "client/progress/staravenue/StarLevels.h"
#include "client/progress/tasks/ClientTask.h"
#include "client/progress/vip/ClientVIP.h"
#include "client/protocol/progress/ActivityLoginMessages.h"
#include "client/protocol/progress/ActivityStarMessages.h"
#include "client/protocol/progress/ActivityTreasureMessages.h"
#include "client/reddots/LittleRedPointHelper.h"
#include "client/role/clock/ServerClock.h"
#include "client/ui/requests/Ask.h"
#include "engine/ui/Localization.h"

namespace ClientData {

CLIENT_DATA(ClientActivity)
RED_DOT_CONDITION(StarAvenue, ClientActivity, HasRewardsToReceive_StarLightRoad)
RED_DOT_CONDITION(StarAvenue, ClientTask, HasRewardsToReceive_StarLightTask)

namespace {

ActivityRequests ActivityServer() { return AppInterface::Requests<ActivityRequests>(); }

/// The server's counts have one byte. What does not fit stays at its end, so that a limit still holds.
void CountUp(u8& count, u32 more) { count = static_cast<u8>(std::min<u32>(count + more, std::numeric_limits<u8>::max())); }

} // namespace

// Hooks up two messages from the server and the check for opening and closing. That check polls,
// so its events can come about two seconds after the change.
void ClientActivity::RegisterMessage()
{
    constexpr float kSecondsBetweenChecks = 2;
    ActivityServer().RegMsg_DiscountGift_NotifyInfo({this, &ClientActivity::OnSpecialGiftBuySucceed});
    ActivityServer().RegMsg_ActivitySynStarAvenue({this, &ClientActivity::OnSynStarAvenueInfo});
    TimerManager::AddTimer(kSecondsBetweenChecks, {this, &ClientActivity::CheckIsClose}, 0);
}

// A new field that belongs to the role has to be reset here too, or the next role would see it.
// Clearing the last two flags lets CheckIsClose announce an open activity again.
void ClientActivity::ForgetRole()
{
    m_exchanges.clear();
    m_specialGiftIsOpen = false;
    m_specialGiftEnd = 0;
    m_specialGiftCounts.Clear();
    m_starAvenue = {};
    m_nMyRank = HasRecycleRewardCount = rechargeErrorCode = CurrLevelUpCount = 0;
    RechargeCount.Clear();
    currRowItemDataList.clear();
    CurrPage = 0;
    m_isOpenStarLight = m_isOpenIdolFestival = false;
}

/* static */ bool ClientActivity::IsOpen(u32 activityID)
{
    // An activity without a row in the table counts as closed.
    const Row<Item_t_activity> row = Config_t_activity::Singleton().GetConfig(activityID);
    return row && row->IsOpen(ServerClock::CurDtServerTime());
}

/* static */ void ClientActivity::Charge(u32 rechargeID) { ClientVIP::Singleton().Charge(rechargeID); }

// Compares the present state with the one last told and broadcasts only a difference. With the
// flag false and the avenue open, the first check sends true, the next ones nothing, and the check
// after the closing sends false. An activity closed from the start is not announced.
void ClientActivity::CheckIsClose()
{
    const auto tellChange = [](bool& told, bool isOpen, const Event<bool>& event) {
        if (isOpen != std::exchange(told, isOpen))
            Messenger::Broadcast(event, isOpen);
    };
    tellChange(m_isOpenStarLight, IsOpenStarLight(), MessengerEventDef::Activity_StarLightIsShow);
    tellChange(m_isOpenIdolFestival, IdolRoad_ExchangeIsOpen(), MessengerEventDef::Activity_IdolFestivalIsShow);
}

// ---- Exchanges

ActivityExchange ClientActivity::GetActivityExchangeByType(u32 activityID) const
{
    // An activity that has not been loaded gives an empty record, which looks the same as one
    // without exchanges.
    const auto found = m_exchanges.find(activityID);
    return found == m_exchanges.end() ? ActivityExchange() : found->second;
}

u32 ClientActivity::GetExchangeCount(u32 activityID, u32 exchangeID) const
{
    const ActivityExchange record = GetActivityExchangeByType(activityID);
    // The record's keys have 16 bits, hence the cast. An exchange without an entry counts as 0.
    const u8* count = record.m_mapRecord.Find(static_cast<u16>(exchangeID));
    return count ? *count : 0;
}

void ClientActivity::SendMsgGetActivityExchangeInfo(u32 activityID, Callback<> onDone)
{
    const auto keep = [this, onDone](const GameMsg_S2C_Activity_GetActivityExchangeInfoRes& reply) {
        // The id in the reply is the key, and the older record is replaced as a whole.
        m_exchanges[reply.m_exchange.m_nActivityId] = reply.m_exchange;
        onDone();
    };
    ActivityServer().SendMsg_Activity_GetActivityExchangeInfo(activityID, Modules::UI::Ask(m_life, keep, Modules::UI::Tell::Box));
}

void ClientActivity::SendMsgGetActivityExchangeReward(u32 activityID, u32 exchangeID, u32 count, Callback<int> onDone)
{
    const auto keep = [this, onDone](const GameMsg_S2C_Activity_GetActivityExchangeRewardRes& reply) {
        // Only a loaded record is counted up. One made here would hold this single exchange and
        // yet look complete. With 250 on record and 10 more, CountUp stores 255, where a plain
        // byte would wrap to 4.
        if (const auto record = m_exchanges.find(reply.m_nActivityId); record != m_exchanges.end())
            CountUp(record->second.m_mapRecord[reply.m_nId], reply.m_nNum);
        Messenger::Broadcast(MessengerEventDef::Str_GetActivityExchangeRewardSuccessWithoutParam);
        Messenger::Broadcast(
            MessengerEventDef::Str_GetActivityExchangeRewardSuccess, reply.m_nActivityId, reply.m_nId, reply.m_nNum);
        onDone(reply.m_nNum);
    };
    // The message has one byte for the count, so callers have to stay within 255.
    ActivityServer().SendMsg_Activity_GetActivityExchangeReward(static_cast<u16>(activityID), static_cast<u16>(exchangeID),
        static_cast<u8>(count), Modules::UI::Ask(m_life, keep, Modules::UI::Tell::Box));
}

void ClientActivity::SendMsgGetRecycleInfo()
{
    const auto keep = [this](const GameMsg_S2C_GetItemRecyleRes& reply) { HasRecycleRewardCount = reply.rewardCount; };
    ActivityServer().SendMsg_Idol_Activity_GetItemRecyle({}, Modules::UI::Ask(m_life, keep, Modules::UI::Tell::Box));
}

void ClientActivity::SendMsgRecycleItems(std::vector<RewardItemElem> items)
{
    const auto keep = [this](const GameMsg_S2C_ItemRecyleRes& reply) {
        // The server sends its own total, so nothing is added up here.
        HasRecycleRewardCount = reply.m_nRecyleNum;
        Messenger::Broadcast(MessengerEventDef::Str_RecycleIdolItemsSuccess, reply.m_listRewards);
    };
    ActivityServer().SendMsg_Idol_Activity_ItemRecyle(
        GameMsg_C2S_ItemRecyle(std::move(items)), Modules::UI::Ask(m_life, keep, Modules::UI::Tell::Box));
}

// ---- What is bought with money

bool ClientActivity::SpecialGiftNotEnded(i64& leftSeconds, std::string& leftTime) const
{
    leftTime.clear();
    // The difference is signed, so an end in the past gives a negative number instead of a huge
    // one. With the end at 1000, the gift still runs at 999 and is over at 1000. An end of 0, as
    // ForgetRole leaves it, reads as over too.
    leftSeconds = static_cast<i64>(m_specialGiftEnd) - ServerClock::SavedServerTime();
    if (leftSeconds < 1)
        return false;
    const Common::CustomTime left(static_cast<i32>(leftSeconds));
    leftTime = left.Fill(Localization::Get("剩余[00ff78]{0}天 {1:D2}:{2:D2}:{3:D2}[-]"));
    return true;
}

u32 ClientActivity::GetSpecialGiftChargeCount(u32 giftID) const
{
    // Purchases are counted by recharge id while callers know the gift's id, so the table
    // translates. An unknown gift and one not yet bought both give 0.
    const auto gift =
        Config_t_activity_recharge_shopping1::Singleton().FirstRow(&Item_t_activity_recharge_shopping1::f_ID, giftID);
    const u32* count = gift ? m_specialGiftCounts.Find(gift->f_RechargeID) : nullptr;
    return count ? *count : 0;
}

void ClientActivity::GetSpecialGiftInfo(Callback<> onDone)
{
    ActivityServer().SendMsg_GetActivityDiscountGift(m_life([this, onDone](const GameMsg_S2C_GetActivityDiscountGiftRes& reply) {
        m_specialGiftIsOpen = reply.m_isOpen;
        m_specialGiftEnd = reply.m_nEndTime;
        m_specialGiftCounts = reply.m_mapChargeCount;
        onDone();
    }));
}

void ClientActivity::OnSpecialGiftBuySucceed(const GameMsg_S2C_DiscountGift_NotifyInfo& msg)
{
    // Counted before the broadcast, so that a listener who calls GetSpecialGiftChargeCount gets
    // the new number.
    ++m_specialGiftCounts[msg.m_chargeID];
    Messenger::Broadcast(MessengerEventDef::Activity_OnBuySpecialGiftFinished, msg.m_chargeID);
}

void ClientActivity::BuySpecialGift(u32 giftID)
{
    const auto gift =
        Config_t_activity_recharge_shopping1::Singleton().FirstRow(&Item_t_activity_recharge_shopping1::f_ID, giftID);
    if (!gift)
        return Log::Error("此特惠礼包不存在，id: {0}", giftID);
    // This only starts the purchase. The count rises in OnSpecialGiftBuySucceed.
    Charge(gift->f_RechargeID);
}

void ClientActivity::GetActRechargeBuyInfo(Callback<> onDone)
{
    const auto keep = [this, onDone](const GameMsg_S2C_GetActivityRechargeBuyRes& reply) {
        rechargeErrorCode = reply.m_nMsgCode;
        RechargeCount = reply.m_mapChargeCount;
        onDone();
    };
    // Only a request with a callback goes through Masked. The reply is stored in the same way for
    // both.
    if (onDone)
        ActivityServer().SendMsg_GetActRechargeBuyInfo(Modules::UI::Masked(m_life, keep));
    else
        ActivityServer().SendMsg_GetActRechargeBuyInfo(m_life(keep));
}

void ClientActivity::DoActRechargeBuy(u32 rechargeID, Callback<> onDone)
{
    Charge(rechargeID);
    // The count rises when this message is handled, not when the charge starts. The handler
    // receives no data, so it keeps the recharge id of this call.
    ActivityServer().RegisterMsg_UpdateActRechargeBuyInfo(m_life([this, rechargeID, onDone] {
        ++RechargeCount[rechargeID];
        onDone();
    }));
}

// ---- The star avenue

void ClientActivity::GetStarAvenueInfo()
{
    ActivityServer().SendMsg_GetActivityStarAvenue(
        Modules::UI::Ask(this, &ClientActivity::OnStarAvenueInfo, Modules::UI::Tell::Box));
}

void ClientActivity::OnStarAvenueInfo(const GameMsg_S2C_ActivityGetStarAvenueRes& reply)
{
    m_starAvenue = reply.m_starAvenue;
    // With level 0 on both records, FirstUnclaimed returns 1 or more, or -1. GetCommUnreceived and
    // GetVipUnreceived can then subtract 1 without falling below 0.
    m_starAvenue.m_setNormalRecord.push_back(0); // There is no reward for level 0.
    m_starAvenue.m_setRedRecord.push_back(0);
    // Listeners get the reply as it came, without the added zeros.
    Messenger::Broadcast(MessengerEventDef::Activity_GetStarAvenueInfo, reply.m_starAvenue);
}

void ClientActivity::OnSynStarAvenueInfo(const GameMsg_S2C_ActivitySynStarAvenue& msg)
{
    // Only experience and level are taken over. The claimed rewards and the bought levels stay as
    // they are.
    m_starAvenue.m_nExp = msg.m_nExp;
    m_starAvenue.m_nLevel = msg.m_nLevel;
    Messenger::Broadcast(MessengerEventDef::Activity_OnSynStarAvenueInfo, msg);
}

void ClientActivity::GetStarAvenueRewardInfo(u32 level, bool isLight)
{
    GameMsg_C2S_ActivityStarAvenueReward claim;
    claim.m_nLevel = static_cast<u8>(level);
    claim.m_bLight = isLight;
    // The handler receives no data, so the captured claim supplies the level and the track. The
    // record changes only here, not on sending.
    const auto keep = [this, claim] {
        std::vector<u8>& record = claim.m_bLight ? m_starAvenue.m_setRedRecord : m_starAvenue.m_setNormalRecord;
        record.push_back(claim.m_nLevel);
        std::ranges::sort(record);
        Messenger::Broadcast(MessengerEventDef::Activity_StarAvenueRewardRes, claim);
    };
    ActivityServer().SendMsg_GetActivityStarAvenueRewardRes(claim, Modules::UI::Ask(m_life, keep, Modules::UI::Tell::Box));
}

void ClientActivity::GetStarAvenueRankInfo(u32 count, u32 page)
{
    GameMsg_C2S_ActivityStarAvenueRank request;
    request.m_nCount = static_cast<u8>(count);
    request.m_nPage = static_cast<u16>(page);
    ActivityServer().SendMsg_GetActivityStarAvenueRankRes(request, {this, &ClientActivity::OnStarAvenueRank});
}

void ClientActivity::OnStarAvenueRank(const GameMsg_S2C_ActivityStarAvenueRankRes& reply)
{
    m_nMyRank = reply.m_nMyRank;
    CurrPage = reply.m_nPage;
    // Each reply replaces the rows, so the list holds a single page.
    currRowItemDataList.clear();
    for (const CStarAvenueRankRow& row : reply.m_mapRank)
        currRowItemDataList.push_back({row});
    Messenger::Broadcast(MessengerEventDef::Activity_OnGetStarAvenueRankRes);
}

u32 ClientActivity::GetFirstRoleID() const
{
    // This is the first row of the page received last, whichever page that was. An empty list is
    // logged and gives 0.
    if (!currRowItemDataList.empty())
        return currRowItemDataList.front().rowInfo.m_nRoleID;
    Log::Error("rank player count = 0");
    return 0;
}

void ClientActivity::SendMsg_ActivityStarAvenueBuyLevel(u32 index)
{
    // The number of levels is copied on sending, since CurrLevelUpCount may have changed by the
    // time the reply comes.
    const auto keep = [this, levels = CurrLevelUpCount] {
        CountUp(m_starAvenue.m_nBuyLevelTimes, levels);
        Messenger::Broadcast(MessengerEventDef::Activity_StarAvenueBuyLevelRes);
    };
    ActivityServer().SendMsg_ActivityStarAvenueBuyLevel(
        static_cast<u8>(index), Modules::UI::Ask(m_life, keep, Modules::UI::Tell::Box));
}

/// Returns the first level up to the player's own whose reward has not been taken, or -1. Some levels pay nothing on the VIP
/// track.
i32 ClientActivity::FirstUnclaimed(bool isVip) const
{
    const std::vector<u8>& record = isVip ? RedRecord() : NormalRecord();
    const auto paysNothing = [](u32 level) {
        const auto row = Config_t_activity_starlight_level::Singleton().GetConfig(level);
        // A level without a row is not skipped, so it can still be returned as unclaimed.
        return row && StarLevels::RewardsOf(*row, true).empty();
    };
    // The player's own level is included. At level 3 with 0, 1 and 3 on record the result is 2;
    // with 0 to 3 on record it is -1.
    for (u32 level = 0; level <= Level(); ++level)
        if (std::ranges::count(record, level) == 0 && !(isVip && paysNothing(level)))
            return static_cast<i32>(level);
    return -1;
}

bool ClientActivity::HasRewardsToReceive_StarLightRoad() const
{
    // The VIP track counts only when Light() is not 0.
    return FirstUnclaimed(false) >= 0 || (Light() != 0 && FirstUnclaimed(true) >= 0);
}

u8 ClientActivity::GetCommUnreceived() const
{
    // Gives the level just before the first unclaimed reward, or the player's own level when
    // nothing is left. At level 5 with 0, 1 and 2 on record, the first is 3 and the result 2.
    const i32 first = FirstUnclaimed(false);
    return static_cast<u8>(first < 0 ? static_cast<i32>(Level()) : first - 1);
}

u8 ClientActivity::GetVipUnreceived() const
{
    // Without Light() the result is 0. Levels that pay nothing are passed over: at level 5 with 0
    // to 2 on record and nothing to get at 3, the first is 4 and the result 3.
    const i32 first = FirstUnclaimed(true);
    return static_cast<u8>(Light() == 0 ? 0 : first < 0 ? static_cast<i32>(Level()) : first - 1);
}

} // namespace ClientData
