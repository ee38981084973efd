/*
 * Fills the cell of one offer and passes its taps to the handlers from AddEvent. ShowOffer builds
 * the item and its labels, RefreshExchanged records whether the offer is taken, and
 * RefreshSelected picks the background and the button. A tap does not select the cell by itself:
 * whoever receives it has to call RefreshSelected.
 */
#include "client/items/shops/ExchangeOfferCell.h"

#include "client/config/items/ItemTables.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/items/bag/info/UI_ItemInfoWnd.h"
#include "client/views/goods/GoodsItemCtrl.h"
#include "client/views/goods/ItemPictures.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

// Sets the click handlers once. They read the members at the moment of the tap, so AddEvent and
// ShowOffer can replace those later.
void ExchangeOfferCell::Awake()
{
    engine::OnClick(Object(), m_life([this] {
        // Hide clears the item, so a cell without an offer reports no tap.
        if (m_ItemData)
            m_clickSelf(m_ExchangeID, m_ItemData);
    }));
    engine::OnClick(*m_BtnTips, m_life([this] { UI_ItemInfoWnd::Create(m_ItemData); }));
    engine::OnClick(*m_BtnExchange, m_life([this] {
        if (!m_IsExchanged)
            m_clickItemExchange(m_ExchangeID);
    }));
}

void ExchangeOfferCell::AddEvent(Callback<u32, const Shared<ClientItemData>&> clickSelf, Callback<u32> clickExchange)
{
    m_clickSelf = std::move(clickSelf);
    m_clickItemExchange = std::move(clickExchange);
}

void ExchangeOfferCell::ShowOffer(
    u32 exchangeID, const TableText::RewardItem& offer, u32 price, std::string_view coin, bool isExchange)
{
    const Row<Item_t_item> item = Config_t_item::Singleton().GetConfig(offer.ItemID);
    Object().SetActive(true);
    m_ExchangeID = exchangeID;
    m_ItemData = ClientItemData::CreateItem(offer.ItemID, static_cast<u32>(offer.ItemCount));
    m_LabelName->SetText(item->f_Name());
    m_LabelPrice->SetText(std::to_string(price));
    m_LabelCount->SetText(Format("X{0}", offer.ItemCount));
    m_Vaildity->SetText(CommonFunc::GetMatureDaysStr(static_cast<i32>(offer.HoldTime)));
    m_SpriteItemLabel->SetSprite(ItemGradeSprite(item->f_LabelType));
    m_LightTagObj->SetActive(item->f_LightEffect != 0);
    tagFlight->SetActive(GoodsItemCtrl::IsFlightItem(offer.ItemID));
    m_CurrencyIcon->SetSprite(coin);
    m_IconElem.Show(*m_TxIcon, ItemPicture(item));
    RefreshExchanged(isExchange);
}

void ExchangeOfferCell::Hide()
{
    m_IconElem.Clear();
    m_ItemData = nullptr;
    m_ExchangeID = 0;
    Object().SetActive(false);
}

void ExchangeOfferCell::RefreshSelected(u32 selectedID)
{
    const bool isSelected = m_ExchangeID == selectedID;
    m_SpriteBG->SetSprite(isSelected ? "new/ItemBG_1" : "new/ItemBG_2");
    // If offer 7 is selected, its cell shows the normal button until the offer is taken and the
    // grey one afterwards. Cells with other ids show neither.
    m_BtnExchange->SetActive(isSelected && !m_IsExchanged);
    m_BtnExchangeGrey->SetActive(isSelected && m_IsExchanged);
}

// Changes the flag and the taken mark but not the buttons. RefreshSelected reads the flag, so it
// has to run after this for the buttons to follow.
void ExchangeOfferCell::RefreshExchanged(bool isExchange)
{
    m_IsExchanged = isExchange;
    m_ExchangedObj->SetActive(isExchange);
}

} // namespace Modules::UI
