#pragma once
#include "client/core/IClentDataProcesser.h"

struct Item_t_music;

ENUM(MusicLanguage, int, Death, Chinese, JapanessKorean, EuropeAmerica, Default, ALL, Collect, Max)
ENUM(MusicSortType, int, Min, Default, Singer, BMPUp, BMPDown, StarUp, StarDown, Max)
ENUM(BGMPlayMode, i32, Sequential, Random, RepeatOne)

namespace Common {
class AudioAssetItem;
}

namespace ClientData {

/// One entry of a song list.
struct SongItemData {
    i32 index = 0; // its number in the list that it was numbered for; -1 for the random entry
    bool isSelected = false;
    Row<Item_t_music> musicConfig; // none for the random entry
    bool isRandom = false;

    u32 sortValue() const; // 2 for a new song, 1 for a hot one, else 0
    Shared<SongItemData> Clone() const { return MakeShared<SongItemData>(*this); }
};
using SongList = std::vector<Shared<SongItemData>>;

/// What the song player's window registers of each of its cells.
struct SongCell {
    Ref<Owner> m_cell;
    std::function<Shared<SongItemData>()> m_entry; // the entry that the cell shows now
    Callback<> m_showUnselected;
};

/// Holds the catalogues of dance songs and background songs, and chooses and plays the background music.
class ClientMusicPlayer : public CSingleton<ClientMusicPlayer>, public IClentDataProcesser {
public:
    ClientMusicPlayer();
    ~ClientMusicPlayer() override;
    void RegisterMessage() override { InitAllSongData(); }
    void ClearData() override;
    void ForgetRole() override;

    void InitAllSongData();
    /// The songs that a room may choose, in the room's sort order. Every list but Collect starts with the random entry.
    SongList GetSetRoomSongListByLanguage(MusicLanguage language, i32 mode, u8 level, bool isCouple) const;
    SongList GetBGMDataListByLanguage(MusicLanguage language);
    void RefreshCurrBGMDataList(MusicLanguage language);
    void GetNewBGMDataList();
    void ResetAllSongDataSelectState();

    /// With a callback the song is only loaded, and the callback plays it.
    void RandomSongAndPlay(Callback<> callback, bool isForceSwitch);
    Shared<SongItemData> SwitchBGMConfig(bool isPrevious) const; // none when there is no song at all
    void PlaySelectSong();
    void ChangeBGM();
    void SaveCurrBGMRes(AudioAssetItem& item);
    Ref<AudioAssetItem> CurrBGAudioAssetItem() const { return m_currBGAudioAssetItem; }

    void AddAllSong(SongCell cell);
    Ref<Owner> GetSongItemById(u32 musicId) const;
    void UnSelectAllSongItem();
    void ClearCurrSongData() { m_songItemList.clear(); }
    const std::vector<SongCell>& SongItemList() const { return m_songItemList; }

    // The room's settings window records the state of the music here while it plays its previews.
    bool recordIsPlayingBGM = false;
    float recordTime = 0;

    u16 CurrentMusicPlace = 0; // 1 in Japan, 2 on Hawaii, else 0
    i32 currLanguageIndex = -1; // the song player's tab
    float currSongTimeLength = 0; // seconds
    bool isOverCurrSong = false;
    BGMPlayMode bgmPlayMode = BGMPlayMode::Sequential;
    bool isFirstEnterGame = true;
    SongList allSongDataList, allBGMDataList, currBGMDataList;
    Shared<SongItemData> currSongItemData;

private:
    std::map<u16, SongList> m_placeSongDataDic;
    std::map<u32, std::unique_ptr<Item_t_music>> m_bgmRows; // Entries point at these, so none is ever removed.
    std::vector<SongCell> m_songItemList;
    Ref<AudioAssetItem> m_currBGAudioAssetItem;
};

} // namespace ClientData
