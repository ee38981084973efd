/*
 * Numbers and lays out the messages for blind boxes and the designer shop. The sync message
 * delivers a BlindboxInfo with the boxes, badges and current offers; later replies and notices
 * then bring the parts that change. A box is known by a u32 id, which is its key in the map, while
 * a u16 type says what kind it is: buying goes by type, and opening, sending and destroying go by
 * id. Field lists for the two records with a map of boxes are in the .cpp, the rest stand here.
 */
#pragma once
#include "client/protocol/progress/BlindBoxRecords.h"

namespace GMClient {

// Numbers count up from the first: SyncInfo is 12801, Refresh 12802 and the last,
// DesignerShop_BuyRes, 12818. Putting a new one in the middle would shift those after it and break
// agreement with the other side, so add at the end. MSG_S2G_Blindbox_Send takes a number but has
// no struct in this header.
ENUM(BlindBoxMsgType, u16, MSG_BLINDBOX_BEGIN = 12800, MSG_S2C_Blindbox_SyncInfo, MSG_C2S_Blindbox_Refresh,
    MSG_S2C_Blindbox_RefreshRes, MSG_C2S_Blindbox_UseLucky, MSG_S2C_Blindbox_UseLuckyRes, MSG_C2S_Blindbox_Buy,
    MSG_S2C_Blindbox_BuyRes, MSG_C2S_Blindbox_Open, MSG_S2C_Blindbox_OpenRes, MSG_C2S_Blindbox_Send, MSG_S2C_Blindbox_SendRes,
    MSG_C2S_Blindbox_Destroy, MSG_S2C_Blindbox_DestroyRes, MSG_S2C_Blindbox_AddBadge, MSG_S2C_Blindbox_AddBlindbox,
    MSG_S2G_Blindbox_Send, MSG_C2S_DesignerShop_Buy, MSG_S2C_DesignerShop_BuyRes)

struct BlindboxInfo {
    OrderedMap<u32, BlindboxData> m_mapBlindbox; // the player's boxes
    std::vector<u8> m_setBadge;
    // The refresh reply brings the list for one series, so only the entry under that key has to be
    // replaced.
    OrderedMap<u16, std::vector<u16>> m_mapBlindBoxSeries; // series to the types it offers now
    // Not an override: this is a record inside a message and has no message number of its own.
    void Fields(Archive&);
};

struct GameMsg_S2C_Blindbox_SyncInfo : ServerMsg<BlindBoxMsgType::MSG_S2C_Blindbox_SyncInfo> {
    BlindboxInfo m_blindbox;
    FIELDS(m_blindbox)
};

struct GameMsg_C2S_Blindbox_Refresh : ClientMsg<BlindBoxMsgType::MSG_C2S_Blindbox_Refresh> {
    u16 m_nSeriesID;
    explicit GameMsg_C2S_Blindbox_Refresh(u16 seriesId = 0) : m_nSeriesID(seriesId) {}
    FIELDS(m_nSeriesID)
};
struct GameMsg_S2C_Blindbox_RefreshRes : ServerMsg<BlindBoxMsgType::MSG_S2C_Blindbox_RefreshRes> {
    u32 m_nMsgCode{};
    u16 m_nSeriesID{};
    std::vector<u16> m_vecID; // types that it offers now
    FIELDS(m_nMsgCode, m_nSeriesID, m_vecID)
};

struct GameMsg_C2S_Blindbox_UseLucky : ClientMsg<BlindBoxMsgType::MSG_C2S_Blindbox_UseLucky> {
    u32 m_nCount; // luck points to spend
    explicit GameMsg_C2S_Blindbox_UseLucky(u32 count = 0) : m_nCount(count) {}
    FIELDS(m_nCount)
};
struct GameMsg_S2C_Blindbox_UseLuckyRes : ServerMsg<BlindBoxMsgType::MSG_S2C_Blindbox_UseLuckyRes> {
    u32 m_nMsgCode{};
    u8 m_nCount{};
    FIELDS(m_nMsgCode, m_nCount)
};

struct GameMsg_C2S_Blindbox_Buy : ClientMsg<BlindBoxMsgType::MSG_C2S_Blindbox_Buy> {
    u32 m_nItemType; // the coupon
    // Types and not box ids, since the boxes do not exist yet; the reply gives the ids as the keys
    // of its map.
    std::vector<u16> m_setID; // types of boxes
    explicit GameMsg_C2S_Blindbox_Buy(u32 itemType = 0, std::vector<u16> ids = {})
        : m_nItemType(itemType), m_setID(std::move(ids))
    {}
    FIELDS(m_nItemType, m_setID)
};
struct GameMsg_S2C_Blindbox_BuyRes : ServerMsg<BlindBoxMsgType::MSG_S2C_Blindbox_BuyRes> {
    u32 m_nMsgCode{};
    OrderedMap<u32, BlindboxData> m_mapBlindbox; // the new ones
    // Overrides the message's own method, and its body is made by FIELDS_OF in the .cpp; a new
    // member has to be added there to travel.
    void Fields(Archive& archive) override;
};

struct GameMsg_C2S_Blindbox_Open : ClientMsg<BlindBoxMsgType::MSG_C2S_Blindbox_Open> {
    u32 m_nID;
    explicit GameMsg_C2S_Blindbox_Open(u32 id = 0) : m_nID(id) {}
    FIELDS(m_nID)
};
struct GameMsg_S2C_Blindbox_OpenRes : ServerMsg<BlindBoxMsgType::MSG_S2C_Blindbox_OpenRes> {
    u32 m_nMsgCode{};
    u32 m_nID{};
    FIELDS(m_nMsgCode, m_nID)
};

struct GameMsg_C2S_Blindbox_Send : ClientMsg<BlindBoxMsgType::MSG_C2S_Blindbox_Send> {
    // The key of the box in m_mapBlindbox, not its type.
    u32 m_nID;
    u32 m_nFriendID;
    explicit GameMsg_C2S_Blindbox_Send(u32 id = 0, u32 friendId = 0) : m_nID(id), m_nFriendID(friendId) {}
    FIELDS(m_nID, m_nFriendID)
};
struct GameMsg_S2C_Blindbox_SendRes : ServerMsg<BlindBoxMsgType::MSG_S2C_Blindbox_SendRes> {
    u32 m_nMsgCode{};
    u32 m_nID{};
    FIELDS(m_nMsgCode, m_nID)
};

struct GameMsg_C2S_Blindbox_Destroy : ClientMsg<BlindBoxMsgType::MSG_C2S_Blindbox_Destroy> {
    u32 m_nID;
    bool m_bRecycle;
    explicit GameMsg_C2S_Blindbox_Destroy(u32 id = 0, bool recycle = false) : m_nID(id), m_bRecycle(recycle) {}
    FIELDS(m_nID, m_bRecycle)
};
struct GameMsg_S2C_Blindbox_DestroyRes : ServerMsg<BlindBoxMsgType::MSG_S2C_Blindbox_DestroyRes> {
    u32 m_nMsgCode{};
    u32 m_nID{};
    // Comes back with the id, so a handler can tell the two ways of destroying apart without
    // keeping the request.
    bool m_bRecycle{};
    FIELDS(m_nMsgCode, m_nID, m_bRecycle)
};

struct GameMsg_S2C_Blindbox_AddBadge : ServerMsg<BlindBoxMsgType::MSG_S2C_Blindbox_AddBadge> {
    u8 m_nBadgeID{};
    FIELDS(m_nBadgeID)
};

struct GameMsg_S2C_Blindbox_AddBlindbox : ServerMsg<BlindBoxMsgType::MSG_S2C_Blindbox_AddBlindbox> {
    // Travels beside the box because BlindboxData does not hold its own id; it is needed as the
    // key in the map.
    u32 m_nID{};
    BlindboxData m_blindbox;
    FIELDS(m_nID, m_blindbox)
};

struct GameMsg_C2S_DesignerShop_Buy : ClientMsg<BlindBoxMsgType::MSG_C2S_DesignerShop_Buy> {
    u16 m_id;
    explicit GameMsg_C2S_DesignerShop_Buy(u16 id = 0) : m_id(id) {}
    FIELDS(m_id)
};
struct GameMsg_S2C_DesignerShop_BuyRes : ServerMsg<BlindBoxMsgType::MSG_S2C_DesignerShop_BuyRes> {
    u32 m_nMsgCode{};
    std::vector<RewardItemElem> m_listReward;
    FIELDS(m_nMsgCode, m_listReward)
};

} // namespace GMClient
