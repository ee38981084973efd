/*
 * Holds the state of the coin exchange: the kind of exchange and the selected offer. The drawing
 * methods read both from the window instead of taking them as arguments, so they must be set
 * before anything is drawn. Taps on a cell come back through the public click handlers, one of
 * which tries the item on while the other buys it.
 */
#pragma once
#include "client/items/currencies/UI_CommonCurrency.h"
#include "client/items/shops/ExchangeOfferCell.h"
#include "client/items/shops/FittingRoom.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

namespace GMClient {
// With its underlying type given, the enum can be stored by value without its full definition. The
// type must match that definition.
enum class EWorldTourExchangeType : u8;
}

namespace Modules::UI {

/// One of the offers.
class UI_Cell_SakuraExchangeItem : public ExchangeOfferCell {
public:
    void Show(u32 exchangeID, bool isExchange, std::string_view coin);
};

/// The stall that takes the coins of the world tour: sakura coins or rainbow coins. Its data is the kind of the exchange,
/// whose offers ClientWorld has fetched.
class UI_SakuraExchangeWnd : public QVFullScreenWnd {
    WIDGET(UIButton, m_BtnClose);
    WIDGET(UIButton, m_BtnRefreshItem);
    WIDGET(UISprite, m_SpRefreshCurrency);
    WIDGET(UILabel, m_LabelRefreshTips);
    WIDGET(UILabel, m_LabelRefreshPrice);
    WIDGET(FittingRoom, m_fitting);
    // The number of cells is fixed, so InitData shows no more offers than this.
    WIDGETS(UI_Cell_SakuraExchangeItem, m_ArryExchangeItem, 8);
    WIDGET(UITexture, m_TxBG);
    WIDGET(UILabel, m_labelTitle);
    WIDGET(UI_CommonCurrency, m_CommCurrency);

public:
    static void Create(EWorldTourExchangeType currExchangeType);

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;

    EWorldTourExchangeType ExchangeType() const { return m_ExchangeType; }
    bool IsTryOnByItem(const Shared<ClientItemData>& item) const { return m_fitting->IsTryOn(item); }
    void OnClickItemSelf(u32 exchangeID, const Shared<ClientItemData>& itemData);
    void OnClickItemExchange(u32 exchangeID);

private:
    // The definition stays in the source file, which is enough for a function that returns a
    // reference.
    struct Kind;
    const Kind& CurrentKind() const;

    void ShowKind();
    void InitData();
    void ShowRefreshLine();
    void RefreshCells();
    void OnClickRefreshItem();
    void OnExchanged(u32 code);
    void OnRefreshed(u32 code);

    u32 m_SelectExchangeID = 0;
    EWorldTourExchangeType m_ExchangeType{};
    ImageSlot m_assetImage;
};

} // namespace Modules::UI
