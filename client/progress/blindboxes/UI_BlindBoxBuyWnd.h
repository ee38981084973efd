#pragma once
#include "client/config/SexType.h"
#include "client/config/progress/BlindBoxTables.h"
#include "client/figures/preview/PreviewHolder.h"
#include "client/progress/blindboxes/ClientBlindBox.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

struct Item_t_blindbox;
struct Item_t_blindbox_coupon;

namespace Modules::UI {

class UI_BlindBoxBuyWnd;

/// What a hint tells of a box: some names with the right one among them, or the right one.
enum class GoodLuckyState : u8 { None, LittleLuck, SuperLucky };

struct BliendBuyExtend {
    Sex_Type m_Sex{}; // Whom the styles are shown on.
    u32 m_SeriesID = 0;
};

/// A closed box on the shelf.
class UI_Cell_BlindBoxBuyGoods : public Component {
    WIDGET(UITexture, m_TxIcon);
    WIDGET(UILabel, m_LabelName);
    WIDGET(SceneObject, m_SpriteMask);
    WIDGET(SceneObject, m_SpriteSelect);
    WIDGET(UILabel, m_SmallTips);
    WIDGET(UILabel, m_BigTips);
    WIDGET(UILabel, m_BuyTips);

public:
    /// A closed box that nobody has touched.
    void ShowUI(UI_BlindBoxBuyWnd& wnd, u16 styleID);
    u16 StyleID() const { return m_CurrStyleID; }
    bool IsPurchased() const { return m_isPurchased; }
    bool IsSelected() const { return m_isSelected; }

    void SetSelected(bool isSelected); // A bought box stays as it is.
    void SelectIsBuy();
    void OnHint(u8 luckSpent);
    void HideHint();

private:
    void OnClickSelf();
    void AskForHint(GoodLuckyState aid);
    void ShowHint();

    Ref<UI_BlindBoxBuyWnd> m_BuyWnd;
    u16 m_CurrStyleID = 0;
    bool m_isPurchased = false, m_isSelected = false;
    GoodLuckyState m_goodLuckyState{};
    std::vector<std::string> m_listTips;
    ImageSlot m_IconElem;
};

/// A style of the series. A tap shows it on the figure.
class UI_Cell_BlindBoxPreviewGoods : public Component {
    WIDGET(SceneObject, m_SpriteHave);
    WIDGET(UILabel, m_LabelName);
    WIDGET(UITexture, m_TxIcon);
    WIDGET(SceneObject, m_SpriteSelect);

public:
    void ShowUI(const Item_t_blindbox& style, bool isOwned);
    void SetSelected(bool isSelected) { m_SpriteSelect->SetActive(isSelected); }

private:
    ImageSlot m_IconElem;
};

/// A coupon, or the choice to use none.
class UI_CellCouponItem : public Component {
    WIDGET(SceneObject, m_CouponRoot);
    WIDGET(UISprite, m_SpriteCurrencyType);
    WIDGET(UILabel, m_LabelCouponCount);
    WIDGET(UILabel, m_LabelContent);
    WIDGET(UILabel, m_LabelTime);
    WIDGET(SceneObject, m_NoneRoot);

public:
    void Show(const Row<Item_t_blindbox_coupon>& coupon);
};

/// The last question before a purchase.
class UI_BlindBoxBuyCtrl : public Component {
    WIDGET(SceneObject, m_btnCloseOrder);
    WIDGET(SceneObject, m_btnOrder);
    WIDGET(UISprite, m_orderCurrency);
    WIDGET(UILabel, m_orderPrice);
    WIDGET(UILabel, m_labelLuck);
    WIDGET(SceneObject, m_sexWarning);

public:
    Callback<> m_onOK;

    void Show(const Item_t_blindbox_series& series, u64 price);
    void Hide() { Object().SetActive(false); }

    void Awake() override;
};

/// The shelf of one series. The player chooses closed boxes, may spend luck on hints, and pays.
class UI_BlindBoxBuyWnd : public QVFullScreenWnd {
    WIDGET(SceneObject, m_btnClose);
    WIDGET(SceneObject, m_btnGuide);
    WIDGET(SceneObject, m_btnRefresh);
    WIDGET(UILabel, m_labelSeries);
    WIDGET(UITexture, m_texBadge);
    WIDGET(SceneObject, m_boxGrid);
    WIDGET(SceneObject, m_boxPattern);
    WIDGET(SceneObject, m_btnLittleLuck);
    WIDGET(SceneObject, m_btnSuperLuck);
    WIDGET(UILabel, m_labelLuckValue);
    WIDGET(SceneObject, m_luckMask);
    WIDGET(SceneObject, m_luckMaskClose);
    WIDGET(SceneObject, m_btnSelectAll);
    WIDGET(UILabel, m_labelSelectAll);
    WIDGET(SceneObject, m_btnCoupon);
    WIDGET(UILabel, m_labelCoupon);
    WIDGET(SceneObject, m_couponPanel);
    WIDGET(SceneObject, m_couponPanelBottom);
    WIDGET(SceneObject, m_couponGrid);
    WIDGET(SceneObject, m_couponPattern);
    WIDGET(SceneObject, m_btnPay);
    WIDGET(UISprite, m_spriteCurrency);
    WIDGET(UILabel, m_labelPrice);
    WIDGET(PreviewHolder, m_character);
    WIDGET(SceneObject, m_hiddenStyle);
    WIDGET(UILabel, m_labelStyle);
    WIDGET(SceneObject, m_btnLeft);
    WIDGET(SceneObject, m_btnRight);
    WIDGET(SceneObject, m_btnPreview);
    WIDGET(SceneObject, m_previewPanel);
    WIDGET(SceneObject, m_btnClosePreview);
    WIDGET(SceneObject, m_previewGrid);
    WIDGET(SceneObject, m_previewPattern);
    WIDGET(UI_BlindBoxBuyCtrl, m_buyCtrl);

public:
    static void Create(const BliendBuyExtend& data);

    const Item_t_blindbox_series& CurrSeriesConfig() const { return *m_CurrSeriesConfig; }
    GoodLuckyState Aid() const { return m_aid; } // None unless the player is choosing a box for a hint.
    std::size_t GetShowLittleLuckCount() const { return (m_ListCurrStyleConfig.size() + 1) / 2; }
    const std::vector<u16>& ListBuyId() const { return m_ListBuyId; }
    bool IsPanelCouponShown() const { return m_couponPanel->IsActive(); }
    void HidePanelCoupon() { m_couponPanel->SetActive(false); }
    void OnBoxSelected(u16 styleID, bool isSelected);
    void RefreshUI();

    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void ResetUIData() override; // The new connection knows no shelf.

private:
    void OnShelf();
    bool IsSoldOut() const;
    void ClickSelectAll();
    void BeginHint(GoodLuckyState aid);
    void EndHint();
    void OnHint(u32 result, u8 luckSpent, u16 styleID);
    u64 PriceWithoutCoupon() const;
    void ClickCoupon();
    void ClickPay();
    void OnBought();
    void ShowStyle(int index);
    void ShowPreviewPanel();

    u32 m_CurrSeriesID = 0;
    Sex_Type m_CurrSex{};
    Row<Item_t_blindbox_series> m_CurrSeriesConfig;
    std::vector<Row<Item_t_blindbox>> m_ListCurrSeriesAllConfig, m_ListCurrStyleConfig; // With the hidden ones, and without.
    int m_CurrShowModelConfigIndex = 0;
    std::vector<u16> m_ListBuyId; // In the order in which they were chosen.
    Row<Item_t_blindbox_coupon> m_coupon;
    GoodLuckyState m_aid{};
    bool m_isFirstRefresh = true;
    CellList<UI_Cell_BlindBoxBuyGoods> m_boxes;
    CellList<UI_Cell_BlindBoxPreviewGoods> m_styles;
    CellList<UI_CellCouponItem> m_coupons;
    ImageSlot m_badge;
};

} // namespace Modules::UI
