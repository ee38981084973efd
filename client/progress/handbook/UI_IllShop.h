/*
 * Declares the handbook's shop: a row for one offer, the full-screen window that lists the rows by
 * tab beside a figure preview, and a dialog that asks for a count. The window holds the current
 * offers and the state of the clothes being tried on. A row takes one offer together with that
 * state in InitItem, and passes a try back through its callback.
 */
#pragma once
#include "client/figures/preview/PreviewHolder.h"
#include "client/items/bag/BagFittingClothesLogic.h"
#include "client/progress/handbook/HandbookEntries.h"
#include "client/protocol/SharedRecords.h"
#include "client/ui/bricks/CountPicker.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/widgets/UI_BaseWidget.h"
#include "client/ui/widgets/UI_TagManager.h"
#include "client/ui/widgets/lists/RowList.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UIInput.h"
#include "engine/ui/UILabel.h"

namespace Modules::UI {

/// One offer of the handbook's shop. A tap tries it on.
class UI_IllShop_Item : public UI_BaseWidget {
    WIDGET(UILabel, Name);
    WIDGET(UILabel, Price);
    WIDGET(UITexture, Icon);
    WIDGET(UILabel, m_pieces);
    WIDGET(SceneObject, BtnExchange);
    WIDGET(SceneObject, EquipRoot);

public:
    // Carries no argument, so whoever sets it has to know the row already or read Item() from it.
    Callback<> m_onTry;

    void Awake() override;
    // The fitting state is a const reference: the row can read what is tried on, but the window
    // stays its owner.
    void InitItem(const Row<Item_t_Illustratedhandbook_Mall>& offer, const BagFittingClothesLogic& tried);
    // This refers to the row's own member, so copy the pointer to keep the item beyond the row's
    // next change.
    const Shared<ClientItemData>& Item() const { return m_Item; }

private:
    void Exchange();

    Row<Item_t_Illustratedhandbook_Mall> m_config;
    Shared<ClientItemData> m_Item;
    ImageSlot m_icon;
};

/// The shop that takes the handbook's coins.
class UI_IllShop : public QVFullScreenWnd {
    WIDGET(SceneObject, BtnBack);
    WIDGET(UI_TagManager, tagManager);
    WIDGET(UIWrapContentHelper, wrapContent);
    WIDGET(SceneObject, m_offerRow);
    WIDGET(PreviewHolder, textureCtrl);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;

private:
    void ShowTab(int tab);
    void OnClickItem(const Shared<ClientItemData>& item);

    Rows<Item_t_Illustratedhandbook_Mall> m_curItemList;
    RowList<UI_IllShop_Item> m_rowList;
    // Held by the window and not by a row, so it outlasts a change of tab.
    BagFittingClothesLogic m_FittingClothes;
};

/// Asks how many of an offer the player wants, and exchanges them.
class UI_Ill_Buy : public QVNormalWnd {
    WIDGET(SceneObject, BtnClose);
    WIDGET(SceneObject, BtnMin);
    WIDGET(SceneObject, BtnMax);
    WIDGET(SceneObject, BtnLess);
    WIDGET(SceneObject, BtnAdd);
    WIDGET(SceneObject, BtnOK);
    WIDGET(UIInput, InputCount);
    WIDGET(UILabel, Name);
    WIDGET(UITexture, Icon);
    WIDGET(UILabel, m_pieces);
    WIDGET(UILabel, TotalPrice);

public:
    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    // It fits the u16 count that OnExchanged takes, which ends at 65535.
    static constexpr int kMost = 999;

    void ShowPrice();
    void ChooseMost();
    void OnExchanged(u32 exchangeID, u16 count);

    Row<Item_t_Illustratedhandbook_Mall> m_config;
    // A total needs the chosen count as a factor: a price of 20 at a count of 3 comes to 60.
    RewardItemElem m_goods, m_price; // Of one exchange.
    CountPicker m_count;
    ImageSlot m_icon;
};

} // namespace Modules::UI
