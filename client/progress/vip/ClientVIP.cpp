/*
 * Holds the player's VIP standing and month cards as the server reports them, and works out which
 * rewards can be taken now. Messages replace the stored data and then notify listeners, who query
 * it again. The standing itself lives in VipStanding, which other code can share, while the cards
 * and their claims are kept here. RegisterMessage has to run before any push can arrive, and
 * ClearData returns to the state in which nothing was told. Daily limits count from the morning of
 * a day by the server's clock, not in spans of 24 hours.
 */
#include "client/progress/vip/ClientVIP.h"

#include "client/app/login/ClientLogin.h"
#include "client/config/SystemConfigTable.h"
#include "client/config/app/GameConfig.h"
#include "client/config/items/ShopTables.h"
#include "client/core/UIFlag.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/core/time/GameDay.h"
#include "client/core/time/Spans.h"
#include "client/net/requests/player/PlayerRequests.h"
#include "client/net/requests/progress/ActivityRequests.h"
#include "client/net/requests/progress/VIPRequests.h"
#include "client/progress/vip/KickProtection.h"
#include "client/progress/vip/VIPEvents.h"
#include "client/protocol/progress/ActivityTreasureMessages.h"
#include "client/protocol/progress/VIPMessages.h"
#include "client/reddots/LittleRedPointHelper.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/record/ClientPlayer.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/windows/PopWndQueue.h"
#include "engine/ui/Localization.h"

// The configured level itself is included: with 5 configured, level 5 is protected and level 4 is
// not.
bool IsSafeFromKicks(u32 vipLevel) { return vipLevel >= Config_t_system_config::Singleton().VipLevelAntiKick(); }

namespace ClientData {

CLIENT_DATA(ClientVIP)
RED_DOT_CONDITION(MonthCard, ClientVIP, MonthCardHasRewardsToReceive)

namespace {

// Rewards 1 and 2 belong to a single card with the same number; this one replaces them while both
// cards run.
constexpr u32 kRewardForBothCards = 3;

// Counts from the morning of the timestamp's day, so 1 is reached when the next day begins. If
// that morning is midnight, a stamp of Monday 22:00 read on Tuesday at 06:00 gives 1.25, though
// eight hours have passed. A later day gives a negative number.
double DaysSinceMorningOf(u32 timestamp)
{
    return (ServerClock::CurDtServerTime() - MorningOf(CommonFunc::ConvertIntDateTime(timestamp))) / kDay;
}

} // namespace

void ClientVIP::RegisterMessage()
{
    AppInterface::Requests<VIPRequests>().RegPushMsgUpdateVIPInfo({this, &ClientVIP::UpdateVIPInfo});
    AppInterface::Requests<ActivityRequests>().RegisterMsg_UpdateActivityCardInfo({this, &ClientVIP::UpdateMonthCardInfo});
    AppInterface::Requests<PlayerRequests>().RegUpdateChargeRes({this, &ClientVIP::OnUpdateChargeRes});
    // This event loads the whole charge record, which the pushes to OnUpdateChargeRes then amend.
    Messenger::AddListener(ClientPlayer::Str_OnCreateRoleSucHandle, {this, &ClientVIP::GetChargeInfo});
}

void ClientVIP::ClearData()
{
    VipStanding::Singleton().m_info = nullptr;
    // Resetting this makes the next VIP update count as the first one again, so the user info is
    // sent to the SDK once more.
    m_wasTold = false;
    m_monthCardInfo.Clear();
    m_monthCardRewardRecord.Clear();
}

void ClientVIP::UpdateVIPInfo(const GameMSG_S2C_UpdateVIPInfo& msg)
{
    // The old level must be read before m_info is replaced, or the comparison at the end would
    // find no change.
    const u8 levelBefore = VIPLevel();
    VipStanding::Singleton().m_info = MakeShared<CVIPUpdateInfo>(msg.m_VIPInfo);
    Messenger::Broadcast(MessengerEventDef::OnRefreshVIPInfo);
    // The exchange sets the flag and yields its old value, so only the first update after
    // ClearData is reported.
    if (!std::exchange(m_wasTold, true))
        ClientPlayer::Singleton().VoskSDKSendUserInfo(
            ClientLogin::Singleton().IsDirectEnterGame() ? GameConfig::Event_EnterGame : GameConfig::Event_CreateRole);
    if (VIPLevel() != levelBefore)
        Messenger::Broadcast(MessengerEventDef::RefreshLocalPlayerTopUI);
}

void ClientVIP::SendMsgSetHideVIP(bool isHide, Callback<u32> onRefused)
{
    // If nothing would change, no request is sent and onRefused is not called.
    if (isHide == IsHideVIP())
        return;
    // The value stored is the one the server confirms. Until the answer comes, IsHideVIP keeps
    // reporting the old one.
    const auto store = [this](const GameMsg_S2C_SetHideVIPRes& reply) { VIPInfo()->m_bHideVIP = reply.m_bHideVIP; };
    AppInterface::Requests<VIPRequests>().SendMsgHideVIP(
        isHide, Modules::UI::Ask(m_life, store, Modules::UI::Tell::Box, std::move(onRefused)));
}

void ClientVIP::OnMonthCards(const OrderedMap<u8, u32>& cards, const OrderedMap<u8, u32>& record)
{
    // Cards and claims are both replaced before the broadcast, so a listener cannot see new cards
    // beside old claims.
    m_monthCardInfo = cards;
    m_monthCardRewardRecord = record;
    Messenger::Broadcast(VIPEvents::OnRefreshMonthCards);
}

void ClientVIP::UpdateMonthCardInfo(const GameMsg_S2C_UpdateActivityCardInfo& msg)
{
    OnMonthCards(msg.m_mapCard, msg.m_mapRecord);
}

void ClientVIP::GetMonthCardReward(const std::vector<u8>& rewardIds, Callback<const std::vector<u8>&> onAnswer)
{
    // The caller hears of the answer after the cards are updated, and gets the reward ids named by
    // the server, which need not be those requested.
    const auto take = [this, onAnswer](const GameMsg_S2C_GetActivityCardRewardRes& reply) {
        OnMonthCards(reply.m_mapCard, reply.m_mapRecord);
        onAnswer(reply.m_listReward);
    };
    AppInterface::Requests<ActivityRequests>().SendMsg_GetActCardReward(rewardIds, Modules::UI::Masked(m_life, take));
}

u32 ClientVIP::MaxVIPLevel()
{
    // Takes the last row as the highest, so the table must be sorted by level. An empty table
    // gives 0.
    return Config_t_vip::Singleton().Array.empty() ? 0 : Config_t_vip::Singleton().Array.back().f_VIP;
}

bool ClientVIP::CanGetDailyReward(u32 level, i32& days, CanGetVipDailyReward& reason, std::string& reasonText) const
{
    using enum CanGetVipDailyReward;
    // VIPInfo is read only for a VIP asking about their own level; otherwise the span is 0. A
    // reward taken yesterday gives at least 1 and can be claimed; one taken today gives less than
    // 1, so days is cut to 0.
    const double span = IsVIP() && level == VIPLevel() ? DaysSinceMorningOf(VIPInfo()->m_nRewardTime) : 0;
    days = static_cast<i32>(span);
    reason = !IsVIP() ? NotBecomeVIP : level != VIPLevel() ? LevelError : span >= 1 ? CanGet : HaveReceived;
    // The text key is built from the enumerator's name, so renaming an enumerator also changes the
    // key that the language table must hold.
    reasonText = Localization::Get(Format("CanGetVipDailyReward.{0}", NameOf(reason)));
    return reason == CanGet;
}

bool ClientVIP::CanGetLevelUpReward(u16 level, CanGetVIPLevelUpReward& reason, std::string& reasonText) const
{
    using enum CanGetVIPLevelUpReward;
    // Rewards of lower levels stay open until they are recorded. At level 5 with 1 and 2 recorded,
    // 3 can be taken, 2 was received and 6 is out of reach. The test for VIP comes first because
    // the last branch reads VIPInfo.
    if (!IsVIP())
        reason = NotBecomeVIP;
    else if (level == 0)
        reason = NotExitVIPReward;
    else if (level > VIPLevel())
        reason = LevelNotEnough;
    else
        reason = std::ranges::count(VIPInfo()->m_listRecord, level) != 0 ? HaveReceived : CanGet;
    reasonText = Localization::Get(Format("CanGetVIPLevelUpReward.{0}", NameOf(reason)));
    return reason == CanGet;
}

bool ClientVIP::GetMonthCardInfo(u32 cardId, float& leftDays) const
{
    // The sign is turned, so days until the end come out positive. They run to the morning of the
    // end day: with midnight as morning and an end on Friday 18:00, Wednesday noon has 1.5 days
    // left, and on Friday the card no longer counts. A missing card gives -1.
    const u32* end = m_monthCardInfo.Find(cardId);
    leftDays = end ? static_cast<float>(-DaysSinceMorningOf(*end)) : -1;
    return leftDays > 0;
}

bool ClientVIP::MonthCardRewardReceived(u32 rewardId) const
{
    // A claim blocks the reward until the next morning. A reward without a record was not
    // received.
    const u32* claimed = m_monthCardRewardRecord.Find(rewardId);
    return claimed && DaysSinceMorningOf(*claimed) < 1;
}

bool ClientVIP::MonthCardHasRewardsToReceive() const
{
    float leftDays = 0;
    const bool hasFirst = GetMonthCardInfo(1, leftDays), hasSecond = GetMonthCardInfo(2, leftDays);
    // With both cards only reward 3 is checked, with one card the reward of its own number. The
    // first test rules out having neither, so the last choice can only mean the second card.
    return (hasFirst || hasSecond) && !MonthCardRewardReceived(hasFirst && hasSecond ? kRewardForBothCards : hasFirst ? 1 : 2);
}

void ClientVIP::TryOpenDailyRewardWnd() const
{
    i32 days = 0;
    CanGetVipDailyReward reason{};
    std::string text;
    PopWndQueue& queue = PopWndQueue::Singleton();
    // A greeting that is already waiting is not queued again, so calling this repeatedly does not
    // pile up windows.
    if (CanGetDailyReward(VIPLevel(), days, reason, text) && !queue.IsWaiting(UIFlag::ui_vip_daily_reward))
        queue.RegisterGreeting(UIFlag::ui_vip_daily_reward, UIFlag::ui_world);
}

} // namespace ClientData
