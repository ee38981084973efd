/*
 * Declares the cart window and its row, which hold on to each other's data: the window fills a row
 * with a line and itself, and the row reports changes back through the window's public methods.
 * The lines belong to ShoppingCartData, so the two share them and keep no copies.
 */
#pragma once
#include "client/items/mall/windows/UI_MallSendWnd.h"
#include "client/items/shops/PriceWidgets.h"
#include "client/ui/bricks/CountPicker.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIInput.h"

namespace Modules::UI {

class UI_ShoppingCartWnd;

/// One line in the cart window.
class UI_Cell_ShoppingCartGoods : public Component {
    WIDGET(UITexture, m_TxIcon);
    WIDGET(UISprite, m_SpriteGrade);
    WIDGET(UILabel, m_LabelName);
    WIDGET(UIToggle, m_CheckBoxSelected);
    WIDGET(DurationChoice, m_durations);
    WIDGET(SceneObject, m_BtnAdd);
    WIDGET(SceneObject, m_BtnSub);
    WIDGET(SceneObject, m_BtnDel);
    WIDGET(SceneObject, m_NotSend);
    WIDGET(UIInput, m_InputBuyCount);
    WIDGET(PriceRow, currencyGrid);

public:
    void Awake() override;

    // It must run before the row's controls are used, as their callbacks go through m_CartData and
    // m_CartWnd unchecked.
    void ShowUI(const Shared<ShoppingCart_Goods>& line, UI_ShoppingCartWnd& window);
    void ShowLabelPrice();

private:
    void OnSelected();

    // Shared with the cart, so the line stays alive in this row even after it has been removed
    // there.
    Shared<ShoppingCart_Goods> m_CartData;
    Ref<UI_ShoppingCartWnd> m_CartWnd;
    CountPicker m_count;
    ImageSlot m_IconElem;
};

/// Shows one cart, and buys its selected lines or sends them to a friend.
class UI_ShoppingCartWnd : public QVNormalWnd {
    WIDGET(UILabel, m_LabelTotalGold);
    WIDGET(UILabel, m_LabelTotalGem);
    WIDGET(UILabel, m_LabelTotalPt);
    WIDGET(UILabel, m_LabelTitle);
    WIDGET(SceneObject, m_BtnClose);
    WIDGET(SceneObject, m_BtnBuy);
    WIDGET(SceneObject, m_BtnSend);
    WIDGET(UIToggle, m_CheckBoxCheckAll);
    WIDGET(UIWrapContentHelper, m_WrapContentHelp);
    WIDGET(SceneObject, m_linePattern);
    WIDGET(SceneObject, m_noLines);
    WIDGET(UI_MallSendWnd, m_SendWnd);

public:
    // Travels as the window's data from the Create methods to OnShowWnd, which copies it to
    // m_content.
    struct Content {
        OpenShoppingCartType OpenType = OpenShoppingCartType::OpenShoppingCart;
        Sex_Type BuyerSex{}; // The goods must fit it.
        Callback<u8> OnBought; // Of the window that has opened the cart. It gets the EBuyType.
    };

    static void Create(OpenShoppingCartType openType, Callback<u8> onBought = {});
    static void Create(OpenShoppingCartType openType, Sex_Type buyerSex, Callback<u8> onBought = {});
    static void BabyMallCreate(OpenShoppingCartType openType, Sex_Type buyerSex, Callback<u8> onBought = {});

    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;

    // Returns to the prices of the cart's own kind, whatever RefreshPrice was last asked for.
    void RefreshCartGoodsPrice() { RefreshPrice(m_isSend); }
    void RemoveOneGoodsInCart(const Shared<ShoppingCart_Goods>& line);
    // Silent, so that unticking the box does not run OnCheckAll and deselect the other lines.
    void SetCheckAllBoxFalse() { m_CheckBoxCheckAll->Set(false, false); }
    void SendGoodsForFriend(u32 roleID);

private:
    // Looked up anew at each call, and picked by m_content, so it follows the kind of cart that is
    // open.
    ShoppingCartData::Lines& Lines() const { return ShoppingCartData::Singleton().GetGoodsByType(m_content.OpenType); }
    // With asPresent the cart is priced as a present, which may differ from m_isSend while a
    // friend is being chosen.
    void RefreshPrice(bool asPresent);
    void FillRow(UI_Cell_ShoppingCartGoods& row, int index);
    void OnCheckAll();
    void OnClickClose();
    void OnClickBuy();
    void Buy();
    void OnBought(u8 buyType);
    void OnClickSend();
    void OnSent();
    void CloseAndEmpty();

    Content m_content;
    // Set in OnShowWnd from the kind of cart: true for Send, SendShoppingCart and SendAll.
    bool m_isSend = false;
    RowList<UI_Cell_ShoppingCartGoods> m_ListGoodsRow;
};

} // namespace Modules::UI
