#pragma once
#include "client/items/mall/MallFittingClothesLogic.h"
#include "client/items/mall/ShoppingCartData.h"
#include "client/items/mall/windows/MallFilters.h"
#include "client/items/mall/windows/UI_Cell_MallGoods.h"
#include "client/items/mall/windows/UI_Mall_Gift.h"
#include "client/items/mall/windows/UI_Mall_Hot.h"
#include "client/ui/widgets/UI_TagManager.h"
#include "client/ui/widgets/lists/RowList.h"

namespace Modules::UI {

/// Opens a mall on its gift tab, at this pack.
struct MallExtend {
    u32 itemId = 0;
};

/// What the player's mall and the babies' mall share: tabs of goods, a model of either sex that tries them on, the carts and
/// the questions before leaving. Goods for the other sex are sent as presents.
class MallWnd : public QVFullScreenWnd {
protected:
    WIDGET(UITexture, m_TxCopy);
    WIDGET(UILabel, lblAllBuy);
    WIDGET(SceneObject, m_BtnGoBack);
    WIDGET(SceneObject, m_BtnRefresh);
    WIDGET(SceneObject, m_BtnOpenBag);
    WIDGET(SceneObject, m_BtnOpenCar);
    WIDGET(SceneObject, m_BtnBuyAll);
    WIDGET(SceneObject, m_BtnFind);
    WIDGET(SceneObject, m_BtnSex);
    WIDGET(SceneObject, m_ShoppingCarTips);
    WIDGET(UISprite, m_SpriteSex);
    WIDGET(SceneObject, m_GoodsPanel);
    WIDGET(SceneObject, m_allPage);
    WIDGET(SceneObject, m_hotPage);
    WIDGET(SceneObject, m_noGoods);
    WIDGET(UIWrapContentHelper, m_WrapContentHelp);
    WIDGET(UIWrapContentHelper, m_hotList); // The shorter list below the banner.
    WIDGET(SceneObject, m_goodsRow);
    WIDGET(UI_TagManager, m_MallTagManager);
    WIDGETS(UI_TagManager, m_subTabs, 8); // In the order of MallFilter_Main.
    WIDGET(UI_Mall_Hot, hotCtrl);
    WIDGET(UI_Mall_Gift, giftCtr);
    WIDGET(UI_Popup_MallFiltrate, mallFiltrateCtrl);
    WIDGET(SceneObject, leftRoot);

public:
    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;

    void ChooseSubTagGiftItem(u32 itemID);
    void ShowGoodsByName(std::string_view text) { CountryShowGoodsByName(text, 0); }
    void CountryShowGoodsByName(std::string_view text, u8 country);
    void ShowGoodsBySort();

    // The cells call these.
    u32 SelectedMallID() const { return m_SelectedItemID; }
    bool CheckItemIsTryOn(const ClientGoodsData& goods) const { return m_FittingLogic.CheckIsTryOn(goods); }
    virtual bool IsForOwnUse(const ClientGoodsData& goods) const = 0; // Other goods can only be sent.
    void OnClickCellGoods(const ClientGoodsData& goods);
    virtual void OnClickCellGoodsTip(const Shared<ClientItemData>& item);
    void OnClickAddShoppingCar(const Shared<ClientGoodsData>& goods, ePriceType priceType, const UI_Cell_MallGoods& cell);
    virtual void OnClickCellBuy(const Shared<ClientGoodsData>& goods, ePriceType priceType) { OnClickBuyGoods(goods, priceType); }
    void OnClickBuyGoods(const Shared<ClientGoodsData>& goods, ePriceType priceType);
    void OnClickSendGoods(const Shared<ClientGoodsData>& goods, ePriceType priceType);

protected:
    explicit MallWnd(MallFittingClothesLogic& logic) : m_FittingLogic(logic) {}

    // Tabs and lists (MallTabs.cpp)
    void GoTo(MallFilter_Main tab, int subTab);
    virtual void OnChooseTab(int tab);
    virtual void OnChooseSubTab(int subTab);
    UI_TagManager& SubTabsOf(MallFilter_Main tab) const { return m_subTabs[static_cast<int>(tab) - 1]; }
    int SubTab() const { return SubTabsOf(m_CurMainType).SelectedIndex(); }
    virtual void ShowCurrentTypeItem();
    virtual GoodsList GoodsOfTab() const = 0;
    virtual GoodsList GoodsNamed(std::string_view text, u8 country) const = 0;
    virtual void ShowPacks() = 0;
    void RefreshMarks();
    virtual void OnMarksChanged() {}

    // The model, the carts and leaving (MallWnd.cpp)
    void ShowSex(Sex_Type sex);
    virtual void ShowModel() = 0; // Of the chosen sex.
    virtual void DressModel() = 0; // As the logic says.
    virtual void OnTriedOn(const Shared<ClientItemData>&, bool /*isOn*/) { DressModel(); }
    virtual u32 OwnedCount(u32 itemID) const = 0;
    virtual void OpenCart(OpenShoppingCartType cart) = 0; // OnBought hears of the purchase.
    virtual void OnClickFind() = 0;
    virtual void SaveLook() = 0; // The answer leads on when the player is leaving.
    virtual void GoBack() { Close(); }

    void OnBought(u8 buyType);

    MallFittingClothesLogic& m_FittingLogic; // The derived window keeps it.
    MallFilter_Main m_CurMainType = MallFilter_Main::Recommend;
    Sex_Type m_SelectedSex{};
    std::optional<OwnCarts> m_carts; // While the window is shown.

private:
    using Place = std::pair<MallFilter_Main, int>; // A main tab and one of its sub-tabs.

    void BindTabs();
    void OnClickOpenMenu();
    void Unfold(MallFilter_Main tab);
    void ShowGoods(GoodsList goods);
    void FillCell(UI_Cell_MallGoods& cell, int index);
    RowList<UI_Cell_MallGoods>& ShownRows();
    UIWrapContentHelper& ShownList() const { return m_hotPage->ActiveSelf() ? *m_hotList : *m_WrapContentHelp; }

    void OnClickUndress();
    OpenShoppingCartType CartOfSex() const;
    void OnCartCount(OpenShoppingCartType cart, int count);
    void AskIfOwned(const ClientGoodsData& goods, const Callback<>& then);
    void FlyToCart(const UITexture& icon);
    void OnAddShoppingCartAnimFinished();
    void OnClickBuyAll();
    void OnClickGoBack();
    void KeepLookAndLeave();
    void AskAboutCartSoon();
    void AskAboutCart();

    MallFilter_Main m_unfolded = MallFilter_Main::Min;
    std::optional<Place> m_listed; // Its scroll position is saved when another list replaces it.
    std::map<Place, float> m_cachedTagScroll;
    GoodsList m_ListCurGoods;
    Shared<const Template> m_rowTemplate;
    RowList<UI_Cell_MallGoods> m_rows, m_hotRows;
    u32 m_SelectedItemID = 0;
};

} // namespace Modules::UI
