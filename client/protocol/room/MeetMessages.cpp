/*
 * Moves a meeting through the archive and clears it when it is over. How much travels depends on
 * the state, so both ends must number EMeetState alike.
 */
#include "client/protocol/room/MeetMessages.h"

#include "client/protocol/Names.h"

namespace GMClient {

void MeetInfo::Fields(Archive& archive)
{
    archive.Record("m_nState, m_bAuto, m_nLimitSex, m_nCount, m_nCDTime", m_nState, m_bAuto, m_nLimitSex, m_nCount, m_nCDTime);
    // The state has passed by now and can decide: Meeting (2) ends after the five fields above,
    // Executing (3) and Selecting (4) add the eight about the match. In the lower states, reading
    // leaves those eight as they were.
    if (m_nState >= EMeetState::EMeetState_Executing)
        archive.Record("m_nMatchRole, m_nMatchSex, m_strMatchName, m_nGiveUpTime, m_nEndTime, m_nQuestId, m_bFinished, "
                       "m_nLikedRole",
            m_nMatchRole, m_nMatchSex, m_strMatchName, m_nGiveUpTime, m_nEndTime, m_nQuestId, m_bFinished, m_nLikedRole);
    if (archive.IsReading())
        PutOnOneLine(m_strMatchName);
}

void MeetInfo::EndMeet()
{
    // Starting from defaults puts the state back to Init and the match role to 0, so HadMatch() is
    // false afterwards.
    MeetInfo ended;
    ended.m_bAuto = m_bAuto;
    ended.m_nLimitSex = m_nLimitSex;
    ended.m_nCount = m_nCount;
    ended.m_nCDTime = m_nCDTime;
    *this = ended;
}

} // namespace GMClient
