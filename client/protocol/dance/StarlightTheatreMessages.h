/*
 * Carries the requests and answers for albums, their songs, their rewards, the assistants and the
 * start of a song. Requests with values take them in an explicit constructor whose default
 * arguments also allow an empty message. Ids arrive there as 32-bit numbers and are cut to the
 * narrower fields that travel, so callers have to keep them in range. Some answers do not repeat
 * what was asked, and the receiver has to remember it.
 */
#pragma once
#include "client/protocol/dance/StarlightTheatreRecords.h"

namespace GMClient {

// 7168 is 28 * 256. Requests and answers take turns from there: GetAlbumInfo is 7169, its answer
// 7170, and the last answer, StartMusicRes, 7178.
ENUM(StarlightTheatreMsgType, u16, MSG_PERFORM_BEGIN = 7168, MSG_C2S_Perform_GetAlbumInfo, MSG_S2C_Perform_GetAlbumInfoRes,
    MSG_C2S_Perform_GetMusicInfo, MSG_S2C_Perform_GetMusicInfoRes, MSG_C2S_Perform_GetAlbumReward,
    MSG_S2C_Perform_GetAlbumRewardRes, MSG_C2S_Perform_GetAssisted, MSG_S2C_Perform_GetAssistedRes, MSG_C2S_Perform_StartMusic,
    MSG_S2C_Perform_StartMusicRes)

struct GameMsg_C2S_Perform_GetAlbumInfo : ClientMsg<StarlightTheatreMsgType::MSG_C2S_Perform_GetAlbumInfo> {
    std::vector<i16> m_listID;
    // Takes the list by value and moves it in, so a caller that hands over a temporary pays for no
    // copy.
    explicit GameMsg_C2S_Perform_GetAlbumInfo(std::vector<i16> albumIds = {}) : m_listID(std::move(albumIds)) {}
    FIELDS(m_listID)
};
struct GameMsg_S2C_Perform_GetAlbumInfoRes : ServerMsg<StarlightTheatreMsgType::MSG_S2C_Perform_GetAlbumInfoRes> {
    std::vector<PerformAlbumInfo> m_listInfos;
    FIELDS(m_listInfos)
};

struct GameMsg_C2S_Perform_GetMusicInfo : ClientMsg<StarlightTheatreMsgType::MSG_C2S_Perform_GetMusicInfo> {
    i16 m_nAlbumID;
    // The cast keeps the low 16 bits: 40000 would go out as -25536. Ids have to lie within -32768
    // and 32767.
    explicit GameMsg_C2S_Perform_GetMusicInfo(i32 albumId = 0) : m_nAlbumID(static_cast<i16>(albumId)) {}
    FIELDS(m_nAlbumID)
};
struct GameMsg_S2C_Perform_GetMusicInfoRes : ServerMsg<StarlightTheatreMsgType::MSG_S2C_Perform_GetMusicInfoRes> {
    std::vector<PerformMusicInfo> m_listInfos;
    FIELDS(m_listInfos)
};

struct GameMsg_C2S_Perform_GetAlbumReward : ClientMsg<StarlightTheatreMsgType::MSG_C2S_Perform_GetAlbumReward> {
    i16 m_nAlbumID;
    u8 m_nRewardIndex;
    // The index is cut to 8 bits, so 256 would ask for reward 0.
    explicit GameMsg_C2S_Perform_GetAlbumReward(i32 albumId = 0, u32 rewardIndex = 0)
        : m_nAlbumID(static_cast<i16>(albumId)), m_nRewardIndex(static_cast<u8>(rewardIndex))
    {}
    FIELDS(m_nAlbumID, m_nRewardIndex)
};
// Brings the result code but neither album nor index, so the receiver has to know which reward it
// asked for.
struct GameMsg_S2C_Perform_GetAlbumRewardRes : ResultMsg<StarlightTheatreMsgType::MSG_S2C_Perform_GetAlbumRewardRes> {};

struct GameMsg_C2S_Perform_GetAssisted : ClientMsg<StarlightTheatreMsgType::MSG_C2S_Perform_GetAssisted> {
    NO_FIELDS
};
struct GameMsg_S2C_Perform_GetAssistedRes : ServerMsg<StarlightTheatreMsgType::MSG_S2C_Perform_GetAssistedRes> {
    // A vector in spite of its name: the type itself neither sorts the ids nor keeps out repeats.
    std::vector<u32> m_setRoleID; // friends who have assisted already
    FIELDS(m_setRoleID)
};

struct GameMsg_C2S_Perform_StartMusic : ClientMsg<StarlightTheatreMsgType::MSG_C2S_Perform_StartMusic> {
    i16 m_nAlbumID;
    u8 m_nOrderID;
    OrderedMap<u32, u8> m_mapAssistPlayer; // 1 for each assistant
    // Both numbers are cut down as in the requests above, the order id to 8 bits; the map is moved
    // in.
    explicit GameMsg_C2S_Perform_StartMusic(i32 albumId = 0, u32 orderId = 0, OrderedMap<u32, u8> assistants = {})
        : m_nAlbumID(static_cast<i16>(albumId)), m_nOrderID(static_cast<u8>(orderId)), m_mapAssistPlayer(std::move(assistants))
    {}
    FIELDS(m_nAlbumID, m_nOrderID, m_mapAssistPlayer)
};
struct GameMsg_S2C_Perform_StartMusicRes : ServerMsg<StarlightTheatreMsgType::MSG_S2C_Perform_StartMusicRes> {
    u32 m_nMsgCode{};
    // Plain ids here, where the request has a map from each id to 1.
    std::vector<u32> m_setAssistPlayer;
    FIELDS(m_nMsgCode, m_setAssistPlayer)
};

} // namespace GMClient
