/*
 * Defines the tables of songs, background music and dancers' animations, with the lookups that
 * need more than a row's id. Songs are grouped by place or language through cached indexes that
 * point at the table's rows. Star ratings are cut out of a cell on each call.
 */
#include "client/config/dance/MusicTables.h"

#include "client/config/TableRows.h"
#include "client/config/TableText.h"

TABLE(Config_t_music)
TABLE(Config_t_bgm)
TABLE(Config_t_noteskin, row.GetNoteCost())
TABLE(Config_t_dance_classification)
TABLE(Config_t_dance_partner)
TABLE(Config_t_music_anim_item)
TABLE(Config_t_anim_emotion)
TABLE(Config_t_anim_emotion_frame)
TABLE(Config_t_baby_anim_emotion)

u32 Config_t_music::RandomMusicOf(u16 place) const
{
    // Returned for a place without songs, with no check that the table has this id.
    constexpr u32 kMusicOfPlacesWithout = 10019;
    const auto& songs = m_byPlace.Get([this] { return RowsBy(&Item_t_music::f_Place); });
    const Rows<Item_t_music>* const here = songs.Find(place);
    return here ? (*here)[config::RandomPlace(kName, here->size())]->f_MusicId : kMusicOfPlacesWithout;
}

// The level picks the column and the mode the piece: level 2 and mode 3 with f_Star2 "1|2|3|4|5"
// take place 2, so 3 stars. A level out of range returns before the row is touched.
u32 Config_t_music::GetMusicStar(int mode, u8 level, Row<Item_t_music> music)
{
    constexpr u32 kUsualStars = 3;
    constexpr Cell Item_t_music::*kStars[] = {&Item_t_music::f_Star1, &Item_t_music::f_Star2, &Item_t_music::f_Star3};
    if (level < 1 || level > std::size(kStars))
        return kUsualStars;
    // Audition, dynamic, track and burst audition have numbers of their own; all other modes take the first.
    const std::size_t place = mode >= 2 && mode <= 5 ? static_cast<std::size_t>(mode) - 1 : 0;
    const Cell text = (*music).*kStars[level - 1];
    const std::vector<std::string_view> stars = Split(text, "|");
    if (const std::optional<u32> count = Parse<u32>(place < stars.size() ? stars[place] : ""))
        return *count;
    // A list too short for the mode or a piece that is no number ends here and still yields a
    // usable value.
    Log::Error("song {0} has no stars for the dance mode {1}: {2}", music->f_MusicId, mode, text);
    return kUsualStars;
}

std::string Config_t_music::GetLevelString(u8 level)
{
    constexpr std::string_view kKeys[] = {"Music_Level_Easy", "Music_Level_Normal", "Music_Level_Hard"};
    return level >= 1 && level <= std::size(kKeys) ? Localise(kKeys[level - 1]) : "???";
}

const Config_t_bgm::RowMap& Config_t_bgm::SongsOf(u32 language) const
{
    // The language is the cache key, so each language has its own map.
    return m_byLanguage.Get(language, [&] {
        RowMap songs;
        for (const Item_t_bgm& song : Array)
            if (song.f_Languages == language)
                songs.Set(song.f_MusicId, &song);
        return songs;
    });
}

// Strict parsing, since the lenient default would turn a bad price into 0.
std::vector<i32> Item_t_noteskin::GetNoteCost() const { return ReadNumbers<i32>(f_ExchangeNeed, ",", &ParseStrict<i32>); }

const OrderedMap<u16, Rows<Item_t_dance_classification>>& Config_t_dance_classification::configDic() const
{
    // Rows may share an id, so each id leads to a list.
    return m_configDic.Get([this] { return RowsBy(&Item_t_dance_classification::f_ClassificationID); });
}
