#pragma once
#include "client/items/shops/ExchangeOfferCell.h"
#include "client/items/shops/FittingRoom.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/widgets/UI_BaseWidget.h"
#include "engine/ui/UIControls.h"

namespace Modules::UI {

/// An offer of the wishing well, for star stones.
class UI_Cell_WishExchangeItem : public ExchangeOfferCell {
public:
    void Show(u32 exchangeID, bool isExchange);
};

/// The exchange shop of the wishing well. The VIP window has it as a tab, and the well as a window of its own.
class UI_ExchangeVipWnd : public UI_BaseWidget {
    WIDGET(FittingRoom, m_fitting);
    WIDGET(SceneObject, templateGrid);
    WIDGET(SceneObject, templateItem);
    WIDGET(UILabel, m_LabelRefreshTips);
    WIDGET(UILabel, m_LabelRefreshPrice);
    WIDGET(UISprite, m_SpRefreshCurrency);
    WIDGET(UIButton, m_BtnRefreshItem);

public:
    void Awake() override;
    void OnEnable() override;
    void Reset(); // Shows the offers and the avatar anew.
    void Clear(); // Lets the avatar go.

private:
    void InitData();
    void ShowRefreshPrice();
    void RefreshCells();
    void OnClickItemSelf(u32 exchangeID, const Shared<ClientItemData>& itemData);
    void OnClickItemExchange(u32 exchangeID);
    void OnClickRefreshItem();
    void OnExchangeItem(u32 code);
    void OnRefreshExchangeItem(u32 code);

    CellList<UI_Cell_WishExchangeItem> m_ArryExchangeItem;
    u32 m_SelectExchangeID = 0;
};

} // namespace Modules::UI
