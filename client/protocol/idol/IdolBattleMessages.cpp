/*
 * Gives the larger records of the election their field lists, and has the typed group name put on
 * one line as it is read.
 */
#include "client/protocol/idol/IdolBattleMessages.h"

#include "client/protocol/Names.h"

namespace GMClient {

// groupName stands in both lists: the second has it read, the first has it cleaned afterwards.
NAMES_AND_FIELDS_OF(IdolBattleGroupInfo, (groupName), groupId, groupName, isCustomLogo, totalCharm, totalScore, scoreDic)
FIELDS_OF(
    GameMsg_S2C_Idol_BattleInfoRes, preStage, currentStage, endTime, isJoin, musicList, groupRankDic, playoffGroupStage, m_debuff)
FIELDS_OF(GameMsg_S2C_Idol_ChampionInfoRes, m_Status, m_nWorshipID, m_groupInfo, m_dicWorshipCount)

} // namespace GMClient
