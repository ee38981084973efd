#include "client/net/requests/dance/StarlightTheatreRequests.h"

#include "client/net/CGameClient.h"
#include "client/protocol/dance/StarlightTheatreMessages.h"

namespace GMClient {

StarlightTheatreMsgProgresser::StarlightTheatreMsgProgresser()
    : FamilyProcesser("StarlightTheatreMsgProgresser", 28,
          {&GetAlbumInfoResHandler, &GetMusicInfoResHandler, &GetAlbumRewardResHandler, &GetAssistedResHandler,
              &StartMusicResHandler})
{}

void StarlightTheatreRequests::SendMsg_Perform_GetAlbumInfo(
    const std::vector<i16>& albumIds, Callback<const GameMsg_S2C_Perform_GetAlbumInfoRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_Perform_GetAlbumInfo(albumIds), &StarlightTheatreMsgProgresser::GetAlbumInfoResHandler, std::move(handler));
}

void StarlightTheatreRequests::SendMsg_Perform_GetMusicInfo(
    i32 albumId, Callback<const GameMsg_S2C_Perform_GetMusicInfoRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_Perform_GetMusicInfo(albumId), &StarlightTheatreMsgProgresser::GetMusicInfoResHandler, std::move(handler));
}

void StarlightTheatreRequests::SendMsg_Perform_GetAlbumReward(
    i32 albumId, u32 rewardIndex, Callback<const GameMsg_S2C_Perform_GetAlbumRewardRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_Perform_GetAlbumReward(albumId, rewardIndex),
        &StarlightTheatreMsgProgresser::GetAlbumRewardResHandler, std::move(handler));
}

void StarlightTheatreRequests::SendMsg_Perform_GetAssisted(Callback<const GameMsg_S2C_Perform_GetAssistedRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_Perform_GetAssisted(), &StarlightTheatreMsgProgresser::GetAssistedResHandler, std::move(handler));
}

void StarlightTheatreRequests::SendMsg_Perform_StartMusic(
    i32 albumId, u32 orderId, const OrderedMap<u32, u8>& assistants, Callback<const GameMsg_S2C_Perform_StartMusicRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_Perform_StartMusic(albumId, orderId, assistants),
        &StarlightTheatreMsgProgresser::StartMusicResHandler, std::move(handler));
}

} // namespace GMClient
