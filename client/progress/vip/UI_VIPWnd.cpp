/*
 * Holds the five pages of the VIP window and shows the level and growth above them. Every change
 * of page goes through SwitchWidget, whether it comes from a tab, from the first showing or from a
 * second request while the window is open. It fills the chosen page, picks the title and currency,
 * and calls UpdateVIPInfo. Events refill single pages without switching.
 */
#include "client/progress/vip/UI_VIPWnd.h"

#include "client/config/items/ShopTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/progress/vip/ClientVIP.h"
#include "client/progress/vip/VIPEvents.h"
#include "client/reddots/LittleRedPoint.h"
#include "client/reddots/LittleRedPointHelper.h"
#include "client/role/clock/NewDay.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

WINDOW(UI_VIPWnd, ui_vip)

namespace {

/// Shows a number of at most two digits. The sprites of the digits bear the prefix.
void ShowDigits(UISprite& ten, UISprite& one, std::string_view prefix, u32 number)
{
    // For 12 the sprites end in 1 and 2. For 7 the tens sprite is hidden, and only the 7 is seen.
    ten.Object().SetActive(number >= 10);
    ten.SetSprite(Format("{0}{1}", prefix, number / 10 % 10));
    one.SetSprite(Format("{0}{1}", prefix, number % 10));
}

// Gives nothing when the data holds no page or a number outside the range. The test relies on
// Recharge being the first value of Widget and ExchangeShop the last.
std::optional<UI_VIPWnd::Widget> PageIn(const UIWndData& wndData)
{
    using enum UI_VIPWnd::Widget;
    const std::optional<UI_VIPWnd::Widget> page = wndData.Number<UI_VIPWnd::Widget>();
    return page && *page >= Recharge && *page <= ExchangeShop ? page : std::nullopt;
}

} // namespace

/* static */ void UI_VIPWnd::Create(Widget defaultWidget) { UIManager::Open(UIFlag::ui_vip, {.data = defaultWidget}); }

void UI_VIPWnd::InitWndOnAwake()
{
    OnClick(*m_btnClose, {this, &UI_VIPWnd::Hide});
    // The index of a tab is taken as a Widget value, so the tabs must stand in the order of that
    // enum.
    m_tagManager->onChooseHandle.Set(m_life([this](int index) { SwitchWidget(static_cast<Widget>(index)); }));
}

void UI_VIPWnd::RegisterMessage()
{
    Messenger::AddListener(MessengerEventDef::OnRefreshVIPInfo, {m_shown, this, &UI_VIPWnd::UpdateVIPInfo});
    Messenger::AddListener(VIPEvents::OnRefreshCharge, m_shown([this] { m_rechargeWidget->Reset(); }));
    // The day's change matters here too, because the cards' rewards are daily.
    for (const Event<>& event : {VIPEvents::OnRefreshMonthCards, OnNewDay})
        Messenger::AddListener(event, m_shown([this] { m_monthCardWnd->Reset(); }));
    Messenger::AddListener(OnNewDay, m_shown([this] { m_vipPrivilegeWidget->Reset(); }));
}

void UI_VIPWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    // Only remembers the page; OnReadShow fills it.
    m_currentWidget = PageIn(wndData).value_or(Widget::Recharge);
}

/// The pages wake in a window that is active, and can be filled only then.
void UI_VIPWnd::OnReadShow()
{
    QVFullScreenWnd::OnReadShow();
    SwitchWidget(m_currentWidget);
}

void UI_VIPWnd::OnAskedAgain(const UIWndData& wndData)
{
    QVFullScreenWnd::OnAskedAgain(wndData);
    // A request without a valid page, or for the page already shown, leaves the window as it is.
    if (const std::optional<Widget> wanted = PageIn(wndData); wanted && wanted != m_currentWidget)
        SwitchWidget(*wanted);
}

void UI_VIPWnd::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    m_exchangeVipWnd->Clear();
}

void UI_VIPWnd::SwitchWidget(Widget target)
{
    // Stores the new page and tests the old one in a single step. The shop is thus cleared when it
    // is left, and also before it is filled again.
    if (std::exchange(m_currentWidget, target) == Widget::ExchangeShop)
        m_exchangeVipWnd->Clear();
    m_tagManager->SetSelectedIndex(static_cast<int>(target));
    switch (target) {
    case Widget::Recharge: m_rechargeWidget->Reset(); break;
    // Level 0 has no privileges to show, so a player without VIP sees those of level 1.
    case Widget::VipPrivilege: m_vipPrivilegeWidget->Reset(std::max<u32>(ClientVIP::Singleton().VIPLevel(), 1)); break;
    case Widget::MonthCard: m_monthCardWnd->Reset(); break;
    case Widget::SpecialPack: m_specialPackWnd->Reset(); break;
    case Widget::ExchangeShop: m_exchangeVipWnd->Reset(); break;
    default: return Log::Error("Unexpected Widget: {0}", static_cast<i32>(target));
    }
    m_vipTitle->SetActive(target != Widget::SpecialPack);
    m_packsTitle->SetActive(target == Widget::SpecialPack);
    m_currencyPt->SetActive(target != Widget::ExchangeShop);
    m_currencyStar->SetActive(target == Widget::ExchangeShop);
    UpdateVIPInfo();
}

void UI_VIPWnd::Hide()
{
    // With no previous window this one just closes. Otherwise the previous window is opened as a
    // return and told to hide this one.
    if (PreUIID() == UIFlag::none)
        Close();
    else
        UIManager::Open(PreUIID(), {.hides = UIID(), .isReturn = true});
}

void UI_VIPWnd::UpdateVIPInfo()
{
    ClientVIP& vip = ClientVIP::Singleton();
    const u32 level = vip.VIPLevel(), growth = vip.VIPInfo()->m_nGrowth;
    const Row<Item_t_vip> next = Config_t_vip::Singleton().GetConfig(level + 1);
    ShowDigits(*m_vipBigTen, *m_vipBigOne, "VIP/", level);
    ShowDigits(*m_vipLittleTen, *m_vipLittleOne, "VIP/small_", level + 1);
    m_nextLevel->SetActive(bool(next));
    m_VipExp->Object().SetActive(bool(next));
    m_labelNextGem->Object().SetActive(bool(next));
    // No row for the next level means that the highest is reached: the bar is full, and the growth
    // texts stay hidden.
    if (!next)
        return m_vipBar->Set(1);
    const u32 needed = next->f_GrowthValue;
    // With growth 30 of 120 the bar stands at 0.25. A need of 0 is caught first to avoid a
    // division by zero, and growth beyond the need stops at a full bar.
    m_vipBar->Set(needed == 0 ? 1 : std::min(1.0f, static_cast<float>(growth) / static_cast<float>(needed)));
    m_VipExp->SetText(Format("{0}/{1}", growth, needed));
    // Growth is capped before the subtraction because the numbers are unsigned: 150 of 120 leaves
    // 0 and does not wrap around. With 30 of 120, 90 are left.
    m_labelNextGem->SetText(Format(Localization::Get("VIP_NextLevelGems"), needed - std::min(growth, needed), level + 1));
}

std::vector<ILittleRedPoint*> UI_VIPWnd::GetLittleRedPoint()
{
    // The tab is found by its Widget value, by the same rule that SwitchWidget uses to select one.
    const Ref<UI_Tag_Cell>& tab = m_tagManager->TagArray().at(static_cast<std::size_t>(Widget::MonthCard)).m_Cell;
    return {LittleRedPoint::Create(
        eFuncOpenKey::Recharge, tab->Object(), LittleRedPointHelper::ShowRedPoint_MonthCard, 100, {112, 18, 0})};
}

} // namespace Modules::UI
