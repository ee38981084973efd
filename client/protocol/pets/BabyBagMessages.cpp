/*
 * Supplies the Fields bodies that BabyBagMessages.h declares: those of the messages with maps, and
 * one that also logs the rewards it has read.
 */
#include "client/protocol/pets/BabyBagMessages.h"

namespace GMClient {

FIELDS_OF(GameMsg_C2S_BabyDecompose, m_mapItems, m_strCode)
FIELDS_OF(GameMsg_S2C_GetBabyRankRes, code, myRank, page, allCount, rankDic)
FIELDS_OF(GameMsg_S2C_GetBabyHandbookRes, handBookDic)
FIELDS_OF(GameMsg_S2C_UpdateBabyHandbook, newHandBookDic)

void GameMsg_S2C_ShareBabyTravelPhotoRes::Fields(Archive& archive)
{
    archive.Record("code, shareTime, rewardList", code, shareTime, rewardList);
    // The log belongs to receiving only, and rewardList is filled by the call above, so it cannot
    // be logged any earlier. Two rewards give a line with the length 2 and then one line for each
    // id; an empty list gives just the length 0.
    if (!archive.IsReading())
        return;
    Log::Info("len{0}", rewardList.size());
    for (const RewardItemElem& reward : rewardList)
        Log::Info("m_nItemID{0}", reward.m_nItemID);
}

} // namespace GMClient
