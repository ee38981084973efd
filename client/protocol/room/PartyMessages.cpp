#include "client/protocol/room/PartyMessages.h"

namespace GMClient {

void PartySetting::Fields(Archive& archive)
{
    PartyBase::Fields(archive);
    archive.Record("m_nOwnerID, m_nGold, m_nGem, m_setFriend", m_nOwnerID, m_nGold, m_nGem, m_setFriend);
}

void PartyInfo::Fields(Archive& archive)
{
    PartySetting::Fields(archive);
    archive.Record("m_nPartyID, m_nChangeTime, m_strSenderName, m_nSenderID, m_nOhterID", m_nPartyID, m_nChangeTime,
        m_strSenderName, m_nSenderID, m_nOhterID);
}

void PartyBriefInfo::Fields(Archive& archive)
{
    PartyBase::Fields(archive);
    archive.Record(
        "m_nPartyID, m_strSenderName, m_listPlayerSex, m_listOwner", m_nPartyID, m_strSenderName, m_listPlayerSex, m_listOwner);
}

} // namespace GMClient
