/*
 * Passes the answer to drawing lots through the archive by hand, because its item count is a
 * signed 16-bit number.
 */
#include "client/protocol/social/DanceGroupHallMessages.h"

namespace GMClient {

void GameMsg_S2C_DanceGroup_DrawLotsRes::Fields(Archive& archive)
{
    if (archive.GetMode() == Archive::Mode::Visiting)
        return archive.Record("m_nMsgCode, m_listItems", m_nMsgCode, m_listItems);

    i16 count = static_cast<i16>(m_listItems.size());
    archive(m_nMsgCode, count);
    if (archive.IsReading())
        m_listItems.clear();
    // Compared as signed numbers, a count of -1 gives no rounds at all. While reading, the cleared
    // list grows by one item a round, until the count is reached or the archive fails.
    for (std::size_t i = 0; static_cast<int>(i) < count && archive.Ok(); ++i) {
        if (i == m_listItems.size())
            m_listItems.emplace_back();
        archive(m_listItems[i]);
    }
}

} // namespace GMClient
