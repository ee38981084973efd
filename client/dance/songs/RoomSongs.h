#pragma once
#include <set>

#include "client/config/dance/eDanceGameMode.h"
#include "client/dance/songs/ClientMusicPlayer.h"

struct Item_t_music;

namespace ClientData {

/// The songs for rooms: what the host's settings window shows, the song that is chosen there, and the player's favourites.
class RoomSongs : public CSingleton<RoomSongs>, public IClentDataProcesser {
public:
    using Songs = std::vector<Row<Item_t_music>>;

    // These fields are for reading: the operations below change them.
    SongList RoomSetCurrSongItemData; // The window shows them,
    MusicLanguage MusicCurrTag = MusicLanguage::Max; // on this tab.
    MusicSortType sortType = MusicSortType::Default; // The next window keeps it.
    u32 songIdOnSetWnd = 0; // The window begins with the room's song. 0 stands for a random one.
    std::set<u32> listCollectMusic;

    void RegisterMessage() override;
    void ClearData() override;

    static Row<Item_t_music> RandomSong(const Songs& list);
    static std::string GetSongIconName(Row<Item_t_music> row);
    static std::string GetModeNameByMode(eDanceGameMode mode);

    // The settings window
    void ShowSongs(MusicLanguage language, SongList songs);
    void SortBy(MusicSortType type) { sortType = type; }
    static std::string_view SortKey(MusicSortType type); // The key of the order's name.
    std::string sortName() const;
    /// Also unselects the other songs, and plays this one as a preview on the background music's channel.
    void ChooseSong(u32 id);
    bool IsRandomSong() const { return songIdOnSetWnd == 0; }
    /// A song cell hands in the operation that shows it as unselected.
    void AddAllSong(Callback<> unselectCell);
    void ResetAllSongItemSelectState();
    void PlaySelectSong();
    /// Releases the previews, but for the one that the music player is playing.
    void ClearListeningTestAudionRes();

    // Favourites
    bool CheckIsCollectMusicById(u32 id) const { return listCollectMusic.contains(id); }
    void UpdateCollectMusic(u32 id, bool isCollect);
    void SendMsgModifyCollectMusic(u32 id, bool isCollect); // ModifyCollectMusicRes brings the answer.

    // For scripts only: the songs by language, and whether the settings window shows one.
    Songs m_AllMusicList, m_ChineseMusicList, m_JKMusicList, m_EAMusicList, m_DeathMusciList;
    void InitMusicConfig();
    Row<Item_t_music> RandomSong(MusicLanguage language) const;
    bool CheckContainSongDataByID(u32 id) const;

private:
    std::vector<Callback<>> m_songItemList;
    std::vector<Ref<AudioAssetItem>> m_listSetRoomAudionAsset; // The previews.
    Lifetime m_previews;
};

} // namespace ClientData
