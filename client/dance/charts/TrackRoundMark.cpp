/*
 * Gathers the judged notes of the track mode into a single message for the room. CloseNote adds up
 * scores and stores a rank for each note, RoundResult packs both, and SendRoundResult passes the
 * packed message on.
 */
#include "client/dance/charts/TrackRoundMark.h"

#include "client/config/SystemConfigTable.h"
#include "client/room/model/ClientRoom.h"

namespace Dance::MusicTool {

void TrackRoundMark::CloseNote(const TrackNote& note, i32 score, i32 calCount, u8 skillID, bool isMissCrit)
{
    RoundScore += score;
    m_sendList.push_back({.m_nNodeType = static_cast<u8>(note.Channel),
        .m_nRank = static_cast<u8>(static_cast<int>(note.judgeLevel) + 1),
        .m_bBurst = note.NoteType == eNoteType::Critical && !isMissCrit,
        .isShowTime = note.IsLong() && note.isHitSecond,
        .nodeLevel = static_cast<u8>(calCount),
        .skillID = skillID});
}

GameMsg_C2S_SyncRoundMark TrackRoundMark::RoundResult(u32 critCount, bool isCritEnd)
{
    GameMsg_C2S_SyncRoundMark msg;
    msg.m_nRound = static_cast<u16>(RoundIndex);
    msg.m_nMark = RoundScore;
    msg.m_bAllBurst = isCritEnd;
    msg.m_lstRoundRank = m_sendList;
    if (isCritEnd) {
        const Config_t_system_config& tuning = Config_t_system_config::Singleton();
        // The ratio is a percentage, and dividing last keeps the fraction: 10 hits at 50 points
        // with a ratio of 150 pay 75000 / 100 = 750.
        critScore = static_cast<u32>(u64{critCount} * tuning.TrackCritNoteScore() * tuning.TrackCritRoundRatio() / 100);
        // The bonus goes into the message alone. RoundScore stays as it was, so packing again does
        // not add it twice.
        msg.m_nMark = static_cast<i32>(static_cast<u32>(RoundScore) + critScore);
    }
    return msg;
}

void TrackRoundMark::SendRoundResult(u32 critCount, bool isCritEnd)
{
    ClientRoom::SendMsgSyncRoundMark(RoundResult(critCount, isCritEnd));
}

} // namespace Dance::MusicTool
