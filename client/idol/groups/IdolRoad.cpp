/*
 * Runs the idol road for the local player: entering and speeding up events, taking rewards,
 * claiming chapters and buying energy. Each action sends a request, and its answer updates
 * IdolRoadInfo, shows a message or broadcasts to the listeners, depending on the action.
 * IdolRoadInfo is the shared state: the server's record replaces it whole, and the handlers then
 * adjust single fields. The queries at the end work from that state, the tables and the own group,
 * without asking the server.
 */
#include "client/config/TableText.h"
#include "client/core/app/AppInterface.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/idol/groups/IdolTables.h"
#include "client/net/requests/idol/IdolRequests.h"
#include "client/protocol/idol/IdolCareerMessages.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/record/ClientPlayer.h"
#include "client/ui/requests/Ask.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Localization.h"

namespace ClientData {

using Modules::UI::Ask;
using Modules::UI::Checked;
using Modules::UI::Masked;
using Modules::UI::Tell;

namespace {

constexpr u32 kDanced = 0, kTimed = 1; // The types of events.
// Entering and starting both turn this reply code into a text of their own; other codes but 0 go
// to TellCode.
constexpr u32 kNoEnergy = 5165;

} // namespace

void ClientIdol::RegisterRoad()
{
    // Replaces the whole record, so whatever the handlers below have changed locally gives way to
    // the server's values.
    const auto keep = [this](const GameMsg_S2C_Idol_RoadInfoRes& reply) { IdolRoadInfo = reply.m_idolRoad; };
    auto client = AppInterface::Requests<IdolRequests>();
    client.SendMsg_Idol_RoadInfo(Checked(m_life, keep, Tell::Box)); // The server tells it by itself.
    client.RegPushMsgIdolRoadReducePoint(m_life([this](const GameMsg_S2C_Idol_RoadReducePoint& msg) {
        IdolRoadInfo.m_daily.m_nLeftPoint = msg.m_nLeftPoint;
        Messenger::Broadcast(ClientPlayer::Str_OnRefreshIdolEnergyHandle);
    }));
}

// ---- Events

void ClientIdol::SendMsgIdolEnterRoom(u32 m_nEventID)
{
    // Noted before the request goes out, so it is already set when the answer arrives. A refusal
    // does not reset it.
    CurIdolRoadEventID = m_nEventID;
    AppInterface::Requests<IdolRequests>().SendMsg_Idol_RoadEnter(
        GameMsg_C2S_Idol_RoadEnter(m_nEventID), Masked(this, &ClientIdol::OnRoadEnter));
}

// The reply decides what follows. A danced event only sends the broadcast that opens the room and
// leaves IdolRoadInfo alone; a timed one is stored as the running event.
void ClientIdol::OnRoadEnter(const GameMsg_S2C_Idol_RoadEnterRes& reply)
{
    if (reply.m_nMsgCode == kNoEnergy)
        return Modules::UI::TellKey("你的偶像正能量不足", Tell::Tip);
    if (reply.m_nMsgCode != 0)
        return Modules::UI::TellCode(reply.m_nMsgCode, Tell::Box);
    // The type comes from the local table, so an event that the table lacks is dropped without a
    // message.
    const Row<Item_t_idolroad_event> event = Config_t_idolroad_event::Singleton().GetItemById(reply.m_nEventID);
    if (!event)
        return;
    if (event->f_Event_Type == kDanced)
        return Messenger::Broadcast(Str_EnterIdolDanceRoom);
    if (event->f_Event_Type != kTimed)
        return;
    // Stored before the broadcast, so a listener that asks IsEventRunning gets the answer for the
    // new event.
    IdolRoadInfo.m_nEventID = reply.m_nEventID;
    IdolRoadInfo.m_nTime = reply.m_nTime;
    Modules::UI::TellText(event->f_Event_Name() + Localization::Get("进行中...\n(继续点击开始按钮,可使用道具加速哦)"), Tell::Box);
    Messenger::Broadcast(Str_RefreshIdolEventStartUI);
}

void ClientIdol::SendMsgIdolStartDance()
{
    AppInterface::Requests<IdolRequests>().SendMsg_Idol_RoadStart(
        {}, Masked(m_life, [](const GameMsg_S2C_Idol_RoadStartRes& reply) {
            // Here the energy that ran out belongs to the player named in the reply, whereas
            // OnRoadEnter speaks of the local player's own. Success needs no step here.
            if (reply.m_nMsgCode == kNoEnergy)
                Modules::UI::TellText(
                    Format(Localization::Get("{0}的偶像正能量已用完(已通知TA)"), PlainText(reply.m_strName)), Tell::Tip);
            else if (reply.m_nMsgCode != 0)
                Modules::UI::TellCode(reply.m_nMsgCode, Tell::Box);
        }));
}

void ClientIdol::SendMsgUseIdolEventSpeedUp(u32 itemID, u32 eventID)
{
    const auto onUsed = [this](const GameMsg_S2C_Idol_RoadSpeedRes& reply) {
        Messenger::Broadcast(Str_UseIdolEventSpeedUpSuccess);
        const Row<Item_t_idolroad_event> event = Config_t_idolroad_event::Singleton().GetItemById(reply.m_nEventID);
        // Only a timed event has a time to replace, so for others the running event stays as it
        // was.
        if (!event || event->f_Event_Type != kTimed)
            return;
        IdolRoadInfo.m_nEventID = reply.m_nEventID;
        IdolRoadInfo.m_nTime = reply.m_nTime;
        Modules::UI::TellKey("加速成功", Tell::Tip);
    };
    AppInterface::Requests<IdolRequests>().SendMsg_Idol_RoadSpeed(
        GameMsg_C2S_Idol_RoadSpeed(itemID, eventID), Ask(m_life, onUsed, Tell::Box));
}

void ClientIdol::SendMsgGetIdolEventReward()
{
    AppInterface::Requests<IdolRequests>().SendMsg_Idol_RoadEventReward(
        GameMsg_C2S_Idol_EventReward(), Ask(this, &ClientIdol::OnEventReward, Tell::Box));
}

// Passes a handler but no request message, unlike SendMsgGetIdolEventReward. Both end in
// OnEventReward, so the bookkeeping is the same either way.
void ClientIdol::GetIdolEventReward()
{
    AppInterface::Requests<IdolRequests>().SendMsg_Idol_RoadEventReward(Checked(this, &ClientIdol::OnEventReward, Tell::Box));
}

void ClientIdol::OnEventReward(const GameMsg_S2C_Idol_EventRewardRes& reply)
{
    // Keeps a repeated event from entering the list twice; its rewards are still shown and counted
    // below.
    if (!HasDoneEvent(reply.m_nEventID))
        IdolRoadInfo.m_setFinishEvent.push_back(reply.m_nEventID);
    if (IdolRoadInfo.m_nEventID == reply.m_nEventID) // A dance leaves another event running.
        IdolRoadInfo.m_nTime = IdolRoadInfo.m_nEventID = 0;
    if (!reply.m_listReward.empty())
        Modules::UI::UI_ItemRewardWnd::Create(reply.m_listReward);
    // Adds the day's drops of the one item that has a limit, named in the table's first row. If
    // that is item 7 and the rewards hold 2 and 3 of it, m_nDropNum grows by 5. Without a row
    // nothing is counted.
    if (const auto& rows = Config_t_activity_idolroad_constant::Singleton().Array; !rows.empty()) {
        const u32 limited = TableText::ParseRewardItem(rows.front().f_Activity_Drop_Limit).m_nItemID;
        for (const RewardItemElem& reward : reply.m_listReward)
            if (reward.m_nItemID == limited)
                IdolRoadInfo.m_daily.m_nDropNum += reward.m_nCount;
    }
    Messenger::Broadcast(Str_GetIdolEventRewardSuccess);
}

// ---- Chapters and energy

void ClientIdol::SendMsgIdolRoadReward(u32 chapter, u32 finishedEvents)
{
    // The claim is kept in these two members, and onClaimed reads them from there; the reply
    // serves only for its rewards.
    chapterID = chapter;
    eventNum = finishedEvents;
    const auto onClaimed = [this](const GameMsg_S2C_Idol_RoadRewardRes& reply) {
        // Claims are booked by chapter, as the number of events each was made for: claiming
        // chapter 2 at 6 events adds 6 to the list of chapter 2.
        IdolRoadInfo.m_daily.m_mapReard[chapterID].push_back(eventNum);
        Messenger::Broadcast(Str_GetIdolChapterSucess, chapterID, eventNum, reply.m_listRewards);
    };
    AppInterface::Requests<IdolRequests>().SendMsg_Idol_RoadReward(
        GameMsg_C2S_Idol_RoadReward(chapter, finishedEvents), Ask(m_life, onClaimed, Tell::Box));
}

void ClientIdol::SendMsgBuyIdolEnergy(u8 buyCount)
{
    const auto onBought = [this](const GameMsg_S2C_Idol_BuyPointRes& reply) {
        // The reply's number replaces the old one and is not added to it. m_nLeftPoint is not
        // changed here; it comes with the messages that RegisterRoad handles.
        IdolRoadInfo.m_daily.m_nBuyNum = reply.m_nBuyNum;
        Modules::UI::TellKey("购买成功", Tell::Tip);
        Messenger::Broadcast(ClientPlayer::Str_OnRefreshIdolEnergyHandle);
    };
    AppInterface::Requests<IdolRequests>().SendMsg_Idol_RoadBuyEnergy(
        GameMsg_C2S_Idol_BuyPoint(buyCount), Ask(m_life, onBought, Tell::Box));
}

// ---- Queries

u32 ClientIdol::GetFinishedEventCountByID(u32 chapter) const
{
    const Row<Item_t_idolroad_chapter> row = Config_t_idolroad_chapter::Singleton().GetConfigById(chapter);
    u32 finished = 0;
    if (row)
        for (const Row<Item_t_idolroad_level>& level : row->SortedLevelList())
            finished +=
                static_cast<u32>(std::ranges::count_if(level->EventIDList(), [this](u32 id) { return HasDoneEvent(id); }));
    return finished;
}

/* static */ u32 ClientIdol::GetEventCountByID(u32 chapter)
{
    const Row<Item_t_idolroad_chapter> row = Config_t_idolroad_chapter::Singleton().GetConfigById(chapter);
    return row ? static_cast<u32>(row->SortedLevelList().size()) : 0;
}

/* static */ bool ClientIdol::isHaveDoneAll(bool open, u32 curChapterId)
{
    const auto& chapters = Config_t_idolroad_chapter::Singleton().Array;
    // The search below leaves out the last row, so a single chapter would leave nothing to look
    // at. The size check also keeps std::prev away from an empty table.
    if (!open || curChapterId == 0 || chapters.size() < 2)
        return false;
    return std::any_of(chapters.begin(), std::prev(chapters.end()),
        [](const Item_t_idolroad_chapter& chapter) { return Singleton().HasDoneEvent(chapter.LastLevelAndEvent()); });
}

u32 ClientIdol::MeanIdolLevel() const
{
    const IdolMembers members = m_groupInfo ? m_groupInfo->GetMemberList() : IdolMembers();
    u32 sum = 0;
    for (const Shared<ClientIdolMemberInfo>& member : members)
        sum += member->idolLevel;
    // Whole-number division rounds down: levels 10, 11, 11 and 13 add up to 45 and give 11.
    // Without a group or members the answer is 0, which also avoids dividing by zero.
    return members.empty() ? 0 : sum / static_cast<u32>(members.size());
}

bool ClientIdol::IsEventRunning() const
{
    // m_nTime is the moment the event ends, and that second still counts: with 1000 it runs at
    // 1000 but not at 1001. Afterwards m_nEventID stays set until OnEventReward clears it, so a
    // nonzero id alone does not mean that the event is running.
    return IdolRoadInfo.m_nEventID != 0 && i64{IdolRoadInfo.m_nTime} >= ServerClock::SavedServerTime();
}

} // namespace ClientData
