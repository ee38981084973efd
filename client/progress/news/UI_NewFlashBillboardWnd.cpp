#include "client/progress/news/UI_NewFlashBillboardWnd.h"

#include "client/assets/AssetItems.h"
#include "client/config/progress/CalendarTables.h"
#include "client/core/TimerManager.h"
#include "client/player/record/ClientPlayer.h"
#include "client/progress/news/NewsLinks.h"
#include "client/ui/UIManager.h"
#include "engine/ui/UILists.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(NewsPage)
WINDOW(UI_NewFlashBillboardWnd, ui_newflash_billboard)

void NewsPage::Show(const Row<Item_t_newsflash>& news, UIFlag window)
{
    m_picture.Show(*m_newsPicture,
                   New<ImageAssetItem>(UIManager::Str_NewFlashTxFolderName, news->f_AdvertisingPicture, true, true));
    GoToBtn->SetActive(news->f_Link != 0);
    BlueBtnURL->SetActive(!news->f_Webpage.empty());
    OnClick(*GoToBtn, {m_life, [news, window] { NewsLinks::Follow(*news, window); }});
    OnClick(*BlueBtnURL, {m_life, [news] { NewsLinks::OpenWebpage(*news); }});
}

void UI_NewFlashBillboardWnd::InitWndOnAwake()
{
    QVNormalWnd::InitWndOnAwake();
    OnClick(*m_BtnClose, {this, &UI_NewFlashBillboardWnd::Close});
    m_pages.Make(*m_pageGrid, *m_CellBillBoard);
    pointList.Make(*pointGrid, *m_pointPattern);
    m_pages.m_onChosen.Set({this, &UI_NewFlashBillboardWnd::ShowPoints});
    scrollView->m_onDragStarted.Add({m_life, [this] { m_waiting.End(); }});
    m_pageGrid->Need<UICenterOnChild>().m_onFinished.Add({this, &UI_NewFlashBillboardWnd::BeginTimer});
}

void UI_NewFlashBillboardWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    const DateTime now = ClientPlayer::Singleton().CurDtServerTime();
    const Rows<Item_t_newsflash> news = Config_t_newsflash::Singleton().RowsWhere(
        [&now](const Item_t_newsflash& row) { return row.IsShown(now, LastMoment::Excluded); });
    m_pages.Show(
        news.size(), [&](SceneObject& page, int i) { page.Need<NewsPage>().Show(news[i], UIID()); }, 0);
    pointList.Show(news.size(), [](SceneObject&, int) {});
    ShowPoints();
    BeginTimer();
}

void UI_NewFlashBillboardWnd::OnHideWnd()
{
    QVNormalWnd::OnHideWnd();
    m_waiting.End();
}

void UI_NewFlashBillboardWnd::BeginTimer()
{
    constexpr float kSecondsForEachPage = 3;
    m_waiting.End();
    TimerManager::AddTimer(kSecondsForEachPage, {m_waiting, [this] { OnAutoChangeTexture(); }});
}

void UI_NewFlashBillboardWnd::OnAutoChangeTexture()
{
    if (const int pages = m_pages.Cells().Count())
        m_pages.Choose((m_pages.Chosen() + 1) % pages);
}

void UI_NewFlashBillboardWnd::ShowPoints()
{
    pointList.Each([this](SceneObject& point, int i) { point.Child("On")->SetActive(i == m_pages.Chosen()); });
}

} // namespace Modules::UI
