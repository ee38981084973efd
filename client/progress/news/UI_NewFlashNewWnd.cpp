/*
 * Presents the current news one page at a time. OnShowWnd makes a cell for each row and gives it a
 * close callback that leads to the following page. ShowPage switches between the cells and, once
 * past the last, closes the window and passes control to UI_NewFlashWnd::CheckCloseJump.
 */
#include "client/progress/news/UI_NewFlashNewWnd.h"

#include "client/assets/AssetItems.h"
#include "client/config/progress/CalendarTables.h"
#include "client/progress/news/NewsLinks.h"
#include "client/progress/news/UI_NewFlashWnd.h"
#include "client/role/clock/ServerClock.h"
#include "client/settings/ClientSetting.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/UITouch.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

COMPONENT(UI_CellNewFlash)
COMPONENT(UI_NewFlashNewWnd)

void UI_CellNewFlash::Init(const Row<Item_t_newsflash>& news, UIFlag window, Callback<> onClose)
{
    m_imageAsset.Show(*m_TxBg, New<ImageAssetItem>(UIManager::Str_NewFlashTxFolderName, news->f_AdvertisingPicture));
    blueGoBtn->SetActive(news->f_Link != 0);
    openURLBtn->SetActive(!news->f_Webpage.empty());
    // The close button of a page does not close the window itself; it runs the callback, which
    // decides by page number.
    OnClick(*m_BtnClose, m_life([onClose] { onClose(); }));
    OnClick(*blueGoBtn, m_life([news, window] { NewsLinks::Follow(*news, window); }));
    OnClick(*openURLBtn, m_life([news] { NewsLinks::OpenWebpage(*news); }));
}

/* static */ void UI_NewFlashNewWnd::Create()
{
    UIManager::Open(UIFlag::ui_newflash, {.package = UIFlag::ui_newflash_billboard});
}

void UI_NewFlashNewWnd::SetWndFlag() { m_UIID = UIFlag::ui_newflash; }

void UI_NewFlashNewWnd::InitWndOnAwake()
{
    UIWndBase::InitWndOnAwake();
    m_AllNewFlashList.Make(*m_NewFlashRoot, *m_CellNewFlash);
}

void UI_NewFlashNewWnd::OnShowWnd(const UIWndData& wndData)
{
    UIWndBase::OnShowWnd(wndData);
    const DateTime now = ServerClock::CurDtServerTime();
    const Rows<Item_t_newsflash> news = Config_t_newsflash::Singleton().RowsWhere(
        [&now](const Item_t_newsflash& row) { return row.IsShown(now, LastMoment::Included); });
    // The index is captured by value for later. With three pieces of news, closing the last cell,
    // i = 2, calls ShowPage(3), which ends the stack.
    m_AllNewFlashList.Show(news.size(),
        [&](UI_CellNewFlash& cell, int i) { cell.Init(news[i], UIFlag::ui_newflash, m_life([this, i] { ShowPage(i + 1); })); });
    // Without news the count is 0, so this call closes the window at once and still goes on to
    // what follows the news.
    ShowPage(0);
}

void UI_NewFlashNewWnd::ShowPage(int page)
{
    if (page >= m_AllNewFlashList.Count()) {
        Close();
        return UI_NewFlashWnd::CheckCloseJump(UIFlag::ui_newflash);
    }
    m_AllNewFlashList.Each([page](UI_CellNewFlash& cell, int i) { cell.Object().SetActive(i == page); });
    TweenScale& entrance = m_AllNewFlashList[page].Object().Need<TweenScale>();
    // A cell may have played its entrance before, so the tween is rewound to make it run from the
    // start.
    entrance.ResetToBeginning();
    entrance.PlayForward();
}

void UI_NewFlashNewWnd::OnHideWnd()
{
    UIWndBase::OnHideWnd();
    ClientSetting::Singleton().SetOpenNewFlashStatus(false); // It comes once a day.
}

} // namespace Modules::UI
