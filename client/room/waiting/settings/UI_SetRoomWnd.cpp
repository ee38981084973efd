/*
 * Collects the settings of the next round and sends them in one message when the player confirms.
 * The pickers, tabs and toggles hold the pending choice, while the chosen song lives in the shared
 * RoomSongs. OnShowWnd sets the simple widgets and loads the row's prefab; OnReadShow then fills
 * the carousels and the list. Changes of mode, level or teams all meet in SelectModeRes, which
 * checks the chosen song and shows the list anew. Hiding the window stops the BGM channel, and
 * CloseUI asks for the earlier music to be recovered.
 */
#include "client/room/waiting/settings/UI_SetRoomWnd.h"

#include "client/config/dance/MusicTables.h"
#include "client/config/room/SceneTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/dance/hud/MusicStarCtrl.h"
#include "client/dance/songs/RoomSongs.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/waiting/settings/RoomPickers.h"
#include "client/sound/AudioManager.h"
#include "client/ui/windows/UIManager.h"
#include "engine/draw/TextLayout.h"
#include "engine/scene/Template.h"
#include "engine/sound/Sound.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

namespace {

// The index is the tab number that OnChooseHandle receives, so the order here must match that of
// the tabs: tab 0 gives ALL and tab 5 gives Collect.
constexpr MusicLanguage kSongTabs[] = {MusicLanguage::ALL, MusicLanguage::Chinese, MusicLanguage::JapanessKorean,
    MusicLanguage::EuropeAmerica, MusicLanguage::Death, MusicLanguage::Collect};

// Only the colour changes here. An arrow that can go no further still takes clicks and passes them
// to Step.
void TintArrows(const PickerStrip& strip, UISprite& next, UISprite& previous)
{
    constexpr Color kPossible{1, 1, 1, 1}, kImpossible{0, 0, 0, 1};
    next.SetColor(strip.CanStep(1) ? kPossible : kImpossible);
    previous.SetColor(strip.CanStep(-1) ? kPossible : kImpossible);
}

} // namespace

WINDOW(UI_SetRoomWnd, ui_set_room, ui_waite_room)

void UI_SetRoomWnd::InitWndOnAwake()
{
    OnClick(*m_CloseBtn, {this, &UI_SetRoomWnd::CloseUI});
    OnClick(*m_ConfirmBtn, {this, &UI_SetRoomWnd::OnClickConfirmBtn});
    OnClick(*m_RoomNameBg, {this, &UI_SetRoomWnd::OnClickRoomName});
    // The label and the arrow sprites only show a state; their parent objects take the clicks.
    OnClick(*m_ShowSortLabel->Object().Parent(), m_life([this] { m_SortPanel->Show(); }));
    OnClick(*m_ModelLeftBtnSpr->Object().Parent(), m_life([this] { m_ModeContentGrid->Step(1); }));
    OnClick(*m_ModelRightBtnSpr->Object().Parent(), m_life([this] { m_ModeContentGrid->Step(-1); }));
    OnClick(*m_RoomLeftBtnSpr->Object().Parent(), m_life([this] { m_RoomContentGrid->Step(1); }));
    OnClick(*m_RoomRightBtnSpr->Object().Parent(), m_life([this] { m_RoomContentGrid->Step(-1); }));
    m_SortPanel->selectedWayCallback = {this, &UI_SetRoomWnd::SelectedWayCallback};
    // A new level changes which songs are on offer, just as a new mode does, so it takes the same
    // path.
    m_GameLevelCtrl->onChange = m_life([this] { SelectModeRes(true); });
    m_UIWrapContentHelper->onInitItem = {this, &UI_SetRoomWnd::OnInitializeItem};
    m_TagManager->onChooseHandle.Add({this, &UI_SetRoomWnd::OnChooseHandle});
    toggle_Couple->m_onChange.Add({this, &UI_SetRoomWnd::OnTeamToggleChange});
}

void UI_SetRoomWnd::RegisterMessage()
{
    namespace Events = MessengerEventDef;
    Messenger::AddListener(Events::RefreshSettingRoomSongs, {m_shown, this, &UI_SetRoomWnd::SelectModeRes});
    Messenger::AddListener(Events::RefreshSettingRoomDanceRoomScene, {m_shown, this, &UI_SetRoomWnd::SelectDanceSceneRes});
    Messenger::AddListener(Events::NotifyRoomNameAndPwd, {m_shown, this, &UI_SetRoomWnd::SetRoomProperty});
    Messenger::AddListener(Events::RefreshMusicPanel, m_shown([this] { ShowCurrentTypeSong(false); }));
}

void UI_SetRoomWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    // Readiness waits for the row's prefab, which OnReadShow needs to build the list.
    SetReadyShow(false);
    const ClientRoomInfo& room = ClientRoom::Singleton().CurrRoomInfo();
    ClientMusicPlayer& music = ClientMusicPlayer::Singleton();
    const Ref<AudioSource> background = AudioManager::GetAudioSource(eAudioChannel::BGM);
    // Between two songs the music counts as playing. A paused one keeps its place.
    const bool isPlaying = background && background->IsPlaying();
    // Both records are taken before the broadcast below and before a song is chosen, so they
    // describe the music as the window found it. A silent source at position 0 is recorded as
    // playing; one paused part-way, or no source at all, is not.
    music.recordIsPlayingBGM = isPlaying || (background && background->Position() == 0);
    music.recordTime = AudioManager::GetAudioTime(eAudioChannel::BGM);
    if (isPlaying)
        Messenger::Broadcast(MessengerEventDef::ReplayMusicBG);

    m_chooseTeamType = room.teamType;
    const bool isForCouples = m_chooseTeamType == ERoomTeamType::ERoomTeamType_Couple;
    toggle_Couple->Set(isForCouples, false);
    toggle_Common->Set(!isForCouples, false);
    m_GameLevelCtrl->RefreshLevel();
    reverseKeyCtrl->Init(room.reverseKeyCount);
    m_ShowSortLabel->SetText(RoomSongs::Singleton().sortName());
    SetRoomProperty();

    m_asset = New<WidgetAssetItem>(UIFlag::ui_waite_room, "ui_cell_songrow");
    m_asset->Load(m_shown([this] { SetReadyShow(true); }));
}

void UI_SetRoomWnd::OnReadShow()
{
    // The order matters. SelectModeRes tests the chosen song against the mode in the carousel, so
    // the song and the carousels must be set first, and the rows must exist before it fills the
    // list.
    RoomSongs::Singleton().ChooseSong(ClientRoom::Singleton().CurrRoomInfo().chooseSongId);
    m_ModeContentGrid->InitAllItems();
    m_RoomContentGrid->InitAllItems();
    OnRowLoaded();
    SelectModeRes(true);
    SelectDanceSceneRes();
}

void UI_SetRoomWnd::OnRowLoaded()
{
    // Here the rows only learn which panel they belong to; OnInitializeItem gives them their
    // songs. Without a prefab no rows are prepared.
    if (m_asset->Prefab())
        for (SceneObject* row : m_UIWrapContentHelper->PrepareCell(*m_asset->Prefab()))
            row->Need<UI_Cell_SongRow>().SavaSongItem(eSongPanel::RoomSettingPanel);
}

void UI_SetRoomWnd::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    AudioManager::Stop(eAudioChannel::BGM);
    RoomSongs::Singleton().ClearListeningTestAudionRes();
}

eDanceGameMode UI_SetRoomWnd::CurrDanceGameMode() const { return m_ModeContentGrid->CurrDanceGameMode(); }
u8 UI_SetRoomWnd::CurrentSoneLevel() const { return m_GameLevelCtrl->CurrLevel(); }

// ---- The songs

SongList UI_SetRoomWnd::SongsOf(MusicLanguage language) const
{
    // Filters by the settings that are being chosen, not by those of the room, so the result can
    // differ after each change of mode, level or teams.
    return ClientMusicPlayer::Singleton().GetSetRoomSongListByLanguage(language, static_cast<i32>(CurrDanceGameMode()),
        CurrentSoneLevel(), m_chooseTeamType == ERoomTeamType::ERoomTeamType_Couple);
}

void UI_SetRoomWnd::ShowCurrentTypeSong(bool isResetPanel)
{
    // std::ssize is signed, so a negative index compares correctly. With six tabs, index 2 gives
    // JapanessKorean, while -1 or 6 gives Max.
    const bool isKnown = m_CurrIndex >= 0 && m_CurrIndex < std::ssize(kSongTabs);
    const MusicLanguage language = isKnown ? kSongTabs[m_CurrIndex] : MusicLanguage::Max;
    RoomSongs::Singleton().ShowSongs(language, SongsOf(language));
    // The list is read back from RoomSongs because OnInitializeItem hands that same list to the
    // rows, and the item count must agree with it.
    const SongList& songs = RoomSongs::Singleton().RoomSetCurrSongItemData;
    // all_of is also true for an empty list, so the notice appears both when there are no entries
    // and when there are only random ones.
    m_noSongs->SetActive(std::ranges::all_of(songs, [](const Shared<SongItemData>& song) { return song->isRandom; }));
    m_UIWrapContentHelper->SetItemRange(static_cast<int>(songs.size()));
    if (isResetPanel)
        m_UIWrapContentHelper->ResetPanelAndClildPos();
    else
        m_UIWrapContentHelper->ResetChildPositions();
}

void UI_SetRoomWnd::OnInitializeItem(SceneObject* row, int place, int first, int last)
{
    (void)place, (void)last;
    const RoomSongs& songs = RoomSongs::Singleton();
    row->Need<UI_Cell_SongRow>().InitData(first, songs.RoomSetCurrSongItemData, {this, &UI_SetRoomWnd::RefreshStars},
        eSongPanel::RoomSettingPanel, songs.MusicCurrTag);
}

void UI_SetRoomWnd::RefreshStars()
{
    const RoomSongs& songs = RoomSongs::Singleton();
    const ClientRoomInfo& room = ClientRoom::Singleton().CurrRoomInfo();
    const auto level = static_cast<SongLevel>(CurrentSoneLevel());
    // The rating depends on mode and level as well as on the song, so SelectModeRes calls this
    // after each change. The random song shows 0 stars.
    if (MusicStarCtrl* stars = MusicStarCtrl::Instance())
        stars->SetStarCount(songs.IsRandomSong() ? 0 : room.GetMusicStar(CurrDanceGameMode(), level, songs.songIdOnSetWnd));
}

Shared<SongItemData> UI_SetRoomWnd::RandomSongItemData() const
{
    const Row<Item_t_music> drawn = RandomSongConfig();
    // Finds the list entry that holds the drawn config. Without the test of drawn, a failed draw
    // would equal an entry that has no config, and that entry would be returned.
    for (const Shared<SongItemData>& song : RoomSongs::Singleton().RoomSetCurrSongItemData)
        if (drawn && song->musicConfig == drawn)
            return song;
    return nullptr;
}

Row<Item_t_music> UI_SetRoomWnd::RandomSongConfig() const
{
    RoomSongs::Songs rows;
    for (const Shared<SongItemData>& song : RoomSongs::Singleton().RoomSetCurrSongItemData)
        if (song->musicConfig)
            rows.push_back(song->musicConfig);
    return RoomSongs::RandomSong(rows);
}

void UI_SetRoomWnd::OnChooseHandle(int tab)
{
    m_CurrIndex = tab;
    ShowCurrentTypeSong(true);
}

void UI_SetRoomWnd::SelectedWayCallback(const std::string& name, MusicSortType sortType)
{
    m_ShowSortLabel->SetText(name);
    // The order is set before the list is shown again, and the scroll panel is reset because the
    // rows now hold other songs.
    RoomSongs::Singleton().SortBy(sortType);
    ShowCurrentTypeSong(true);
}

// ---- Mode, stage and teams

/// A song that cannot be danced with the new settings gives way to the random one.
void UI_SetRoomWnd::SelectModeRes(bool isResetPanel)
{
    RoomSongs& songs = RoomSongs::Singleton();
    const auto isChosen = [&](const Shared<SongItemData>& song) {
        return song->musicConfig && song->musicConfig->f_MusicId == songs.songIdOnSetWnd;
    };
    // The test covers ALL rather than the open tab, so a song stays chosen while a tab of another
    // language is open. It must come before the list and the stars are refreshed, as both depend
    // on the choice.
    if (!songs.IsRandomSong() && std::ranges::none_of(SongsOf(MusicLanguage::ALL), isChosen))
        songs.ChooseSong(0);
    modeNameLbl->SetKey(NameOf(CurrDanceGameMode()));
    ShowCurrentTypeSong(isResetPanel);
    RefreshStars();
    TintArrows(*m_ModeContentGrid, *m_ModelLeftBtnSpr, *m_ModelRightBtnSpr);
    // The popup is offered in BurstAu alone, but OnClickConfirmBtn compares and sends its
    // ChoosedLvl in every mode.
    reverseKeyCtrl->SetOffered(CurrDanceGameMode() == eDanceGameMode::BurstAu);
}

void UI_SetRoomWnd::SelectDanceSceneRes()
{
    const i32 id = m_RoomContentGrid->CurrSceneId();
    const Row<Item_t_scene> scene = Config_t_scene::Singleton().GetConfig(id);
    // An id without a config row is named by a localization key: id 7 would look up
    // "DanceRoomName_7".
    roomSceneNameLbl->SetText(scene ? scene->f_SceneName() : Localization::Get(Format("DanceRoomName_{0}", id)));
    TintArrows(*m_RoomContentGrid, *m_RoomLeftBtnSpr, *m_RoomRightBtnSpr);
}

void UI_SetRoomWnd::OnTeamToggleChange()
{
    const ERoomTeamType type = toggle_Couple->Value() ? ERoomTeamType::ERoomTeamType_Couple : ERoomTeamType{};
    // std::exchange stores the new type and returns the old one, so the songs are filtered again
    // only on a real change. Switching from couples to common does so once; a repeated report of
    // the same state does nothing.
    if (std::exchange(m_chooseTeamType, type) != type)
        SelectModeRes(true);
}

void UI_SetRoomWnd::SetRoomProperty()
{
    const ClientRoomInfo& room = ClientRoom::Singleton().CurrRoomInfo();
    // D3 pads to at least three digits: room 7 is shown as 007 and room 1234 as 1234.
    m_RoomNum->SetText(Format(Localization::Get("房间：{0}"), Format("{0:D3}", room.roomNum)));
    m_RoomName->SetText(room.roomType == CreateRoomType::Meet ? Localization::Get("偶遇专属房间") : PlainText(room.roomName));
    m_LockSp->SetSprite(room.roomHasPwd ? "lock" : "unlock");
}

void UI_SetRoomWnd::OnClickRoomName()
{
    // A Meet room shows a fixed text instead of its name, so the window for editing the name stays
    // shut there.
    if (!ClientRoom::Singleton().CheckIsInRoomByRoomType(CreateRoomType::Meet))
        UIManager::Open(UIFlag::ui_set_roominfo, {.previous = UIFlag::ui_waite_room});
}

// ---- Closing

void UI_SetRoomWnd::OnClickConfirmBtn()
{
    ClientRoom& rooms = ClientRoom::Singleton();
    const ClientRoomInfo& room = rooms.CurrRoomInfo();
    const u32 song = RoomSongs::Singleton().songIdOnSetWnd;
    const i32 scene = m_RoomContentGrid->CurrSceneId();
    const bool isRandomScene = scene == RoomCommonDef::kRandomScene;
    // The random stage is a marker in the carousel, so it is compared through IsStageRandom and
    // not with chooseSceneId. In the message it becomes 0.
    const bool isUnchanged = static_cast<u8>(room.chooseGameLevel) == CurrentSoneLevel() &&
                             room.chooseGameMode == CurrDanceGameMode() &&
                             (isRandomScene ? room.IsStageRandom() : scene == room.chooseSceneId) && song == room.chooseSongId &&
                             room.teamType == m_chooseTeamType && room.reverseKeyCount == reverseKeyCtrl->ChoosedLvl();
    if (!isUnchanged) {
        const DanceInfo info{isRandomScene ? 0 : scene, CurrentSoneLevel(), static_cast<u8>(CurrDanceGameMode()), song,
            reverseKeyCtrl->ChoosedLvl()};
        // Nothing is sent if all six settings equal the room's. The window closes in either case,
        // without waiting for an answer.
        rooms.SendMsgChangeMusic(info, m_chooseTeamType);
    }
    CloseUI();
}

void UI_SetRoomWnd::CloseUI()
{
    // Close comes before the broadcast: OnHideWnd stops the BGM channel, and a stop after the
    // broadcast would silence the music that it brings back.
    Close();
    Messenger::Broadcast(MessengerEventDef::RecoverBGMState);
}

} // namespace Modules::UI
