#pragma once
#include "client/config/social/CoupleTables.h"
#include "client/figures/preview/PreviewHolder.h"
#include "client/role/bag/ClientItemData.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/windows/UIWndBase.h"
#include "client/views/goods/GoodsItemCtrl.h"
#include "client/views/person/PersonCell.h"

namespace Modules::UI {

class UI_FamilyShop;

/// An article of the family's shop.
class UI_Cell_FamilyShop : public Component {
    WIDGET(GoodsItemCtrl, m_goods);
    WIDGET(UILabel, lblName);
    WIDGET(UILabel, lblVaildity);
    WIDGET(UILabel, lblPrice);
    WIDGET(SceneObject, btnTips);
    WIDGET(SceneObject, btnExchange);
    WIDGET(SceneObject, m_chosen);
    WIDGET(SceneObject, isEquippedObj);

public:
    void Show(Row<Item_t_family_exchange> row, UI_FamilyShop& wnd, bool isChosen);
};

/// Lets the player choose the relative who gets the gift.
class UI_FamilySendList : public Component {
    WIDGET(SceneObject, btnClose);
    WIDGET(SceneObject, grid);
    WIDGET(SceneObject, m_pattern);
    WIDGET(SceneObject, m_nobody);

public:
    void Awake() override;
    void Show(u32 exchangeID, u8 sex);
    void Hide() { Object().SetActive(false); }

private:
    CellList<SceneObject> m_cellList;
};

/// The shop of the family: goods for boys or girls that are paid with materials and go to a relative.
class UI_FamilyShop : public QVNormalWnd {
    WIDGET(SceneObject, btnClose);
    WIDGET(SceneObject, btnRefreshModel);
    WIDGET(UISprite, btnChangeSex);
    WIDGET(PreviewHolder, characterCtrl);
    WIDGET(SceneObject, cellGrid);
    WIDGET(SceneObject, m_pattern);
    WIDGET(UI_FamilySendList, sendListWnd);

public:
    static void CreateUI(Callback<> onClose);

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;

    void ClickOneItem(Row<Item_t_family_exchange> row);
    bool IsPutOnEquip(const ClientItemData& item) const;
    void SendFamilyMember(Row<Item_t_family_exchange> row);

private:
    void ShowGoods();
    void ShowSex(u8 sex);

    u8 m_nowSex = 0;
    u32 m_selectExchangeID = 0;
    ItemList m_tried; // The items on the preview.
    CellList<UI_Cell_FamilyShop> m_listCell;
    Callback<> m_onCloseCallback;
};

} // namespace Modules::UI
