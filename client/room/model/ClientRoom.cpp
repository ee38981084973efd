/*
 * Passes the player's room requests to the client's connection and looks up a song in a plain list
 * of collected ids.
 */
#include "client/room/model/ClientRoom.h"

#include "client/core/AppInterface.h"
#include "client/net/CClientCore.h"
#include "client/protocol/room/RoomRoundMessages.h"

namespace ClientData {

/* static */ void ClientRoom::SendMsgQuitHalfway()
{
    // Without a connection the request is dropped, not kept for later.
    CClientCore& client = AppInterface::ClientHandle();
    if (client.IsConnected())
        client.SendMsgQuitHalfway({});
}

/* static */ void ClientRoom::SendMsgSyncRoundMark(GameMsg_C2S_SyncRoundMark msg)
{
    // TODO(room): Put the current room's check key into m_strMD5Code.
    AppInterface::ClientHandle().SendMsgReportRoundMark(msg);
}

bool ClientRoom::CheckIsCollectMusicById(u32 musicId) const { return std::ranges::count(collectMusicIds, musicId) > 0; }

} // namespace ClientData
