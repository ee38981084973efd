/*
 * Holds the field lists that BlindBoxMessages.h only declares, for two records with boxes by id.
 */
#include "client/protocol/progress/BlindBoxMessages.h"

namespace GMClient {

FIELDS_OF(BlindboxInfo, m_mapBlindbox, m_setBadge, m_mapBlindBoxSeries)
FIELDS_OF(GameMsg_S2C_Blindbox_BuyRes, m_nMsgCode, m_mapBlindbox)

} // namespace GMClient
