/*
 * Sends the requests for rankings and holds one page of results for the windows to read. The
 * hall's answer is only passed on as an event, whereas a page is stored first and then announced.
 * There is a single store for all rankings, so each page that arrives replaces the one before.
 */
#include "client/progress/ranks/ClientRank.h"

#include "client/core/app/AppInterface.h"
#include "client/net/requests/progress/RankRequests.h"
#include "client/progress/ranks/RankEvents.h"
#include "client/protocol/progress/RankMessages.h"
#include "engine/ui/Localization.h"

namespace ClientData {

u32 RankItemData::RoleID() const
{
    return rowInfo.m_listPlayersInfo.empty() ? 0 : rowInfo.m_listPlayersInfo.front().m_Info.m_nRoleID;
}

void ClientRank::SendMsgGetRankHallInfo(ERankDetailType period)
{
    GameMsg_C2S_GetRankHall msg;
    msg.m_nDetailType = period;
    const auto tell = [](const GameMsg_S2C_GetRankHallResult& hall) {
        Messenger::Broadcast(MessengerEventDef::GetRankHallDataRes, hall);
    };
    AppInterface::Requests<RankRequests>().SendMsgGetRankHallData(msg, tell);
}

void ClientRank::SendMsgGetRankDate(ERankDetailType period, ERankType type, i32 page)
{
    GameMsg_C2S_GetRankDatas msg;
    msg.m_nDetailType = period;
    msg.m_nType = type;
    // The size asked for has to be the one totlaPages divides by, or the page count would be
    // wrong.
    msg.m_nCount = perPageMaxCount;
    msg.m_nPage = static_cast<u16>(page);
    AppInterface::Requests<RankRequests>().SendMsgGetRankDatas(msg, {this, &ClientRank::GetRankInfoRes});
}

void ClientRank::GetRankInfoRes(const GameMsg_S2C_GetRankDatasResult& msg)
{
    currPage = msg.m_nPage;
    currTotalCount = msg.m_nTotalCount;
    currMyRank = msg.myRank;
    currRowItemDataList.clear();
    for (const CRankRowInfo& row : msg.m_listRowInfo)
        currRowItemDataList.push_back(std::make_shared<RankItemData>(row));
    // Sent last, because the event carries no data and listeners have to read the fields filled
    // above.
    Messenger::Broadcast(MessengerEventDef::GetRankDataRes);
}

// The rows and the player's own rank stay until the next answer.
void ClientRank::ResetPageData()
{
    currPage = 0;
    currTotalCount = 0;
}

// Rounds up: 40 rows give 59 / 20 = 2 pages, 41 give 60 / 20 = 3, and none give 0.
i32 ClientRank::totlaPages() const { return (currTotalCount + perPageMaxCount - 1) / perPageMaxCount; }

std::string ClientRank::CurrMyRank() const
{
    // Places 1 to 200 are told as numbers; 0 and 201 both give the "not ranked" text.
    const bool isRanked = currMyRank >= 1 && currMyRank <= MAX_RANKING_LIMIT;
    return isRanked ? std::to_string(currMyRank) : Localization::Get("NotBeRanking");
}

} // namespace ClientData
