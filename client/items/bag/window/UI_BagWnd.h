#pragma once
#include "client/assets/AssetItems.h"
#include "client/figures/preview/PreviewHolder.h"
#include "client/items/bag/BagFittingClothesLogic.h"
#include "client/items/bag/window/CategoryTabs.h"
#include "client/items/bag/window/UI_Cell_BagItem.h"
#include "client/reddots/LittleRedPointManager.h"
#include "client/ui/bricks/EffectSlot.h"
#include "client/ui/widgets/UI_TagManager.h"
#include "client/ui/widgets/lists/RowList.h"
#include "client/ui/windows/UIWndBase.h"

namespace Modules::UI {

class UI_Bag_SellItem;

/// The player's bag: the stacks by category, an avatar that tries them on, and the ways to the other item windows.
class UI_BagWnd : public QVFullScreenWnd, public ILittleRedPointable {
    WIDGET(UI_TagManager, m_UpTagRootTabel);
    WIDGET(UI_TagManager, m_ClothingTagManager);
    WIDGET(UI_TagManager, m_CosmeticsTagManager);
    WIDGET(UI_TagManager, m_JewelryTagManager);
    WIDGET(UI_TagManager, m_TattooTagManager);
    WIDGET(UI_TagManager, m_EquipTagManager);
    WIDGET(UI_TagManager, m_ItemTagManager);
    WIDGET(UI_TagManager, m_DiscolorTagManager);
    WIDGET(UIWrapContentHelper, m_WrapContentHelp);
    WIDGET(SceneObject, m_rowPattern);
    WIDGET(SceneObject, m_NothingSprite);
    WIDGET(PreviewHolder, m_CharacterCtrl);
    WIDGET(SceneObject, m_BtnGoBack);
    WIDGET(SceneObject, m_BtnSaveImage);
    WIDGET(SceneObject, m_btnPinchFace);
    WIDGET(SceneObject, m_btnMagicChange);
    WIDGET(UIWidget, m_BtnSynthetise);
    WIDGET(SceneObject, m_BtnClothGroups);
    WIDGET(SceneObject, m_BtnGoMall);
    WIDGET(SceneObject, m_BtnSetPWD);
    WIDGET(SceneObject, m_BtnChangePWD);
    WIDGET(SceneObject, m_BtnRemovePWD);
    WIDGET(SceneObject, m_BtnQuickResolve);
    WIDGET(SceneObject, BtnHelp);

public:
    struct PayLoad {
        bool isRoomEnter = false;
    };

    void InitWndOnAwake() override;
    void InitWndOnStart() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void ResetUIData() override;
    std::vector<ILittleRedPoint*> GetLittleRedPoint() override;

    /// Lists the stacks of the chosen tabs, from the start.
    void ShowCurrentTypeItem();
    bool IsTryOnByItem(const Shared<ClientItemData>& item) const { return m_FittingClothes.IsTryOn(item); }
    /// Leads from a window to the function that an item's row names.
    static void GoWhereItIsUsed(const ClientItemData& item, UIFlag window);
    const ItemList& CurrentItems() const { return m_ListCurItem; }
    /// Opens the sell panel. No control does so, since the server has no request for selling.
    void ShowSellPanel(const Shared<ClientItemData>& item);

private:
    static constexpr i64 kNoSelection = std::numeric_limits<i64>::max();

    ItemList ItemsOfTab() const;
    void ListItems();
    void OnBagChanged(); // Shows what has come or gone, and keeps the place in the list.
    void OnInitializeItem(UI_Cell_BagItem& cell, int index);
    void OnChooseSubTab();
    void OnChooseMainTab();
    void RefreshCells();
    void ChangeSetOrChangePWD();
    /// Does what takes the bag away. An unsaved look would be lost with it, so the player is asked first.
    void LeaveTo(Callback<> next);
    void GoBack();

    // Trying on and saving (BagTryOn.cpp)
    void ShowAvatar();
    void ShowStage();
    void ClearAvatar();
    void ResetTryOn();
    void OnClickItem(UI_Cell_BagItem* cell);
    void ClickOnSaveImage();
    void OnUpdateClothGroupResHandle(bool result);
    void DiscolorChange(const Shared<ClientItemData>& item);
    void OnEnterClothGroups();
    void OnExitClothGroups();

    // The actions on one item (BagActions.cpp)
    void OnClickUse(const Shared<ClientItemData>& item);
    void OnUseItemRes(bool isDone);
    void OnClickTip(const Shared<ClientItemData>& item);
    void OnClickResolve(UI_Cell_BagItem* cell);
    void OnClickPresent(UI_Cell_BagItem* cell);
    void OnClickRenew(const Shared<ClientItemData>& item);

    CategoryTabs m_tabs;
    RowList<UI_Cell_BagItem> m_cells;
    ItemList m_ListCurItem;
    i64 m_selectedSingleID = kNoSelection;
    BagFittingClothesLogic m_FittingClothes;
    EffectSlot m_stage;
    Shared<ClientItemData> m_currUsingItemData;
    Own<WidgetAssetItem> m_sellAsset;
    Ref<UI_Bag_SellItem> m_SellItemWnd;
    bool m_isRoomEnter = false;
    bool m_showUpdateClothNotice = true;
    Callback<> m_afterSave;
    bool m_isBehindOutfits = false; // The window of saved outfits has taken this one's place.
};

} // namespace Modules::UI
