/*
 * Holds one mail as a plain value: its sender, texts, state, two times and reward items. The
 * numbers start at zero and the texts and list empty, so a new record has no undefined content.
 */
#pragma once
#include "client/protocol/Names.h"
#include "client/protocol/SharedRecords.h"

namespace GMClient {

struct CMailInfo {
    i64 m_nID{};
    u32 m_nSenderID{};
    u16 m_nSenderLevel{};
    u8 m_nSenderVIPLevel{};
    u8 m_nSenderSex{};
    std::string m_strSenderName;
    std::string m_strTitle;
    std::string m_strContent;
    u8 m_nState{};
    u32 m_nSendTime{};
    u32 m_nExpiredTime{};
    std::vector<RewardItemElem> m_listItems;
    NAMES_AND_FIELDS((m_strSenderName), m_nID, m_nSenderID, m_nSenderLevel, m_nSenderVIPLevel, m_nSenderSex, m_strSenderName,
        m_strTitle, m_strContent, m_nState, m_nSendTime, m_nExpiredTime, m_listItems)
};

} // namespace GMClient
