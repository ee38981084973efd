/*
 * Runs the song player's window: tabs of background songs, the current song with its cover and
 * time, and buttons to play, skip, seek and change the play mode. The choice lives in
 * ClientMusicPlayer, so it outlasts the window, which keeps only what it shows now. Opening loads
 * the row prefab, and the list and its tab appear when that load ends. Tapped cells, the skip
 * buttons and the end of a song all lead to PlaySong. Update follows the audio channel each frame
 * and picks up changes made elsewhere.
 */
#include "client/dance/songs/UI_MusicPLayerWnd.h"

#include "client/assets/AssetItems.h"
#include "client/config/dance/MusicTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/dance/songs/RoomSongs.h"
#include "client/dance/songs/UI_Cell_SongItem.h"
#include "client/sound/AudioManager.h"
#include "client/sound/SongProgress.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/TextureFolders.h"
#include "engine/sound/Sound.h"

namespace {

constexpr std::array kPlayerTabs{MusicLanguage::ALL, MusicLanguage::Chinese, MusicLanguage::JapanessKorean,
    MusicLanguage::EuropeAmerica, MusicLanguage::Default};
// The first is the place of Default in kPlayerTabs. The second lies just past that array, because
// its songs come from GetNewBGMDataList and not from a language.
constexpr int kDefaultSongsTab = 4, kNewSongsTab = 5;
// BGMPlayMode's value is the index here, so the order must match Sequential, Random, RepeatOne.
constexpr std::array<std::string_view, 3> kPlayModeSprites{"shunxubofang", "suijibofang", "danquxunhuan"};
constexpr float kSongEndMargin = 0.4f; // It is longer than the longest frame, so no frame skips the end.

Ref<AudioSource> MusicSource() { return AudioManager::GetAudioSource(eAudioChannel::BGM); }
// The source is tested first, as there may be none to ask.
bool IsMusicPlaying() { return MusicSource() && MusicSource()->IsPlaying(); }

} // namespace

namespace Modules::UI {

WINDOW(UI_MusicPLayerWnd, ui_music_player)

void UI_MusicPLayerWnd::InitWndOnAwake()
{
    goBackBtnObj->OnClick({this, &UI_MusicPLayerWnd::Close});
    palyBtnObj->OnClick({this, &UI_MusicPLayerWnd::OnClickPlay});
    forwardSongBtnObj->OnClick({this, &UI_MusicPLayerWnd::OnClickPrevious});
    afterBtnObj->OnClick({this, &UI_MusicPLayerWnd::OnClickNext});
    playModeBtnObj->OnClick({this, &UI_MusicPLayerWnd::OnClickPlayMode});
    tagManager->onChooseHandle.Add({this, &UI_MusicPLayerWnd::OnTagChoose});
    songSlider->m_onChange.Set({this, &UI_MusicPLayerWnd::Seek});
    // Seek raises this flag while the slider is dragged. If it were not lowered here, the slider
    // would no longer follow the song.
    songSlider->m_onDragFinished.Set(m_life([this] { m_isPressSlider = false; }));
}

void UI_MusicPLayerWnd::RegisterMessage()
{
    Messenger::AddListener(MessengerEventDef::RefreshMusicPlayerSongInfo, {m_shown, this, &UI_MusicPLayerWnd::OnSongClicked});
    Messenger::AddListener(MessengerEventDef::StartCountDown, {m_shown, this, &UI_MusicPLayerWnd::RefreshPlayButton});
    Messenger::AddListener(MessengerEventDef::RefreshMusicPanel, {m_shown, this, &UI_MusicPLayerWnd::RefreshMusicPanel});
}

void UI_MusicPLayerWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    ClientMusicPlayer& player = ClientMusicPlayer::Singleton();
    // The index is -1 until a tab has been picked. The first opening takes the Default tab if it
    // has songs and otherwise the first tab, ALL; later openings keep the last tab.
    if (player.currLanguageIndex < 0)
        player.currLanguageIndex = player.GetBGMDataListByLanguage(MusicLanguage::Default).empty() ? 0 : kDefaultSongsTab;
    RefreshSongInfo();
    RefreshPlayMode();
    RefreshPlayButton();
    // OnRowLoaded sets this back to true, and does so after a failed load as well, so the window
    // does not wait forever.
    SetReadyShow(false);
    m_rowAsset = New<WidgetAssetItem>(UIFlag::ui_music_player, "ui_music_cell_row");
    m_rowAsset->Load({this, &UI_MusicPLayerWnd::OnRowLoaded});
}

void UI_MusicPLayerWnd::OnHideWnd()
{
    QVNormalWnd::OnHideWnd();
    // Drops the registered cells, so the player does not go on updating those of a hidden window.
    ClientMusicPlayer::Singleton().ClearCurrSongData();
}

void UI_MusicPLayerWnd::OnRowLoaded()
{
    // The cells are made once and reused when the window opens again. After a failed load m_cells
    // stays unmade, which is why its other uses ask IsMade first.
    if (!m_rowAsset->Prefab())
        UIMessageMgr::ShowMessageTipsById("Window_LoadFailed"); // The buttons still work without the list.
    else if (!m_cells.IsMade())
        m_cells.Make(*wrapContentHelper, m_rowAsset->Prefab(), {this, &UI_MusicPLayerWnd::FillCell});
    const int tab = ClientMusicPlayer::Singleton().currLanguageIndex;
    tagManager->m_InitIndex = tab;
    tagManager->SetSelectedIndex(tab);
    // The direct call fills the list without depending on whether the tab manager reports a
    // selection made by code.
    OnTagChoose(tab);
    SetReadyShow(true);
}

void UI_MusicPLayerWnd::OnTagChoose(int index)
{
    ClientMusicPlayer& player = ClientMusicPlayer::Singleton();
    player.currLanguageIndex = index;
    // An index that fits neither case leaves the player's current list as it was.
    if (index == kNewSongsTab)
        player.GetNewBGMDataList();
    else if (index >= 0 && index < std::ssize(kPlayerTabs))
        player.RefreshCurrBGMDataList(kPlayerTabs.at(static_cast<std::size_t>(index)));
    // FillCell reads m_songs by index, so the list must be replaced before Show asks for cells.
    m_songs = player.currBGMDataList;
    m_noSongs->SetActive(m_songs.empty());
    if (m_cells.IsMade())
        m_cells.Show(m_songs.size());
}

void UI_MusicPLayerWnd::FillCell(UI_Cell_SongItem& cell, int index)
{
    // The callback can be empty because a tap in this panel is broadcast and never reaches it.
    cell.InitUI(m_songs.at(static_cast<std::size_t>(index)), {}, eSongPanel::MusicPlayerPanel);
    cell.RegisterWithPlayer();
}

void UI_MusicPLayerWnd::RefreshMusicPanel()
{
    if (m_cells.IsMade())
        m_cells.Refresh();
}

void UI_MusicPLayerWnd::OnSongClicked(UI_Cell_SongItem* cell) { PlaySong(cell->Entry()); }
void UI_MusicPLayerWnd::OnClickPrevious() { PlaySong(ClientMusicPlayer::Singleton().SwitchBGMConfig(true)); }
void UI_MusicPLayerWnd::OnClickNext() { PlaySong(ClientMusicPlayer::Singleton().SwitchBGMConfig(false)); }

void UI_MusicPLayerWnd::PlaySong(Shared<SongItemData> song)
{
    // SwitchBGMConfig gives none when there is no song at all; the current state then stays
    // untouched.
    if (!song)
        return;
    ClientMusicPlayer& player = ClientMusicPlayer::Singleton();
    // Resetting comes before marking, or it would clear the new song's flag as well.
    player.ResetAllSongDataSelectState();
    song->isSelected = true;
    player.currSongItemData = std::move(song);
    // RefreshSongInfo below prefers a recorded time above 0, so an old one would be shown as the
    // new song's progress.
    player.recordTime = 0;
    player.PlaySelectSong();
    RefreshSongInfo();
    // The cells are redrawn after the flags are settled. The song's cell may be scrolled away or
    // on another tab; the lookup or the cast then gives null and no cell is marked.
    player.UnSelectAllSongItem();
    if (auto* cell = dynamic_cast<UI_Cell_SongItem*>(player.GetSongItemById(m_shownSong->musicConfig->f_MusicId).Get()))
        cell->SetItemStatus();
}

void UI_MusicPLayerWnd::RefreshSongInfo()
{
    ClientMusicPlayer& player = ClientMusicPlayer::Singleton();
    m_shownSong = player.currSongItemData;
    if (const Row<Item_t_music> song = m_shownSong ? m_shownSong->musicConfig : Row<Item_t_music>()) {
        songNameLbl->SetText(song->f_Name());
        m_coverSlot.Show(*m_cover, New<ImageAssetItem>(TextureFolders::Str_SongIconFolderName, RoomSongs::GetSongIconName(song)));
        // A recorded time is used once and set to 0 in the same step: with 42 recorded, this
        // refresh shows 42 seconds and the next one reads the live progress.
        m_hadPassDuration = player.recordTime > 0 ? std::exchange(player.recordTime, 0.0f) : SongProgress::Now().m_played;
        m_currSongDuration = ParseOrZero<float>(song->f_Time);
    }
    RefreshTime();
}

void UI_MusicPLayerWnd::RefreshTime()
{
    songTimeLbl->SetText(MinutesAndSeconds(m_hadPassDuration) + "/" + MinutesAndSeconds(m_currSongDuration));
    // While the player drags the slider, playback must not pull it back. At 45 of 180 seconds it
    // stands at 0.25, and a length of 0 puts it at the start instead of dividing by zero.
    if (!m_isPressSlider)
        songSlider->Set(m_currSongDuration > 0 ? m_hadPassDuration / m_currSongDuration : 0, false);
}

void UI_MusicPLayerWnd::Update()
{
    ClientMusicPlayer& player = ClientMusicPlayer::Singleton();
    // The song can also be changed outside this window. PlaySong updates m_shownSong itself, so
    // its own changes do not trigger this.
    if (m_shownSong != player.currSongItemData) {
        RefreshSongInfo();
        RefreshMusicPanel();
    }
    if (m_wasPlaying != IsMusicPlaying())
        RefreshPlayButton();
    // Without music the shown time stays where it is, and a paused song near its end does not skip
    // on.
    if (!m_wasPlaying)
        return;
    const SongProgress progress = SongProgress::Now();
    m_hadPassDuration = progress.m_played;
    RefreshTime();
    if (progress.m_left <= kSongEndMargin) {
        // The mark is set before moving on, as OnClickPlay does not resume a song that is marked
        // as over.
        player.isOverCurrSong = true;
        OnClickNext();
    }
}

void UI_MusicPLayerWnd::RefreshPlayButton()
{
    m_wasPlaying = IsMusicPlaying();
    m_playIcon->SetSprite(m_wasPlaying ? "pause" : "right");
}

void UI_MusicPLayerWnd::OnClickPlay()
{
    if (IsMusicPlaying())
        AudioManager::PauseBGM();
    else if (!ClientMusicPlayer::Singleton().isOverCurrSong)
        AudioManager::RePlayBGM();
    RefreshPlayButton();
}

void UI_MusicPLayerWnd::Seek()
{
    m_isPressSlider = true;
    // The position stays short of the end, or a drag along the end would skip one song after the other.
    m_hadPassDuration = std::min(songSlider->Value() * m_currSongDuration, std::max(0.0f, m_currSongDuration - 1));
    // In a 200-second song the slider's far end gives min(200, 199) = 199. For songs shorter than
    // a second the inner maximum keeps the limit at 0 and not below.
    AudioManager::SetAudioTime(eAudioChannel::BGM, m_hadPassDuration);
    RefreshTime();
}

void UI_MusicPLayerWnd::OnClickPlayMode()
{
    BGMPlayMode& mode = ClientMusicPlayer::Singleton().bgmPlayMode;
    // Steps through the modes in a circle: 0 to 1, 1 to 2, and 2 back to 0. The sprite count sets
    // the length of the circle, so a new mode needs a sprite to be reachable.
    mode = static_cast<BGMPlayMode>((static_cast<std::size_t>(mode) + 1) % kPlayModeSprites.size());
    RefreshPlayMode();
}

void UI_MusicPLayerWnd::RefreshPlayMode()
{
    m_modeIcon->SetSprite(kPlayModeSprites.at(static_cast<std::size_t>(ClientMusicPlayer::Singleton().bgmPlayMode)));
}

} // namespace Modules::UI
