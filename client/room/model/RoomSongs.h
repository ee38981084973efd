#pragma once
#include <set>

#include "client/config/dance/eDanceGameMode.h"
#include "client/dance/songs/ClientMusicPlayer.h"

struct Item_t_music;

namespace ClientData {

/// The part of ClientRoom that holds the host's choice of a song while the settings window is open, and the collected songs.
class RoomSongs {
public:
    using Songs = std::vector<Row<Item_t_music>>;

    Songs m_AllMusicList, m_ChineseMusicList, m_JKMusicList, m_EAMusicList, m_DeathMusciList;
    MusicLanguage MusicCurrTag = MusicLanguage::Max;
    MusicSortType sortType = MusicSortType::Default;
    std::string sortName;
    u32 songIdOnSetWnd = 0; // The settings window begins with the room's song. 0 stands for a random one.
    std::vector<Shared<SongItemData>> RoomSetCurrSongItemData; // The songs that the window shows now.
    std::set<u32> listCollectMusic;

    void InitMusicConfig();
    Row<Item_t_music> RandomSong(MusicLanguage language) const;
    static Row<Item_t_music> RandomSong(const Songs& list);
    static std::string GetSongIconName(Row<Item_t_music> row);
    static std::string GetModeNameByMode(eDanceGameMode mode);
    bool IsRandomSong() const { return songIdOnSetWnd == 0; }

    /// A song cell hands in the operation that shows it as unselected.
    void AddAllSong(Callback<> unselectCell);
    void ResetAllSongItemSelectState();
    bool CheckContainSongDataByID(u32 id) const;

    /// Plays the window's song as a preview on the background music's channel.
    void PlaySelectSong();
    /// Releases the previews, but for the one that the music player is playing.
    void ClearListeningTestAudionRes();

    bool CheckIsCollectMusicById(u32 id) const { return listCollectMusic.contains(id); }
    void UpdateCollectMusic(u32 id, bool isCollect);

protected:
    void ClearSongs();

private:
    std::vector<Callback<>> m_songItemList;
    std::vector<Ref<AudioAssetItem>> m_listSetRoomAudionAsset; // The previews.
    Lifetime m_previews;
};

} // namespace ClientData
