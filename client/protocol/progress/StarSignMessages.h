/*
 * Keeps the client's star signs up to date. SyncInfo brings the current sign and the stars'
 * records; after that the client switches signs, injects sand or draws from the chart, and each of
 * these requests has its own answer. InjectSandRes returns the changed star's record, so that one
 * entry can be renewed without another sync.
 */
#pragma once
#include "client/protocol/SharedRecords.h"

namespace GMClient {

// The ids count on from 11520: SyncInfo is 11521 and OpenChartRes 11527. A new entry in the middle
// would shift those after it.
ENUM(StarSignMsgType, u16, MSG_STARSIGN_BEGIN = 11520, MSG_S2C_StarSign_SyncInfo, MSG_C2S_StarSign_Switch,
    MSG_S2C_StarSign_SwitchRes, MSG_C2S_StarSign_InjectSand, MSG_S2C_StarSign_InjectSandRes, MSG_C2S_StarSign_OpenChart,
    MSG_S2C_StarSign_OpenChartRes)

struct StarSignRecord {
    u16 nStarID{};
    u16 nStarCount{}; // sand injected so far
    bool bFinished{};
    FIELDS(nStarID, nStarCount, bFinished)
};

struct GameMsg_S2C_StarSign_SyncInfo : ServerMsg<StarSignMsgType::MSG_S2C_StarSign_SyncInfo> {
    u8 m_nCurrStarSign{};
    std::vector<StarSignRecord> m_mapStarSignInfo;
    void Fields(Archive& archive) override;
};

struct GameMsg_C2S_StarSign_Switch : ClientMsg<StarSignMsgType::MSG_C2S_StarSign_Switch> {
    u8 m_nStarSignID{};
    FIELDS(m_nStarSignID)
};
struct GameMsg_S2C_StarSign_SwitchRes : ResultMsg<StarSignMsgType::MSG_S2C_StarSign_SwitchRes> {};

struct GameMsg_C2S_StarSign_InjectSand : ClientMsg<StarSignMsgType::MSG_C2S_StarSign_InjectSand> {
    u16 m_nStarID{};
    u16 m_nSandCount{};
    FIELDS(m_nStarID, m_nSandCount)
};
struct GameMsg_S2C_StarSign_InjectSandRes : ServerMsg<StarSignMsgType::MSG_S2C_StarSign_InjectSandRes> {
    u32 m_nMsgCode{};
    StarSignRecord m_record; // both only on success
    std::vector<RewardItemElem> m_listRewards;
    void Fields(Archive& archive) override
    {
        archive.Record("m_nMsgCode", m_nMsgCode);
        // The code has to pass first, because it decides whether more follows. With 0 the record
        // and rewards come next; with 5, say, reading stops here and both members stay as they
        // were.
        if (m_nMsgCode == 0)
            archive.Record("m_record, m_listRewards", m_record, m_listRewards);
    }
};

struct GameMsg_C2S_StarSign_OpenChart : ClientMsg<StarSignMsgType::MSG_C2S_StarSign_OpenChart> {
    u8 m_nTimes{}; // draws: 1 or 10
    FIELDS(m_nTimes)
};
struct GameMsg_S2C_StarSign_OpenChartRes : ServerMsg<StarSignMsgType::MSG_S2C_StarSign_OpenChartRes> {
    u32 m_nMsgCode{};
    std::vector<RewardItemElem> m_listRewards;
    FIELDS(m_nMsgCode, m_listRewards)
};

} // namespace GMClient
