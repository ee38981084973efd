/*
 * Parses the list cells of the song campaign, keeping each result in its row's Cached member, and
 * gathers an album's songs.
 */
#include "client/config/dance/StarlightTables.h"

#include "client/config/TableRows.h"
#include "client/config/TableText.h"

TABLE(Config_t_perform_theme)
TABLE(Config_t_perform_album)
TABLE(Config_t_perform_music)
TABLE(Config_t_perform_assist)

const std::vector<u32>& Item_t_perform_theme::AlbumIds() const
{
    return m_albumIds.Get([this] { return TableText::ParseUIntArray(f_AlbumList); });
}

const std::vector<i32>& Item_t_perform_album::RewardConditions() const
{
    return m_rewardConditions.Get([this] { return TableText::ParseIntArray(f_RewardConditions); });
}

Rows<Item_t_perform_music> Config_t_perform_music::GetMusicsByAlbum(u32 albumId) const
{
    auto songs = RowsWhere([&](const Item_t_perform_music& song) { return song.f_AlbumID == albumId; });
    // A stable sort keeps songs with equal f_MusicIndex in the order RowsWhere gave: 2, 1a, 1b
    // becomes 1a, 1b, 2.
    std::ranges::stable_sort(songs, {}, [](const Row<Item_t_perform_music>& song) { return song->f_MusicIndex; });
    return songs;
}
