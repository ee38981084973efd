#pragma once
#include "client/items/shops/PriceWidgets.h"
#include "client/ui/animation/BackAndForthWindow.h"
#include "client/ui/bricks/CountPicker.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIInput.h"
#include "engine/ui/UISprite.h"

namespace Modules::UI {

/// What the two quick-buy windows have in common: the item, the count, the price and the buttons.
class QuickBuyBase : public QVNormalWnd {
protected:
    WIDGET(SceneObject, m_BtnClose);
    WIDGET(SceneObject, m_BtnOK);
    WIDGET(SceneObject, m_BtnCancel);
    WIDGET(SceneObject, m_BtnAdd);
    WIDGET(SceneObject, m_BtnSub);
    WIDGET(UIInput, m_InputCount);
    WIDGET(UILabel, m_LabelName);
    WIDGET(UILabel, m_LabelDescription);
    WIDGET(UILabel, m_LabelOwnCount);
    WIDGET(UITexture, m_TxIcon);
    WIDGET(UISprite, m_SpriteGrade);
    WIDGET(PriceRow, m_prices);

public:
    void InitWndOnAwake() override;

    virtual void ShowLabelPrice() = 0;
    virtual void OnClickOK() = 0;
    virtual void CloseWnd() = 0;

protected:
    void ShowItem(const ClientItemData& item, u32 count, int maxCount);
    void RefuseItem();

    CountPicker m_count;

private:
    ImageSlot m_IconElem;
    Lifetime m_item; // while the window shows it
};

/// Buys one of the mall's goods on the spot.
class UI_QuickBuyWnd : public QuickBuyBase {
    WIDGET(DurationChoice, timeLinessRoot);
    WIDGET(SceneObject, countRoot);

public:
    CLASS_ENUM(eFromType, i32, None, ActionCard)

    struct QuickBuyExData {
        u32 buyID = 0;
        u32 buyCount = 1;
        eFromType fromType = eFromType::None;
        Shared<Owner> extendData; // For an action card: the room gets it after the purchase and uses the card.
        Callback<> OnBuyFinished;
        bool isOpenSelectCount = true;
    };

    static constexpr Event<> Str_RefreshAutoHornCount{"Str_RefreshAutoHornCount"}; // It has closed over the automatic horn.

    static void CreateWnd(u32 buyID, u32 buyCount, Callback<> onBuyFinished = {}, bool isOpenSelectCount = true);

    void OnShowWnd(const UIWndData& wndData) override;
    void OnAskedAgain(const UIWndData& wndData) override;
    void RegisterMessage() override;
    void ShowLabelPrice() override;
    void OnClickOK() override;
    void CloseWnd() override;

private:
    void ShowOrder(const UIWndData& wndData);
    void OnBought(u8 buyType);
    void OpenGiftPack() const;

    QuickBuyExData m_exdata;
    Shared<ShoppingCart_Goods> m_Goods;
};

/// Lets the player choose a count at the opener's price. The opener makes the purchase.
class UI_QuickBuyNotInMallWnd : public QuickBuyBase {
    WIDGET(UISprite, m_SpriteCurrencyType);
    WIDGET(UILabel, m_LblPrice);
    WIDGET(BackAndForthWindow, actionRunner);

public:
    struct Extend {
        u32 buyID = 0;
        u32 buyCount = 1;
        u32 price = 0; // Of one piece.
        MallCurrencyType currencyType{};
        Callback<i32> okCallback; // It gets the count.
    };

    void OnShowWnd(const UIWndData& wndData) override;
    void ShowLabelPrice() override;
    void OnClickOK() override;
    void CloseWnd() override;

private:
    u64 TotalPrice() const { return u64{m_extend.price} * static_cast<u64>(m_count.Value()); }
    bool TopsUpPoints(u32& points, u32& gems) const;

    Extend m_extend;
};

} // namespace Modules::UI
