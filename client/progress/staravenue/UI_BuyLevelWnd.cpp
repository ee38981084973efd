/*
 * Sells star avenue levels under two limits, the number of levels a player may buy and the top
 * level of the table. A tap on an offer passes the refusals and the purse check, then a question,
 * and only an OK sends the request. The reply's event shows how many levels were gained and
 * redraws the offers; a synchronised avenue state redraws them too. ClientActivity carries the
 * number of levels from the tap to that message.
 */
#include "client/progress/staravenue/UI_BuyLevelWnd.h"

#include "client/config/SystemConfigTable.h"
#include "client/core/events/Messenger.h"
#include "client/progress/activities/ActivityEvents.h"
#include "client/progress/activities/ClientActivity.h"
#include "client/progress/staravenue/StarLevels.h"
#include "client/role/record/Purse.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_CellBuyLevelItem)
WINDOW(UI_BuyLevelWnd, ui_level_buy, ui_star_light)

namespace {

u32 TopLevel()
{
    const Rows<Item_t_activity_starlight_level> levels = StarLevels::All();
    return levels.empty() ? 0 : levels.back()->f_Level;
}

/// Returns how many levels the player can still buy.
u32 LevelsLeft()
{
    const ClientActivity& avenue = ClientActivity::Singleton();
    const u32 cap = UI_BuyLevelWnd::MaxBuyLevel();
    // Each value is cut to its limit before the subtraction, because u32 would wrap round below
    // zero. With 15 of 20 purchases used and level 98 of 100 reached, 5 and 2 remain, so the
    // answer is 2.
    return std::min(cap - std::min<u32>(cap, avenue.CurrBuyLevel()), TopLevel() - std::min(TopLevel(), avenue.Level()));
}

} // namespace

void UI_CellBuyLevelItem::Show(const Row<Item_t_activity_starlight_buylevel>& offer)
{
    m_config = offer;
    // Only the icons 1 to 3 are used here, so an offer with index 5 shows the third.
    m_SpriteIcon->SetSprite(Format("buylevel{0}", std::clamp<u32>(offer->f_Index, 1, 3)));
    m_SpriteCurrencyType->SetSprite(CommonClass::GetCurrencySpriteName(offer->f_CurrencyType));
    m_LabelPrice->SetText(std::to_string(offer->f_CurrencyValue));
    m_LabelBuyReward->SetText(Format(Localization::Get("星光等级+{0}"), offer->f_LevelUp));
    // The grey button keeps its click handler, so that a tap on it still gets the reason from
    // ClickBuy.
    m_BtnBuy->SetSprite(LevelsLeft() > 0 ? "activation_button" : "gray_button");
    OnClick(m_BtnBuy->Object(), {this, &UI_CellBuyLevelItem::ClickBuy});
}

void UI_CellBuyLevelItem::ClickBuy()
{
    ClientActivity& avenue = ClientActivity::Singleton();
    // The purse is checked last, and only if neither limit refuses, so nobody is sent to buy
    // currency for levels that can't be had.
    if (Refused({{avenue.CurrBuyLevel() >= UI_BuyLevelWnd::MaxBuyLevel(), "您的星光等级购买已达上限！"},
            {avenue.Level() >= TopLevel(), "您的星光等级已达上限！"}}) ||
        !Purse::CheckCurrencyEnoughAndTurnBuy(m_config->f_CurrencyType, m_config->f_CurrencyValue))
        return;
    // LevelsLeft is at least 1 here, as both limits were checked above. An offer of 10 levels with
    // 4 left asks about 4 and uses the wording that names the maximum.
    const u32 levels = std::min(m_config->f_LevelUp, LevelsLeft());
    const std::string_view question =
        levels < m_config->f_LevelUp ? "购买后，星光等级最多只能增加{0}级，是否继续?" : "购买后，星光等级增加{0}级，是否继续?";
    // Kept for BuyLevelRes, which reads the number from here when it tells the player what was
    // gained.
    avenue.CurrLevelUpCount = levels;
    // The index is copied into the callback, so the request names the offer that was tapped even
    // if the cell shows another by the time of the answer.
    UIMessageMgr::ShowMessageBoxOKCancel(Format(Localization::Get(question), levels),
        m_life([index = m_config->f_Index] { ClientActivity::Singleton().SendMsg_ActivityStarAvenueBuyLevel(index); }));
}

/* static */ void UI_BuyLevelWnd::Create() { UIManager::Open(UIFlag::ui_level_buy); }

/* static */ u32 UI_BuyLevelWnd::MaxBuyLevel()
{
    const Row<Item_t_system_config> row = Config_t_system_config::Singleton().GetConfig(SystemSetting::kStarAvenuePurchases);
    // Without the row the cap is 0: LevelsLeft then returns 0 and ClickBuy refuses every offer.
    return row ? ParseOrZero<u32>(row->f_value) : 0;
}

void UI_BuyLevelWnd::InitWndOnAwake()
{
    QVNormalWnd::InitWndOnAwake();
    // The button only starts the closing animation; the window itself closes through the SetOnHide
    // callback.
    OnClick(*m_BtnClose, m_life([this] { m_anim->Hide(); }));
    m_anim->SetOnHide({this, &UI_BuyLevelWnd::Close});
    m_CellItem.Make(*m_GridItemRoot, *m_ObjCellBuyLevelItem);
}

void UI_BuyLevelWnd::RegisterMessage()
{
    Messenger::AddListener(MessengerEventDef::Activity_StarAvenueBuyLevelRes, {m_shown, this, &UI_BuyLevelWnd::BuyLevelRes});
    Messenger::AddListener(MessengerEventDef::Activity_OnSynStarAvenueInfo, {m_shown, this, &UI_BuyLevelWnd::Refresh});
}

void UI_BuyLevelWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    Refresh();
}

void UI_BuyLevelWnd::Refresh()
{
    const auto& offers = Config_t_activity_starlight_buylevel::Singleton().AllRows();
    m_CellItem.Show(offers.size(), [&](UI_CellBuyLevelItem& cell, int i) { cell.Show(offers[i]); });
    m_LabelBuyLimit->SetText(
        Format(Localization::Get("星光等级的购买上限:{0}/{1}"), ClientActivity::Singleton().CurrBuyLevel(), MaxBuyLevel()));
}

void UI_BuyLevelWnd::BuyLevelRes()
{
    UIMessageMgr::ShowMessageTips(Format(Localization::Get("星光等级+{0}"), ClientActivity::Singleton().CurrLevelUpCount));
    Refresh();
}

} // namespace Modules::UI
