#pragma once
#include "client/figures/preview/PreviewHolder.h"
#include "client/items/bag/BagFittingClothesLogic.h"
#include "client/items/outfits/groups/OutfitCells.h"
#include "client/ui/windows/UIWndBase.h"

namespace Modules::UI {

/// Lists the saved outfits. The player wears one, renames one, or saves into one what the opener has tried on.
/// Its data is the opener's Shared<BagFittingClothesLogic>; without it, saving stores what the player wears.
class UI_ClothGroupsWnd : public QVNormalWnd {
    WIDGET(SceneObject, btn_Close);
    WIDGET(SceneObject, btn_SaveGroup);
    WIDGET(SceneObject, btn_UseGroup);
    WIDGET(SceneObject, groupCellRoot);
    WIDGET(SceneObject, m_groupPattern);
    WIDGET(UI_Cell_ClothOverdueGroup, clothOverdueGroup);
    WIDGET(UITexture, tx_BG);
    WIDGET(PreviewHolder, characterCtrl);

public:
    void SelectGroup(u8 id);

    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;

private:
    void InitCell();
    void ShowLook();
    void SaveGroup();
    void UseGroup();
    void OnSaved();
    void OnCurrentSaved(bool isSuccess);
    void OnSelected(bool isSuccess, const std::vector<u32>& lostItems);

    Shared<BagFittingClothesLogic> m_bagFittingCloths;
    CellList<UI_Cell_ClothGroup> m_clothGroupList;
    std::optional<u8> m_curSelectGroupID;
};

} // namespace Modules::UI
