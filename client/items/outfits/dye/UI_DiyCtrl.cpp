/*
 * Lists the clothes that can be dyed beside a preview, and keeps at most one of them chosen. A
 * click on a cell, a jump from outside and a bag change that removes the chosen item all go
 * through Choose, which tries the cloth on or takes it off and starts or stops the DyeEditor.
 */
#include "client/items/outfits/dye/UI_DiyCtrl.h"

#include "client/config/items/ItemTables.h"
#include "client/items/bag/BagEvents.h"
#include "client/role/bag/BagChanged.h"
#include "client/role/bag/ClientItem.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/ItemPictures.h"

namespace Modules::UI {

COMPONENT(UI_Cell_DiyItem)
COMPONENT(UI_DiyCtrl)

void UI_Cell_DiyItem::ShowUI(const ClientItemData& item, bool isChosen)
{
    OnShow(item.m_nItemID);
    SetMarked(isChosen);
    const DyeCost cost = DyeCost::Of(item.m_nItemID);
    m_LabelCount->SetText(cost.Text());
    if (const Row<Item_t_item> dye = Config_t_item::Singleton().GetConfig(cost.m_itemId))
        m_DyeingConsumeElem.Show(*m_TxCurrency, ItemPicture(dye));
}

void UI_DiyCtrl::Start()
{
    OnClick(*m_JumpToBag, {this, &UI_DiyCtrl::GoToBag});
    m_TagClothingManager->onChooseHandle.Set({this, &UI_DiyCtrl::ShowTab});
    m_cells.Make(*m_diyList, Template::Of(*m_diyRow), {this, &UI_DiyCtrl::FillCell});
    ShowTab();
    ShowChoice();
    Messenger::AddListener(MessengerEventDef::OnBagChanged, {this, &UI_DiyCtrl::OnBagChanged});
    m_diyPreview->Show(PreviewHolder::Look::Self().OnFoot(), {this, &UI_DiyCtrl::OnAvatar});
}

void UI_DiyCtrl::SetSelectedItem(Shared<ClientItemData> item)
{
    // The item waits here until the avatar stands, when OnAvatar calls this again. The exchange
    // then clears it, so a jump is carried out once.
    m_jumpSelectItem = std::move(item);
    if (m_diyPreview->Preview() && m_jumpSelectItem)
        Choose(std::exchange(m_jumpSelectItem, nullptr));
}

void UI_DiyCtrl::OnAvatar()
{
    m_FittingClothes.InitData();
    SetSelectedItem(m_jumpSelectItem);
}

void UI_DiyCtrl::ShowTab()
{
    ListItems();
    m_cells.Show(m_ListCurItem.size());
}

void UI_DiyCtrl::OnBagChanged()
{
    // Choosing the same stack a second time lets it go, so an item that has left the bag is
    // dropped from the editor and the preview.
    if (m_chosen && !ClientItem::Singleton().GetItemBySingleID(m_chosen->SingleID()))
        Choose(m_chosen); // Which lets it go.
    ListItems();
    m_cells.Update(m_ListCurItem.size());
}

void UI_DiyCtrl::ListItems()
{
    // The tab's index is used as the filter's value, so the tabs must stand in the order of
    // ItemBagFilter_Clothing.
    m_ListCurItem = ClientItem::Singleton().GetFilteredDiyOfClothing(
        static_cast<ItemBagFilter_Clothing>(m_TagClothingManager->SelectedIndex()));
    m_diyEmpty->SetActive(m_ListCurItem.empty());
}

void UI_DiyCtrl::FillCell(UI_Cell_DiyItem& cell, int index)
{
    const Shared<ClientItemData> item = m_ListCurItem.at(index);
    cell.Object().SetName(std::to_string(item->m_nItemID));
    cell.ShowUI(*item, m_chosen && m_chosen->IsSameStack(*item));
    // The click keeps the item and not the index, which may mean another item once the bag has
    // changed.
    OnClick(cell.Object(), m_life([this, item] { Choose(item); }));
}

void UI_DiyCtrl::Choose(Shared<ClientItemData> item)
{
    if (!m_diyPreview->Preview() || !item->IsEquip())
        return;
    if (m_chosen && m_chosen->IsSameStack(*item)) {
        // The editor stops while the cloth is still on, so that unsaved colours are taken back
        // before it comes off.
        m_RightRoot->Stop();
        m_FittingClothes.TryOnCloth(item, *m_diyPreview);
        m_chosen = nullptr;
        return ShowChoice();
    }
    if (!m_FittingClothes.IsTryOn(item)) // An item that is worn already is chosen, not taken off.
        m_FittingClothes.TryOnCloth(item);
    m_chosen = item;
    ShowChoice();
    m_RightRoot->Edit(item, *m_diyPreview, {this, &UI_DiyCtrl::OnSaved});
}

void UI_DiyCtrl::ShowChoice()
{
    m_RightRoot->Object().SetActive(m_chosen != nullptr);
    m_diyHint->SetActive(!m_chosen);
    m_cells.Refresh();
}

void UI_DiyCtrl::OnSaved()
{
    // The cost on the cells is worked out when they are filled, so they are filled again after dye
    // has been spent.
    m_cells.Refresh();
    Messenger::Broadcast(BagEvents::Str_BagDiscolorChange, m_chosen);
}

void UI_DiyCtrl::GoToBag() { UIManager::Open(UIFlag::ui_bag, {.hides = UIFlag::ui_magic_shop, .previous = UIFlag::ui_bag}); }

} // namespace Modules::UI
