#include "client/protocol/room/HomeMessages.h"

namespace GMClient {

FIELDS_OF(HomeInfo, m_nLevel, m_bVisit, m_mapRoomName, m_mapShowSpriteType)

} // namespace GMClient
