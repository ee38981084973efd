#pragma once
#include "client/protocol/SharedRecords.h"

namespace GMClient {

ENUM(EFamily_Relation, u8, EFamily_Relation_Couple, EFamily_Relation_Member)

struct FamilyMember {
    BasePlayerInfo baseInfo;
    u8 m_nPositon{}; // his place in the circle
    u32 m_nKinship{};
    EFamily_Relation m_nRelation{};
    u32 m_nFamilyDate{}; // since when
    std::string m_strRemarks; // what the circle's owner wrote about him
    FIELDS(baseInfo, m_nPositon, m_nKinship, m_nRelation, m_nFamilyDate, m_strRemarks)
};

} // namespace GMClient
