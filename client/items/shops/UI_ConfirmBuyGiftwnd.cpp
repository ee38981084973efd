/*
 * Reprices the order whenever the count changes; on confirmation it starts a quick purchase and
 * gives the present from that purchase's callback.
 */
#include "client/items/shops/UI_ConfirmBuyGiftwnd.h"

#include "client/config/items/ItemTables.h"
#include "client/items/mall/ClientMall.h"
#include "client/ui/helpers/GameHelper.h"

namespace Modules::UI {

WINDOW(UI_ConfirmBuyGiftwnd, ui_confirm_buy_gift, ui_personal_info_new)

int UI_ConfirmBuyGiftwnd::MaxCount() const { return ClientMall::MaxBuyCount; }

void UI_ConfirmBuyGiftwnd::OnCountChanged()
{
    u32 price = 0;
    std::string_view icon;
    GameHelper::TryGetPrice(m_content.Data->f_ItemID, price, icon);
    // Widened before multiplying: a price of 50,000,000 and a count of 99 would overflow 32 bits.
    m_labelPrice->SetText(std::to_string(u64{price} * Count()));
    m_spritePrice->SetSprite(icon);
}

void UI_ConfirmBuyGiftwnd::OnConfirm(Row<Item_t_present> present, u32 receivedId, u32 count)
{
    // The order is captured by value, since the callback may run after OnConfirm has returned.
    const auto onBought = [this, present, receivedId, count](u8 buyType, const std::vector<RewardItemElem>&) {
        if (EBuyType{buyType} == EBuyType::EBuyType_QuickBill)
            PresentGift(present->f_PresentId, receivedId, count);
    };
    GameHelper::QuickBuyItem(
        present->f_ItemID, static_cast<u16>(count), ePriceType::ePriceType_SevenDay, false, m_shown(onBought));
}

} // namespace Modules::UI
