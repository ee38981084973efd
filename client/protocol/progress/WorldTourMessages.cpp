/*
 * Defines the field lists of the world tour types that hold an OrderedMap; the header only
 * declares them.
 */
#include "client/protocol/progress/WorldTourMessages.h"

namespace GMClient {

FIELDS_OF(WorldTourPayScene, m_mapPay)
FIELDS_OF(GameMsg_S2C_WorldTour_GetExchangeListRes, m_nMsgCode, m_nRefreshCount, m_mapExchangeItem)
FIELDS_OF(GameMsg_S2C_WorldTour_JigsawRes, m_lockID, m_mapJigsaw)

} // namespace GMClient
