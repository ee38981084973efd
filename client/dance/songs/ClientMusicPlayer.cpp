/*
 * Builds the song lists from the config tables, chooses the next background song and hands it to
 * AudioManager. InitAllSongData has to run first, because the filters and SwitchBGMConfig draw on
 * its lists. A choice goes into currSongItemData, which PlaySelectSong and ChangeBGM then read.
 * The filtered lists share their entries with the full ones, so a selection or an index set
 * through one shows in the other. Entries point to config rows instead of copying them, and
 * comparing these pointers tells whether two entries mean the same song.
 */
#include "client/dance/songs/ClientMusicPlayer.h"

#include "client/assets/AssetItems.h"
#include "client/config/TableText.h"
#include "client/config/dance/MusicTables.h"
#include "client/dance/songs/RoomSongs.h"
#include "client/sound/AudioManager.h"
#include "engine/base/Random.h"

namespace ClientData {

CLIENT_DATA(ClientMusicPlayer)

namespace {

void AddSong(SongList& list, const Item_t_music& row)
{
    // The index is the size before the insertion, so entries count 0, 1, 2 in table order. Sorting
    // later does not renumber them. The row must outlive the entry, which keeps its address.
    list.push_back(MakeShared<SongItemData>(SongItemData{.index = static_cast<i32>(list.size()), .musicConfig = &row}));
}

Item_t_music AsSongRow(const Item_t_bgm& bgm)
{
    // Brings a background song into the shape of a normal one, so that both fit the same entries
    // and functions. Fields not named here keep their defaults.
    return {.f_MusicId = bgm.f_MusicId,
        .f_Name_old = bgm.f_Name_old,
        .f_Resources = bgm.f_Resources,
        .f_Icon = bgm.f_Icon,
        .f_Singer_old = bgm.f_Singer,
        .f_Time = bgm.f_Time,
        .f_BPM = bgm.f_BPM,
        .f_Languages = bgm.f_Languages,
        .f_IsNew = bgm.f_IsNew};
}

// Both entries must have a row, as they are dereferenced without a check.
bool IsSongBefore(const SongItemData& a, const SongItemData& b, MusicSortType order, i32 mode, u8 level)
{
    const Item_t_music &first = *a.musicConfig, &second = *b.musicConfig;
    const auto starsOf = [&](const Item_t_music& song) { return Config_t_music::GetMusicStar(mode, level, &song); };
    switch (order) {
    case MusicSortType::Singer: return ToLower(first.f_Singer_Pinyin) < ToLower(second.f_Singer_Pinyin);
    case MusicSortType::BMPUp: return first.f_BPM < second.f_BPM;
    case MusicSortType::BMPDown: return first.f_BPM > second.f_BPM;
    case MusicSortType::StarUp: return starsOf(first) < starsOf(second);
    case MusicSortType::StarDown: return starsOf(first) > starsOf(second);
    // New songs come first, then the lower id. Ids 5, 7 and 9 with f_IsNew of 0, 2 and 1 have sort
    // values 0, 1 and 2 and so end up as 9, 7, 5.
    default: return a.sortValue() != b.sortValue() ? a.sortValue() > b.sortValue() : first.f_MusicId < second.f_MusicId;
    }
}

void SortSongs(SongList& list, MusicSortType order = MusicSortType::Default, i32 mode = 0, u8 level = 0)
{
    // Stable, so songs with an equal singer, tempo or star count keep the order they had before,
    // which for the room's list is the default one.
    std::ranges::stable_sort(list, [&](const auto& a, const auto& b) { return IsSongBefore(*a, *b, order, mode, level); });
}

bool IsOnTab(const Item_t_music& song, MusicLanguage language)
{
    // Three tabs have a rule of their own. For the others the enum's number is compared with the
    // language in the table.
    switch (language) {
    case MusicLanguage::Death: return song.f_Death == 1;
    case MusicLanguage::Collect: return RoomSongs::Singleton().CheckIsCollectMusicById(song.f_MusicId);
    case MusicLanguage::ALL: return true;
    default: return song.f_Languages == static_cast<u32>(language);
    }
}

template <class Test>
SongList SongsWhere(const SongList& list, const Test& test)
{
    SongList songs;
    std::ranges::copy_if(list, std::back_inserter(songs), [&](const auto& song) { return test(*song->musicConfig); });
    return songs;
}

/// Any song of the list but the one that has just been heard.
Shared<SongItemData> RandomSong(SongList list, const Shared<SongItemData>& last)
{
    // The list is a copy, so erasing leaves the caller's list intact. Rows are compared, not
    // entries, because a song has separate entries in the full list and in that of its place. A
    // sole song may repeat.
    if (last && list.size() > 1)
        std::erase_if(list, [&](const auto& song) { return song->musicConfig == last->musicConfig; });
    // The list must not be empty: at() would throw. Both callers check that first.
    return list.at(static_cast<std::size_t>(Random::Range(0, static_cast<i32>(list.size()))));
}

} // namespace

u32 SongItemData::sortValue() const
{
    return !musicConfig ? 0 : musicConfig->f_IsNew == 1 ? 2 : musicConfig->f_IsNew == 2 ? 1 : 0;
}

ClientMusicPlayer::ClientMusicPlayer() = default;
ClientMusicPlayer::~ClientMusicPlayer() = default;

void ClientMusicPlayer::ClearData()
{
    // The song lists and the current song survive this.
    recordIsPlayingBGM = false;
    recordTime = 0;
    m_songItemList.clear();
    isOverCurrSong = false;
    currSongTimeLength = 0;
    isFirstEnterGame = true;
}

void ClientMusicPlayer::ForgetRole()
{
    bgmPlayMode = BGMPlayMode::Sequential;
    currLanguageIndex = -1;
}

void ClientMusicPlayer::InitAllSongData()
{
    allSongDataList.clear();
    allBGMDataList.clear();
    // The old entries go first, so calling this again does not double the songs. m_bgmRows is
    // deliberately not cleared here, as explained below.
    m_placeSongDataDic.clear();
    for (const Item_t_music& song : Config_t_music::Singleton().Array) {
        if (song.f_Hide != 0)
            continue;
        AddSong(allSongDataList, song);
        // The song gets a second entry here, with an index that counts within its place.
        if (song.f_Place != 0)
            AddSong(m_placeSongDataDic[song.f_Place], song);
    }
    for (const Item_t_bgm& bgm : Config_t_bgm::Singleton().Array) {
        // A row is overwritten in place and keeps its address. currSongItemData may still hold an
        // entry from an earlier call, and its musicConfig would dangle if the rows were created
        // anew.
        std::unique_ptr<Item_t_music>& row = m_bgmRows[bgm.f_MusicId];
        if (!row)
            row = std::make_unique<Item_t_music>();
        *row = AsSongRow(bgm);
        AddSong(allBGMDataList, *row);
    }
    SortSongs(allSongDataList);
    SortSongs(allBGMDataList);
}

SongList ClientMusicPlayer::GetSetRoomSongListByLanguage(MusicLanguage language, i32 mode, u8 level, bool isCouple) const
{
    // A song must have a name, suit couples if asked, list the mode and belong to the tab. A mode
    // limit of "1|3" admits modes 1 and 3 but not 2.
    SongList songs = SongsWhere(allSongDataList, [&](const Item_t_music& song) {
        return !song.f_Name().empty() && (!isCouple || song.f_LoversMode != 0) &&
               std::ranges::count(ReadNumbers<i32>(song.f_ModeLimit, "|"), mode) > 0 && IsOnTab(song, language);
    });
    SortSongs(songs, RoomSongs::Singleton().sortType, mode, level);
    // The entry for a random song has no row, so it may join only after sorting, which reads the
    // rows. The collection tab goes without it.
    if (language != MusicLanguage::Collect)
        songs.insert(songs.begin(), MakeShared<SongItemData>(SongItemData{.index = -1, .isRandom = true}));
    return songs;
}

SongList ClientMusicPlayer::GetBGMDataListByLanguage(MusicLanguage language)
{
    // This clears the selection of the whole list, not just of the language asked for.
    for (const Shared<SongItemData>& song : allBGMDataList)
        song->isSelected = false;
    return SongsWhere(allBGMDataList, [&](const Item_t_music& song) {
        return language == MusicLanguage::ALL || song.f_Languages == static_cast<u32>(language);
    });
}

void ClientMusicPlayer::RefreshCurrBGMDataList(MusicLanguage language)
{
    currBGMDataList = GetBGMDataListByLanguage(language);
    // Indexes now count within this list. The entries are shared, so allBGMDataList sees the new
    // numbers, too.
    for (i32 index = 0; const Shared<SongItemData>& song : currBGMDataList)
        song->index = index++;
}

void ClientMusicPlayer::GetNewBGMDataList()
{
    currBGMDataList = SongsWhere(allBGMDataList, [](const Item_t_music& song) { return song.f_IsNew == 1; });
}

void ClientMusicPlayer::ResetAllSongDataSelectState()
{
    // Entries in the lists of places are separate objects and are not reached by this.
    for (const SongList* list : {&allSongDataList, &allBGMDataList})
        for (const Shared<SongItemData>& song : *list)
            song->isSelected = false;
}

// Chooses a song and either plays it or, with a callback, only loads it. The caller's callback
// then has to start it, as GameBGM does through PlaySelectSong.
void ClientMusicPlayer::RandomSongAndPlay(Callback<> callback, bool isForceSwitch)
{
    // This replaces the current list and clears the selection, so it must come before the chosen
    // song is marked.
    RefreshCurrBGMDataList(MusicLanguage::Default);
    // A random song of the list comes first. If the list is empty, the current song stays unless a
    // switch is forced; otherwise SwitchBGMConfig falls back to the place or the full list.
    const Shared<SongItemData> chosen = !currBGMDataList.empty()             ? RandomSong(currBGMDataList, currSongItemData)
                                        : currSongItemData && !isForceSwitch ? currSongItemData
                                                                             : SwitchBGMConfig(false);
    if (!chosen)
        return;
    // Set before loading starts, because the callback may lead to PlaySelectSong, which reads it.
    currSongItemData = chosen;
    chosen->isSelected = true;
    if (callback)
        AudioManager::PreLoadAudio(AudioAssetHelp::SubFolder_Music, chosen->musicConfig->f_Resources, std::move(callback),
            {this, &ClientMusicPlayer::SaveCurrBGMRes});
    else
        PlaySelectSong();
}

Shared<SongItemData> ClientMusicPlayer::SwitchBGMConfig(bool isPrevious) const
{
    // Songs of the current place take precedence and run in sequence, whatever play mode is set.
    // Place 0 has no list, as InitAllSongData skips it.
    const auto place = m_placeSongDataDic.find(CurrentMusicPlace);
    const bool isAtPlace = place != m_placeSongDataDic.end();
    const SongList& list = isAtPlace ? place->second : currBGMDataList.empty() ? allBGMDataList : currBGMDataList;
    const BGMPlayMode mode = isAtPlace ? BGMPlayMode::Sequential : bgmPlayMode;
    if (list.empty())
        return nullptr;
    if (!currSongItemData || mode == BGMPlayMode::Random)
        return RandomSong(list, currSongItemData);
    // The current song is repeated even if the list does not contain it.
    if (mode == BGMPlayMode::RepeatOne)
        return currSongItemData;

    const auto current =
        std::ranges::find(list, currSongItemData->musicConfig, [](const auto& song) { return song->musicConfig; });
    // In a list A, B, C, the one before A is C and the one after C is A. A song that is not in the
    // list gives the end position, so previous yields C and next yields A.
    if (isPrevious)
        return current == list.begin() ? list.back() : *(current - 1);
    return current == list.end() || current + 1 == list.end() ? list.front() : *(current + 1);
}

void ClientMusicPlayer::PlaySelectSong()
{
    if (!currSongItemData || !currSongItemData->musicConfig)
        return;
    const Item_t_music& song = *currSongItemData->musicConfig;
    isOverCurrSong = false;
    // A time that cannot be read becomes 0.
    currSongTimeLength = ParseOrZero<float>(song.f_Time);
    AudioManager::Stop(eAudioChannel::BGM);
    AudioManager::PlayAudio(song.f_Resources, eAudioChannel::BGM, {this, &ClientMusicPlayer::SaveCurrBGMRes});
}

void ClientMusicPlayer::ChangeBGM()
{
    // Unlike PlaySelectSong, this leaves the song's length and the over flag alone. GameBGM sets
    // the position afterwards.
    if (currSongItemData && currSongItemData->musicConfig)
        AudioManager::ChangeBGMAudio(currSongItemData->musicConfig->f_Resources);
}

void ClientMusicPlayer::SaveCurrBGMRes(AudioAssetItem& item)
{
    // The former song's audio is released once another one has arrived. If the same item comes
    // again, first from loading and then from playing, it must be kept, as it is the one in use.
    if (m_currBGAudioAssetItem && &*m_currBGAudioAssetItem != &item)
        AudioManager::ClearSongSource(m_currBGAudioAssetItem);
    m_currBGAudioAssetItem = &item;
}

void ClientMusicPlayer::AddAllSong(SongCell cell)
{
    // Cells whose object is gone are dropped at each registration, so the list does not grow with
    // windows that have closed. A cell that is already listed keeps its old record.
    std::erase_if(m_songItemList, [](const SongCell& old) { return !old.m_cell; });
    if (std::ranges::count(m_songItemList, cell.m_cell, &SongCell::m_cell) == 0)
        m_songItemList.push_back(std::move(cell));
}

Ref<Owner> ClientMusicPlayer::GetSongItemById(u32 musicId) const
{
    for (const SongCell& cell : m_songItemList) {
        // The entry is asked for at each search, so the result follows what the cell holds now.
        // Cells that are gone or have no row are passed over.
        const Shared<SongItemData> entry = cell.m_cell ? cell.m_entry() : nullptr;
        if (entry && entry->musicConfig && entry->musicConfig->f_MusicId == musicId)
            return cell.m_cell;
    }
    return {};
}

void ClientMusicPlayer::UnSelectAllSongItem()
{
    // This addresses the cells and does not write the isSelected flags itself;
    // ResetAllSongDataSelectState clears those.
    for (const SongCell& cell : m_songItemList)
        cell.m_showUnselected();
}

} // namespace ClientData
