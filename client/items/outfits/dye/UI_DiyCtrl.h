#pragma once
#include "client/figures/preview/PreviewHolder.h"
#include "client/items/bag/BagFittingClothesLogic.h"
#include "client/items/outfits/UI_Cell_ClothItem.h"
#include "client/items/outfits/dye/DyeEditor.h"
#include "client/ui/widgets/UI_TagManager.h"
#include "client/ui/widgets/lists/RowList.h"

namespace Modules::UI {

/// A cloth that can be dyed, with the cost of dyeing it.
class UI_Cell_DiyItem : public UI_Cell_ClothItem {
    WIDGET(UITexture, m_TxCurrency);
    WIDGET(UILabel, m_LabelCount);

public:
    void ShowUI(const ClientItemData& item, bool isChosen);

private:
    ImageSlot m_DyeingConsumeElem;
};

/// The dye tab of the workshop. A layout embeds it with <dye-panel id="m_diy"/>.
class UI_DiyCtrl : public Component {
    WIDGET(UIWrapContentHelper, m_diyList);
    WIDGET(SceneObject, m_diyRow);
    WIDGET(SceneObject, m_diyEmpty);
    WIDGET(PreviewHolder, m_diyPreview);
    WIDGET(UI_TagManager, m_TagClothingManager);
    WIDGET(SceneObject, m_JumpToBag);
    WIDGET(DyeEditor, m_RightRoot);
    WIDGET(SceneObject, m_diyHint);

public:
    /// The panel chooses this item as soon as its avatar stands.
    void SetSelectedItem(Shared<ClientItemData> item);
    const Shared<ClientItemData>& ChosenItem() const { return m_chosen; }

    void Start() override;

private:
    void ShowTab();
    void OnBagChanged();
    void ListItems();
    void FillCell(UI_Cell_DiyItem& cell, int index);
    void OnAvatar();
    void Choose(Shared<ClientItemData> item);
    void ShowChoice();
    void OnSaved();
    void GoToBag();

    BagFittingClothesLogic m_FittingClothes;
    RowList<UI_Cell_DiyItem> m_cells;
    ItemList m_ListCurItem;
    Shared<ClientItemData> m_chosen, m_jumpSelectItem;
};

} // namespace Modules::UI
