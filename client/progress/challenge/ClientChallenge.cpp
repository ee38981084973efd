/*
 * Keeps the player's standing in the ranked challenge and talks to the server about it. OnInfo
 * replaces the stars, chests and offers in one go; grades, prices and countdowns are worked out
 * from these, the config and the server clock on each call. Requests go out through PartyServer
 * with a reply handler tied to m_life. The handlers for chests and offers first correct the stored
 * entry and then broadcast the reply, so the widgets read data that is already up to date.
 */
#include "client/progress/challenge/ClientChallenge.h"

#include "client/config/RowParts.h"
#include "client/config/SystemConfigTable.h"
#include "client/core/app/AppInterface.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/core/time/GameDay.h"
#include "client/core/time/Spans.h"
#include "client/net/requests/social/DancePartyRequests.h"
#include "client/progress/challenge/ChallengeEvents.h"
#include "client/protocol/social/DancePartyMessages.h"
#include "client/reddots/LittleRedPointHelper.h"
#include "client/role/clock/ServerClock.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/requests/RefusalText.h"
#include "engine/base/Text.h"
#include "engine/ui/Localization.h"

namespace ClientData {

CLIENT_DATA(ClientChallenge)
RED_DOT_CONDITION(Challenge, ClientChallenge, HasRewardToReceive)

using Modules::UI::Masked;
using Modules::UI::Relay;

namespace {

// Entry i belongs to m_windows[i]. The order matters, because Now() expects the earlier hours
// first.
constexpr u32 kWindowRows[] = {SystemSetting::kMorningMatches, SystemSetting::kEveningMatches};

// A missing row gives empty text, which Split turns into no parts at all. The result is a view of
// the text, not a copy.
std::string_view Setting(u32 id)
{
    const Row<Item_t_system_config> row = Config_t_system_config::Singleton().GetConfig(id);
    return row ? row->f_value : std::string_view();
}

/// The price for this place. The last one repeats; without any it is 0.
i32 PriceAt(u32 setting, i32 place)
{
    const std::vector<std::string_view> prices = Split(Setting(setting), "|", Empty::Drop);
    if (prices.empty())
        return 0;
    // With "10|20|50", place 0 costs 10, place 2 costs 50 and so does place 7. A negative place
    // takes the first price.
    return ParseOrZero<i32>(prices[static_cast<std::size_t>(std::clamp(place, 0, static_cast<i32>(prices.size()) - 1))]);
}

/// Sets a flag of the entry with this id.
template <class Entry>
void Mark(std::vector<Entry>& entries, u32 Entry::*id, u32 wanted, bool Entry::*flag, bool value)
{
    // An id that is not in the list changes nothing, as the list may have been replaced while the
    // request was under way.
    if (const auto entry = std::ranges::find(entries, wanted, id); entry != entries.end())
        (*entry).*flag = value;
}

DancePartyRequests PartyServer() { return AppInterface::Requests<DancePartyRequests>(); }

} // namespace

void ClientChallenge::RegisterMessage()
{
    for (std::size_t i = 0; i < m_windows.size(); ++i) {
        const std::vector<std::string_view> times = Split(Setting(kWindowRows[i]), "|", Empty::Drop);
        // Reset first, so that hours which are missing or cannot be read do not leave old ones
        // behind. Both times are parsed before the assignment, so a window is not half filled
        // either.
        m_windows[i] = Window();
        try {
            if (times.size() >= 2)
                m_windows[i] = {ParseTimeOfDay(times[0]), ParseTimeOfDay(times[1])};
        } catch (const std::exception& error) {
            Log::Error("the hours of a challenge cannot be read: {0}", error.what());
        }
    }
    PartyServer().PushMsgDancePartyInfoHandle({this, &ClientChallenge::OnInfo});
    // This notice and the next are just stored, without a broadcast; whoever shows them has to
    // look at the fields.
    PartyServer().PushMsgRetainDanceGradeHandle(
        m_life([this](const GameMsg_S2C_RetainDanceGrade&) { isRetainDanceGrade = true; }));
    PartyServer().PushMsgUpgradeDanceGradeHandle(
        m_life([this](const MSG_S2C_UpgradeDanceGrade& msg) { listUpgradeDanceGradeRewarad = msg.m_listRewardItem; }));
}

void ClientChallenge::ClearData()
{
    // Drops what the next OnInfo brings again. The two stored notices are not among it; ForgetRole
    // clears those.
    currTotalStarCount = exchangeRefreshTimes = 0;
    m_listDancePartyPointExchange.clear();
    m_listDancePartyDailyTreasure.clear();
}

void ClientChallenge::ForgetRole()
{
    isRetainDanceGrade = false;
    listUpgradeDanceGradeRewarad.clear();
}

void ClientChallenge::OnInfo(const GameMsg_S2C_GetDancePartyInfo& msg)
{
    m_listDancePartyDailyTreasure = msg.m_listDancePartyDailyTreasure;
    m_listDancePartyPointExchange = msg.m_listDancePartyPointExchange;
    currTotalStarCount = msg.m_nCurrDancePartyStars;
    exchangeRefreshTimes = msg.m_nDancePartyRefreshExchangeCount;
    // Comes last, so that listeners find all four fields from the same message.
    Messenger::Broadcast(MessengerEventDef::RefreshDanPartyMainInfo);
}

// ---- Grades

/* static */ i32 ClientChallenge::GradeOf(i32 stars)
{
    // Rounds up, so a full grade still counts as that grade: at 5 stars a grade, 5 stars are grade
    // 1 and 6 are grade 2. No stars at all is grade 1 too, and stars beyond the top stay in the
    // highest grade.
    return std::clamp((stars + kStarsOfGrade - 1) / kStarsOfGrade, 1, kHighestGrade);
}

i32 ClientChallenge::CurrStarCount() const
{
    // The stars within the current grade. At 5 a grade, a total of 6 in grade 2 leaves 1. In the
    // highest grade the surplus is cut off, so the count does not exceed one full grade.
    return std::clamp(currTotalStarCount - kStarsOfGrade * (CurrDanGrade() - 1), 0, kStarsOfGrade);
}

/* static */ std::string_view ClientChallenge::GradeName(i32 grade)
{
    // The order is the order of the grades, lowest first, and there must be kHighestGrade names.
    // They are part of texture names and text keys, so they cannot be changed here alone.
    constexpr std::string_view LvIconNames[] = {
        "wumang", "wuyuan", "wuzhe", "wuxing", "wuxia", "wujue", "wuhun", "wusheng", "wuzun", "wushen"};
    return LvIconNames[std::clamp(grade, 1, kHighestGrade) - 1];
}

// ---- Times

/* static */ i32 ClientChallenge::SecondOfDay()
{
    // Taken from the server's clock, so a wrong clock on the device does not shift the hours.
    return static_cast<i32>(CommonFunc::ConvertIntDateTime(ServerClock::SavedServerTime()).TimeOfDay());
}

// Walks the windows in order and stops at the first that has not ended. With hours of 10:00-12:00
// and 18:00-20:00, 11:00 is inside with 3600 seconds left, and 13:00 is outside with 18000 to
// wait. The second of the begin still counts as outside, the second of the end as inside.
ClientChallenge::Moment ClientChallenge::Now() const
{
    const i32 now = SecondOfDay();
    for (const Window& window : m_windows) {
        if (now <= window.m_begin)
            return {false, window.m_begin - now};
        if (now <= window.m_end)
            return {true, window.m_end - now};
    }
    // All windows are over, so the wait runs past midnight to tomorrow's first: at 21:00 with a
    // begin at 10:00 it is 10 + 24 - 21 = 13 hours.
    return {false, static_cast<i32>(m_windows.front().m_begin + kDay - now)};
}

bool ClientChallenge::IsCanMatch() const { return Now().m_isInside; }

std::string ClientChallenge::GetStartTimeCountDownOrEndTimeCountDown() const
{
    const Moment now = Now();
    // Splits the seconds into hours, minutes and seconds: 3725 becomes 1, 2 and 5.
    return Format(Localization::Get(now.m_isInside ? "Challenge_EndTime" : "Challenge_StartTime"), now.m_secondsLeft / kHour,
        now.m_secondsLeft % kHour / kMinute, now.m_secondsLeft % kMinute);
}

std::string ClientChallenge::GetCurrShowTimeRange() const
{
    const i32 now = SecondOfDay();
    // The first window that has not ended is shown, whether it is running or still to come. Its
    // text comes straight from the config, so "10:00|12:00" reads "10:00-12:00".
    for (std::size_t i = 0; i < m_windows.size(); ++i)
        if (now <= m_windows[i].m_end)
            return Replace(Setting(kWindowRows[i]), "|", "-");
    return Localization::Get("Exchange_TomorrowGoOn");
}

std::string ClientChallenge::GetSeasonTime() const
{
    const DateTime sunday = SeasonBegin(ServerClock::CurDtServerTime());
    const auto dayOf = [](const DateTime& date) { return Format(Localization::Get("Challenge_Time"), date.Month(), date.Day()); };
    // The second date is seven days after the first: a season that begins on the 3rd is shown up
    // to the 10th.
    return Format(Localization::Get("Challenge_Title"), dayOf(sunday), dayOf(sunday + 7 * kDay));
}

// ---- Rewards and requests

bool ClientChallenge::HasRewardToReceive() const { return false; } // The server does not tell which chests can be opened.

// The refreshes already made pick the price of the next one, so with none made it is the first
// price.
i32 ClientChallenge::RefreshCost() const { return PriceAt(SystemSetting::kChallengeRefreshPrices, exchangeRefreshTimes); }
// Grades count from 1 and prices from 0, hence the step down.
i32 ClientChallenge::RetainCost() const { return PriceAt(SystemSetting::kDanGradeKeepPrices, CurrDanGrade() - 1); }

void ClientChallenge::SendMsgRetainLastDanGrade()
{
    PartyServer().SendMsgRetainDanGrade({}, Masked(m_life, [](const GameMsg_S2C_RetainDanceGradeRes& reply) {
        // Success passes in silence here; a refusal is shown as a tip.
        if (reply.m_nResult != 0)
            Modules::UI::TellResult(reply.m_strResult, Modules::UI::Tell::Tip);
    }));
}

void ClientChallenge::SendMsgGetTreasure(u32 treasureId)
{
    GameMsg_C2S_OpenDancePartyTreasure msg;
    msg.m_nTreasureID = treasureId;
    PartyServer().SendMsgOpenTreasure(msg, Masked(m_life, [this](const GameMsg_S2C_OpenDancePartyTreasure& reply) {
        using Chest = DancePartyDailyTreasure;
        // The chest is found by the id in the reply, not by the one asked for, and is marked only
        // if the server agreed.
        if (reply.m_nResult == 0)
            Mark(m_listDancePartyDailyTreasure, &Chest::nTreasureID, reply.m_nTreasureID, &Chest::bIsReceived, true);
        // Sent after a refusal too, so listeners must look at m_nResult themselves.
        Messenger::Broadcast(MessengerEventDef::GetDailyTreasureSuc, reply);
    }));
}

void ClientChallenge::SendMsgRefreshGoodList()
{
    // The reply goes on to the listeners as it is; no stored offer or count is changed in this
    // method.
    PartyServer().SendMsgRefreshExchangeGoods({}, Masked(m_life, Relay(MessengerEventDef::RefreshExchangeGoodList)));
}

void ClientChallenge::SendMsgUnLockGood(u32 exchangeId)
{
    GameMsg_C2S_UnlockDancePartyExchangeID msg;
    msg.m_nExchangeID = exchangeId;
    PartyServer().SendMsgUnLockExchangeGood(msg, Masked(m_life, [this](const GameMsg_S2C_UnlockDancePartyExchangeID& reply) {
        using Offer = DancePartyPointExchange;
        // The lock is lifted before the broadcast, so a cell that redraws on the event already
        // finds the offer open.
        if (reply.m_nResult == 0)
            Mark(m_listDancePartyPointExchange, &Offer::nExchangeID, reply.m_nExchangeID, &Offer::bIsLocked, false);
        Messenger::Broadcast(MessengerEventDef::UnlockGoodRes, reply);
    }));
}

void ClientChallenge::SendMsgExchanegGood(u32 exchangeId)
{
    GameMsg_C2S_ExchangeDancePartyExchangeID msg;
    msg.m_nExchangeID = exchangeId;
    PartyServer().SendMsgExchangeGood(msg, Masked(m_life, [this](const GameMsg_S2C_ExchangeDancePartyExchangeID& reply) {
        using Offer = DancePartyPointExchange;
        // The offer stays in the list and is just marked, so the other prizes keep their places.
        if (reply.m_nResult == 0)
            Mark(m_listDancePartyPointExchange, &Offer::nExchangeID, reply.m_nExchangeID, &Offer::bIsExchanged, true);
        Messenger::Broadcast(MessengerEventDef::ExchangeGoodRes, reply);
    }));
}

} // namespace ClientData
