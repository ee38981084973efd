#pragma once
#include "client/items/mall/ClientGoodsData.h"
#include "client/ui/bricks/EffectSlot.h"
#include "client/ui/bricks/ImageSlot.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

namespace Modules::UI {

class MallWnd;

/// A list price, struck through beside the current one when the goods are discounted. The kit part is <mall-price>.
class MallPriceTag : public Component {
    WIDGET(UISprite, m_SpriteCurrency);
    WIDGET(UILabel, m_LabelDisPrice);
    WIDGET(UILabel, m_LabelFrontDisPrice);
    WIDGET(UIWidget, m_LabelDiscountLine);

public:
    void Show(const ClientGoodsData& goods, ePriceType duration); // Goods that are not for sale hide it.
};

/// One of the goods in the mall's grid.
class UI_Cell_MallGoods : public Component {
    WIDGET(UITexture, m_TxIcon);
    WIDGET(UILabel, m_LabelName);
    WIDGET(UILabel, m_LabelTimeliness);
    WIDGET(MallPriceTag, m_priceTag);
    WIDGET(UILabel, m_LabelMarkCommon);
    WIDGET(UISprite, m_SpriteMarkCommon);
    WIDGET(UISprite, m_SpriteItemLabel);
    WIDGET(SceneObject, m_SelectBg);
    WIDGET(SceneObject, m_IsEquipped);
    WIDGET(SceneObject, tagFlight);
    WIDGET(SceneObject, m_BtnTip);
    WIDGET(SceneObject, m_BtnTimeliness);
    WIDGET(SceneObject, m_BtnAddShoppingCar);
    WIDGET(SceneObject, m_BtnBuyGoods);
    WIDGET(SceneObject, m_BtnSendGoods);

public:
    void Awake() override;

    void ShowUI(const Shared<ClientGoodsData>& goods, MallWnd& window);
    /// Shows whether the window has selected these goods, and whether its model wears them.
    void RefreshMarks();

    const Shared<ClientGoodsData>& GoodsData() const { return m_GoodsData; }
    const UITexture& Icon() const { return *m_TxIcon; }

private:
    void InitUI();
    void ShowCornerMark();
    void OnClickBtnTimeliness();

    Shared<ClientGoodsData> m_GoodsData;
    Ref<MallWnd> m_MallWnd;
    ePriceType m_CurrChoosePrice{};
    ImageSlot m_IconElem;
    EffectSlot m_effect;
};

} // namespace Modules::UI
