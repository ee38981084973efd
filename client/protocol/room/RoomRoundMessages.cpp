/*
 * Signs one round's marks: while writing, Fields puts the hex MD5 of the check code and the marks
 * into m_strTag just before recording it.
 */
#include "client/protocol/room/RoomRoundMessages.h"

#include "engine/base/Text.h"
#include "engine/io/Digest.h"

namespace GMClient {

void GameMsg_C2S_SyncRoundMark::Fields(Archive& archive)
{
    if (archive.GetMode() == Archive::Mode::Writing) // The server's visitors find the tag that came.
        m_strTag = Tag();
    archive.Record(
        "m_nRound, m_nMark, m_bAllBurst, m_lstRoundRank, m_strTag", m_nRound, m_nMark, m_bAllBurst, m_lstRoundRank, m_strTag);
}

std::string GameMsg_C2S_SyncRoundMark::Tag() const
{
    std::string text;
    // One '?' per UTF-16 unit from 0x80 up, so a surrogate pair gives two.
    for (const char16_t c : ToUtf16(m_strMD5Code.Reveal()))
        text += c < 0x80 ? static_cast<char>(c) : '?';
    // The unary plus turns the bool into a number; 3, 250 and true give 32501.
    text += Format("{0}{1}{2}", m_nRound, m_nMark, +m_bAllBurst);
    for (const RankMark& mark : m_lstRoundRank)
        text += Format(
            "{0}{1}{2}{3}{4}{5}", mark.m_nNodeType, mark.m_nRank, +mark.m_bBurst, +mark.isShowTime, mark.nodeLevel, mark.skillID);
    const std::array<u8, 16> digest = Md5(text);
    return Hex(digest.data(), digest.size());
}

} // namespace GMClient
