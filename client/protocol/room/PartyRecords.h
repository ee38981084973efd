#pragma once
#include "client/protocol/SharedRecords.h"

namespace GMClient {

ENUM(EPartyAccessType, u8, EPartyAccessType_None, EPartyAccessType_Friend, EPartyAccessType_Group, EPartyAccessType_Max)

struct PartyBase {
    u8 m_nType{};
    EPartyAccessType m_nAccess{};
    u32 m_nStartTime{};
    u32 m_nEndTime{};
    std::string m_strDeclaration;
    FIELDS(m_nType, m_nAccess, m_nStartTime, m_nEndTime, m_strDeclaration)
};

/// A party as its owner sets it up.
struct PartySetting : PartyBase {
    u32 m_nOwnerID{};
    u32 m_nGold{};
    u32 m_nGem{};
    std::vector<u32> m_setFriend; // who may come, when only friends may
    void Fields(Archive&);
};

struct PartyInfo : PartySetting {
    u32 m_nPartyID{};
    u32 m_nChangeTime{};
    std::string m_strSenderName; // who gave the party
    u32 m_nSenderID{};
    u32 m_nOhterID{}; // the second owner
    void Fields(Archive&);
};

/// A party in the list of parties.
struct PartyBriefInfo : PartyBase {
    u32 m_nPartyID{};
    std::string m_strSenderName;
    std::vector<u8> m_listPlayerSex;
    std::vector<BasePlayerInfo> m_listOwner;
    void Fields(Archive&);
};

struct PartyInviteInfo {
    u32 m_nPartyID{};
    u32 m_nOwnerID{};
    u32 m_nOtherID{};
    u32 m_nStartTime{};
    u32 m_nEndTime{};
    u8 m_nType{};
    std::string m_strBuyerName;
    void Fields(Archive&);
};

} // namespace GMClient
