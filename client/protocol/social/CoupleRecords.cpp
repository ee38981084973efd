#include "client/protocol/social/CoupleRecords.h"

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
        value = {};
        return false;
    }
    return true;
}

} // namespace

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
