/*
 * Fills the page of gem packs from ClientVIP::ListedProducts, one tile for each product. The page
 * hands each tile its row; the tile keeps it, draws itself from it and passes its ID to
 * ClientVIP::Charge when tapped. What was bought before is read from ClientVIP at each Reset, so
 * Reset has to run again after a purchase to change the gift marks.
 */
#include "client/progress/vip/UI_RechargeWidget.h"

#include "client/config/items/ShopTables.h"
#include "client/progress/vip/ClientVIP.h"
#include "client/progress/vip/UI_FirstRechargeWnd.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_RechargeItemWidget)
COMPONENT(UI_RechargeWidget)

void UI_RechargeItemWidget::Awake() { OnClick(Object(), {this, &UI_RechargeItemWidget::Charge}); }

void UI_RechargeItemWidget::Reset(const Row<Item_t_Recharge>& row)
{
    m_config = row;
    Reset();
}

// Draws the kept row again, so a row must have been given through the other Reset first.
void UI_RechargeItemWidget::Reset()
{
    constexpr u32 kLargestIcon = 4, kPointCard = 2;
    const ClientVIP& vip = ClientVIP::Singleton();
    const bool isPointCard = m_config->f_GsType == kPointCard;
    const u32 firstGift = isPointCard ? m_config->f_dianka : m_config->f_FirstRechargeExtraDiamonds;
    // Levels above the largest icon share it: level 2 takes gem_2, level 6 takes gem_4.
    m_spriteIcon->SetSprite(Format("gem_{0}", std::min(m_config->f_RechargeLv, kLargestIcon)));
    m_labelGem->SetText(std::to_string(m_config->f_RechargeDiamonds));
    m_labelPrice->SetText(m_config->f_ShowPrice);
    m_objExtraGem->SetActive(m_config->f_DailyRechargeExtraDiamonds != 0);
    m_labelExtraGem->SetText(Format("x{0}", m_config->f_DailyRechargeExtraDiamonds));
    // One flag serves all point cards, so buying one ends the mark on each of them. Other products
    // are asked one by one.
    m_objFirstGift->SetActive(isPointCard ? !vip.DianKaHasCharged : vip.ThisIsFirstCharge(*m_config));
    m_labelFirstGift->SetText(Format("x{0}", firstGift));
}

void UI_RechargeItemWidget::Charge() { ClientVIP::Singleton().Charge(m_config->f_ID); }

void UI_RechargeWidget::Awake()
{
    m_widgets.Make(*m_grid, *m_template);
    OnClick(*m_btnFirstGift, [] { UI_FirstRechargeWnd::Create(UIFlag::ui_vip); });
}

void UI_RechargeWidget::Reset()
{
    const ClientVIP& vip = ClientVIP::Singleton();
    const Rows<Item_t_Recharge> products = ClientVIP::ListedProducts();
    m_widgets.Show(
        products.size(), [&](UI_RechargeItemWidget& tile, int i) { tile.Reset(products[static_cast<std::size_t>(i)]); });
    // The gift button stays after the first purchase until the gift is claimed. With HasCharged
    // true and CanGetFirstChargeReward false, the note replaces it.
    const bool hasFirstGift = !vip.HasCharged || vip.CanGetFirstChargeReward;
    m_btnFirstGift->SetActive(hasFirstGift);
    m_topUpNote->SetActive(!hasFirstGift);
}

} // namespace Modules::UI
