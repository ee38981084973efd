/*
 * Builds a message from the player's saved drop settings and the type of his room, and sends it to
 * the server.
 */
#include "client/room/waiting/WantedDrops.h"

#include "client/core/app/AppInterface.h"
#include "client/net/requests/room/RoomRequests.h"
#include "client/protocol/room/RoomSettingsMessages.h"
#include "client/role/room/ClientRoom.h"
#include "client/settings/ClientSetting.h"

namespace ClientData {

/* static */ void WantedDrops::SendMsgChangeRoomApointSetting()
{
    const ClientSetting& settings = ClientSetting::Singleton();
    GameMsg_C2S_ChangeDropSettings msg;
    msg.m_bDropStars = settings.IsDropCommonGoods();
    // Star goods are asked for in a star sign room alone; elsewhere this is false, though the
    // saved setting stays on.
    msg.m_bDropStarSign =
        ClientRoom::Singleton().CheckIsInRoomByRoomType(CreateRoomType::StarSignRoom) && settings.IsDropStarGoods();
    // The enum's zero value counts as success. Another result is logged and leaves the settings
    // unchanged.
    AppInterface::Requests<RoomRequests>().SendMsgChangeDropSettings(msg, [](const GameMsg_S2C_ChangeDropSettingsRes& reply) {
        if (reply.m_nRes != EChangeDropSettingsRes{})
            Log::Warning("OnChangeRoomApointSettingHandle : {0}", reply.m_nRes);
    });
}

} // namespace ClientData
