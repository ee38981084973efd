#include "client/net/requests/app/AntiIndulgenceRequests.h"

#include "client/net/CGameClient.h"
#include "client/protocol/app/AntiIndulgenceMessages.h"

namespace GMClient {

AntiIndulgenceProgresser::AntiIndulgenceProgresser()
    : FamilyProcesser("AntiIndulgenceProgresser", 51, {&GetAntiIndulgenceInfoRes})
{}

void AntiIndulgenceRequests::SendMsgGetAntiIndulgenceInfo(Callback<const GameMsg_S2C_AntiIndulgence_GetInfoRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_AntiIndulgence_GetInfo(), &AntiIndulgenceProgresser::GetAntiIndulgenceInfoRes, std::move(handler));
}

} // namespace GMClient
