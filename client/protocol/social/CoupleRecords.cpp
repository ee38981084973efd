/*
 * Answers questions about one of the two in a couple by comparing a role ID with both stored IDs
 * and picking the value of the matching side. The lookups share TryGet; TryGetCoupleId hands it
 * the IDs crosswise, so that the male's ID yields the female's and the reverse.
 */
#include "client/protocol/social/CoupleRecords.h"

#include "client/protocol/Names.h"

namespace GMClient {

namespace {

/// What belongs to this one of the two.
template <class T>
bool TryGet(const CCoupleInfo& couple, u32 roleId, const T& ofMale, const T& ofFemale, T& value)
{
    if (couple.IsMale(roleId))
        value = ofMale;
    else if (roleId == couple.m_nFemaleID)
        value = ofFemale;
    else {
        // Overwrites what the caller had in value, so a false result leaves no stale name or ID
        // behind.
        value = {};
        return false;
    }
    return true;
}

} // namespace

NAMES_AND_FIELDS_OF(CCoupleInfo, (m_strMaleName, m_strFemaleName), m_nDBIndexID, m_nMaleID, m_nFemaleID, m_nCoupleSex,
    m_nIntimacy, m_nCoupleDate, m_nMarriageDate, m_strMaleName, m_strFemaleName, m_strMaleDeclaration, m_strFemaleDeclaration,
    m_nCoupleID)

bool CCoupleInfo::TryGetCoupleId(u32 myId, u32& coupleId) const { return TryGet(*this, myId, m_nFemaleID, m_nMaleID, coupleId); }

bool CCoupleInfo::TryGetName(u32 roleId, std::string& name) const
{
    return TryGet(*this, roleId, m_strMaleName, m_strFemaleName, name);
}

bool CCoupleInfo::TryGetDeclaration(u32 roleId, std::string& declaration) const
{
    return TryGet(*this, roleId, m_strMaleDeclaration, m_strFemaleDeclaration, declaration);
}

} // namespace GMClient
