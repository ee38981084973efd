#include "client/protocol/progress/StarSignMessages.h"

namespace GMClient {

namespace {

/// Before each record its star's id travels once more. What comes there counts for nothing.
struct KeyedRecord {
    StarSignRecord m_record;
    void Fields(Archive& archive)
    {
        u16 id = m_record.nStarID;
        archive(id, m_record);
    }
};

} // namespace

void GameMsg_S2C_StarSign_SyncInfo::Fields(Archive& archive)
{
    if (archive.GetMode() == Archive::Mode::Visiting)
        return archive.Record("m_nCurrStarSign, m_mapStarSignInfo", m_nCurrStarSign, m_mapStarSignInfo);

    std::vector<KeyedRecord> stars;
    for (const StarSignRecord& record : m_mapStarSignInfo)
        stars.push_back({record});
    archive(m_nCurrStarSign, stars);
    m_mapStarSignInfo.clear();
    for (const KeyedRecord& star : stars)
        m_mapStarSignInfo.push_back(star.m_record);
}

} // namespace GMClient
