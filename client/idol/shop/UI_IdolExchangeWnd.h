#pragma once
#include "client/config/ConfigTable.h"
#include "client/items/shops/FittingRoom.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/widgets/lists/RowList.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

struct Item_t_idolshop;

namespace Modules::UI {

class UI_IdolExchangeWnd;

/// One of the idol shop's goods. A tap tries it on.
class UI_IdolExchangeItem : public Component {
    WIDGET(UISprite, m_spriteBG);
    WIDGET(UITexture, m_textureIcon);
    WIDGET(UILabel, m_labelName);
    WIDGET(UILabel, m_labelCount);
    WIDGET(UILabel, m_labelVaildity);
    WIDGET(UITexture, PriceTexture);
    WIDGET(UILabel, m_labelPrice);
    WIDGET(SceneObject, m_btnExchange);
    WIDGET(SceneObject, m_btnCantExchange);
    WIDGET(UILabel, m_buyLimit);
    WIDGET(SceneObject, m_buyLimitBgTrans);
    WIDGET(SceneObject, selectTag);

public:
    void Awake() override;
    void Init(const Item_t_idolshop& config, UI_IdolExchangeWnd& exchangeWnd);
    void Refresh(); // After a purchase, a selection or a fitting.

private:
    void RefreshExchargeTip();
    void OnClickExchange();

    Row<Item_t_idolshop> m_item;
    Ref<UI_IdolExchangeWnd> m_exchangeWnd;
    ImageSlot m_textureIconAsset, m_marterialIconAsset;
};

/// The idol shop sells clothes for the star coins of the idols, and lets the player try them on.
class UI_IdolExchangeWnd : public QVFullScreenWnd {
    WIDGET(UITexture, m_textureBg);
    WIDGET(UIButton, m_btnClose);
    WIDGET(SceneObject, m_btnRefreshItem);
    WIDGET(UILabel, m_labelRefreshPrice);
    WIDGET(UISprite, m_SpRefreshCurrency);
    WIDGET(FittingRoom, m_fitting);
    WIDGET(UIWrapContentHelper, WrapContent);
    WIDGET(SceneObject, m_rowPattern);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;

    bool IsTryOnByItem(const Shared<ClientItemData>& item) const { return m_fitting->IsTryOn(item); }
    u32 SelectedID() const { return m_SelectExchangeID; }
    void OnClickItemSelf(u32 exchangeID, const Shared<ClientItemData>& itemData);

private:
    void RefreshUI();
    void RefreshCells();
    void OnClickRefresh();
    void OnExchanged();

    Rows<Item_t_idolshop> m_itemList; // What is on sale for this player.
    RowList<UI_IdolExchangeItem> m_rowList;
    u32 m_CurRefreshPrice = 0;
    u32 m_SelectExchangeID = 0;
    bool m_isRefreshing = false; // The next list tells of it.
    ImageSlot m_bgAsset;
};

} // namespace Modules::UI
