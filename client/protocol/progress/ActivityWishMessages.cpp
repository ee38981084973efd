/*
 * Sends the songs and their scores as two maps keyed by song id, and on reading joins them again
 * into one list ordered by index.
 */
#include "client/protocol/progress/ActivityWishMessages.h"

namespace GMClient {

void GameMsg_S2C_GetActivityMusicInfoRes::Fields(Archive& archive)
{
    OrderedMap<u32, MusicSacrificePerMusic> songs;
    OrderedMap<u32, u32> scores;
    // Empty places are skipped and do not travel.
    for (const std::optional<MusicSacrificePerMusic>& song : m_arrayMusic)
        if (song) {
            songs.Set(song->m_nMusicID, *song);
            scores.Set(song->m_nMusicID, song->m_nScore);
        }
    archive.Record(
        "m_nMsgCode, songs, m_setExchange, scores, m_nDefalutCount", m_nMsgCode, songs, m_setExchange, scores, m_nDefalutCount);
    // Writing is done here; after a failed read, m_arrayMusic must not be rebuilt from partial
    // maps.
    if (!archive.IsReading() || !archive.Ok())
        return;

    // Scores must be in place before the songs are copied out below. A song without a score is
    // accepted.
    for (const auto& [key, score] : scores)
        if (MusicSacrificePerMusic* song = songs.Find(key))
            song->m_nScore = score;
        else
            throw std::out_of_range(Format("a score for song {0}, which is not in the list", key));
    // The size is the number of songs: with two songs, an index of 2 makes at() throw, while two
    // songs at index 0 leave place 1 empty.
    m_arrayMusic.assign(songs.size(), std::nullopt);
    for (const auto& [key, song] : songs)
        m_arrayMusic.at(song.m_nIndex) = song;
}

} // namespace GMClient
