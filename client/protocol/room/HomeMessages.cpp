/*
 * Moves a home's four fields through the archive. On reading it also puts the building names on
 * one line, changing them in place in the map.
 */
#include "client/protocol/room/HomeMessages.h"

namespace GMClient {

void HomeInfo::Fields(Archive& archive)
{
    archive.Record(
        "m_nLevel, m_bVisit, m_mapRoomName, m_mapShowSpriteType", m_nLevel, m_bVisit, m_mapRoomName, m_mapShowSpriteType);
    if (archive.IsReading())
        for (auto& [building, name] : m_mapRoomName.Entries())
            PutOnOneLine(name);
}

} // namespace GMClient
