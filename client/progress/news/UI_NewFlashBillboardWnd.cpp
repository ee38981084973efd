/*
 * Shows the current news as the pages of a turning banner. The window starts and stops the banner
 * as it is shown and hidden, MakePages chooses the rows, and each page is filled through
 * NewsPage::Show when its m_fill is called.
 */
#include "client/progress/news/UI_NewFlashBillboardWnd.h"

#include "client/assets/AssetItems.h"
#include "client/config/progress/CalendarTables.h"
#include "client/progress/news/NewsLinks.h"
#include "client/role/clock/ServerClock.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(NewsPage)
COMPONENT(NewsBanner)
WINDOW(UI_NewFlashBillboardWnd, ui_newflash_billboard, ui_newflash)

void NewsPage::Show(const Row<Item_t_newsflash>& news, UIFlag window)
{
    m_picture.Show(*m_newsPicture, New<ImageAssetItem>(UIManager::Str_NewFlashTxFolderName, news->f_AdvertisingPicture));
    GoToBtn->SetActive(news->f_Link != 0);
    BlueBtnURL->SetActive(!news->f_Webpage.empty());
    // The row and the window are captured by value, since the handler runs long after Show has
    // returned.
    OnClick(*GoToBtn, m_life([news, window] { NewsLinks::Follow(*news, window); }));
    OnClick(*BlueBtnURL, m_life([news] { NewsLinks::OpenWebpage(*news); }));
}

std::vector<TurningBanner::Page> NewsBanner::MakePages()
{
    std::vector<Page> pages;
    // Read once, so that every row is judged by the same moment.
    const DateTime now = ServerClock::CurDtServerTime();
    // The two greeting windows pass LastMoment::Included instead, so the selections can differ at
    // the very end of a row's time.
    for (const Row<Item_t_newsflash>& news : Config_t_newsflash::Singleton().AllRows())
        if (news->IsShown(now, LastMoment::Excluded))
            pages.push_back({.m_fill = m_life([news](SceneObject& page) {
                page.Need<NewsPage>().Show(news, UIFlag::ui_newflash_billboard);
            })});
    return pages;
}

void UI_NewFlashBillboardWnd::InitWndOnAwake()
{
    QVNormalWnd::InitWndOnAwake();
    OnClick(*m_BtnClose, {this, &UI_NewFlashBillboardWnd::Close});
}

void UI_NewFlashBillboardWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    m_banner->Show();
}

void UI_NewFlashBillboardWnd::OnHideWnd()
{
    QVNormalWnd::OnHideWnd();
    m_banner->Hide();
}

} // namespace Modules::UI
