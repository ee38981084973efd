/*
 * Reads and writes the baby list and the intimacy answer, and turns the separate list of
 * travelling ids into marks on the babies.
 */
#include "client/protocol/pets/BabyCareMessages.h"

namespace GMClient {

FIELDS_OF(GameMsg_S2C_BabyIntimacyRes, m_nMsgCode, m_mapIntimacy)

void GameMsg_S2C_GetBabyRes::Fields(Archive& archive)
{
    archive.Record("m_listBaby, m_nShareTime, m_nGameTime, m_nGameID, travelingBabyIdList", m_listBaby, m_nShareTime, m_nGameTime,
        m_nGameID, travelingBabyIdList);
    // Writing changes no marks; an id without a baby in the list is skipped.
    if (archive.IsReading())
        for (const u32 id : travelingBabyIdList)
            if (BabyInfo* baby = m_listBaby.Find(id))
                baby->isTravel = true;
}

} // namespace GMClient
