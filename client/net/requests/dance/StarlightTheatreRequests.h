#pragma once
#include "client/net/dispatch/MsgProcesser.h"

namespace GMClient {

struct GameMsg_S2C_Perform_GetAlbumInfoRes;
struct GameMsg_S2C_Perform_GetAlbumRewardRes;
struct GameMsg_S2C_Perform_GetAssistedRes;
struct GameMsg_S2C_Perform_GetMusicInfoRes;
struct GameMsg_S2C_Perform_StartMusicRes;

struct StarlightTheatreMsgProgresser final : FamilyProcesser {
    MsgSlot<GameMsg_S2C_Perform_GetAlbumInfoRes> GetAlbumInfoResHandler;
    MsgSlot<GameMsg_S2C_Perform_GetMusicInfoRes> GetMusicInfoResHandler;
    MsgSlot<GameMsg_S2C_Perform_GetAlbumRewardRes> GetAlbumRewardResHandler;
    MsgSlot<GameMsg_S2C_Perform_GetAssistedRes> GetAssistedResHandler;
    MsgSlot<GameMsg_S2C_Perform_StartMusicRes> StartMusicResHandler;

    StarlightTheatreMsgProgresser();
};

class StarlightTheatreRequests {
public:
    void SendMsg_Perform_GetAlbumInfo(
        const std::vector<i16>& albumIds, Callback<const GameMsg_S2C_Perform_GetAlbumInfoRes&> handler);
    void SendMsg_Perform_GetMusicInfo(i32 albumId, Callback<const GameMsg_S2C_Perform_GetMusicInfoRes&> handler);
    void SendMsg_Perform_GetAlbumReward(
        i32 albumId, u32 rewardIndex, Callback<const GameMsg_S2C_Perform_GetAlbumRewardRes&> handler);
    void SendMsg_Perform_GetAssisted(Callback<const GameMsg_S2C_Perform_GetAssistedRes&> handler);
    void SendMsg_Perform_StartMusic(i32 albumId, u32 orderId, const OrderedMap<u32, u8>& assistants,
        Callback<const GameMsg_S2C_Perform_StartMusicRes&> handler);
};

} // namespace GMClient
