/*
 * Fetches the notices, exchange offers and throne data of the player's idol group, keeps them in
 * ClientIdol and tells the rest of the client through Messenger. A SendMsg method only starts a
 * request; its handler runs when the reply arrives and stores what it keeps before it broadcasts,
 * so listeners can read the new state. The notice table also supplies score targets for a dance,
 * worked out with the theatre's scoring.
 */
#include "client/config/SystemConfigTable.h"
#include "client/config/dance/StarlightTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/Messenger.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/core/time/GameDay.h"
#include "client/core/time/Spans.h"
#include "client/dance/settlement/SettlementInfo.h"
#include "client/dance/theatre/StarlightTheatreDance.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/idol/groups/IdolTables.h"
#include "client/net/requests/idol/IdolRequests.h"
#include "client/protocol/idol/IdolBattleMessages.h"
#include "client/protocol/idol/IdolCareerMessages.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/clock/ServerClock.h"
#include "client/ui/requests/Ask.h"

namespace ClientData {

using Modules::UI::Ask;
using Modules::UI::Masked;
using Modules::UI::Relay;
using Modules::UI::Tell;

// ---- Notices

void ClientIdol::SendMsgGetNoticeList()
{
    // Without a group nothing is sent and no MgsGetNoticeListRes follows, so a caller must not
    // wait for it.
    if (!IsHadGroup())
        return;
    AppInterface::Requests<IdolRequests>().SendMsg_Idol_GetNoticeList(
        {}, Masked(m_life, [this](const GameMsg_S2C_Idol_GetNoticeListRes& reply) {
            CurrDayGotRewardCount = reply.m_nGotCount;
            CurrNoticeList = reply.noticeList;
            // Highest id first. CheckNoticeRedPointById depends on this order when it takes a
            // greater id to lie to the left.
            std::ranges::stable_sort(CurrNoticeList, std::greater(), &IdolNotice::noticeId);
            Messenger::Broadcast(MgsGetNoticeListRes);
        }));
}

void ClientIdol::SendMsgGetNoticeReward(u16 noticeId)
{
    GameMsg_C2S_Idol_GetNoticeReward msg;
    msg.noticeId = noticeId;
    AppInterface::Requests<IdolRequests>().SendMsg_Idol_GetNoticeReward(
        msg, Masked(m_life, [this](const GameMsg_S2C_Idol_GetNoticeRewardRes& reply) {
            // Adds one for code 0 and nothing for a refusal. The notice's own state in
            // CurrNoticeList is left as it was.
            CurrDayGotRewardCount += reply.code == 0;
            Messenger::Broadcast(MsgGetNoticeRewardRes, reply);
        }));
}

void ClientIdol::SendMsgIdolReceiveNotice(u16 noticeId)
{
    AppInterface::Requests<IdolRequests>().SendMsg_Idol_ReceiveNotice(
        GameMsg_C2S_Idol_ReceiveNotice(noticeId), Masked(m_life, Relay(IdolReceiveNoticeRes)));
}

bool ClientIdol::HadGotAllNoticeReward() const
{
    return CurrDayGotRewardCount < Config_t_system_config::Singleton().IdolNoticeDayRefreshCount();
}

bool ClientIdol::HasExtractRewardNotice() const
{
    return std::ranges::count(CurrNoticeList, EIdolNoticeState::EIdolNoticeState_Finished, &IdolNotice::state) > 0;
}

// Tells on which sides of the given notice there are finished ones, leaving that notice itself
// out. The sides are combined as bits: with id 5 and finished notices 8 and 3 the result is Left
// and Right together, with only 8 it is Left.
ClientIdol::eNoticeRedPointPos ClientIdol::CheckNoticeRedPointById(u32 id) const
{
    int sides = None;
    for (const IdolNotice& notice : CurrNoticeList)
        if (notice.state == EIdolNoticeState::EIdolNoticeState_Finished && notice.noticeId != id)
            sides |= notice.noticeId > id ? Left : Right;
    return static_cast<eNoticeRedPointPos>(sides);
}

void ClientIdol::SetNoticeFinishStatusById(u32 id)
{
    // Changes only the local list, without a request or a broadcast; an id that is not in it
    // changes nothing.
    const auto notice = std::ranges::find(CurrNoticeList, static_cast<u16>(id), &IdolNotice::noticeId);
    if (notice != CurrNoticeList.end())
        notice->state = EIdolNoticeState::EIdolNoticeState_Finished;
}

void ClientIdol::RemoveFinishNotice()
{
    // Entries in EIdolNoticeState_Finished stay, and go on counting for HasExtractRewardNotice and
    // CheckNoticeRedPointById.
    std::erase_if(CurrNoticeList, [](const IdolNotice& notice) { return notice.state == EIdolNoticeState::EIdolMax; });
}

/* static */ i32 ClientIdol::GetNoticeScore(i32 targetLevel, u8 diffLevel, i32 mode, const Dance::MusicTool::MusicData& musicData)
{
    Item_t_perform_music song; // The theatre's songs have the same grades.
    song.f_MusicMode = static_cast<decltype(song.f_MusicMode)>(mode);
    song.f_MusicStar = diffLevel;
    return Dance::StarlightTheatreDance::GetLevelScore(static_cast<eSettlementLevel>(targetLevel), song, musicData);
}

/* static */ i32 ClientIdol::TargetOf(const Item_t_notice& notice, const Dance::MusicTool::MusicData& musicData)
{
    // Values start at 1 and both ends count. The test must come before the casts below: a
    // difficulty of 257 would turn into 1 as a u8 and pass for a real one.
    const auto isIn = [](u32 value, u32 last) { return value >= 1 && value <= last; };
    if (!isIn(notice.f_Pattern, 4) || !isIn(notice.f_Difficulty, 3) || !isIn(notice.f_Grade, 5))
        return 0;
    return GetNoticeScore(
        static_cast<i32>(notice.f_Grade), static_cast<u8>(notice.f_Difficulty), static_cast<i32>(notice.f_Pattern), musicData);
}

// Keeps the present target if a matching notice wants it, otherwise takes the first match in table
// order. With matches wanting 300 and 500, a targetScore of 500 stays and one of 0 becomes 300;
// without a match it is left alone.
void ClientIdol::FindTargetScore(u32 song, i32 level, eDanceGameMode mode, const Dance::MusicTool::MusicData& musicData)
{
    std::vector<i64> targets; // Notices with the same dance may want different grades.
    for (const Item_t_notice& notice : Config_t_notice::Singleton().Array)
        if (notice.f_MusicID == song && std::cmp_equal(notice.f_Difficulty, level) &&
            static_cast<eDanceGameMode>(notice.f_Pattern) == mode)
            targets.push_back(TargetOf(notice, musicData));
    if (!targets.empty() && std::ranges::count(targets, targetScore) == 0)
        SetTargetScore(targets.front());
}

// ---- The shop

void ClientIdol::SendMsgGetExchangeInfo(Callback<> onArrived)
{
    AppInterface::Requests<IdolRequests>().SendMsg_Idol_GetExchangeInfo(
        {}, Masked(m_life, [this, onArrived](const GameMsg_S2C_Idol_GetExchangeInfoRes& reply) {
            IdolExchangeInfo = MakeShared<GMClient::IdolExchangeInfo>(reply.m_exchange);
            Messenger::Broadcast(MsgGetExchangeListRes);
            onArrived();
        }));
}

void ClientIdol::SendMsgExchangeRefresh()
{
    const auto onRefreshed = [this](const GameMsg_S2C_Idol_ExchangeRefreshRes& reply) {
        // The new object replaces the old one whole, including the purchases that
        // OnExchangeResHandle counted locally.
        IdolExchangeInfo = MakeShared<GMClient::IdolExchangeInfo>(reply.m_exchange);
        Messenger::Broadcast(MsgExchangeRefreshRes);
    };
    AppInterface::Requests<IdolRequests>().SendMsg_Idol_RefreshExchangeInfo(
        GameMsg_C2S_Idol_ExchangeRefresh(), Ask(m_life, onRefreshed, Tell::Box));
}

void ClientIdol::SendMsgExchange(u16 exchangeID)
{
    // OnExchangeResHandle takes the id from this member, not from the reply, so it must still hold
    // the same id when the reply arrives.
    CurrExchangeId = exchangeID;
    AppInterface::Requests<IdolRequests>().SendMsg_Idol_RefreshExchangeInfo(
        GameMsg_C2S_Idol_ExchangeItem(exchangeID), Ask(this, &ClientIdol::OnExchangeResHandle, Tell::Box));
}

void ClientIdol::OnExchangeResHandle(const GameMsg_S2C_Idol_ExchangeItemRes& reply)
{
    const Row<Item_t_idolshop> offer = Config_t_idolshop::Singleton().GetConfig(CurrExchangeId);
    if (offer && IdolExchangeInfo) {
        // A daily limit takes precedence, so an offer with both limits is counted only by day; one
        // with neither is not counted.
        if (offer->f_Limited_Times_PerDay != 0)
            ++IdolExchangeInfo->m_mapDay[static_cast<u8>(CurrExchangeId)];
        else if (offer->f_Limited_Times != 0)
            ++IdolExchangeInfo->m_mapTotal[static_cast<u8>(CurrExchangeId)];
    }
    Messenger::Broadcast(ClientItem::Str_OnRefreshIdolCoin);
    Messenger::Broadcast(MsgExchangeRes, reply, CurrExchangeId);
}

// ---- The throne

void ClientIdol::SendMsgGetThroneChampionInfo()
{
    // Cleared first so that an earlier champion is not shown while the reply is on its way. Until
    // then readers meet null.
    throneInfo = nullptr;
    AppInterface::Requests<IdolRequests>().SendMsg_Idol_ChampionInfo(
        {}, Masked(m_life, [this](const GameMsg_S2C_Idol_ChampionInfoRes& reply) {
            throneInfo = MakeShared<IdolThroneInfo>(reply);
            Messenger::Broadcast(MsgGetThroneChampionInfoRes);
        }));
}

void ClientIdol::SendMsgWorshipChampion(u32 roleId)
{
    AppInterface::Requests<IdolRequests>().SendMsg_Idol_WorshipChampion(
        GameMsg_C2S_Idol_Worship(roleId), Masked(m_life, [this](const GameMsg_S2C_Idol_WorshipRes& reply) {
            // throneInfo may be null here if SendMsgGetThroneChampionInfo was called in the
            // meantime. The broadcast below goes out either way.
            if (reply.m_nMsgCode == 0 && throneInfo) {
                throneInfo->m_nWorshipID = reply.m_nWorshipID;
                throneInfo->RefreshWorshipCountById(reply.m_nWorshipID);
            }
            Messenger::Broadcast(MsgWorshipChampionRes, reply);
        }));
}

/* static */ std::string ClientIdol::GetCurrWeekSeequallyonRange()
{
    const DateTime sunday = SeasonBegin(ServerClock::CurDtServerTime());
    const auto dayText = [](const DateTime& date) {
        return Format(CommonFunc::TimeFormat_2, date.Year(), date.Month(), date.Day());
    };
    // The second date is the start plus seven days, so a week from the 4th is shown as ending on
    // the 11th.
    return Format("{0} - {1}", dayText(sunday), dayText(sunday + 7 * kDay));
}

} // namespace ClientData
