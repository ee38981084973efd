#pragma once
#include "client/core/Core.h"
#include "client/core/Singleton.h"
#include "client/protocol/progress/RankRecords.h"

namespace GMClient {
struct GameMsg_S2C_GetRankDatasResult;
} // namespace GMClient

namespace ClientData {

/// A row of a ranking. Lovers share one.
class RankItemData {
public:
    CRankRowInfo rowInfo;
    bool isSelected = false;

    u32 RoleID() const; // The first player's, or 0 for a row without players.
};

/// Asks for the rankings and keeps the page that came last. The answers go out as events, also to windows that did not ask.
class ClientRank : public CSingleton<ClientRank>, public Owner {
public:
    static constexpr u8 perPageMaxCount = 20;
    static constexpr u16 MAX_RANKING_LIMIT = 200; // The last place that is told.

    i32 currPage = 0;
    u16 currTotalCount = 0;
    u16 currMyRank = 0;
    std::vector<Shared<RankItemData>> currRowItemDataList;

    /// Asks for the first of every ranking. The answer is GetRankHallDataRes.
    void SendMsgGetRankHallInfo(ERankDetailType period);
    /// Asks for a page of one ranking. GetRankDataRes tells that it has come.
    void SendMsgGetRankDate(ERankDetailType period, ERankType type, i32 page);

    void ResetPageData();
    i32 totlaPages() const;
    std::string CurrMyRank() const;

private:
    void GetRankInfoRes(const GameMsg_S2C_GetRankDatasResult& msg);
};

} // namespace ClientData
