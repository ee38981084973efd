#pragma once
#include "client/figures/preview/PreviewHolder.h"
#include "client/items/bag/BagFittingClothesLogic.h"
#include "client/items/outfits/groups/OutfitCells.h"
#include "client/ui/widgets/UI_TagManager.h"
#include "client/ui/widgets/lists/RowList.h"
#include "client/ui/windows/UIWndBase.h"

namespace Modules::UI {

/// An item of the bag in the outfit editor. Its mark shows that it is tried on, and a tap is broadcast.
class UI_Cell_Transformation_Item : public UI_Cell_ClothItem {
    WIDGET(UILabel, m_LabelMature);
    WIDGET(SceneObject, m_selectedFrame);
    WIDGET(SceneObject, m_overdueShade);

public:
    void ShowUI(Shared<ClientItemData> item, bool isSelected, bool isTriedOn);
    const Shared<ClientItemData>& ItemData() const { return m_ItemData; }

private:
    Shared<ClientItemData> m_ItemData;
};

/// Puts the outfit of one transformation slot together. Its data is the slot's group id; the player wears that outfit from then
/// on.
class UI_MagicChangeClothWnd : public QVNormalWnd {
    WIDGET(PreviewHolder, characterCtrl);
    WIDGET(SceneObject, m_BtnGoBack);
    WIDGET(SceneObject, m_BtnSave);
    WIDGET(UILabel, m_labelName);
    WIDGET(UI_TagManager, m_tabs);
    WIDGET(UIWrapContentHelper, m_WrapContentHelp);
    WIDGET(SceneObject, m_rowPattern);
    WIDGET(SceneObject, m_empty);
    WIDGET(UI_Cell_ClothOverdueGroup, clothOverdueGroup);

public:
    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;

private:
    void OnSelected(bool isSuccess, const std::vector<u32>& lostItems);
    void ShowTab();
    void OnBagChanged();
    void ListItems();
    void FillCell(UI_Cell_Transformation_Item& cell, int index);
    void OnClickItem(UI_Cell_Transformation_Item* cell);
    void OnClickSave();
    void OnClickBack();
    void Save();
    void SaveAndGoBack();
    void OnSaved(bool isSuccess);

    BagFittingClothesLogic m_FittingClothes;
    RowList<UI_Cell_Transformation_Item> m_cells;
    ItemList m_ListCurItem;
    std::optional<i64> m_selectedSingleID;
    u8 m_curSelectGroupID = ClientClothGroups::kCurrentGroup;
};

} // namespace Modules::UI
