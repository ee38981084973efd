/*
 * Passes notices and compensation offers through an archive in either direction and filters their
 * picture strings once they have been read.
 */
#include "client/protocol/progress/ActivityChargeMessages.h"

namespace GMClient {

namespace {

/// The server's text becomes an address or a file name, so it must not lead anywhere else.
void CheckPicture(std::string& picture)
{
    const bool isOnWeb = picture.starts_with("http://") || picture.starts_with("https://");
    // A web address skips this test. Of the rest, banner.png stays, while ../banner.png,
    // C:banner.png and even a..b are emptied.
    const bool hasPath = picture.find_first_of("/\\:") != std::string::npos || picture.find("..") != std::string::npos;
    if (!isOnWeb && hasPath)
        picture.clear();
}

} // namespace

void ActivityText::Fields(Archive& archive)
{
    archive.Record("m_strTitle, m_strContent, m_strBanner, m_strTime, m_strName, m_strPics", m_strTitle, m_strContent,
        m_strBanner, m_strTime, m_strName, m_strPics);
    // Must follow Record, which fills the strings on reading; on writing they go out as they
    // stand.
    if (archive.IsReading()) {
        CheckPicture(m_strBanner);
        CheckPicture(m_strPics);
    }
}

void CompensationInfo::Fields(Archive& archive)
{
    archive.Record("m_nID, m_listItems, m_strText, m_strName, m_strPic, m_strStartTime", m_nID, m_listItems, m_strText, m_strName,
        m_strPic, m_strStartTime);
    if (archive.IsReading())
        CheckPicture(m_strPic);
}

} // namespace GMClient
