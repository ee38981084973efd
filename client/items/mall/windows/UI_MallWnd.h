#pragma once
#include "client/items/mall/MallFittingClothesLogic.h"
#include "client/items/mall/ShoppingCartData.h"
#include "client/items/mall/windows/MallFilters.h"
#include "client/items/mall/windows/UI_Cell_MallGoods.h"
#include "client/items/mall/windows/UI_Mall_Gift.h"
#include "client/items/mall/windows/UI_Mall_Hot.h"
#include "client/ui/bricks/EffectSlot.h"
#include "client/ui/widgets/UI_TagManager.h"
#include "client/ui/widgets/lists/RowList.h"

namespace Modules::UI {

/// Opens the mall on its gift tab, at this pack.
struct MallExtend {
    u32 itemId = 0;
};

/// The mall: tabs of goods, and a model of either sex that tries them on. Goods for the other sex are sent as presents.
class UI_MallWnd : public QVFullScreenWnd {
    WIDGET(UITexture, m_TxBG);
    WIDGET(UITexture, m_TxCopy);
    WIDGET(PreviewHolder, m_CharacterCtr);
    WIDGET(UILabel, lblAllBuy);
    WIDGET(SceneObject, m_BtnGoBack);
    WIDGET(SceneObject, m_BtnRefresh);
    WIDGET(SceneObject, m_BtnOpenBag);
    WIDGET(SceneObject, m_BtnOpenCar);
    WIDGET(SceneObject, m_BtnBuyAll);
    WIDGET(SceneObject, m_BtnFind);
    WIDGET(SceneObject, m_BtnSex);
    WIDGET(SceneObject, BtnHelp);
    WIDGET(SceneObject, btnLoversShow);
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
    static void Create(std::optional<MallExtend> extend = {}, UIFlag preID = UIFlag::none);

    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnReadShow() override;
    void OnHideWnd() override;

    void ChooseSubTagGiftItem(u32 itemID);
    void ShowGoodsByName(std::string_view text) { CountryShowGoodsByName(text, 0); }
    void CountryShowGoodsByName(std::string_view text, u8 country);
    void ShowGoodsBySort();

    // The cells call these.
    u32 SelectedMallID() const { return m_SelectedItemID; }
    bool CheckItemIsTryOn(const ClientGoodsData& goods) const { return m_FittingLogic.CheckIsTryOn(goods); }
    void OnClickCellGoods(const ClientGoodsData& goods);
    void OnClickCellGoodsTip(const Shared<ClientItemData>& item);
    void OnClickAddShoppingCar(const Shared<ClientGoodsData>& goods, ePriceType priceType, const UI_Cell_MallGoods& cell);
    void OnClickBuyGoods(const Shared<ClientGoodsData>& goods, ePriceType priceType);
    void OnClickSendGoods(const Shared<ClientGoodsData>& goods, ePriceType priceType);

private:
    using Place = std::pair<MallFilter_Main, int>; // A main tab and one of its sub-tabs.

    // Tabs and lists (MallTabs.cpp)
    void BindTabs();
    void GoTo(MallFilter_Main tab, int subTab);
    void OnChooseTab(int tab);
    void OnChooseSubTab(int subTab);
    void OnClickOpenMenu();
    void Unfold(MallFilter_Main tab);
    UI_TagManager& SubTabsOf(MallFilter_Main tab) const { return m_subTabs[static_cast<int>(tab) - 1]; }
    int SubTab() const { return SubTabsOf(m_CurMainType).SelectedIndex(); }
    void ShowCurrentTypeItem();
    GoodsList GoodsOfTab() const;
    void ShowGoods(GoodsList goods);
    void FillCell(UI_Cell_MallGoods& cell, int index);
    RowList<UI_Cell_MallGoods>& ShownRows();
    UIWrapContentHelper& ShownList() const { return m_hotPage->ActiveSelf() ? *m_hotList : *m_WrapContentHelp; }
    void RefreshMarks();

    // The model, the carts and leaving (UI_MallWnd.cpp)
    void ShowSex(Sex_Type sex);
    Task<> AppearNextFrame();
    void ShowStage();
    void DressModel();
    void OnClickUndress();
    void CheckLoversShowBtnState();
    OpenShoppingCartType CartOfSex() const;
    void OnCartCount(OpenShoppingCartType cart, int count);
    void AskIfOwned(const ClientGoodsData& goods, const Callback<>& then);
    void FlyToCart(const UITexture& icon);
    void OnAddShoppingCartAnimFinished();
    void OnClickBuyAll();
    void OnClickFind();
    void OnBought(u8 buyType);
    void SaveLook();
    void OnLookSaved(bool isSuccess);
    void OnClickGoBack();
    void KeepLookAndLeave();
    void AskAboutCartSoon();
    void AskAboutCart();
    void GoBack();

    MallFilter_Main m_CurMainType = MallFilter_Main::Recommend;
    MallFilter_Main m_unfolded = MallFilter_Main::Min;
    MallFilter_CountryType1 m_country{};
    std::optional<MallExtend> m_extend;
    std::optional<Place> m_listed; // Its scroll position is saved when another list replaces it.
    std::map<Place, float> cachedTagScroll;
    GoodsList m_ListCurGoods;
    Shared<const Template> m_rowTemplate;
    RowList<UI_Cell_MallGoods> m_rows, m_hotRows;
    u32 m_SelectedItemID = 0;
    u32 loversShowIndex = 0;
    Sex_Type m_SelectedSex{};
    MallFittingClothesLogic m_FittingLogic;
    EffectSlot m_stage;
    ImageSlot m_BGElem;
};

} // namespace Modules::UI
