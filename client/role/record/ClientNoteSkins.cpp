/*
 * Keeps the unlocked note skins, and a flag that tells an empty list from one that has not come
 * yet; the reply to an activation is only passed on as its message code and leaves the list as it
 * was.
 */
#include "client/role/record/ClientNoteSkins.h"

#include "client/core/app/AppInterface.h"
#include "client/net/requests/player/PlayerRequests.h"
#include "client/protocol/player/PlayerFeatureMessages.h"
#include "client/ui/requests/Ask.h"

namespace ClientData {

CLIENT_DATA(ClientNoteSkins)

void ClientNoteSkins::ClearData()
{
    m_skins.clear();
    // Otherwise HasNoteList would go on vouching for the emptied list.
    m_isTold = false;
}

void ClientNoteSkins::Take(std::vector<u8> skins)
{
    m_skins = std::move(skins);
    m_isTold = true;
}

void ClientNoteSkins::SendActivateVOSNote(u32 id)
{
    GameMsg_C2S_ActivateNote msg;
    msg.m_nID = static_cast<u8>(id);
    const auto answered = [](const GameMsg_S2C_ActivateNoteRes& reply) {
        Messenger::Broadcast(Str_OnActivatedVOSNoteSkinRes, reply.m_nMsgCode);
    };
    AppInterface::Requests<PlayerRequests>().SendMsfActivateNote(msg, Modules::UI::Masked(m_life, answered));
}

} // namespace ClientData
