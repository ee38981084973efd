/*
 * Holds the field lists of records that several message families carry, the outfit comparison of
 * RoomBaby and the update of Handbook. Lists that begin with names in parentheses also put those
 * names on one line after reading.
 */
#include "client/protocol/SharedRecords.h"

#include <algorithm>

#include "client/protocol/Names.h"

namespace GMClient {

// The list in parentheses picks what is cleaned after reading; the rest, in its order, is what the
// archive handles.
NAMES_AND_FIELDS_OF(BasePlayerInfo, (m_strName, m_strDanceGroupName, m_strCity), m_nRoleID, m_nSex, m_strName, m_nVipLev,
    m_bHideVIP, m_nLev, m_nDanceGroupId, m_strDanceGroupName, m_strBirthDay, m_nConstellation, m_strCity, m_nHeadFrame, m_nMood,
    m_dataPinchFace)
FIELDS_OF(ItemDiscolor, m_mapPosColor)
FIELDS_OF(CRankPlayerInfo, m_Info, m_ModelID, m_ListEquip)
NAMES_AND_FIELDS_OF(RoomBaby, (m_strName), m_nBabyID, m_nModelID, m_strName, m_listCothType, m_bBabyView)
NAMES_AND_FIELDS_OF(SpriteBase, (m_strName), m_strID, m_nTypeID, m_nState, m_strName, m_nLevel, m_nExp, m_nSatiety)

bool RoomBaby::IsChangeCloth(std::vector<u32>& clothes)
{
    // Different lengths settle the answer before any sorting, so both lists then keep their order.
    if (clothes.size() != m_listCothType.size())
        return true;
    // Order does not count, but repeats do: {3, 1} matches {1, 3}, while {1, 1, 3} differs from
    // {1, 3, 3}.
    std::ranges::sort(clothes);
    std::ranges::sort(m_listCothType);
    return clothes != m_listCothType;
}

// The ids are not compared, so the caller has to pick the matching entry. The finished list is
// replaced, not merged.
void Handbook::Update(const Handbook& data)
{
    m_nState = data.m_nState;
    m_listFinished = data.m_listFinished;
}

} // namespace GMClient
