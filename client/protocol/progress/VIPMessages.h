/*
 * Brings the VIP state to the client and pairs three requests with their answers: the reward for a
 * level, the daily reward and the hiding of the VIP status. UpdateVIPInfo carries the complete
 * record, while the answers carry a message code and just the value concerned.
 */
#pragma once
#include "client/protocol/progress/VIPRecords.h"

namespace GMClient {

ENUM(VIPMsgType, u16, MSG_VIP_BEGIN = 6144, MSG_S2C_UpdateVIPInfo, MSG_C2S_VIPLevelUpReward, MSG_S2C_VIPLevelUpRewardResult,
    MSG_C2S_GetVIPDailyReward, MSG_S2C_GetVIPDailyRewardResult, MSG_C2S_SetHideVIP, MSG_S2C_SetHideVIPRes)

struct GameMSG_S2C_UpdateVIPInfo : ServerMsg<VIPMsgType::MSG_S2C_UpdateVIPInfo> {
    CVIPUpdateInfo m_VIPInfo;
    FIELDS(m_VIPInfo)
};

struct GameMSG_C2S_VIPLevelUpReward : ClientMsg<VIPMsgType::MSG_C2S_VIPLevelUpReward> {
    u8 m_level;
    // The default argument allows building the message without a level. m_level has no initializer
    // of its own, so it depends on this constructor for its 0.
    explicit GameMSG_C2S_VIPLevelUpReward(u8 level = 0) : m_level(level) {}
    FIELDS(m_level)
};
struct GameMsg_S2C_VIPLevelUpRewardResult : ServerMsg<VIPMsgType::MSG_S2C_VIPLevelUpRewardResult> {
    u32 m_nMsgCode{};
    u8 m_nVipLevel{};
    FIELDS(m_nMsgCode, m_nVipLevel)
};

struct GameMsg_C2S_GetVIPDailyReward : ClientMsg<VIPMsgType::MSG_C2S_GetVIPDailyReward> {
    NO_FIELDS
};
struct GameMsg_S2C_GetVIPDailyRewardResult : ServerMsg<VIPMsgType::MSG_S2C_GetVIPDailyRewardResult> {
    u32 m_nMsgCode{};
    u32 m_nLastRewardTime{};
    FIELDS(m_nMsgCode, m_nLastRewardTime)
};

struct GameMsg_C2S_SetHideVIP : ClientMsg<VIPMsgType::MSG_C2S_SetHideVIP> {
    bool m_bHideVIP;
    explicit GameMsg_C2S_SetHideVIP(bool isHide = false) : m_bHideVIP(isHide) {}
    FIELDS(m_bHideVIP)
};
struct GameMsg_S2C_SetHideVIPRes : ServerMsg<VIPMsgType::MSG_S2C_SetHideVIPRes> {
    u32 m_nMsgCode{};
    // The setting comes back with the code, so the handler need not remember what was asked.
    bool m_bHideVIP{};
    FIELDS(m_nMsgCode, m_bHideVIP)
};

} // namespace GMClient
