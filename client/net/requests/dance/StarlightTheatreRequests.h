#pragma once
#include "client/net/Catalogue.h"

namespace GMClient {

struct StarlightTheatreRequests {
    ASK(SendMsg_Perform_GetAlbumInfo, GameMsg_C2S_Perform_GetAlbumInfo(const std::vector<i16>& albumIds),
        GameMsg_S2C_Perform_GetAlbumInfoRes)
    ASK(SendMsg_Perform_GetMusicInfo, GameMsg_C2S_Perform_GetMusicInfo(i32 albumId), GameMsg_S2C_Perform_GetMusicInfoRes)
    ASK(SendMsg_Perform_GetAlbumReward, GameMsg_C2S_Perform_GetAlbumReward(i32 albumId, u32 rewardIndex),
        GameMsg_S2C_Perform_GetAlbumRewardRes)
    ASK(SendMsg_Perform_GetAssisted, GameMsg_C2S_Perform_GetAssisted(), GameMsg_S2C_Perform_GetAssistedRes)
    ASK(SendMsg_Perform_StartMusic,
        GameMsg_C2S_Perform_StartMusic(i32 albumId, u32 orderId, const OrderedMap<u32, u8>& assistants),
        GameMsg_S2C_Perform_StartMusicRes)
};

} // namespace GMClient
