#pragma once
#include "client/core/IClentDataProcesser.h"
#include "client/protocol/social/DanceGroupRecords.h"

namespace GMClient {
struct GameMsg_S2C_DanceGroup_RequestVotesRes;
} // namespace GMClient

namespace ClientData {

/// The dance group's vote for a new leader.
class GroupElection : public CSingleton<GroupElection>, public IClentDataProcesser {
public:
    void ClearData() override;

    /// Ends with Str_DanceGroupRequestVote. An answer is good for five minutes, unless members come or go or a new one is forced.
    void DanceGroupRequestVote(bool isForced);
    void SendMsgVote(u32 roleId);

private:
    void RequestVoteRes(const GameMsg_S2C_DanceGroup_RequestVotesRes& votes);

    std::vector<DanceGroupMember> m_voteInfoList;
    u32 m_votedFor = 0, m_voteOpenTime = 0;
    i64 m_votesFetched = 0;
};

} // namespace ClientData
