/*
 * Moves the party records through the archive. Each derived record first sends the fields of its
 * base and then its own, so a new field in PartyBase changes the layout of all three.
 */
#include "client/protocol/room/PartyMessages.h"

#include "client/protocol/Names.h"

namespace GMClient {

NAMES_AND_FIELDS_OF(
    PartyInviteInfo, (m_strBuyerName), m_nPartyID, m_nOwnerID, m_nOtherID, m_nStartTime, m_nEndTime, m_nType, m_strBuyerName)

void PartySetting::Fields(Archive& archive)
{
    PartyBase::Fields(archive);
    archive.Record("m_nOwnerID, m_nGold, m_nGem, m_setFriend", m_nOwnerID, m_nGold, m_nGem, m_setFriend);
}

void PartyInfo::Fields(Archive& archive)
{
    // Takes PartyBase along, since PartySetting::Fields calls it first. Calling it here too would
    // send those fields twice.
    PartySetting::Fields(archive);
    archive.Record("m_nPartyID, m_nChangeTime, m_strSenderName, m_nSenderID, m_nOhterID", m_nPartyID, m_nChangeTime,
        m_strSenderName, m_nSenderID, m_nOhterID);
    if (archive.IsReading())
        PutOnOneLine(m_strSenderName);
}

void PartyBriefInfo::Fields(Archive& archive)
{
    // Builds on PartyBase directly, so owner, gold, gem and friends from PartySetting do not
    // travel in a brief record.
    PartyBase::Fields(archive);
    archive.Record(
        "m_nPartyID, m_strSenderName, m_listPlayerSex, m_listOwner", m_nPartyID, m_strSenderName, m_listPlayerSex, m_listOwner);
    if (archive.IsReading())
        PutOnOneLine(m_strSenderName);
}

} // namespace GMClient
