/*
 * Fetches the votes for a new leader, joins them to the member list and keeps the result for a
 * while. Both ways through DanceGroupRequestVote end in the same event: a fresh list is broadcast
 * at once, an old, empty or forced one only after RequestVoteRes has rebuilt it.
 */
#include "client/social/groups/GroupElection.h"

#include "client/core/events/Messenger.h"
#include "client/protocol/social/DanceGroupHallMessages.h"
#include "client/role/clock/ServerClock.h"
#include "client/social/groups/GroupEvents.h"
#include "client/social/groups/GroupRequests.h"

namespace ClientData {

CLIENT_DATA(GroupElection)

namespace {

constexpr i64 kVotesLastSeconds = 300;

}

void GroupElection::ClearData()
{
    m_voteInfoList.clear();
    m_votesFetched = 0;
}

void GroupElection::DanceGroupRequestVote(bool isForced)
{
    // The limit itself still counts as fresh: votes fetched at 1000 are reused at 1300 and asked
    // for again at 1301.
    const bool isOld = ServerClock::SavedServerTime() - m_votesFetched > kVotesLastSeconds;
    if (isForced || isOld || m_voteInfoList.empty()) {
        AppInterface::Requests<DanceGroupRequests>().DanceGroupRequestVote(
            {}, Modules::UI::Masked(this, &GroupElection::RequestVoteRes));
        return;
    }
    Messenger::Broadcast(MessengerEventDef::Str_DanceGroupRequestVote, m_voteInfoList, m_votedFor, m_voteOpenTime);
}

void GroupElection::RequestVoteRes(const GameMsg_S2C_DanceGroup_RequestVotesRes& votes)
{
    m_votesFetched = ServerClock::SavedServerTime();
    m_votedFor = votes.m_nVotingRoleId;
    m_voteOpenTime = votes.m_nOpenTime;
    // The list starts from the members, not from the votes, so members without a vote appear too,
    // with zeros. Votes for a role that is no longer a member find no entry and drop out.
    m_voteInfoList = Regiment().Members();
    for (DanceGroupMember& member : m_voteInfoList) {
        const auto found = std::ranges::find(votes.voteList, member.m_nRoleID, &VoteInfo::nRoleId);
        const bool hasVotes = found != votes.voteList.end();
        member.nVotes = hasVotes ? found->nVotes : 0;
        member.nVotedTime = hasVotes ? found->nVotedTime : 0;
    }
    Messenger::Broadcast(MessengerEventDef::Str_DanceGroupRequestVote, m_voteInfoList, m_votedFor, m_voteOpenTime);
}

void GroupElection::SendMsgVote(u32 roleId)
{
    GameMsg_C2S_DanceGroup_Vote msg;
    msg.m_nRoleId = roleId;
    AppInterface::Requests<DanceGroupRequests>().DanceGroupVote(
        msg, Modules::UI::Ask(m_life, Relay(MessengerEventDef::SendMsgDanceGroupVoteRes)));
}

} // namespace ClientData
