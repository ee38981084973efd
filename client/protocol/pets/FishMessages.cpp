/*
 * Lists the fields of the fish records, so that messages can carry them whole.
 */
#include "client/protocol/pets/FishMessages.h"

namespace GMClient {

FIELDS_OF(FishInfo, m_nFishID, m_nFishType, m_nHungary, m_listDrop, m_mapCollect)
FIELDS_OF(RoleFish, m_nCurCapacity, m_nCollectCount, m_mapHandbook, m_mapFish, m_setSend)
FIELDS_OF(OtherRolerFish, m_nRoleID, m_mapFish)

} // namespace GMClient
