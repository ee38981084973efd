/*
 * Gathers judged hits for one message to the server. Add stores marks and sums their scores, Build
 * copies them into a message, and Send empties the report while sending it.
 */
#include "client/dance/round/RoundReport.h"

#include "client/protocol/room/RoomRoundMessages.h"
#include "client/role/room/ClientRoom.h"

namespace Dance {

void RoundReport::Add(eNoteJudgeLevel level, i32 score, RankMark mark)
{
    // This overwrites any rank the caller set; a level of value 0 becomes rank 1.
    mark.m_nRank = static_cast<u8>(static_cast<int>(level) + 1);
    m_marks.push_back(mark);
    m_score = static_cast<i32>(i64{m_score} + score);
}

GameMsg_C2S_SyncRoundMark RoundReport::Build(i32 round, std::optional<i32> critBonus) const
{
    GameMsg_C2S_SyncRoundMark msg;
    msg.m_nRound = static_cast<u16>(round);
    msg.m_nMark = static_cast<i32>(i64{m_score} + critBonus.value_or(0));
    // Even a bonus of 0 sets this flag; only an absent one leaves it false.
    msg.m_bAllBurst = critBonus.has_value();
    msg.m_lstRoundRank = m_marks;
    return msg;
}

void RoundReport::Send(i32 round, std::optional<i32> critBonus)
{
    ClientRoom::SendMsgSyncRoundMark(std::exchange(*this, {}).Build(round, critBonus));
}

} // namespace Dance
