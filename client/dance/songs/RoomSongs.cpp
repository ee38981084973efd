/*
 * Keeps the songs by language, the favourites and the song that the settings window has chosen,
 * and plays previews of it. RegisterMessage fills the language lists from the music table and
 * listens for the favourites that the server sends. A choice unselects the other songs, stores the
 * id and then starts the preview, which reads that stored id. Loaded previews gather in a list
 * until ClearListeningTestAudionRes releases them. A changed favourite goes to the server first,
 * and the local set follows only a reply with code 0.
 */
#include "client/dance/songs/RoomSongs.h"

#include "client/assets/AssetItems.h"
#include "client/config/dance/MusicTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/net/requests/room/RoomRequests.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/sound/AudioManager.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/ui/Localization.h"

namespace ClientData {

CLIENT_DATA(RoomSongs)

namespace {

// Filling, clearing and drawing at random share this table, so a new language needs a line here to
// take part in them. Default and Collect have none, so RandomSong returns no row for them.
constexpr std::pair<MusicLanguage, RoomSongs::Songs RoomSongs::*> kSongLists[] = {
    {MusicLanguage::Death, &RoomSongs::m_DeathMusciList},
    {MusicLanguage::Chinese, &RoomSongs::m_ChineseMusicList},
    {MusicLanguage::JapanessKorean, &RoomSongs::m_JKMusicList},
    {MusicLanguage::EuropeAmerica, &RoomSongs::m_EAMusicList},
    {MusicLanguage::ALL, &RoomSongs::m_AllMusicList},
};

} // namespace

void RoomSongs::RegisterMessage()
{
    InitMusicConfig();
    // A sync replaces the whole set, so a favourite that is not in the message is dropped.
    AppInterface::Requests<RoomRequests>().OnSyncCollectMusic(m_life([this](const GameMsg_S2C_CollectMusic_Sync& msg) {
        listCollectMusic = {msg.m_CollectList.begin(), msg.m_CollectList.end()};
    }));
}

// The chosen id, the sort order and the window's list keep their values here. The language lists
// stay empty until InitMusicConfig runs again.
void RoomSongs::ClearData()
{
    for (const auto& [language, list] : kSongLists)
        (this->*list).clear();
    m_songItemList.clear();
    listCollectMusic.clear();
}

void RoomSongs::InitMusicConfig()
{
    // Each list is emptied before it is filled, so a second call does not double the songs. A
    // Chinese song lands in both m_ChineseMusicList and m_AllMusicList. The lists refer to the
    // table's own rows by address, so they must not outlive its Array.
    for (const auto& [language, list] : kSongLists) {
        (this->*list).clear();
        for (const Item_t_music& song : Config_t_music::Singleton().Array)
            if (language == MusicLanguage::ALL || song.f_Languages == static_cast<u32>(language))
                (this->*list).emplace_back(&song);
    }
}

Row<Item_t_music> RoomSongs::RandomSong(MusicLanguage language) const
{
    for (const auto& [listed, list] : kSongLists)
        if (listed == language)
            return RandomSong(this->*list);
    return {};
}

Row<Item_t_music> RoomSongs::RandomSong(const Songs& list)
{
    // This relies on Range leaving out its upper bound: three songs have the indices 0 to 2. An
    // empty list has no index to draw, so it gives no row.
    return list.empty() ? Row<Item_t_music>() : list[Random::Range(0, static_cast<i32>(list.size()))];
}

std::string RoomSongs::GetSongIconName(Row<Item_t_music> row)
{
    // No row and an icon of nothing but blanks both end as "random". The view may point into the
    // row's text, so the result is copied into a string of its own.
    const std::string_view icon = row ? Trim(row->f_Icon) : std::string_view();
    return std::string(icon.empty() ? "random" : icon);
}

std::string RoomSongs::GetModeNameByMode(eDanceGameMode mode)
{
    using enum eDanceGameMode;
    // An Idol mode shares the key of its plain counterpart. A mode that is not in the table gets
    // an empty name.
    constexpr std::pair<eDanceGameMode, std::string_view> kKeys[] = {
        {Bubble, "Bubble"},
        {IdolBubble, "Bubble"},
        {Audition, "Audition"},
        {IdolAudition, "Audition"},
        {Dynamic, "Dynamic"},
        {IdolDynamic, "Dynamic"},
        {Track, "Track"},
        {IdolTrack, "Track"},
        {BurstAu, "BurstAu"},
        {VOS, "VOS"},
        {Ride, "Ride"},
        {SpiritChallengeWith, "ChallengeWith"},
        {RoomDanceTaiko, "Taiko"},
    };
    for (const auto& [named, key] : kKeys)
        if (named == mode)
            return Localization::Get(key);
    return {};
}

// ---- The settings window

void RoomSongs::ShowSongs(MusicLanguage language, SongList songs)
{
    // The entries are shared, not copied, so a change of isSelected made through this list is seen
    // by whoever else holds them.
    MusicCurrTag = language;
    RoomSetCurrSongItemData = std::move(songs);
}

std::string_view RoomSongs::SortKey(MusicSortType type)
{
    // The enumerators say BMP where the keys say BPM. Min, Default and Max end at the default key.
    switch (type) {
    case MusicSortType::Singer: return "Music_Sort_Singer";
    case MusicSortType::BMPUp: return "Music_Sort_BPMUp";
    case MusicSortType::BMPDown: return "Music_Sort_BPMDown";
    case MusicSortType::StarUp: return "Music_Sort_StarUp";
    case MusicSortType::StarDown: return "Music_Sort_StarDown";
    default: return "Music_Sort_Default";
    }
}

std::string RoomSongs::sortName() const { return Localization::Get(SortKey(sortType)); }

void RoomSongs::ChooseSong(u32 id)
{
    // This only clears. The tapped cell marks its own entry once ChooseSong has returned.
    ResetAllSongItemSelectState();
    songIdOnSetWnd = id;
    PlaySelectSong();
}

void RoomSongs::AddAllSong(Callback<> unselectCell)
{
    // A cell can register more than once, so its earlier callback is dropped first and it is
    // unselected just once per reset. Callbacks that test as empty go too, because the reset calls
    // them unchecked.
    std::erase_if(m_songItemList, [&](const Callback<>& known) { return !known || known == unselectCell; });
    m_songItemList.push_back(std::move(unselectCell));
}

void RoomSongs::ResetAllSongItemSelectState()
{
    for (const Shared<SongItemData>& song : RoomSetCurrSongItemData)
        song->isSelected = false;
    // The loop runs over a copy, so a callback that registers or removes cells cannot invalidate
    // it.
    for (const Callback<>& unselect : std::vector(m_songItemList))
        unselect();
}

bool RoomSongs::CheckContainSongDataByID(u32 id) const
{
    // The random entry has no musicConfig and is passed over, so it never counts as a match.
    return std::ranges::any_of(RoomSetCurrSongItemData,
        [&](const Shared<SongItemData>& song) { return song->musicConfig && song->musicConfig->f_MusicId == id; });
}

void RoomSongs::PlaySelectSong()
{
    // Stopping comes before the lookup, so an id without a row leaves the channel silent instead
    // of letting the former preview run on.
    AudioManager::Stop(eAudioChannel::BGM);
    if (const Row<Item_t_music> song = Config_t_music::Singleton().GetConfigById(songIdOnSetWnd))
        AudioManager::PlayAudio(song->f_Resources, eAudioChannel::BGM,
            m_previews([this](AudioAssetItem& preview) { m_listSetRoomAudionAsset.emplace_back(&preview); }));
}

void RoomSongs::ClearListeningTestAudionRes()
{
    // The comparison goes by name, so a preview of the song that is playing is spared even when
    // the player holds another asset item for it.
    const Ref<AudioAssetItem> playing = ClientMusicPlayer::Singleton().CurrBGAudioAssetItem();
    // The exchange empties the member before the releases begin. A spared preview leaves the list
    // as well, so a later call does not release it.
    for (const Ref<AudioAssetItem>& preview : std::exchange(m_listSetRoomAudionAsset, {}))
        if (preview && (!playing || playing->Name() != preview->Name()))
            AudioManager::ClearSongSource(preview);
}

// ---- Favourites

void RoomSongs::UpdateCollectMusic(u32 id, bool isCollect)
{
    // The set makes both branches repeatable: adding a favourite twice or erasing an absent one
    // changes nothing.
    if (isCollect)
        listCollectMusic.insert(id);
    else
        listCollectMusic.erase(id);
}

void RoomSongs::SendMsgModifyCollectMusic(u32 id, bool isCollect)
{
    AppInterface::Requests<RoomRequests>().SendMsgModifyCollectMusic(
        id, isCollect, m_life([this, id, isCollect](const GameMsg_S2C_CollectMusic_ModifyRes& reply) {
            // The set changes before the broadcast, so listeners that redraw read the new state. A
            // refusal is broadcast too, because the cell that asked is still waiting for an
            // answer.
            if (reply.m_nMsgCode == 0)
                UpdateCollectMusic(id, isCollect);
            Messenger::Broadcast(MessengerEventDef::ModifyCollectMusicRes, reply);
        }));
}

} // namespace ClientData
