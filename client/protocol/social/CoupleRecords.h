#pragma once
#include "client/protocol/SharedRecords.h"

// What the messages about couples have in common.

namespace GMClient {

/// A couple. Who is called male and who female says nothing about their sexes.
struct CCoupleInfo {
    u32 m_nDBIndexID{}; // the couple's; 0: there is none
    u32 m_nMaleID{};
    u32 m_nFemaleID{};
    u8 m_nCoupleSex{}; // not 0: both have the same sex
    i32 m_nIntimacy{};
    u32 m_nCoupleDate{};
    u32 m_nMarriageDate{}; // 0: not married
    std::string m_strMaleName;
    std::string m_strFemaleName;
    std::string m_strMaleDeclaration;
    std::string m_strFemaleDeclaration;
    u32 m_nCoupleID{};
    void Fields(Archive&);

    bool IsSingle() const { return m_nDBIndexID == 0; }
    bool IsMale(u32 roleId) const { return roleId == m_nMaleID; }

    // False, and a neutral value, for who is neither of the two.
    bool TryGetCoupleId(u32 myId, u32& coupleId) const; // the partner's
    bool TryGetName(u32 roleId, std::string& name) const;
    bool TryGetDeclaration(u32 roleId, std::string& declaration) const;
};

struct CoupleDiary {
    u32 m_nCheckInCount{};
    u32 m_nMaleCheckInTime{}; // the last one of each
    u32 m_nFemaleCheckInTime{};
    u32 m_nAccumIntimacy{}; // gained by it
    FIELDS(m_nCheckInCount, m_nMaleCheckInTime, m_nFemaleCheckInTime, m_nAccumIntimacy)
};

struct CoupleAction {
    u32 m_nID{};
    bool m_bUsed{};
    u32 m_nExpiredTime{};
    FIELDS(m_nID, m_bUsed, m_nExpiredTime)
};

struct CSinglesInfo : BasePlayerInfo {
    u8 m_nModelID{};
    i32 m_nCurLine{};
    void Fields(Archive& archive)
    {
        BasePlayerInfo::Fields(archive);
        archive.Record("m_nModelID, m_nCurLine", m_nModelID, m_nCurLine);
    }
};

} // namespace GMClient
