/*
 * Lists the songs of one album, with a single shared panel that unfolds below the clicked row.
 * Showing the window asks the server for the player's records, the reply is joined with the
 * album's table rows into m_songs, and a coroutine then loads the charts and builds the rows. A
 * row's index equals its song's index in m_songs, and locks, clicks and scrolling rely on that.
 * Which songs are open is not stored but worked out from the records each time.
 */
#include "client/dance/theatre/UI_StarlightTheatreSongWnd.h"

#include "client/app/statistics/UserDataAnalyze.h"
#include "client/assets/AssetItems.h"
#include "client/config/dance/MusicTables.h"
#include "client/config/dance/eDanceGameMode.h"
#include "client/core/app/AppInterface.h"
#include "client/dance/charts/ChartAssetItems.h"
#include "client/dance/settlement/SettlementInfo.h"
#include "client/dance/theatre/UI_StarlightTheatreWnd.h"
#include "client/figures/preview/Framing.h"
#include "client/net/requests/dance/StarlightTheatreRequests.h"
#include "client/protocol/dance/StarlightTheatreMessages.h"
#include "client/ui/bricks/LowerEnd.h"
#include "client/ui/windows/TextureFolders.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(UI_StarlightTheatreSongWidget)
WINDOW(UI_StarlightTheatreSongWnd, ui_starlight_theatre_song, ui_starlight_theatre)

// ---- A row

/* static */ std::string UI_StarlightTheatreSongWidget::GetMusicModeName(i32 mode)
{
    // A number outside Bubble to Track is logged and gives an empty name, so the row can still be
    // filled.
    if (const auto named = static_cast<eDanceGameMode>(mode); named >= eDanceGameMode::Bubble && named <= eDanceGameMode::Track)
        return Localization::Get(NameOf(named));
    Log::Error("Unknown music mode: {0}", mode);
    return {};
}

void UI_StarlightTheatreSongWidget::Reset(bool unlocked, const TheatreSong& content)
{
    const Item_t_perform_music& song = *content.Config;
    const Row<Item_t_music> music = Config_t_music::Singleton().GetConfigById(song.f_MusicID);
    const std::string mode = GetMusicModeName(song.f_MusicMode);
    m_labelNo->SetText(Format("{0:D2}", song.f_MusicIndex));
    m_labelName->SetText(content.IsLesson() ? Format(Localization::Get("{0}教学"), mode) : music ? music->f_Name() : "");
    m_labelSinger->SetText(Format(Localization::Get("歌手：{0}"), music ? music->f_Singer() : ""));
    m_labelDanceType->SetText(Format(Localization::Get("模式：{0}"), mode));
    m_labelDifficulty->SetText(Format(Localization::Get("难度：{0}"), song.f_DifficultText()));
    m_spriteBG->SetSprite(unlocked ? "new_bg_00" : "new_bg_01");
    m_objLock->SetActive(!unlocked);
    // Without a music row the cover is left as it was, while the name of an ordinary song and the
    // singer were set to empty text above.
    if (music)
        m_cover.Show(*m_textureSong, New<ImageAssetItem>(TextureFolders::Str_SongIconFolderName, music->f_Icon));

    // A locked song counts as unplayed even if it has a record. A default record then stands in,
    // so the lines below need no further check for a missing one.
    const bool isPlayed = unlocked && content.Data;
    const PerformMusicInfo record = isPlayed ? *content.Data : PerformMusicInfo();
    const auto grade = static_cast<eSettlementLevel>(record.m_nGrade);
    // A grade past D hides the badge. The sprite is set in either case, and a grade outside S to C
    // falls back to the D sprite.
    m_spirteLevel->Object().SetActive(isPlayed && grade <= eSettlementLevel::D);
    m_spirteLevel->SetSprite(grade >= eSettlementLevel::S && grade <= eSettlementLevel::C ? NameOf(grade) : "D");
    // All perfect takes precedence when both flags are set.
    m_spriteAC->Object().SetActive(record.m_bAllCombo || record.m_bAllPerfect);
    m_spriteAC->SetSprite(record.m_bAllPerfect ? "AP" : "AC");
}

// ---- The window

/* static */ i32 UI_StarlightTheatreSongWnd::GetLastUnlockIndex(const std::vector<TheatreSong>& songs)
{
    // Searches from the end for the last song with a record, so gaps before it do not matter. With
    // records on songs 0 to 2 the result is 3 if song 2 opens the next, otherwise 2. Without any
    // record the first song is open.
    for (i32 index = static_cast<i32>(songs.size()) - 1; index >= 0; --index)
        if (songs[index].Data)
            return songs[index].OpensNext() ? index + 1 : index;
    return 0;
}

void UI_StarlightTheatreSongWnd::InitWndOnAwake()
{
    OnClick(*m_buttonClose, {this, &UI_StarlightTheatreSongWnd::OnClickClose});
    // The panel takes up room between the rows, so they are laid out again when it hides.
    m_songInfoWidget->OnHide = {this, &UI_StarlightTheatreSongWnd::TableReposition};
    m_widgets.Make(*m_grid, *m_widgetTemplate);
}

void UI_StarlightTheatreSongWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    const auto* album = wndData.Get<Row<Item_t_perform_album>>();
    // Both the absence of data and a null row end here, because everything below reads the album's
    // row.
    if (!album || !*album)
        return Close();
    m_configAlbum = *album;
    m_labelAlbum->SetKey(m_configAlbum->f_AlbumName_old);
    m_background.Show(
        *m_textureBackground, New<ImageAssetItem>(UIManager::Str_BGTxFolderName, UI_StarlightTheatreWnd::BackgroundImage));
    m_albumIcon.Show(
        *m_textureAlbumIcon, New<ImageAssetItem>(UIManager::Str_StarlightTheatreAlbumIcon, m_configAlbum->f_AlbumCover));
    const Callback<const GameMsg_S2C_Perform_GetMusicInfoRes&> onReply{m_shown, this, &UI_StarlightTheatreSongWnd::OnMusicInfo};
    AppInterface::Requests<StarlightTheatreRequests>().SendMsg_Perform_GetMusicInfo(
        static_cast<i32>(m_configAlbum->f_AlbumID), m_request.Await(onReply));
    m_songInfoWidget->SetIsShow(false);
    m_CharacterCtrl->Show(WithoutMount(PreviewHolder::Look::SelfAsSeen()), m_shown([this] { SetDown(*m_CharacterCtrl); }));
}

void UI_StarlightTheatreSongWnd::OnMusicInfo(const GameMsg_S2C_Perform_GetMusicInfoRes& reply)
{
    // An earlier ResetSongs may still be waiting for its charts. It walks m_songs by index when it
    // resumes, so it has to end before the list is cleared and refilled.
    m_building.End();
    m_songs.clear();
    for (const Row<Item_t_perform_music>& row : Config_t_perform_music::Singleton().GetMusicsByAlbum(m_configAlbum->f_AlbumID)) {
        TheatreSong& song = m_songs.emplace_back(row);
        // Records are matched by the song's index within the album, not by its music ID. A song
        // without a match keeps Data empty, which GetLastUnlockIndex reads as not yet played.
        const auto record = std::ranges::find(reply.m_listInfos, row->f_MusicIndex, &PerformMusicInfo::m_nOrderID);
        if (record != reply.m_listInfos.end())
            song.Data = *record;
    }
    m_building.Run(ResetSongs());
}

Task<> UI_StarlightTheatreSongWnd::ResetSongs()
{
    constexpr i32 kRowsInView = 5;
    Loads loads;
    // These point to items added to loads. Both are locals of the coroutine and so last across the
    // wait below.
    std::vector<const MusicDataAssetItem*> charts;
    for (const TheatreSong& song : m_songs) {
        const Row<Item_t_music> music = Config_t_music::Singleton().GetConfigById(song.Config->f_MusicID);
        // A song without a music row still adds an item, with an empty name. This keeps one chart
        // per song, so the loop after the wait can pair them by index.
        charts.push_back(&loads.Add(New<MusicDataAssetItem>(music ? ChartName(music->f_NodeFile) : "")));
    }
    loads.Start();
    co_await loads.Ended();
    for (std::size_t index = 0; index < m_songs.size(); ++index)
        m_songs[index].MusicData = charts[index]->AssetData();

    m_animMainWnd->ResetToBeginning();
    m_animMainWnd->PlayForward();
    // It may equal the number of songs when the last one is cleared, so it is compared with
    // indices but never used as one here.
    const i32 last = GetLastUnlockIndex(m_songs);
    m_widgets.Show(m_songs.size(), [&](UI_StarlightTheatreSongWidget& row, i32 index) {
        row.Reset(index <= last, m_songs[index]);
        OnClick(row.Button(), m_shown([this, index] { NewOnShowInfor(index); }));
    });
    m_scroll->InvalidateBounds();
    const i32 hiddenRows = m_widgets.Count() - kRowsInView;
    // Puts the last open song at the bottom of the view. With ten rows and last = 7, five rows are
    // hidden and the share is (7 - 5 + 1) / 5 = 0.6, which shows rows 3 to 7. With last = 2 the
    // share is negative and is clamped to 0; with last = 10 it is 1.2 and is clamped to 1.
    const float share = hiddenRows > 0 ? static_cast<float>(last - kRowsInView + 1) / static_cast<float>(hiddenRows) : 0;
    m_scroll->SetPosition({0, std::clamp(share, 0.0f, 1.0f)});
}

void UI_StarlightTheatreSongWnd::NewOnShowInfor(i32 index)
{
    constexpr Vec3 kBelowRow{0, -166, 0};
    const TheatreSong& song = m_songs.at(index);
    // The panel needs a chart, so a song whose chart is missing is refused here as well as a
    // locked one.
    if (Refused({{index > GetLastUnlockIndex(m_songs), "完成上一首歌曲才能解锁此歌曲", Tell::Box},
            {!song.MusicData, "DanceLoadFailed"}}))
        return;
    // The one panel becomes a child of the clicked row and so moves along with it. It is filled
    // before the rows are arranged, and the list scrolls to it last, once the rows have their new
    // places.
    m_songInfoWidget->Object().SetParent(&m_widgets[index].Object(), Keep::Local);
    m_songInfoWidget->Object().SetLocalPosition(kBelowRow);
    m_songInfoWidget->ShowWidget(song);
    TableReposition();
    ScrollToLowerEnd(*m_scroll, m_songInfoWidget->Object().Need<UIWidget>());
}

void UI_StarlightTheatreSongWnd::TableReposition()
{
    // The bounds depend on where the rows stand, so the rows are arranged first and the view is
    // restricted to the new bounds last.
    m_widgets.Arrange();
    m_scroll->InvalidateBounds();
    m_scroll->RestrictWithinBounds(true);
}

void UI_StarlightTheatreSongWnd::OnClickClose()
{
    using Analyze = Quovella::UserDataAnalyze;
    Analyze::TryMaskAtGuiding(Analyze::ActionType::NoviceGuide_StarlightEndDance_ClickBackInCity);
    Close();
    // With the theatre window still showing, closing this one is enough. Otherwise the theatre is
    // opened at the theme that contains this album.
    if (UIManager::IsUIShowing(UIFlag::ui_starlight_theatre))
        return;
    // The loop variable is a reference, so the address passed on is that of the table's own row
    // and stays valid after the loop.
    for (const Item_t_perform_theme& theme : Config_t_perform_theme::Singleton().Array)
        if (std::ranges::count(theme.AlbumIds(), m_configAlbum->f_AlbumID) > 0)
            return UI_StarlightTheatreWnd::OpenAlbums(&theme);
    Log::Error("Item_t_perform_theme not exits, album id: {0}", m_configAlbum->f_AlbumID);
}

} // namespace Modules::UI
