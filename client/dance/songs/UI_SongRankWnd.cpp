/*
 * Shows a song from the music table with three stars that pick a level. Opening the window and
 * clicking a star both end in ShowLevel, so the stars are drawn in one place.
 */
#include "client/dance/songs/UI_SongRankWnd.h"

#include "client/assets/AssetItems.h"
#include "client/config/dance/MusicTables.h"
#include "client/role/room/ClientRoom.h"
#include "client/ui/windows/TextureFolders.h"

namespace Modules::UI {

WINDOW(UI_SongRankWnd, ui_song_rank)

void UI_SongRankWnd::InitWndOnAwake()
{
    closeBtn->OnClick({this, &UI_SongRankWnd::Close});
    // Levels count from 1 and the array from 0, so level 3 belongs to diffStarArray[2].
    for (i32 level = 1; level <= diffStarArray.size(); ++level)
        OnClick(diffStarArray[level - 1].Object(), m_life([this, level] { ShowLevel(level); }));
}

void UI_SongRankWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    // Opened without a number, the window keeps the song of its last showing.
    m_songId = wndData.Number<u32>().value_or(m_songId);
    if (const Row<Item_t_music> song = Config_t_music::Singleton().GetConfig(m_songId)) {
        m_icon.Show(*songIconTex, New<ImageAssetItem>(TextureFolders::Str_SongIconFolderName, song->f_Icon));
        m_name->SetText(Format("{0}-{1}", song->f_Name(), song->f_Singer()));
        bpmLbl->SetText(Format("BPM:{0}", song->f_BPM));
    }
    m_name->SetScrolling(true);
    // A room level of 0 still lights the first star.
    ShowLevel(std::max(1, static_cast<i32>(ClientRoom::Singleton().CurrRoomInfo().chooseGameLevel)));
}

// Level 2 gives the stars star1, star2 and start_gray, in that order.
void UI_SongRankWnd::ShowLevel(i32 level)
{
    m_songLv = level;
    for (i32 star = 1; star <= diffStarArray.size(); ++star)
        diffStarArray[star - 1].SetSprite(star == m_songLv ? "star2" : star < m_songLv ? "star1" : "start_gray");
}

} // namespace Modules::UI
