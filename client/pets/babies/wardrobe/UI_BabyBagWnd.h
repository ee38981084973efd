/*
 * Declares the wardrobe window and the cell it fills its list with. The window owns the entries
 * and the fitting state, while a cell keeps a share of one entry and a reference back to the
 * window. A cell asks the window whether its item is selected, tried on or taken by another baby,
 * and passes clicks back to it, so the rules stay in one place.
 */
#pragma once
#include "client/items/bag/window/CategoryTabs.h"
#include "client/items/bag/window/ItemTile.h"
#include "client/pets/babies/views/UI_BabyTexture.h"
#include "client/pets/babies/wardrobe/BabyFittingClothes.h"
#include "client/ui/widgets/UI_TagManager.h"
#include "client/ui/widgets/lists/RowList.h"
#include "client/ui/windows/UIWndBase.h"

namespace Modules::UI {

// Declared ahead because the cell refers to the window and the window's list is made of cells.
class UI_BabyBagWnd;

/// A piece of the babies' clothes, or a stack of what babies use up.
class UI_BabyCellBagItem : public ItemTile {
    WIDGET(SceneObject, m_IsEquipped);
    WIDGET(SceneObject, m_selectedFrame);
    WIDGET(SceneObject, m_labelTip); // Another baby wears it.
    WIDGET(SceneObject, m_BtnUse);
    WIDGET(UISprite, m_BtnResolve);

public:
    void Awake() override;
    void ShowUI(const Shared<DBBabyItem>& babyItem, UI_BabyBagWnd& window);

    const Shared<DBBabyItem>& BabyItem() const { return m_babyItem; }

private:
    Shared<DBBabyItem> m_babyItem;
    // Set by ShowUI together with the entry; the click handlers go through it.
    Ref<UI_BabyBagWnd> m_handler;
};

/// The children's wardrobe: the clothes that the parents share, tried on by one child, and what babies use up. Its data is the
/// child's id.
class UI_BabyBagWnd : public QVFullScreenWnd {
    WIDGET(SceneObject, m_BtnGoBack);
    WIDGET(SceneObject, m_BtnSaveImage);
    WIDGET(SceneObject, m_BtnSynthetise);
    WIDGET(SceneObject, m_BtnGoMall);
    WIDGET(SceneObject, m_BtnQuickResolve);
    WIDGET(UIWrapContentHelper, m_WrapContentHelp);
    WIDGET(SceneObject, m_objCellRow);
    WIDGET(SceneObject, m_nothing);
    WIDGET(UI_TagManager, m_BagTagManager);
    WIDGET(UI_TagManager, m_ClothingTagManager);
    WIDGET(UI_TagManager, m_JewelryTagManager);
    WIDGET(UI_TagManager, m_ItemTagManager);
    WIDGET(UI_BabyTexture, m_textureBaby);
    WIDGET(UILabel, m_labelName);

public:
    static void Create(u32 babyID);

    void InitWndOnAwake() override;
    void InitWndOnStart() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;

    // The cells call these.
    bool ItemTryOn(const Shared<ClientItemData>& item) const { return m_fittingClothes.IsTryOn(item); }
    // Compares ids and not objects, so the selection survives a rebuilt list.
    bool IsSelected(const ClientItemData& item) const { return item.SingleID() == m_selectedItem; }
    // For child 7, a piece marked 0 or 7 gives false and one marked 9 gives true.
    bool OtherBabyUsed(const DBBabyItem& piece) const { return piece.m_nEquipBabyID != 0 && piece.m_nEquipBabyID != m_babyID; }
    void OnClickItem(const Shared<DBBabyItem>& piece);
    void OnClickBtnUse(const Shared<ClientItemData>& item);
    void OnClickBtnResolve(const Shared<DBBabyItem>& piece);

private:
    // OtherReason is the resting state: no save of this window is waiting for its answer.
    enum class UpdateClothReason { ClickSaveImage, ClickGoBack, OtherReason };

    std::vector<Shared<DBBabyItem>> ItemsOfTab() const;
    void ShowCurrentTypeItem(bool isResetPanel);
    void ShowName();
    void ResetWnd(bool isResetPanel);
    void TryOn(const Shared<ClientItemData>& item);
    void UpdateCloth(UpdateClothReason reason);
    void OnClickGoBack();
    void OnClothChangedRes(u32 code);
    void OnBagChangedRes();
    void OnResolveClose();

    u32 m_babyID = 0;
    CategoryTabs m_tabs;
    RowList<UI_BabyCellBagItem> m_cells;
    // The rows find their entries here by index, in sorted order.
    std::vector<Shared<DBBabyItem>> m_currentItems;
    // Replaced on every showing, since it is tied to one child's id.
    BabyBagFittingClothesLogic m_fittingClothes;
    i64 m_selectedItem = 0;
    UpdateClothReason m_updateClothReason = UpdateClothReason::OtherReason; // What the next answer is for.
};

} // namespace Modules::UI
