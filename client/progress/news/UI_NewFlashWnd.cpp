/*
 * Shows the current news as tabs, with the picture and buttons of the chosen one beside them. A
 * tap on a tab broadcasts its row, and RefreshRightInfo receives it, stores it in m_currConfig and
 * redraws tabs, picture and buttons. The button handlers are set once and read m_currConfig when
 * pressed. CheckCloseJump is static because the stacked news window uses it as well.
 */
#include "client/progress/news/UI_NewFlashWnd.h"

#include "client/assets/AssetItems.h"
#include "client/config/progress/CalendarTables.h"
#include "client/progress/activities/ClientActivity.h"
#include "client/progress/designershop/UI_DesignerShopWnd.h"
#include "client/progress/news/NewsLinks.h"
#include "client/progress/vip/ClientVIP.h"
#include "client/progress/vip/UI_FirstRechargeWnd.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/record/FunctionSwitches.h"
#include "client/settings/ClientSetting.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(NewFlashTagItem)
WINDOW(UI_NewFlashWnd, ui_newflash)

constexpr u16 kDesignerShopLink = 7; // In the other news windows it leads to the recharge.

void NewFlashTagItem::Init(const Row<Item_t_newsflash>& news)
{
    CurrCfg = news;
    // Both looks get the same text, because SetItemStatus shows only one of them at a time.
    tagNameLblT->SetKey(std::string(news->f_Label_old));
    tagNameLblF->SetKey(std::string(news->f_Label_old));
    // Only the unselected look takes taps, and it is hidden on the chosen tab, so that tab cannot
    // be chosen again.
    OnClick(*tagF, m_life([this] { Messenger::Broadcast(MessengerEventDef::RefrehNewFlashRightInfo, CurrCfg); }));
    SetItemStatus(false);
}

void NewFlashTagItem::SetItemStatus(bool isSelected)
{
    tagT->SetActive(isSelected);
    tagF->SetActive(!isSelected);
}

void UI_NewFlashWnd::InitWndOnAwake()
{
    QVNormalWnd::InitWndOnAwake();
    OnClick(*closeBtn, m_life([this] {
        Close();
        // Called from the button and not from OnHideWnd, so hiding the window in another way does
        // not bring up the next offer.
        CheckCloseJump(UIFlag::ui_newflash);
    }));
    OnClick(*blueGoBtn, m_life([this] {
        // Caught before Follow, which would open the recharge for the same number.
        if (m_currConfig->f_Link == kDesignerShopLink)
            UI_DesignerShopWnd::Create();
        else
            NewsLinks::Follow(*m_currConfig, UIID());
    }));
    OnClick(*openURLBtn, m_life([this] { NewsLinks::OpenWebpage(*m_currConfig); }));
    m_allTags.Make(*tagGrid, *m_tagPattern);
}

void UI_NewFlashWnd::RegisterMessage()
{
    Messenger::AddListener(MessengerEventDef::RefrehNewFlashRightInfo, {m_shown, this, &UI_NewFlashWnd::RefreshRightInfo});
}

void UI_NewFlashWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    ClientActivity::Singleton().GetSpecialGiftInfo({}); // What follows the news depends on it.
    const DateTime now = ServerClock::CurDtServerTime();
    const Rows<Item_t_newsflash> news = Config_t_newsflash::Singleton().RowsWhere(
        [&now](const Item_t_newsflash& row) { return row.IsShown(now, LastMoment::Included); });
    m_allTags.Show(news.size(), [&](NewFlashTagItem& tag, int i) { tag.Init(news[i]); });
    // Both button handlers dereference m_currConfig, so the buttons stay hidden until
    // RefreshRightInfo has set it; with no news they remain hidden.
    blueGoBtn->SetActive(false);
    openURLBtn->SetActive(false);
    if (!news.empty())
        RefreshRightInfo(news.front());
}

void UI_NewFlashWnd::RefreshRightInfo(const Row<Item_t_newsflash>& news)
{
    if (!news)
        return;
    m_currConfig = news;
    // Goes over all the tabs, so the former choice is switched off in the same pass that marks the
    // new one.
    m_allTags.Each([&news](NewFlashTagItem& tag, int) { tag.SetItemStatus(tag.CurrCfg == news); });
    m_picture.Show(*texture, New<ImageAssetItem>(UIManager::Str_NewFlashTxFolderName, news->f_AdvertisingPicture, true, true));
    blueGoBtn->SetActive(news->f_Link != 0);
    openURLBtn->SetActive(!news->f_Webpage.empty());
}

void UI_NewFlashWnd::OnHideWnd()
{
    QVNormalWnd::OnHideWnd();
    m_picture.Clear();
    // Written at each hiding: a ticked box stores false, an unticked one true.
    ClientSetting::Singleton().SetOpenNewFlashStatus(!checkBox->Value());
}

/* static */ void UI_NewFlashWnd::CheckCloseJump(UIFlag closed)
{
    ClientSetting& settings = ClientSetting::Singleton();
    // Closed news counts only while the first-recharge offer is still due and recharging is
    // switched on. Otherwise nothing follows it, not even the special gift.
    const bool isNews = closed == UIFlag::ui_newflash && settings.IsOpenFirstRecharge() &&
                        FunctionSwitches::isSystemOpen(EFunctionSwitch::EFunctionSwitch_Recharge);
    if (!isNews && closed != UIFlag::ui_first_recharge)
        return;
    if (isNews) {
        // Cleared before the offer is made, so the next closing of the news stops at the test
        // above.
        settings.SetOpenFirstRechargeState(false);
        const ClientVIP& vip = ClientVIP::Singleton();
        // The return keeps the special gift back; a call with ui_first_recharge goes straight on
        // to it. A player who has charged and has no reward waiting gets there at once.
        if (!vip.HasCharged || vip.CanGetFirstChargeReward) // She may still buy the gift, or take the one that waits.
            return UI_FirstRechargeWnd::Create(UIFlag::ui_newflash);
    }
    if (ClientActivity::Singleton().SpecialGiftIsOpen())
        UIManager::Open(UIFlag::ui_special_gift);
}

} // namespace Modules::UI
