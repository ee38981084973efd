/*
 * Runs the editor for one slot's outfit. Opening it asks ClientClothGroups to wear that outfit,
 * and the answer loads the fitting and fills the item list. A tap on a cell is broadcast, comes
 * back to the window, and changes both the fitting and the avatar. Saving sends the fitting to the
 * slot, and the answer reloads it. The cells take their marks from the fitting, so it must be up
 * to date before they are drawn.
 */
#include "client/items/outfits/magic/UI_MagicChangeClothWnd.h"

#include "client/items/outfits/OutfitEvents.h"
#include "client/role/bag/BagChanged.h"
#include "client/role/bag/ClientItem.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/views/goods/BagWndData_Def.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(UI_Cell_Transformation_Item)
WINDOW(UI_MagicChangeClothWnd, ui_transformation_change_cloth, ui_bag)

namespace {

ItemList ItemsOfEditorTab(ItemMagicBagFilter_Main tab)
{
    const ClientItem& bag = ClientItem::Singleton();
    switch (tab) {
    case ItemMagicBagFilter_Main::Hair: return bag.GetFilteredMagicBagOfHair(tab);
    case ItemMagicBagFilter_Main::Coat: return bag.GetFilteredMagicBagOfCoat(tab);
    case ItemMagicBagFilter_Main::Pants: return bag.GetFilteredMagicBagOfPants(tab);
    case ItemMagicBagFilter_Main::AllBody: return bag.GetFilteredMagicBagOfAllBody(tab);
    // Vehicles and jewelry are filtered by a kind of jewelry, so these two calls pass a fixed kind
    // instead of the tab.
    case ItemMagicBagFilter_Main::Vehicle: return bag.GetFilteredMagicBagOfVehicle(ItemBagFilter_Jewelry::Vehicle);
    case ItemMagicBagFilter_Main::Shoes: return bag.GetFilteredMagicBagOfShoes(tab);
    case ItemMagicBagFilter_Main::Jewelry: return bag.GetFilteredMagicBagOfJewelry(ItemBagFilter_Jewelry::All);
    default: return bag.GetFilteredMagicBagOfAll(tab);
    }
}

} // namespace

void UI_Cell_Transformation_Item::ShowUI(Shared<ClientItemData> item, bool isSelected, bool isTriedOn)
{
    m_ItemData = std::move(item);
    Object().SetName(std::to_string(m_ItemData->m_nItemID));
    OnShow(m_ItemData->m_nItemID);
    SetMarked(isTriedOn);
    bool isOverdue = false;
    // This call also sets isOverdue, so it must come before the shade and the frame.
    m_LabelMature->SetText(BagWndData_Def::GetStringOfLeftTime(m_ItemData->m_nExpiredTime, isOverdue));
    m_overdueShade->SetActive(isOverdue);
    // An overdue item shows its shade but not the frame, even when it is the selected one.
    m_selectedFrame->SetActive(isSelected && !isOverdue);
    OnClick(Object(), m_life([this] { Messenger::Broadcast(MessengerEventDef::MagicBagWndOnClickItem, this); }));
}

void UI_MagicChangeClothWnd::InitWndOnAwake()
{
    QVNormalWnd::InitWndOnAwake();
    OnClick(*m_BtnGoBack, {this, &UI_MagicChangeClothWnd::OnClickBack});
    OnClick(*m_BtnSave, {this, &UI_MagicChangeClothWnd::OnClickSave});
    m_tabs->onChooseHandle.Set({this, &UI_MagicChangeClothWnd::ShowTab});
}

void UI_MagicChangeClothWnd::RegisterMessage()
{
    Messenger::AddListener(MessengerEventDef::MagicBagWndOnClickItem, {m_shown, this, &UI_MagicChangeClothWnd::OnClickItem});
    Messenger::AddListener(MessengerEventDef::OnBagChanged, {m_shown, this, &UI_MagicChangeClothWnd::OnBagChanged});
    Messenger::AddListener(ClientClothGroups::Str_SelectClothGroupRes, {m_shown, this, &UI_MagicChangeClothWnd::OnSelected});
    Messenger::AddListener(ClientClothGroups::Str_UpdateCurrentClothGroupRes, {m_shown, this, &UI_MagicChangeClothWnd::OnSaved});
    // A slot that could not be made the worn one is saved as another outfit.
    Messenger::AddListener(ClientClothGroups::Str_UpdateClothGroupByIDRes, m_shown([this] { OnSaved(true); }));
    // SaveAndGoBack does not call Close itself; the window stays open after its request until an
    // event such as this closes it.
    Messenger::AddListener(ClientClothGroups::Str_ChangeClothRes, {m_shown, this, &UI_MagicChangeClothWnd::Close});
}

void UI_MagicChangeClothWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    ClientClothGroups& groups = ClientClothGroups::Singleton();
    // Without an id in the data, the window edits the outfit that the player wears now.
    m_curSelectGroupID = wndData.Number<u8>().value_or(groups.CurGroupID());
    m_selectedSingleID.reset();
    const Shared<ClientClothGroupData> group = groups.GetGroup(m_curSelectGroupID);
    m_labelName->SetText(group ? PlainText(group->groupName) : "");
    if (!m_cells.IsMade())
        m_cells.Make(*m_WrapContentHelp, Template::Of(*m_rowPattern), {this, &UI_MagicChangeClothWnd::FillCell});
    // The list starts empty because the fitting still holds its earlier state. OnSelected fills it
    // when the request below is answered.
    m_cells.Show(0);
    groups.SelectClothGroup(m_curSelectGroupID);
    Messenger::Broadcast(MessengerEventDef::OnEnterChangeClothGroups);
}

void UI_MagicChangeClothWnd::OnHideWnd()
{
    QVNormalWnd::OnHideWnd();
    characterCtrl->Clear();
    Messenger::Broadcast(MessengerEventDef::OnExitChangeClothGroups);
}

void UI_MagicChangeClothWnd::OnSelected(bool isSuccess, const std::vector<u32>& lostItems)
{
    // Save waits until the panel is closed, by which time InitData below has reloaded the fitting.
    // A failed request skips the panel but still shows the avatar and the items.
    if (isSuccess && !lostItems.empty())
        clothOverdueGroup->OnShow(lostItems, {this, &UI_MagicChangeClothWnd::Save});
    characterCtrl->ShowSelf();
    m_FittingClothes.InitData();
    ShowTab();
}

void UI_MagicChangeClothWnd::ShowTab()
{
    ListItems();
    m_cells.Show(m_ListCurItem.size());
}

void UI_MagicChangeClothWnd::OnBagChanged()
{
    // Lost items leave the fitting before the cells are redrawn, so no mark is drawn from an
    // outdated fitting.
    m_FittingClothes.TakeOffLost(*characterCtrl);
    ListItems();
    m_cells.Update(m_ListCurItem.size());
}

void UI_MagicChangeClothWnd::ListItems()
{
    // The tab's index is used directly as the filter, so the order of the tabs must match
    // ItemMagicBagFilter_Main.
    m_ListCurItem = ItemsOfEditorTab(static_cast<ItemMagicBagFilter_Main>(m_tabs->SelectedIndex()));
    ClientItem::SortItemByGrid(m_ListCurItem);
    m_empty->SetActive(m_ListCurItem.empty());
}

void UI_MagicChangeClothWnd::FillCell(UI_Cell_Transformation_Item& cell, int index)
{
    const Shared<ClientItemData>& item = m_ListCurItem.at(index);
    // While nothing is selected the optional is empty and equals no item's id.
    cell.ShowUI(item, m_selectedSingleID == item->m_nSingleID, m_FittingClothes.IsMagicTryOn(item));
}

void UI_MagicChangeClothWnd::OnClickItem(UI_Cell_Transformation_Item* cell)
{
    // The selection is kept as an item id, not as a position, so it survives sorting and a changed
    // bag.
    m_selectedSingleID = cell->ItemData()->m_nSingleID;
    m_FittingClothes.TryOnCloth(cell->ItemData(), *characterCtrl);
    // All cells are redrawn, since trying one item on can change the marks of others.
    m_cells.Refresh();
}

void UI_MagicChangeClothWnd::OnClickSave()
{
    UIMessageMgr::ShowMessageBoxOKCancel(
        Localization::Get("是否保存当前魔法变身搭配"), {m_shown, this, &UI_MagicChangeClothWnd::Save});
}

void UI_MagicChangeClothWnd::OnClickBack()
{
    // An unchanged fitting closes at once. Otherwise the player is asked, and declining closes the
    // window without saving.
    if (!m_FittingClothes.IsChangeByEquiped())
        return Close();
    UIMessageMgr::ShowMessageBoxOKCancel(Localization::Get("ItemBag_AskSaveImage"),
        {m_shown, this, &UI_MagicChangeClothWnd::SaveAndGoBack}, {m_shown, this, &UI_MagicChangeClothWnd::Close});
}

void UI_MagicChangeClothWnd::Save()
{
    ClientClothGroups::Singleton().UpdateClothGroup(m_FittingClothes.GetConvertClothGroupInfo(), m_curSelectGroupID);
}

void UI_MagicChangeClothWnd::SaveAndGoBack()
{
    // A fitting with an overdue item is refused before anything is sent, and the window stays open
    // with the fitting as it was.
    if (!Refused({{m_FittingClothes.IsHaveOverdue(), "您试穿了过期物品，保存失败！"}}))
        ClientClothGroups::Singleton().UpdateClothGroup(m_FittingClothes.GetConvertClothGroupInfo(), m_curSelectGroupID, true);
}

void UI_MagicChangeClothWnd::OnSaved(bool isSuccess)
{
    if (!isSuccess)
        return;
    UIMessageMgr::ShowMessageTipsById("形象保存成功！");
    // The fitting is reloaded before the cells are refreshed, because FillCell reads the marks
    // from it.
    m_FittingClothes.InitData();
    characterCtrl->Wear(ClientClothGroups::Singleton().GetCurrentEquipedCloth());
    m_cells.Refresh();
}

} // namespace Modules::UI
