/*
 * Lets the player pick how many of a stack to sell and shows the total price for that number.
 * ShowUI sets the item and the range of the picker, each change of the count updates the price,
 * and any sell answer hides the panel. ShowUI has to run before the sell button is used, since the
 * click reads m_item.
 */
#include "client/items/bag/window/UI_Bag_SellItem.h"

#include "client/config/items/ItemTables.h"
#include "client/role/bag/ClientItem.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_Bag_SellItem)

void UI_Bag_SellItem::Awake()
{
    m_count.Bind({.m_minus = m_BtnSubtract.Get(),
        .m_plus = m_BtnAdd.Get(),
        .m_fewest = m_BtnMin.Get(),
        .m_most = m_BtnMax.Get(),
        .m_label = m_LabelSellCount.Get()});
    m_count.m_onChange.Add({this, &UI_Bag_SellItem::ShowPrice});
    OnClick(*m_BtnClose, {this, &UI_Bag_SellItem::HideUI});
    OnClick(*m_BtnSell, m_life([this] { ClientItem::Singleton().SellItem(m_item->ItemID(), m_count.Value()); }));
    Messenger::AddListener(ClientItem::Str_OnSellItemResHandle, {this, &UI_Bag_SellItem::HideUI});
}

void UI_Bag_SellItem::ShowUI(const Shared<ClientItemData>& item)
{
    m_item = item;
    Object().SetActive(true);
    m_goods->Show(item);
    m_LabelItemName->SetText(item->ConfigData()->f_Name());
    // The count is a u32 but the picker takes an int, so a stack of 3,000,000,000 is capped at
    // 2,147,483,647.
    m_count.Set(1, static_cast<int>(std::min<u32>(item->Count(), std::numeric_limits<int>::max())), 1);
    ShowPrice();
}

void UI_Bag_SellItem::HideUI() { Object().SetActive(false); }

// Widened before the multiplication: a unit price of 3,000,000,000 times 2 would not fit in 32
// bits.
void UI_Bag_SellItem::ShowPrice() { m_LabelSellPrice->SetText(std::to_string(u64{m_UnitPrice} * m_count.Value())); }

} // namespace Modules::UI
